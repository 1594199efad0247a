#include "quest/laps/lap_count_modal.h"

#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "basics/define.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/platform/web_view_manager.h"
#include "master/enums/quests.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"

namespace velden {

VELDEN_COMPONENT(AutoLapModalController)

namespace {

void AutoLapNumberPopup(Ptr<Component> owner, LapQuestion question) {
  QuestManager& quest = *QuestManager::Current();
  quest.LocateQuest();
  auto cost = quest.GetCurrentQuestCost();
  LapBudget budget = cost->QuestTabType == EnumQuestListTabType::BATTLE_ARENA
                         ? LapBudget{question.arenaCostLabel, cost->ArenaTicketNow, cost->TicketCost}
                         : LapBudget::Of(*cost);
  VeldenState& state = *VeldenManager::state;
  state.AutoLapStaminaMax = budget.costTypeLabel == LapBudget::Stamina ? state.questStaminaMax : budget.held;
  if (quest.IsResumPreUseItemQuest) budget.held += budget.cost;  // the running battle counts as the first lap

  for (Action<>* callback : {&question.ok, &question.cancel, &question.closed})
    if (*callback) *callback = Guard(owner.get(), *callback);
  auto* modal = Templates::Create<AutoLapModalController>(AutoLapModalController::PREFAB);
  modal->Set(question, budget, UnitStats::GetCombatPower(VeldenManager::GetParty()->TagListArray));
  if (question.opened) question.opened(&modal->gameObject());
}

}  // namespace

void ShowAutoLapHelpOnce(Action<> then) {
  auto help = LoadLocal<AutoQuestRestartCheckLocalData>();
  if (std::exchange(help->IsHelpChecked, true)) {
    if (then) then();
    return;
  }
  SaveLocal(help);
  WebViewManager::Instance()->RequestWebView_Popup(WebViewManager::URLType::URL_HELP_AUTO_RESTART, "遊び方",
                                                   {.closedCallback = then});
}

const DoorWay lapQuestion(AskForLaps, [](Ptr<Component> owner, LapQuestion question) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ShowAutoLapHelpOnce([owner, question] {
    if (owner) AutoLapNumberPopup(owner, question);
  });
});

void AutoLapModalController::Set(const LapQuestion& question, const LapBudget& budget, std::uint32_t combatPower) {
  _modalOkCallback = question.ok;
  _modalCancelCallback = question.cancel;
  _modalCloseCallback = question.closed;
  VeldenManager::state->AutoLapNumLimit = 1;
  Open(question.buttonLabel, budget, combatPower, AUTO_LAP_UPPER_LIMIT);
}

// Laps until nothing is left go on past the most that can be chosen.
void AutoLapModalController::ShowOutcome() const {
  bool passesLimit = IsUntilEmpty() && Count() == AUTO_LAP_UPPER_LIMIT && !_budget.orderCompRestNum;
  ShowCost(_budget.After(passesLimit ? _budget.MostPlays() : Count()), VeldenManager::state->AutoLapStaminaMax);
}

void AutoLapModalController::OnDecided() {
  VeldenManager::state->AutoLapNumLimit = IsUntilEmpty() ? Common::Define::AUTO_LAP_UNLIMITED : Count();
  _modalCancelCallback = {};
  if (_modalOkCallback) _modalOkCallback();
}

void AutoLapModalController::OnModalCloseAction() {
  if (_modalCancelCallback) _modalCancelCallback();
  if (_modalCloseCallback) _modalCloseCallback();
  RepeatCountModal::OnModalCloseAction();
}

}  // namespace velden
