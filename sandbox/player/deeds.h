// What the player does, counted for missions. A rule notes a deed in one line:
//
//   NoteDeed(player, Deed::GACHA_EXECUTE, draws);
//
// Levels, trust, power and what the player owns need no note: missions read them from the player.
#pragma once
#include "basics/id.h"
#include "master/missions/mission_kinds.h"
#include "sandbox/player/player.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;

namespace sandbox {

using Deed = EnumGameMissionConditionType;

void NoteDeed(Player& player, Deed deed, std::uint32_t times = 1);  // rider and tavrin level-ups also count together
void NoteLogin(Player& player);                                     // once a day
// `party` is null after a scene.
void NoteWin(Player& player, const QuestRow& quest, const Ref<Party>& party, std::uint32_t times);
void NoteObservation(Player& player, Deed deed, const String& placeId);  // OBSERVATION_START or _RETURN
void NotePurchase(Player& player, EnumShopCategory category, const String& shopId, std::uint32_t times = 1);

// How often in this day, week or month, or ever. `conditionId` is the row, for a deed that has a table; else NoId.
std::uint32_t DeedCount(const Player& player, Deed deed, const String& conditionId, Period period);

}  // namespace sandbox
}  // namespace velden
