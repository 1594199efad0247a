// The day's orders: clear a quest so many times. Until then its plays cost half the stamina, and bring more.
#pragma once
#include "master/quests/quest_families.h"
#include "sandbox/player/player.h"

namespace velden {

struct CommonQuestOrderSummary;

namespace sandbox {

const String& MissionThatOpensOrders();  // a mission of the beginners' chain
bool AreOrdersOpen(const Player& player);
Ref<Order> OpenOrderOn(const Player& player, const QuestRow& quest);  // today's, and not yet fulfilled; null: none
std::uint32_t StaminaForPlays(const Player& player, const QuestRow& quest, std::uint32_t plays);

struct OrderBonus {
  std::uint32_t plays = 0;      // that have counted for the order
  std::uint32_t clearsDue = 0;  // that the order still asked for before them
  std::uint32_t rate = 0;       // of what they bring, per 10,000

  std::uint32_t Bonus() const;  // what the rate adds, per 10,000
};
OrderBonus AdvanceOrder(Player& player, const QuestRow& quest, std::uint32_t wins);

Ref<CommonQuestOrderSummary> DrawAndCountOrders(Player& player);  // draws today's if need be

struct OrderedQuest {
  std::uint32_t orderType = 0;  // EnumOrderType
  EnumQuestCategory category{};
  String id;
};
void PlaceOrders(Player& player, const std::vector<OrderedQuest>& quests);  // today's, with the one for all of them
Items TakeUnclaimedOrders(Player& player);                                  // what those of an earlier day have earned

}  // namespace sandbox
}  // namespace velden
