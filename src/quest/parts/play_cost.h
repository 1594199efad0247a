// What a play of the current quest costs.
#pragma once
#include "basics/id.h"
#include "state/quest/stamina_cost.h"

namespace velden {

class RestartButton;
class QuestManager;

struct PlayCost {
  StaminaCost stamina;
  String ticketId = NoId;
  std::uint32_t ticketCost = 0;

  static PlayCost Of(const QuestManager& quest);
  std::uint32_t HeldTickets() const;
};

void ShowCostOn(const RestartButton& button, const QuestManager& quest);  // shows only the scarcest cost

}  // namespace velden
