// What winning a quest of any family brings: after a battle, a skip or a scene.
#pragma once
#include "api/quest/battle_end.h"
#include "api/quest/battle_start.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/player.h"

namespace velden {

struct CommonProficiencyCapRise;
struct CommonQuestTavrinProficiencyInfo;

}  // namespace velden

namespace velden::sandbox {

struct OrderBonus;

// The campaign for more tavrin proficiency: a challenge's node, and the rate per 10,000.
inline constexpr auto ProficiencyCampaignNode = "ruins_silence";
inline constexpr std::uint32_t ProficiencyCampaignRate = 15000;

struct Win {
  std::uint32_t times = 1;
  std::uint32_t missions = 0;                 // a bit for each that the client reports as achieved
  Ref<Party> party;                           // null after a scene, and if a party was lent
  Array<String> standingTavrins;              // the tavrins that were not down at the end; null: all
  Array<Ref<CommonQuestBattleBlock>> blocks;  // the waves that were fought in all plays; null: the quest's own
  Ref<CommonBattleArenaMeasures> arena;       // what was measured in the arena; null: nothing, as in a skip
  std::uint32_t turns = 0;
};

// Gives the player all that the win brings, and returns it as the answer to a battle's end. Answers to other calls copy
// their fields from it.
Ref<OutputQuestBattleEnd> SettleWin(Player& player, const QuestRow& quest, const Win& win);

std::uint32_t ProficiencyOf(const QuestRow& quest);  // for each tavrin, including the campaign's bonus

// Gives the party's tavrins their proficiency: a part of every settlement. A raid calls it with a row that has only the
// proficiency.
using ProficiencyGains = Array<Ref<CommonQuestTavrinProficiencyInfo>>;
void RaiseProficiency(Player& player, const QuestRow& quest, const Win& win, const OrderBonus& order,
                      ProficiencyGains& gains, CommonProficiencyCapRise& cap);

Ref<CommonQuestMissionInfo> MissionsOf(const Player& player, const QuestRow& quest);  // the state after earlier plays

}  // namespace velden::sandbox
