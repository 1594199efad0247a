// How many plays of a quest the player can pay for, counted in stamina, in tickets, or in the plays that its node
// counts.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CurrentQuestCost;
class QuestManager;

struct LapBudget {
  static constexpr auto Stamina = "スタミナ";
  String countedIn = Stamina;
  std::uint32_t held = 0;
  std::uint32_t cost = 0;            // of one play, while the quest's order counts
  std::uint32_t playsOfOrder = 0;    // plays until the order is done
  std::uint32_t costAfterOrder = 0;  // of each play after those
  std::uint32_t cap = 0;             // an amount above it is shown as raised; set by the window for laps

  static LapBudget InStamina(const CurrentQuestCost& cost);
  static LapBudget Of(const CurrentQuestCost& cost);  // in whichever allows fewer plays
  static LapBudget Of(const QuestManager& quest);     // its current quest's; in plays where it takes nothing else
  std::uint32_t MostPlays() const;                    // UINT32_MAX where a play is free
  std::int64_t LeftAfter(std::uint32_t plays) const;  // may be negative
};

}  // namespace velden
