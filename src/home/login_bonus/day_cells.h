// The days of a login bonus: one cell, and a line of them.
#pragma once
#include <span>

#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "roster/views/parts/reward_cell.h"
#include "state/home/login_bonus_info.h"

namespace velden {

struct DayCellOptions {
  std::uint32_t reachedDay = 0;       // the day reached today, from 1
  bool showsTitle = true;             // "3回目"
  bool hidesStamps = false;           // no day counts as received
  Action<std::int32_t> onPress = {};  // gets the day's index; -1: the cell of all later logins
};

// The mark on a day that has more than one reward.
class DayDetailMark : public Component {
 public:
  void SetVisible(bool visible) const { _icon->SetActive(visible); }

 private:
  Part<GameObject> _icon{this, "_icon"};
};

// A day with its first reward.
class DayCell : public Component {
 public:
  static constexpr auto PREFAB = "UI/LoginBonus/Prefab/DayCell";

  void Set(std::int32_t index, const LoginBonusItems& rewards, DayCellOptions options);
  void EnlargeReward() const { _rewardCell->transform().scale = {0.92f, 0.92f, 1}; }  // a line's cells are higher
  bool IsToday() const { return _todayFrame->activeSelf(); }
  void StampToday() { StartTask(StampSoon()); }  // the cell doesn't do this by itself
  void Created() override;

 private:
  Task StampSoon();
  void Stamp(const char* state) const;

  Part<GameObject> _todayFrame{this, "_blockFocusObject"}, _receivedMark{this, "_getObj"};
  Part<RewardCell> _rewardCell{this, "_rewardController"};
  Part<DayDetailMark> _detailMark{this, "_detailController"};
  Part<TextElement> _loginCountText{this, "_loginCountText"};
  Part<Button> _button{this, "_button"};
  Part<Animator> _dayStampAnimator{this, "_bgGetAnimator"};
  Action<> _onPress;
};

class DayLine : public Component {
 public:
  static constexpr auto PREFAB = "UI/LoginBonus/Prefab/DayLine";
  void Set(std::int32_t firstIndex, std::span<const LoginBonusItems> days, DayCellOptions options) const;
};

}  // namespace velden
