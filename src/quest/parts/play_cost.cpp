#include "quest/parts/play_cost.h"

#include "api/quest/quest_list.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/quests/quest_families.h"
#include "quest/parts/restart_button.h"
#include "state/holdings.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/stamina.h"

namespace velden {

PlayCost PlayCost::Of(const QuestManager& quest) {
  const QuestFamily& family = QuestFamily::Of(quest.QuestCategory);
  auto row = family.HasQuest(quest.QuestId) ? family.GetQuest(quest.QuestId) : nullptr;
  if (!row) return {};
  const String& ticket = row->MasterItemQuestTicketId;
  return {StaminaCostOf(*row), ticket, IsId(ticket) ? row->QuestTicketCost : 0};
}

std::uint32_t PlayCost::HeldTickets() const { return Holdings::GetItemAmount(EnumItemType::QUEST_TICKET, ticketId); }

void ShowCostOn(const RestartButton& button, const QuestManager& quest) {
  if (quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    auto node = quest.CurrentNode();
    std::int64_t plays = node ? node->NodeInfo->PlaysLeft : 0;
    return button.SetCost("挑戦可能回数", plays, plays - 1);
  }
  PlayCost cost = PlayCost::Of(quest);
  if (cost.ticketCost) {  // if both are spent, tickets are scarcer than stamina
    auto ticket = MasterItemQuestTicket::Instance().Find(cost.ticketId);
    std::int64_t held = cost.HeldTickets();
    return button.SetCost(ticket ? ticket->DisplayName : "チケット", held, held - cost.ticketCost);
  }
  if (auto node = quest.CurrentNode(); node && !cost.stamina.full && quest.TakesPlay()) {
    std::int64_t plays = NodePlays::Of(*node).left;
    return button.SetCost("受注可能回数", plays, plays - 1);
  }
  auto held = QuestStamina::Now();
  button.SetCost("スタミナ", held.amount, std::int64_t{held.amount} - cost.stamina.Now(), held.max);
  button.SetCampaignStamina(cost.stamina);
}

}  // namespace velden
