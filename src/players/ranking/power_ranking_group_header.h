// Above the ranking of a group: its grade and period, and the way to the rewards, the other period and the help.
#pragma once
#include "api/ranking/combat_power_calls.h"
#include "engine/ui/input/button.h"
#include "players/ranking/parts/grade_parts.h"

namespace velden {

class PowerRankingGroupHeader : public Component {
 public:
  Action<> OnRewards, OnOtherPeriod, OnHelp;

  void Set(const OutputCombatPowerListGroup& group, bool isPreviousPeriod) const;
  void Created() override;

 private:
  Part<GradeIcon> _gradeIcon{this, "_gradeIcon"};
  Part<TextElement> _dateText{this, "_dateText"};
  Part<Button> _rankingRewardButton{this, "_rankingRewardButton"}, _switchButton{this, "_switchButton"};
  Part<Button> _helpButton{this, "_helpButton"};
};

}  // namespace velden
