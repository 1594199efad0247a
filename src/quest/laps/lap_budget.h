// How many plays of a quest the player can pay for with stamina, with tickets, or from the limited plays of its node.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CurrentQuestCost;
class QuestManager;

struct LapBudget {
  static constexpr auto Stamina = "スタミナ";
  String countedIn = Stamina;
  std::uint32_t held = 0;
  std::uint32_t cost = 0;            // of each play until the quest's order is done
  std::uint32_t playsOfOrder = 0;    // plays until then; 0: no order
  std::uint32_t costAfterOrder = 0;  // of each play after that
  std::uint32_t cap = 0;             // a larger `held` is highlighted; only LapCountModal sets it

  static LapBudget InStamina(const CurrentQuestCost& cost);
  static LapBudget Of(const CurrentQuestCost& cost);  // stamina or tickets, whichever runs out first
  static LapBudget Of(const QuestManager& quest);     // of its current quest; in plays if that costs nothing else
  std::uint32_t MostPlays() const;                    // UINT32_MAX if plays are free
  std::int64_t LeftAfter(std::uint32_t plays) const;  // may be negative
};

}  // namespace velden
