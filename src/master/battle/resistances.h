// The numbers behind ranks, resistances and ailments. Rates are per 10,000.
#pragma once
#include "master/table.h"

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

// The columns in which tavrins and enemies name their resistances: to fire first, to marking last.
#define VELDEN_RESISTANCE_TO(Column, Target) \
  String Column;                             \
  Target& Column##Table() const { return TableOf<Target>(); }
#define VELDEN_RESISTANCE_COLUMNS                                                    \
  VELDEN_RESISTANCE_TO(ResistFire, MasterBattleAttributeResistance)                  \
  VELDEN_RESISTANCE_TO(ResistWater, MasterBattleAttributeResistance)                 \
  VELDEN_RESISTANCE_TO(ResistThunder, MasterBattleAttributeResistance)               \
  VELDEN_RESISTANCE_TO(ResistIce, MasterBattleAttributeResistance)                   \
  VELDEN_RESISTANCE_TO(ResistDragon, MasterBattleAttributeResistance)                \
  VELDEN_RESISTANCE_TO(AnomalyPoison, MasterBattleAnomalyResistance)                 \
  VELDEN_RESISTANCE_TO(AnomalyBurn, MasterBattleAnomalyResistance)                   \
  VELDEN_RESISTANCE_TO(AnomalyParalysis, MasterBattleAnomalyResistance)              \
  VELDEN_RESISTANCE_TO(AnomalyFreeze, MasterBattleAnomalyResistance) /* FROSTBITE */ \
  VELDEN_RESISTANCE_TO(AnomalySoaked, MasterBattleAnomalyResistance) /* SOAKING */   \
  VELDEN_RESISTANCE_TO(AnomalyFlash, MasterBattleAnomalyResistance)                  \
  VELDEN_RESISTANCE_TO(AnomalySleep, MasterBattleAnomalyResistance)                  \
  VELDEN_RESISTANCE_TO(AnomalyBlast, MasterBattleAnomalyResistance)                  \
  VELDEN_RESISTANCE_TO(AnomalyLaceration, MasterBattleAnomalyResistance)             \
  VELDEN_RESISTANCE_TO(AnomalyMarking, MasterBattleAnomalyResistance)

struct MasterBattleAnomalyEffectSetRecord {
  std::uint32_t AnomalyId{};  // EnumBattleAnomaly
  String EffectName;
  String Icon;
  std::uint32_t TurnRelease{};  // EnumBooleanList: ends after ReleaseTurnNum turns
  std::uint32_t ReleaseTurnNum{};
  std::uint32_t Param1{};  // what the parameters mean is the ailment's own
  std::uint32_t Param2{};
  std::uint32_t Param3{};
  std::uint32_t Param4{};
  String Description;
};
struct MasterBattleAnomalyEffectSet
    : Table<MasterBattleAnomalyEffectSet, &MasterBattleAnomalyEffectSetRecord::AnomalyId> {
  static constexpr AssetUse UsingList[] = {{"Assets/BundlizeTarget/UI/Common/Atlas"}};
};

}  // namespace velden
