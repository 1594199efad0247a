// The day's orders: to clear a quest a number of times. Until then its plays cost half the stamina, and bring more.
#pragma once
#include "master/quests/quest_families.h"
#include "sandbox/player/player.h"

namespace velden {

struct CommonQuestOrderSummary;

namespace sandbox {

const String& MissionThatOpensOrders();  // a mission of the beginners' chain
bool AreOrdersOpen(const Player& player);
Ref<Order> OpenOrderOn(const Player& player, const QuestRow& quest);  // today's, if not yet fulfilled; null: none
std::uint32_t StaminaForPlays(const Player& player, const QuestRow& quest, std::uint32_t plays);

struct OrderBonus {
  std::uint32_t plays = 0;      // those that counted for the order
  std::uint32_t clearsDue = 0;  // clears that the order still needed before them
  std::uint32_t rate = 0;       // for what they bring, per 10,000

  std::uint32_t Bonus() const;  // what the rate adds, per 10,000
};
OrderBonus AdvanceOrder(Player& player, const QuestRow& quest, std::uint32_t wins);

Ref<CommonQuestOrderSummary> DrawAndCountOrders(Player& player);  // draws today's if there are none yet

struct OrderedQuest {
  std::uint32_t orderType = 0;  // EnumOrderType
  EnumQuestCategory category{};
  String id;
};
void PlaceOrders(Player& player, const std::vector<OrderedQuest>& quests);  // today's, with the one for all of them
Items TakeUnclaimedOrders(Player& player);                                  // what an earlier day's orders have earned

}  // namespace sandbox
}  // namespace velden
