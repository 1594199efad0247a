// The numbers behind ranks, resistances and ailments. Rates are per 10,000.
#pragma once
#include "master/link.h"

namespace velden {

// No file fills it.
struct MasterAttributeRecord {
  std::uint32_t AttributeId{};  // EnumAttribute
  String DisplayName;
};
struct MasterAttribute : Table<MasterAttribute, &MasterAttributeRecord::AttributeId> {};

struct MasterBattleParamRankRecord {
  String Id;
  std::uint32_t ParameterTypeId{};  // EnumParameterType
  std::uint32_t RankDistance{};     // the rank plus 100
  std::uint32_t Coef{};             // a rate
};
struct MasterBattleParamRank : Table<MasterBattleParamRank, &MasterBattleParamRankRecord::Id> {};

struct MasterBattleAttributeRankRecord {
  String Id;
  std::uint32_t AttributeId{};   // EnumAttribute
  std::uint32_t RankDistance{};  // the rank plus 100
  std::uint32_t Coef{};          // whole percent; counts as negative for ranks below 1
};
struct MasterBattleAttributeRank : Table<MasterBattleAttributeRank, &MasterBattleAttributeRankRecord::Id> {};

struct MasterBattleAttributeResistanceRecord {
  String Id;
  std::uint32_t Rate{};  // of the damage taken: above 10,000 is a weakness
  String Icon;
};
struct MasterBattleAttributeResistance
    : Table<MasterBattleAttributeResistance, &MasterBattleAttributeResistanceRecord::Id> {};

struct MasterBattleAnomalyResistanceRecord {
  String Id;
  std::uint32_t Rank{};  // 100 is normal, 200 immune
  String DisplayName;
  std::uint32_t Rate{};  // what screens show, as for an attribute
  String Icon;
};
struct MasterBattleAnomalyResistance : Table<MasterBattleAnomalyResistance, &MasterBattleAnomalyResistanceRecord::Id> {
};

// The columns in which tavrins and enemies name their resistances.
#define VELDEN_ATTRIBUTE_RESISTANCE_COLUMNS                   \
  VELDEN_LINK(ResistFire, MasterBattleAttributeResistance)    \
  VELDEN_LINK(ResistWater, MasterBattleAttributeResistance)   \
  VELDEN_LINK(ResistThunder, MasterBattleAttributeResistance) \
  VELDEN_LINK(ResistIce, MasterBattleAttributeResistance)     \
  VELDEN_LINK(ResistDragon, MasterBattleAttributeResistance)
#define VELDEN_ANOMALY_RESISTANCE_COLUMNS                                   \
  VELDEN_LINK(AnomalyPoison, MasterBattleAnomalyResistance)                 \
  VELDEN_LINK(AnomalyBurn, MasterBattleAnomalyResistance)                   \
  VELDEN_LINK(AnomalyParalysis, MasterBattleAnomalyResistance)              \
  VELDEN_LINK(AnomalyFreeze, MasterBattleAnomalyResistance) /* FROSTBITE */ \
  VELDEN_LINK(AnomalySoaked, MasterBattleAnomalyResistance) /* SOAKING */   \
  VELDEN_LINK(AnomalyFlash, MasterBattleAnomalyResistance)                  \
  VELDEN_LINK(AnomalySleep, MasterBattleAnomalyResistance)                  \
  VELDEN_LINK(AnomalyBlast, MasterBattleAnomalyResistance)                  \
  VELDEN_LINK(AnomalyLaceration, MasterBattleAnomalyResistance)             \
  VELDEN_LINK(AnomalyMarking, MasterBattleAnomalyResistance)
#define VELDEN_RESISTANCE_COLUMNS VELDEN_ATTRIBUTE_RESISTANCE_COLUMNS VELDEN_ANOMALY_RESISTANCE_COLUMNS

struct MasterBattleAnomalyEffectSetRecord {
  std::uint32_t AnomalyId{};  // EnumBattleAnomaly
  String EffectName;
  String Icon;
  std::uint32_t TurnRelease{};  // YesOrNo: ends after ReleaseTurnNum turns
  std::uint32_t ReleaseTurnNum{};
  std::uint32_t Param1{};  // what the parameters mean depends on the ailment
  std::uint32_t Param2{};
  std::uint32_t Param3{};
  std::uint32_t Param4{};
  String Description;
};
struct MasterBattleAnomalyEffectSet
    : Table<MasterBattleAnomalyEffectSet, &MasterBattleAnomalyEffectSetRecord::AnomalyId> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/UI/Common/Atlas"}};
};

}  // namespace velden
