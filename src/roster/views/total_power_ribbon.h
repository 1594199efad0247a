// A ribbon that shows how a build-up or a draw has changed the total combat power, and goes by itself:
//
//   TotalPowerRibbon::Open(&gameObject(), before, after, best);
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/ui/text_element.h"

namespace velden {

class TotalPowerRibbon : public Component {
 public:
  static constexpr Color KeepColor{0.19215687f, 0.12941177f, 0.05490196f, 1}, UpColor{0, 0.49411765f, 1, 1},
      DownColor{0.8666667f, 0.16470589f, 0.16470589f, 1};

  // Remembers that a new record was shown.
  static Ptr<TotalPowerRibbon> Open(GameObject* parent, std::uint32_t before, std::uint32_t after,
                                    std::uint32_t highest);
  bool IsPlaying() const;

  void Created() override;

 private:
  void SetPower(std::uint32_t before, std::uint32_t after, std::uint32_t highest);
  Task Show();
  void PlaySound(const String& event) const;

  Part<Animator> _modalAnimator{this, "modalAnimation"};
  Part<TextElement> _beforePowerText{this, "_beforePowerText"}, _afterPowerText{this, "_afterPowerText"};
  Part<TextElement> _maxPowerText{this, "_maxPowerText"};
  Part<GameObject> _recordMark{this, "_recordObject"};
  Part<GameObject> _upArrow{this, "_upArrowObject"}, _downArrow{this, "_downArrowObject"};
};

}  // namespace velden
