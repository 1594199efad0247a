// The endless stairs that a tag runs up. Steps, lamps and the wall's pictures that leave the screen come back at the
// other end. The tag stands at the stairway's own position, on the step that is there.
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/fields.h"

namespace velden {

class Stairway : public Component {
 public:
  static constexpr Vector2 StepSize{180, 90};

  Setting<float> pace{this, "pace", 0};  // steps a second; curves move it. Below 0 they run down, at 0 they roll out
  float haste = 1;                       // multiplies the pace

  // The object stands on the stairs, `stepsAhead` steps before the tag, and moves with them.
  void Pin(Ptr<GameObject> object, float stepsAhead);
  // The same for something that the tag runs up to. After at least `stepsToRun` more steps the stairs come to rest,
  // `stepsAhead` whole steps before the object.
  void PinAtRest(Ptr<GameObject> object, float stepsToRun, int stepsAhead);

  void Created() override { Arrange(); }
  void Update() override;

 private:
  struct Pinned {
    Ptr<GameObject> object;
    double step;
  };
  void PinAt(Ptr<GameObject> object, double step);
  void Arrange();

  Part<GameObject> _bricks{this, "_bricks"};
  PartList<GameObject> _steps{this, "_step"};      // each has a lamp; every third one is shown
  PartList<GameObject> _windows{this, "_window"};  // each with all the pictures that the wall may have there
  std::vector<Pinned> _pinned;
  double _passed = 0;               // steps so far
  double _rollOutEnd = 0;           // the step on which the stairs would come to rest
  std::optional<double> _restStep;  // the step on which they must
  float _speed = 0;
};

}  // namespace velden
