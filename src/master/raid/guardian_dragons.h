// The guardian dragons of the towers: bosses whom players fight together, or alone on a tower's floors.
#pragma once
#include "master/battle/resistances.h"
#include "master/quests/quest_conditions.h"

namespace velden {

struct MasterBattleActionTable;
struct MasterBattleBackground;
struct MasterRaidGuardianDragon;
struct MasterRaidGuardianDragonAnomalyResistance;
struct MasterRaidGuardianDragonAttributeResistance;
struct MasterRaidGuardianDragonDamageRanking;
struct MasterRaidGuardianDragonDefeatRewardSet;
struct MasterRaidGuardianDragonSet;
struct MasterTavrinCategory;
struct MasterTavrinPassiveSkillEnemyTree;
struct MasterTower;

struct MasterRaidGuardianDragonAppearanceRecord {  // the lowest floors first
  VELDEN_LINK(TowerId, MasterTower)
  std::uint32_t AppearanceFloorLower{};
  std::uint32_t AppearanceFloorUpper{};
  VELDEN_LINK(GuardianDragonSetId, MasterRaidGuardianDragonSet)
  VELDEN_LINK(RaidBackground, MasterBattleBackground)
  VELDEN_LINK(SoloRaidBackground, MasterBattleBackground)
};
struct MasterRaidGuardianDragonAppearance
    : Table<MasterRaidGuardianDragonAppearance, &MasterRaidGuardianDragonAppearanceRecord::TowerId,
            &MasterRaidGuardianDragonAppearanceRecord::AppearanceFloorLower> {};

struct MasterRaidGuardianDragonSetRecord {
  String Id;
  VELDEN_LINK(GuardianDragonId, MasterRaidGuardianDragon)
  std::uint32_t Weight{};
  VELDEN_LINK(DefeatRewardSet, MasterRaidGuardianDragonDefeatRewardSet)
  VELDEN_LINK(DamageRanking, MasterRaidGuardianDragonDamageRanking)
};
struct MasterRaidGuardianDragonSet : Table<MasterRaidGuardianDragonSet, &MasterRaidGuardianDragonSetRecord::Id,
                                           &MasterRaidGuardianDragonSetRecord::GuardianDragonId> {};

// Steps of a dragon's growth, the lowest first: one counts until the next one's level. Battles interpolate the numbers
// between the two.
struct MasterRaidGuardianDragonRecord {
  String Id;
  String DisplayName;
  std::uint32_t Level{};
  VELDEN_LINK(TavrinCategory, MasterTavrinCategory)
  std::uint32_t ProficiencyExp{};
  std::uint32_t DefeatPoint{};
  std::uint32_t Hp{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  VELDEN_LINK(AttributeResistance, MasterRaidGuardianDragonAttributeResistance)
  VELDEN_LINK(AnomalyResistance, MasterRaidGuardianDragonAnomalyResistance)
  VELDEN_LINK(TavrinPassiveSkillTree, MasterTavrinPassiveSkillEnemyTree)
  VELDEN_LINK(ActionId, MasterBattleActionTable)
};
struct MasterRaidGuardianDragon
    : Table<MasterRaidGuardianDragon, &MasterRaidGuardianDragonRecord::Id, &MasterRaidGuardianDragonRecord::Level> {};

struct MasterRaidGuardianDragonAttributeResistanceRecord {
  String Id;
  VELDEN_ATTRIBUTE_RESISTANCE_COLUMNS
};
struct MasterRaidGuardianDragonAttributeResistance
    : Table<MasterRaidGuardianDragonAttributeResistance, &MasterRaidGuardianDragonAttributeResistanceRecord::Id> {};

struct MasterRaidGuardianDragonAnomalyResistanceRecord {
  String Id;
  VELDEN_ANOMALY_RESISTANCE_COLUMNS
  std::uint32_t StunValue{};  // 0: 100, with a warning
};
struct MasterRaidGuardianDragonAnomalyResistance
    : Table<MasterRaidGuardianDragonAnomalyResistance, &MasterRaidGuardianDragonAnomalyResistanceRecord::Id> {};

using MasterRaidGuardianDragonLoseConditionRecord = MasterQuestCommonLoseConditionRecord;
struct MasterRaidGuardianDragonLoseCondition
    : Table<MasterRaidGuardianDragonLoseCondition, &MasterRaidGuardianDragonLoseConditionRecord::Id,
            &MasterRaidGuardianDragonLoseConditionRecord::Index> {};

struct MasterRaidGuardianDragonCommonRecord {  // the rules of a dragon's battles
  VELDEN_LINK(GuardianDragonId, MasterRaidGuardianDragon)
  std::uint32_t ClearCondition{};  // EnumBattleClearCondition
  VELDEN_LINK(MasterQuestCommonLoseConditionId, MasterRaidGuardianDragonLoseCondition)
  String OverwriteBgm;  // a number; empty or "なし": that of the background
};
struct MasterRaidGuardianDragonCommon
    : Table<MasterRaidGuardianDragonCommon, &MasterRaidGuardianDragonCommonRecord::GuardianDragonId> {};

}  // namespace velden
