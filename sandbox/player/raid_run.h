// The guardian dragons that the player meets in a tower: the one that his group fights together, day by day, and those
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

// A column's value. Between two rows of its table a dragon grows evenly, as in a battle, and so does what it brings.
std::uint32_t DragonValueAt(const String& dragonId, std::uint32_t level,
                            std::uint32_t MasterRaidGuardianDragonRecord::* column);
Ref<CommonRaidBossInfo> BossOf(const TowerRun& run, std::uint32_t raidBattleType);  // null: he hasn't met it
void Refund(Player& player, const RaidRun& raid);                                   // all that the battle has cost
void ForgetRaid(Player& player);  // for one that can't be ended any more: it is paid back

// ---- the group's

Ref<CommonRaidBossInfo> MeetGroupBoss(Player& player, TowerRun& run);  // a new one only where there is none yet
// Adds the attacks that the others have made in the meantime. A dragon that outlived its day makes room for the next
// one, with a group of its own.
void UpdateGroupBoss(Player& player, TowerRun& run);
// The player's attack. Returns the damage, which can't be more than the dragon's HP. The others' attacks since the last
// update are left out.
std::uint32_t AttackGroupBoss(const Player& player, TowerRun& run, std::uint32_t damage);
std::uint32_t DamageBy(const TowerRun& run, const String& userId);

// What a dead one brings the player: paid when he first hears of it, and told again until he has seen the result.
Ref<OutputRaidRewardDefeatReceive> SettleDefeat(Player& player, TowerRun& run);
void CloseDefeat(Player& player, TowerRun& run);  // the next one comes

// ---- those of floors

Ref<MasterTowerFloorGuardianDragonRecord> FloorDragonOf(const TowerRun& run);  // null: none guards it
Ref<CommonRaidBossInfo> MeetFloorBoss(TowerRun& run);                          // with the HP that it was left with

}  // namespace sandbox
}  // namespace velden
