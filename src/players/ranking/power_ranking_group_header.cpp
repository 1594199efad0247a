#include "players/ranking/power_ranking_group_header.h"

#include "engine/objects/templates.h"
#include "players/ranking/power_group_ranking.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingModalGroupHeader)

void PowerRankingModalGroupHeader::Created() {
  auto calling = [this](Action<> PowerRankingModalGroupHeader::* action) {
    return [this, action] {
      PlaySe(Se::SND_SYSTEM_CURSOR);
      if (this->*action) (this->*action)();
    };
  };
  OnClick(_rankingRewardButton, calling(&PowerRankingModalGroupHeader::OnRewards));
  OnClick(_switchButton, calling(&PowerRankingModalGroupHeader::OnOtherPeriod));
  OnClick(_helpButton, calling(&PowerRankingModalGroupHeader::OnHelp));
}

void PowerRankingModalGroupHeader::Set(const OutputCombatPowerListGroup& group, bool isPreviousPeriod) const {
  _gradeIcon->SetGrade(group.Grade);
  _dateText->text = PowerGroupRanking::PeriodText({group.Start, group.End});
  _switchButton->label->text = isPreviousPeriod ? "今回順位" : "前回順位";
}

}  // namespace velden
