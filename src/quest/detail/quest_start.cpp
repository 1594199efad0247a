#include "quest/detail/quest_start.h"

#include "api/quest/quest_request.h"
#include "economy/recovery/add_plays_modal.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/day_change.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/send_change.h"
#include "master/items/tickets.h"
#include "net/web_request_manager.h"
#include "quest/parts/play_cost.h"
#include "quest/tickets/ticket_modals.h"
#include "sound/se.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/stamina.h"

namespace velden {
namespace {

// Leaves even if the new list can't be fetched, since the quest is over.
Task FetchListAndLeave(Ptr<Component> owner) {
  LoadingHold loading;
  if ((co_await WebRequestManager::RunInOrder({QuestRequest::Lists()})).leadsToTitle) co_return;
  loading.Release();
  LoadScene(owner, SceneName::QuestStorySelect);
}

Task TellOfQuestEnd(Ptr<Component> owner) {
  co_await TellAndWait("確認",
                       "開催期間が終了しているため、\nクエストに挑戦できませんでした。\n\nクエストのトップに戻ります。",
                       Se::SND_SYSTEM_DECIDE, {});
  co_await FetchListAndLeave(owner);
}

void TellOfMissingTickets(const PlayCost& cost) {
  using Modal = TicketShortageModal;
  if (auto ticket = MasterItemQuestTicket::Instance().Get(cost.ticketId))
    Templates::Create<Modal>(Modal::PREFAB)->Open(*ticket, cost.HeldTickets(), cost.ticketCost);
}

Task AskToAddPlays(Ref<QuestNodeInfo> node) {
  bool isArena = node->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;
  String plays = isArena ? "闘技大会挑戦回数" : "受注可能回数";
  if (co_await AskYesNo(plays + "不足",
                        Format("クエストに出発するための\n{0}が不足しています。\n追加しますか？", plays)))
    co_await OfferToAddPlays(node).IgnoringResult();
}

Task AskToRecoverStamina() {
  if (co_await AskYesNo("スタミナ不足", "クエストに出発するための\nスタミナが不足しています。\n回復しますか？"))
    co_await OpenStaminaRecovery();
}

}  // namespace

StartObstacle ObstacleTo(const QuestManager& quest) {
  using enum StartObstacle;
  PlayCost cost = PlayCost::Of(quest);
  if (cost.stamina.orderPlays && HasNewDayBegun()) return ORDER_ENDED;
  auto node = quest.CurrentNode();
  if (!node || !IsOpenNow(*node, quest.QuestId)) return QUEST_ENDED;
  if (quest.TakesPlay() && !NodePlays::Of(*node).left) return NO_PLAYS;
  if (cost.HeldTickets() < cost.ticketCost) return FEW_TICKETS;
  return QuestStamina::Now().amount < cost.stamina.Now() ? LITTLE_STAMINA : NONE;
}

void TellOfObstacle(Ptr<Component> owner, StartObstacle obstacle, const QuestManager& quest) {
  switch (obstacle) {
    case StartObstacle::NONE:
      break;
    case StartObstacle::ORDER_ENDED:
      TellIfNewDay();
      break;
    case StartObstacle::QUEST_ENDED:
      LeaveEndedQuest(owner);
      break;
    case StartObstacle::NO_PLAYS:
      if (!TellIfNewDay()) owner->StartTask(AskToAddPlays(quest.CurrentNode()));
      break;
    case StartObstacle::FEW_TICKETS:
      TellOfMissingTickets(PlayCost::Of(quest));
      break;
    case StartObstacle::LITTLE_STAMINA:
      owner->StartTask(AskToRecoverStamina());
      break;
  }
}

TaskOf<RunOutcome> SendStart(Ref<AnyCall> start) {
  auto node = [] {
    auto quest = QuestManager::Current();
    return quest ? quest->CurrentNode() : nullptr;
  };
  std::uint32_t playsLeft = node() ? node()->NodeInfo->PlaysLeft : 0;
  RunOutcome outcome = co_await SendChange({start}, Refresh().IfFailed(Refresh().Then(QuestRequest::Lists())));
  // If only the answer was lost, a play has been taken, but the next start takes none.
  if (!outcome && node()) node()->NodeInfo->PlaysLeft = std::max(node()->NodeInfo->PlaysLeft, playsLeft);
  co_return outcome;
}

void LeaveEndedQuest(Ptr<Component> owner) { owner->StartTask(TellOfQuestEnd(owner)); }

}  // namespace velden
