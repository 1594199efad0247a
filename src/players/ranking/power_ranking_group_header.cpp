#include "players/ranking/power_ranking_group_header.h"

#include "engine/objects/templates.h"
#include "players/ranking/power_group_ranking.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingGroupHeader, "PowerRankingModalGroupHeader")

void PowerRankingGroupHeader::Created() {
  auto calling = [this](Action<> PowerRankingGroupHeader::* action) {
    return [this, action] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      if (this->*action) (this->*action)();
    };
  };
  OnClick(_rankingRewardButton, calling(&PowerRankingGroupHeader::OnRewards));
  OnClick(_switchButton, calling(&PowerRankingGroupHeader::OnOtherPeriod));
  OnClick(_helpButton, calling(&PowerRankingGroupHeader::OnHelp));
}

void PowerRankingGroupHeader::Set(const OutputCombatPowerListGroup& group, bool isPreviousPeriod) const {
  _gradeIcon->SetGrade(group.Grade);
  _dateText->text = PowerGroupRanking::PeriodText({group.Start, group.End});
  _switchButton->label->text = isPreviousPeriod ? "今回順位" : "前回順位";
}

}  // namespace velden
