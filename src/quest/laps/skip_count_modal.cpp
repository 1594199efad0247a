#include "quest/laps/skip_count_modal.h"

#include "engine/objects/templates.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(SkipCountModal, "AutoLapPassModalController")

void SkipCountModal::Open(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower) {
  const QuestSkipInfo& ration = *VeldenManager::state->quests->questSkipInfo;
  OpenWithLimit(buttonLabel, budget, combatPower, ration.IsUnlimitedNow() ? SkipLimit : ration.SkipCount);
}

void SkipCountModal::ShowOutcome() const {
  ShowCost(_budget.LeftAfter(Skips()), _budget.held);
  const QuestSkipInfo& ration = *VeldenManager::state->quests->questSkipInfo;
  bool isUnlimited = ration.IsUnlimitedNow();
  _skipCountText->text = isUnlimited ? Format("{0} まで無制限", ration.LastUnlimitedDay()) : "本日残り";
  _skipCounts->SetActive(!isUnlimited);
  _skipCountBefore->text = ToText(ration.SkipCount);
  _skipCountAfter->text = ToText(ration.SkipCount - std::min(Skips(), ration.SkipCount));
  if (!isUnlimited && !ration.SkipCount) SetRefusal("本日のスキップ回数を使い切りました。");
}

}  // namespace velden
