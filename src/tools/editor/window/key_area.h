// Controls that the keyboard walks through: Up and Down lead from one to the next and around, Enter presses it.
#pragma once
#include "frame/screens/screen_controller.h"

namespace velden {

class Selectable;
enum class KeyCommand : std::uint8_t;

// The key was pressed in this frame, or repeats since it is held.
bool IsPressedOrRepeated(int key, KeyCommand repeated);

class KeyArea : public Component {
 public:
  bool HasFocus() const;
  bool IsReachedByKeys() const;  // the keys have led to the focus, not the mouse
  void Focus();                  // the control that had it last, else the first
  void FocusFirst();
  void FocusOn(Selectable& control);
  void FollowKeys(bool spacePresses = true);  // in each frame in which the arrow keys are this area's

  void LateUpdate() override;

 private:
  std::vector<Selectable*> Controls() const;
  void Press(Selectable& control);
  Ptr<GameObject> _last;    // control with the focus
  Ptr<GameObject> _marked;  // the one that the keys have led to
  Ptr<GameObject> _mark;    // ... and what shows it
};

}  // namespace velden
