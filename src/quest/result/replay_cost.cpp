#include "quest/result/replay_cost.h"

#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "economy/recovery/add_plays_modal.h"
#include "frame/popups/questions.h"
#include "frame/scenes/day_change.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/quests/quest_families.h"
#include "quest/detail/quest_start.h"
#include "quest/parts/restart_button.h"
#include "state/holdings.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/stamina.h"

namespace velden {
namespace {

std::uint32_t TicketsHeld(const String& id) { return Holdings::GetItemAmount(EnumItemType::QUEST_TICKET, id); }

}  // namespace

ReplayCost ReplayCost::Of(const QuestManager& quest) {
  auto row = QuestFamily::Of(quest.QuestCategory).GetQuest(quest.QuestId);
  if (!row) return {};
  const String& ticket = row->MasterItemQuestTicketId;
  return {StaminaCostOf(*row), ticket, IsId(ticket) ? row->QuestTicketCost : 0};
}

void ReplayCost::ShowOn(const RestartButton& button, const QuestManager& quest) const {
  if (quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    auto node = quest.CurrentNode();
    std::int64_t plays = node ? node->NodeInfo->PlaysLeft : 0;
    return button.SetCost("挑戦可能回数", plays, plays - 1);
  }
  if (ticketCost) {  // scarcer than stamina, where both are spent
    auto ticket = MasterItemQuestTicket::Instance().Find(ticketId);
    std::int64_t held = TicketsHeld(ticketId);
    return button.SetCost(ticket ? ticket->DisplayName : "チケット", held, held - ticketCost);
  }
  if (auto node = quest.CurrentNode(); node && !stamina.full && quest.TakesPlay()) {
    std::int64_t plays = NodePlays::Of(*node).left;
    return button.SetCost("受注可能回数", plays, plays - 1);
  }
  auto held = QuestStamina::Now();
  button.SetCost("スタミナ", held.amount, std::int64_t{held.amount} - stamina.Now(), held.max);
  button.SetCampaignStamina(stamina);
}

bool ReplayCost::LacksTickets() const { return ticketCost && TicketsHeld(ticketId) < ticketCost; }
bool ReplayCost::LacksStamina() const { return QuestStamina::Now().amount < stamina.Now(); }

void ReplayCost::OfferWhatIsShort(Ptr<Component> owner) const {
  if (LacksTickets())
    ShowTicketShortage(MasterItemQuestTicket::Instance().Get(ticketId), TicketsHeld(ticketId), ticketCost);
  else if (LacksStamina())
    OfferStaminaRecovery(owner);
}

bool TellOfLostOrder(const StaminaCost& cost) { return cost.orderPlays && TellIfNewDay(); }

bool HasClosed(const QuestManager& quest) {
  auto node = quest.CurrentNode();
  return !node || !IsOpenNow(*node, quest.QuestId);
}

bool LacksPlays(const QuestManager& quest) {
  auto node = quest.CurrentNode();
  return node && quest.TakesPlay() && !NodePlays::Of(*node).left;
}

static Task AskToAddPlays(String plays, Ref<QuestNodeInfo> node) {
  if (co_await AskYesNo(plays + "不足",
                        Format("クエストに出発するための\n{0}が不足しています。\n追加しますか？", plays)))
    co_await OfferToAddPlays(node).IgnoringResult();
}

void OfferPlayRecovery(Ptr<Component> owner, Ptr<QuestManager> quest) {
  if (TellIfNewDay()) return;
  bool isArena = quest->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;
  owner->StartTask(AskToAddPlays(isArena ? "闘技大会挑戦回数" : "受注可能回数", quest->CurrentNode()));
}

}  // namespace velden
