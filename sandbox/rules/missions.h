// How far the player has come with missions, and what other answers say about them.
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
// How far a mission's condition is met. If the condition has no table of its own, `conditionId` is the goal, or "なし"
// for 1.
MissionProgress ProgressOf(const Player& player, std::uint32_t conditionType, const String& conditionId,
                           Period period = Period::EVER);

bool IsReachedForGood(Deed deed);  // such as a level, which isn't lost when a new day or month begins

Ref<CommonResourceGameMissionInfo> MissionSummary(const Player& player);
Ref<CommonGameMissionTrophy> TrophiesOf(const Player& player);
std::uint32_t ZuvePointBonus(const Player& player);  // per 10,000

bool HasReceivedMission(const Player& player, EnumGameMissionType type, const String& id);
// The rewards of missions that were cleared by that day and have ended since. From now on they count as received.
Items TakeUnclaimedMissions(Player& player, std::uint64_t day);
void SetBeginnerMissionsReceived(Player& player, int count);  // the first `count`, without giving their rewards

}  // namespace sandbox
}  // namespace velden
