// How far the player has come with missions, and what other answers tell of them.
#pragma once
#include "sandbox/player/deeds.h"

namespace velden {

struct CommonGameMissionTrophy;
struct CommonResourceGameMissionInfo;

namespace sandbox {

struct MissionProgress {
  std::uint32_t now = 0, goal = 1;  // `now` stops at the goal
  bool IsClear() const { return now >= goal; }
};
// Of any mission's condition. One without a table of its own has its goal in place of a row's id, or asks for 1.
MissionProgress ProgressOf(const Player& player, std::uint32_t conditionType, const String& conditionId,
                           Period period = Period::EVER);

bool IsReachedForGood(Deed deed);  // it is read from the player as he is, and not counted in a period

Ref<CommonResourceGameMissionInfo> MissionSummary(const Player& player);
Ref<CommonGameMissionTrophy> TrophiesOf(const Player& player);
std::uint32_t ZuvePointBonus(const Player& player);  // per 10,000

bool HasReceivedMission(const Player& player, EnumGameMissionType type, const String& id);
Items TakeUnclaimedMissions(Player& player, std::uint64_t day);  // that were cleared on it, and have ended since
void SetBeginnerMissionsReceived(Player& player, int count);     // the first so many, without their rewards

}  // namespace sandbox
}  // namespace velden
