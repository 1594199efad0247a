#include "quest/laps/lap_budget.h"

#include <algorithm>

#include "state/modes/node_plays.h"
#include "state/quest/quest_data.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"

namespace velden {

LapBudget LapBudget::InStamina(const CurrentQuestCost& cost) {
  return {Stamina, cost.QuestStaminaNow(), cost.QuestStaminaCost, cost.OrderPlaysLeft, cost.QuestStaminaCostAfterOrder};
}

LapBudget LapBudget::Of(const CurrentQuestCost& cost) {
  LapBudget stamina = InStamina(cost);
  LapBudget tickets{"チケット", cost.TicketNow(), cost.TicketCost};  // orders don't make them cheaper
  return tickets.MostPlays() < stamina.MostPlays() ? tickets : stamina;
}

LapBudget LapBudget::Of(const QuestManager& quest) {
  LapBudget budget = Of(*quest.GetCurrentQuestCost());
  auto node = quest.CurrentNode();
  if (budget.cost || !node || !quest.TakesPlay()) return budget;
  return {"受注可能回数", NodePlays::Of(*node).left, 1};
}

std::uint32_t LapBudget::MostPlays() const {
  if (!cost) return UINT32_MAX;
  if (!playsOfOrder || held / cost < playsOfOrder) return held / cost;
  return playsOfOrder + (costAfterOrder ? (held - cost * playsOfOrder) / costAfterOrder : 0);
}

std::int64_t LapBudget::LeftAfter(std::uint32_t plays) const {
  std::int64_t playsAtCost = playsOfOrder ? std::min(plays, playsOfOrder) : plays;
  return held - playsAtCost * cost - (plays - playsAtCost) * costAfterOrder;
}

}  // namespace velden
