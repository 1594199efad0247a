// What a guardian dragon yields, and what fighting it costs.
#pragma once
#include "master/items/item_set.h"
#include "master/link.h"

namespace velden {

struct MasterTower;

using MasterRaidGuardianDragonDefeatRewardSetRecord = ItemSetRecord;
struct MasterRaidGuardianDragonDefeatRewardSet : ItemSet<MasterRaidGuardianDragonDefeatRewardSet> {};

using MasterRaidGuardianDragonDamageRankingRewardSetRecord = ItemSetRecord;
struct MasterRaidGuardianDragonDamageRankingRewardSet : ItemSet<MasterRaidGuardianDragonDamageRankingRewardSet> {};

struct MasterRaidGuardianDragonDamageRankingRecord {
  String Id;
  std::uint32_t Ranking{};          // among those who fought it together
  std::uint32_t DefeatPointRate{};  // a bonus on defeat points, per 10,000
  VELDEN_LINK(DamageRankingRewardSetId, MasterRaidGuardianDragonDamageRankingRewardSet)
};
struct MasterRaidGuardianDragonDamageRanking
    : Table<MasterRaidGuardianDragonDamageRanking, &MasterRaidGuardianDragonDamageRankingRecord::Id,
            &MasterRaidGuardianDragonDamageRankingRecord::Ranking> {};

// What players may spend on one battle. The first row is never offered, the next three are.
struct MasterRaidGuardianDragonStaminaBonusRecord {
  String Id;                           // "1倍" also for the boss of a floor, who costs no stamina
  std::uint32_t StaminaConsumeRate{};  // this and the next two are per 10,000
  std::uint32_t MaxTowerBless{};
  std::uint32_t DamageBonusRate{};
};
struct MasterRaidGuardianDragonStaminaBonus
    : Table<MasterRaidGuardianDragonStaminaBonus, &MasterRaidGuardianDragonStaminaBonusRecord::Id> {};

// Items for a quick victory. No file fills these two: the servers tell what they bring at the end of the battle.
using MasterRaidGuardianDragonDefeatStaminaBackRewardSetRecord = ItemSetRecord;
struct MasterRaidGuardianDragonDefeatStaminaBackRewardSet
    : ItemSet<MasterRaidGuardianDragonDefeatStaminaBackRewardSet> {};
struct MasterRaidGuardianDragonDefeatStaminaBackRecord {
  VELDEN_LINK(TowerId, MasterTower)
  std::uint32_t ClearTurn{};
  VELDEN_LINK(DefeatStaminaBackRewardSetId, MasterRaidGuardianDragonDefeatStaminaBackRewardSet)
};
struct MasterRaidGuardianDragonDefeatStaminaBack
    : Table<MasterRaidGuardianDragonDefeatStaminaBack, &MasterRaidGuardianDragonDefeatStaminaBackRecord::TowerId,
            &MasterRaidGuardianDragonDefeatStaminaBackRecord::ClearTurn> {};

}  // namespace velden
