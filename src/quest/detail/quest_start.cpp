#include "quest/detail/quest_start.h"

#include "api/quest/quest_request.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/spend.h"
#include "net/web_request_manager.h"
#include "quest/tickets/ticket_modals.h"
#include "sound/se.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {
namespace {

// The quest is over, whether the new list comes or not.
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

Task AskToRecoverStamina() {
  if (co_await AskYesNo("スタミナ不足", "クエストに出発するための\nスタミナが不足しています。\n回復しますか？"))
    co_await OpenStaminaRecovery();
}

}  // namespace

TaskOf<RunOutcome> SendStart(Ref<AnyCall> start) {
  return Spend({start}, Refresh().IfFailed(Refresh().Then(QuestRequest::Lists())));
}

bool IsStillOpen(const QuestNodeInfo& shown, const String& questId) {
  auto node = QuestLookups::FindListedNode(shown.ListTab(), shown.QuestCategory, shown.NodeInfo->Id,
                                           /*onlyOpen=*/false);
  return node && IsOpenNow(*node, questId);
}

void OfferStaminaRecovery(Ptr<Component> owner) { owner->StartTask(AskToRecoverStamina()); }

void ShowTicketShortage(const Ref<MasterItemQuestTicketRecord>& ticket, std::uint32_t heldTickets,
                        std::uint32_t ticketCost) {
  using Modal = TicketShortageModal;
  if (ticket) Templates::Create<Modal>(Modal::PREFAB)->Open(*ticket, heldTickets, ticketCost);
}

void LeaveEndedQuest(Ptr<Component> owner) { owner->StartTask(TellOfQuestEnd(owner)); }

}  // namespace velden
