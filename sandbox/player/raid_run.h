// The guardian dragons that the player meets in a tower: the one that his group fights together each day, and those
// that guard floors.
#pragma once
#include <vector>

#include "master/tower/towers.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/player.h"

namespace velden {

struct MasterRaidGuardianDragonRecord;
struct OutputRaidRewardDefeatReceive;

namespace sandbox {

// ---- of both kinds

// A column's value at this level, interpolated between the table's rows, as in a battle.
std::uint32_t DragonValueAt(const String& dragonId, std::uint32_t level,
                            std::uint32_t MasterRaidGuardianDragonRecord::* column);
Ref<CommonRaidBossInfo> BossOf(const TowerRun& run, std::uint32_t raidBattleType);  // null: he hasn't met it
void Refund(Player& player, const RaidRun& raid);                                   // whatever the battle cost
void ForgetRaid(Player& player);  // refunds a battle that can't be finished any more

// ---- the group's

Ref<CommonRaidBossInfo> MeetGroupBoss(Player& player, TowerRun& run);  // creates one only if there is none yet
// Adds the attacks that the others have made in the meantime. A dragon that outlived its day gives way to the next one,
// which has a new group.
void UpdateGroupBoss(Player& player, TowerRun& run);
// The player's attack. Returns the damage, which can't be more than the dragon's HP. Ignores the others' attacks since
// the last update.
std::uint32_t AttackGroupBoss(const Player& player, TowerRun& run, std::uint32_t damage);
std::uint32_t DamageBy(const TowerRun& run, const String& userId);

// The player's rewards for a defeated dragon. They are paid on the first call, and returned again until he has seen the
// result.
Ref<OutputRaidRewardDefeatReceive> SettleDefeat(Player& player, TowerRun& run);
void CloseDefeat(Player& player, TowerRun& run);  // makes room for the next dragon

// ---- those of floors

Ref<MasterTowerFloorGuardianDragonRecord> FloorDragonOf(const TowerRun& run);  // null: none guards it
Ref<CommonRaidBossInfo> MeetFloorBoss(TowerRun& run);                          // with the HP that it had left

}  // namespace sandbox
}  // namespace velden
