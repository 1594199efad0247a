#include "quest/laps/lap_budget.h"

#include <algorithm>

#include "state/modes/quest_rules.h"
#include "state/quest/quest_data.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"

namespace velden {

LapBudget LapBudget::InStamina(const CurrentQuestCost& cost) {
  return {Stamina, cost.QuestStaminaNow(), cost.QuestStaminaCost, cost.OrderCompRestNum,
          cost.QuestStaminaCostOrderExclude};
}

LapBudget LapBudget::Of(const CurrentQuestCost& cost) {
  LapBudget stamina = InStamina(cost);
  LapBudget tickets{"チケット", cost.TicketNow(), cost.TicketCost};  // no order makes them cheaper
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
  if (!orderCompRestNum || held / cost < orderCompRestNum) return held / cost;
  return orderCompRestNum + (costOrderExclude ? (held - cost * orderCompRestNum) / costOrderExclude : 0);
}

std::int64_t LapBudget::After(std::uint32_t plays) const {
  std::int64_t atCost = orderCompRestNum ? std::min(plays, orderCompRestNum) : plays;
  return held - atCost * cost - (plays - atCost) * costOrderExclude;
}

}  // namespace velden
