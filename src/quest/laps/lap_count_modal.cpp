#include "quest/laps/lap_count_modal.h"

#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "basics/define.h"
#include "engine/objects/templates.h"
#include "frame/platform/web_view_manager.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/quests_state.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"

namespace velden {

VELDEN_COMPONENT(LapCountModal, "AutoLapModalController")

static TaskOf<bool> AskForNumber(LapQuestion question) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await ShowAutoLapHelpOnce();
  QuestManager& quest = *QuestManager::Current();
  auto cost = quest.GetCurrentQuestCost();
  LapBudget budget = cost->QuestTabType == EnumQuestListTabType::BATTLE_ARENA
                         ? LapBudget{question.arenaCostLabel, cost->ArenaTicketNow, cost->TicketCost}
                         : LapBudget::Of(quest);
  budget.cap = budget.countedIn == LapBudget::Stamina ? VeldenManager::state->questStaminaMax : budget.held;
  if (quest.IsPriceTaken) budget.held += budget.cost;  // the running battle counts as the first lap

  SubScreen<LapCountModal> modal(LapCountModal::PREFAB);
  modal->Open(question.buttonLabel, budget, UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray));
  co_return co_await modal.Result();
}
const DoorWay lapQuestion(AskForLaps, AskForNumber);

Task ShowAutoLapHelpOnce() {
  auto help = LoadLocal<LapHelpMark>();
  if (std::exchange(help->IsHelpChecked, true)) co_return;
  SaveLocal(help);
  co_await WebViewManager::Instance()->ShowPageInPopup(WebPageKind::URL_HELP_AUTO_RESTART, "遊び方");
}

void LapCountModal::Open(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower) {
  OpenWithLimit(buttonLabel, budget, combatPower, AutoLapUpperLimit);
}

// "Until it runs out" may mean more laps than the highest number to choose.
void LapCountModal::ShowOutcome() const {
  bool passesLimit = IsUntilEmpty() && Count() == AutoLapUpperLimit && !_budget.playsOfOrder;
  ShowCost(_budget.LeftAfter(passesLimit ? _budget.MostPlays() : Count()), _budget.cap);
}

void LapCountModal::OnDecided() {
  VeldenManager::state->quests->maxAutoLaps = IsUntilEmpty() ? Common::Define::AutoLapUnlimited : Count();
  *result = true;
}

}  // namespace velden
