// How a draw is staged. The servers give each result a score; the score of the whole draw chooses its effects.
#pragma once
#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

struct MasterRiderRarity;

VELDEN_ENUM(EnumGachaEffectPattern, NONE, EFFECT_A, EFFECT_B, EFFECT_C, EFFECT_D, EFFECT_E, EFFECT_F, EFFECT_G,
            EFFECT_H, EFFECT_I, MAX)

struct MasterGachaEffectProbRecord {  // the first row that reaches the score counts
  String Id;
  std::uint32_t ScoreMax{};
  std::uint32_t Effect1{};  // chance of the first pattern, per 10,000
  std::uint32_t Effect2{};
  std::uint32_t Effect3{};
  std::uint32_t Effect4{};
  std::uint32_t Effect5{};
  std::uint32_t Effect6{};
  std::uint32_t Effect7{};
  std::uint32_t Effect8{};
  std::uint32_t Effect9{};
};
struct MasterGachaEffectProb : Table<MasterGachaEffectProb, &MasterGachaEffectProbRecord::Id> {};

struct MasterGachaEffectRecord {
  std::uint32_t GachaEffectPatternId{};  // EnumGachaEffectPattern
  std::uint32_t Omen{};                  // this and the next: none, low, middle or high, from 0
  std::uint32_t Food{};
  std::uint32_t Premiere{};  // not 0: with the premium show
};
struct MasterGachaEffect : Table<MasterGachaEffect, &MasterGachaEffectRecord::GachaEffectPatternId> {};

// Only the servers score.
struct MasterGachaEffectScoreRecord {
  String Id;
  std::uint32_t RiderRarityId{};
  std::uint32_t IsPickup{};
  std::uint32_t Score{};
  MasterRiderRarity& RiderRarityIdTable() const { return TableOf<MasterRiderRarity>(); }
};
struct MasterGachaEffectScore : Table<MasterGachaEffectScore, &MasterGachaEffectScoreRecord::Id> {};

}  // namespace velden
