#include "combat/units/anomaly_tables.h"

#include <algorithm>

#include "combat/core/rounding.h"
#include "combat/core/trace.h"
#include "master/battle/resistances.h"
#include "master/enums/yes_or_no.h"

namespace velden {

bool IsAilment(AnomalyType type) {
  if (type > AnomalyType::NONE && type < AnomalyType::MAX) return true;
  Log::Warning(Format("不正な状態異常が指定されました。\n{0}", NameOf(type)));
  return false;
}

void BattleAnomalyEffect::SetAnomaly(EnumBattleAnomaly anomaly) {
  auto row = MasterBattleAnomalyEffectSet::Instance().Get(static_cast<std::uint32_t>(anomaly));
  if (!row) {
    Log::Warning(Format("MasterBattleAnomalyEffectSetRecordの取得失敗 : {0}", NameOf(anomaly)));
    Clear();
    return;
  }
  *this = {.AnomalyId = row->AnomalyId,
           .Anomaly = anomaly,
           .Icon = row->Icon,
           .EndsByTurns = static_cast<YesOrNo>(row->TurnRelease) == YesOrNo::YES,
           .TurnsItLasts = row->ReleaseTurnNum,
           .Param1 = row->Param1,
           .Param2 = row->Param2,
           .Param3 = row->Param3,
           .Param4 = row->Param4,
           .Description = row->Description};
}

void BattleInflictChances::AddSkillAmount(AnomalyType type, int amount) {
  if (IsAilment(type)) _rates[SlotOf(type)].AddSkillAmount(amount);
}

void BattleInflictChances::AddAccessoryAmount(AnomalyType type, int amount) {
  if (IsAilment(type)) _rates[SlotOf(type)].AddFixedAmount(amount);
}

void BattleInflictChances::AddTempAmount(AnomalyType type, int amount) {
  if (IsAilment(type)) _rates[SlotOf(type)].AddTempAmount(amount);
}

float BattleInflictChances::RateFor(AnomalyType type) const {
  return IsAilment(type) ? std::max(0.0f, RateOf(_rates[SlotOf(type)].GetAmount())) : 0;
}

void BattleAnomalyGuard::SetGuardRank(AnomalyType type, int rank) {
  if (IsAilment(type)) _baseRanks[SlotOf(type)] = rank;
}

void BattleAnomalyGuard::AddGuardRank(AnomalyType type, int rank) {
  if (IsAilment(type)) _addedRanks[SlotOf(type)].AddSkillAmount(rank);
}

int BattleAnomalyGuard::GuardRankOf(AnomalyType type) const {
  return IsAilment(type) ? _baseRanks[SlotOf(type)] + _addedRanks[SlotOf(type)].GetAmount() : RankBase;
}

float BattleAnomalyGuard::VulnerabilityTo(AnomalyType type) const {
  if (!IsAilment(type)) return 0;
  int rank = GuardRankOf(type);
  if (rank > MaxRank) {
    BATTLE_WARN("最大値を超えるRankが指定されました。\n{0}", rank);
    rank = MaxRank;
  }
  return static_cast<float>(RankBase - rank) / 100.0f + 1.0f;
}

int BattleAnomalyGuard::GuardPercent(AnomalyType type) const {
  return RoundHalfToEven((1.0f - VulnerabilityTo(type)) * RankBase);
}

void BattleAnomalyGuard::AddGrowth(AnomalyType type, int ranks) {
  if (IsAilment(type)) _growth[SlotOf(type)].AddSkillAmount(ranks);
}

int BattleAnomalyGuard::GrowthOf(AnomalyType type) const {
  return IsAilment(type) ? _growth[SlotOf(type)].GetAmount() : 0;
}

}  // namespace velden
