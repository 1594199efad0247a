// A raid's counter of all the damage that its boss has taken.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/text_element.h"

namespace velden {

// When the total rises, the counter flashes, and starts to count up at an event of the flash's animation.
class TotalDamageCounter : public Component {
 public:
  static constexpr double CountSeconds = 1.25;

  void Setup(std::uint32_t total);
  void CountUpTo(std::uint32_t total);
  void Created() override;
  void Update() override;

 private:
  void ShowTotal(std::uint32_t totalDamage);
  void FlashThenCount();
  void OnAnimationEvent() { _countTime = 0; }

  Part<TextElement> _totalValueText{this, "_totalValueText"};
  Part<Animator> _addDamageAnimator{this, "_addDamageAnimation"};
  std::uint32_t _totalBefore = 0, _total = 0, _shown = 0;
  std::optional<double> _countTime;  // seconds since it began to count
};

}  // namespace velden
