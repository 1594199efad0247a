// The total combat power on the home screen, and the celebration of a new record.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

// The mark "+N". Its animation's event starts the count.
class HomeTotalPowerRecordView : public Component {
 public:
  static constexpr float CountSeconds = 1.25f;

  Task CelebrateRecord(std::uint32_t shownPower, std::uint32_t power);  // once for each record
  Action<std::uint32_t> OnCounted;

  void Created() override;

 private:
  Task CountUp();

  Part<Animator> _addPowerAnimator{this, "_addPowerAnimation"};
  Part<TextElement> _addPowerText{this, "_addPowerText"};
  std::uint32_t _shownPower = 0, _power = 0;
};

class HomeTotalPowerView : public Component {
 public:
  void SetTotalPower(std::uint32_t lastShown);
  bool isCovered = false;  // by a window: gains wait until it has gone
  Task CelebrateGains();   // from here on, whenever the power has grown since it was last shown
  void GoToGroupRanking();

  void Created() override;

 private:
  void ShowPower(std::uint32_t power);
  void MarkGroupRanking() const;

  Part<TextElement> _totalPowerText{this, "_totalPowerText"};
  Part<HomeTotalPowerRecordView> _recordView{this, "_recordView"};
  Part<Button> _groupRankingButton{this, "_groupRankingButton"};
  Part<GameObject> _groupRankingEffect{this, "_groupRankingEffect"};
  std::uint32_t _shownPower = 0;
};

}  // namespace velden
