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

// Between two rows of its table a dragon grows evenly, as in a battle, and so does what it brings.
std::uint32_t DragonValueAt(const String& dragonId, std::uint32_t level,
                            std::uint32_t MasterRaidGuardianDragonRecord::* column);
Ref<CommonRaidBossInfo> BossOf(const TowerRun& run, std::uint32_t raidBattleType);  // null: he hasn't met it
void PayBack(Player& player, const RaidRun& raid);                                  // all that the battle has cost
void ForgetRaid(Player& player);  // which nobody can end any more: it costs nothing

// ---- the group's

Ref<CommonRaidBossInfo> MeetGroupBoss(Player& player, TowerRun& run);  // one that is there stays
// The others have attacked in the meantime. A dragon that outlived its day makes room for the next one, with a group of
// its own.
void UpdateGroupBoss(Player& player, TowerRun& run);
// By the player. Of the others' attacks, those since they were last counted are left out. Gives what it took.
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
