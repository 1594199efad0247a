#include "combat/resume/unit_snapshot.h"

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/resume/record_seal.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "net/codec/fields.h"

namespace velden {
namespace {

// Reuses the array and its records if their number is the same.
template <class Record, class Items, class Fill>
void StoreEach(Array<Record>& records, const Items& items, Fill fill) {
  int count = static_cast<int>(std::ssize(items));
  if (records.Length() != count) records = Array<Record>::OfLength(count);
  for (int i = 0; i < count; ++i) {
    if constexpr (std::is_arithmetic_v<Record>) {
      fill(records[i], items[i]);
    } else {
      if (!records[i]) records[i] = New<typename Record::Record>();
      fill(*records[i], items[i]);
    }
  }
}

void StoreSkills(BattleInterruptionUnitData& data, const BaseBattleUnit& unit) {
  StoreEach(data.ActiveSkillArray, unit.ActiveSkills, [](auto& record, const auto& skill) {
    record = {skill->Id, skill->UsesLeft, skill->HitCount, skill->AddedPower, skill->CooldownLeft};
  });
  StoreEach(data.PassiveSkillArray, unit.PassiveSkillList,
            [](auto& record, const auto& skill) { record = *skill->ToRecord(); });
  StoreEach(data.ActionUsesLeft, unit.ActionTable.Entries,
            [](int& count, const auto& entry) { count = entry.UsesLeft; });
  data.NextEntryNumber = unit.ActionTable.NextEntryNumber;
}

// A unit may have the same skill twice: its place tells them apart.
BattleActiveSkillBase* FindStoredSkill(const BaseBattleUnit& unit, int index, const String& id) {
  const auto& skills = unit.ActiveSkills;
  if (index < std::ssize(skills) && skills[index]->Id == id) return skills[index].get();
  auto found = std::ranges::find(skills, id, &BattleActiveSkillBase::Id);
  return found == skills.end() ? nullptr : found->get();
}

void LoadSkills(BaseBattleUnit& unit, const BattleInterruptionUnitData& data) {
  if (data.PassiveSkillArray.Length() == std::ssize(unit.PassiveSkillList))
    for (int i = 0; i < data.PassiveSkillArray.Length(); ++i)
      unit.PassiveSkillList[i]->Restore(*data.PassiveSkillArray[i], unit.battle->units);

  for (int i = 0; i < data.ActiveSkillArray.Length(); ++i) {
    const BattleInterruptionActiveSkill& record = *data.ActiveSkillArray[i];
    BattleActiveSkillBase* skill = FindStoredSkill(unit, i, record.Id);
    if (!skill) continue;
    skill->RestoreUses(record.UsesLeft);
    skill->RestoreCooldown(record.CooldownLeft);
    skill->HitCount = record.HitCount;
    skill->AddedPower = record.AddedPower;
  }
}

void LoadActionTable(BaseBattleUnit& unit, const BattleInterruptionUnitData& data) {
  BattleActionTable& table = unit.ActionTable;
  table.NextEntryNumber = data.NextEntryNumber;
  if (table.NextEntryNumber != 0)
    BATTLE_TRACE("----- 次の行動テーブル番号 -----\nタッグ名 : {0}\n{1}", unit.UnitName, table.NextEntryNumber);
  if (data.ActionUsesLeft.Length() != std::ssize(table.Entries)) return;
  for (int i = 0; i < data.ActionUsesLeft.Length(); ++i) {
    auto& entry = table.Entries[i];
    entry.UsesLeft = data.ActionUsesLeft[i];
    BATTLE_TRACE("----- 各行動テーブルの残り回数 -----\nタッグ名 : {0}\n管理名 {1}\n残り回数 {2}", unit.UnitName,
                 entry.WeightTable.Id, entry.UsesLeft);
  }
}

// What frostbite and soaking take from the parameters is in their stored rates already.
void LoadAnomaly(BattleUnitAnomalyState& state, EnumBattleAnomaly anomaly) {
  if (BattleUnitAnomalyState::GetAnomalyType(anomaly) != AnomalyType::NONE)
    state.AnomalyEffect.SetAnomaly(anomaly);
  else if (anomaly != EnumBattleAnomaly::NONE)
    Log::Warning("無効な状態異常が設定されています。");
}

}  // namespace

// Pairs each kept value with its place in the record, for both directions.
template <bool IsLoading>
struct UnitSnapshot::Transfer {
  template <class T>
  using Live = std::conditional_t<IsLoading, T, const T>;
  template <class T>
  using Stored = std::conditional_t<IsLoading, const T, T>;

  template <class Value, class Number>
    requires std::is_arithmetic_v<Number>
  static void Pair(Value& value, Number& stored) {
    if constexpr (IsLoading)
      value = static_cast<Value>(stored);
    else
      stored = static_cast<Number>(value);
  }

  template <class Value, class Record>
  static void Pair(Value& value, const Ref<Record>& record) {
    Pair(value, *record);
  }

  template <class Values, class Record>
  static void PairEach(Values& values, const Array<Record>& records) {
    for (int i = 0; i < std::ssize(values); ++i) Pair(values[i], records[i]);
  }

  // For lists of any length.
  template <class Values, class Records>
  static void PairList(Values& values, Records& records) {
    if constexpr (IsLoading) {
      values.resize(records.Length());
      PairEach(values, records);
    } else {
      StoreEach(records, values, [](auto& record, const auto& value) { Pair(value, record); });
    }
  }

  static void Pair(Live<BattleSkillEffectAmount>& amount, Stored<BattleInterruptionSkillEffectAmount>& record) {
    Pair(amount._fixedAmount, record.FixedAmount);
    Pair(amount._skillAmount, record.SkillAmount);
  }

  static void Pair(Live<BattleUnitParam>& param, Stored<BattleInterruptionUnitParam>& record) {
    Pair(param._addedBySkills, record.AddedBySkills);
    Pair(param._addedForWholeBattle, record.AddedForWholeBattle);
    Pair(param._skillRateAmount, record.SkillRateAmount);
    Pair(param._addedByAccessories, record.AddedByAccessories);
  }

  static void PairRanks(auto& ranks, auto& record) {
    constexpr std::uint32_t Base = BattleCommon::NeutralRank;
    for (int i = 0; i < std::ssize(ranks._ranks); ++i) {
      if constexpr (IsLoading)
        ranks._ranks[i] = std::clamp(static_cast<int>(record.Ranks[i] - Base), ranks.RankMin, ranks.RankMax);
      else
        record.Ranks[i] = Base + ranks._ranks[i];
    }
    PairEach(ranks._turnsLeft, record.TurnsLeft);
    PairEach(ranks._rankUpExtensions, record.RankUpExtensions);
  }

  static void Pair(Live<BattleUnitAttributeResistance>& resistance,
                   Stored<BattleInterruptionAttributeResistance>& record) {
    PairEach(resistance._damageShares, record.DamageShares);
    PairEach(resistance._addedResistances, record.AddedResistances);
  }

  static void Pair(Live<BattleUnitCombatRates>& rates, Stored<BattleInterruptionCombatRates>& record) {
    PairEach(rates._rateAmounts, record.RateAmounts);
    PairEach(rates._attributeDamageUpAmounts, record.AttributeDamageUpAmounts);
    PairEach(rates._attributeDamageDownAmounts, record.AttributeDamageDownAmounts);
  }

  static void Pair(Live<BattleUnitAnomalyState>& state, Stored<BattleInterruptionAnomalyState>& record) {
    if constexpr (IsLoading)
      LoadAnomaly(state, static_cast<EnumBattleAnomaly>(record.Anomaly));
    else
      record.Anomaly = static_cast<std::uint32_t>(state.CurrentAnomaly());
    Pair(state.TurnsHeld, record.TurnsHeld);
    Pair(state.TurnsToBlast, record.TurnsToBlast);
    PairEach(state._damageCuts, record.DamageCuts);
    PairEach(state._inflictChances._rates, record.InflictChances->Rates);
    auto& guard = state._guard;
    PairEach(guard._baseRanks, record.Guard->BaseRanks);
    PairEach(guard._addedRanks, record.Guard->AddedRanks);
    PairEach(guard._growth, record.Guard->Growth);
  }

  static void Pair(Live<BattleUnitSkillStatus::SkillStatusInfo>& status,
                   Stored<BattleInterruptionSkillStatus>& record) {
    Pair(status.isActive, record.IsActive);
    Pair(status.param1, record.Param1);
    Pair(status.param2, record.Param2);
    Pair(status.param3, record.Param3);
    Pair(status.param4, record.Param4);
    Pair(status.outlastsClearing, record.OutlastsClearing);
    Pair(status.turnsLeft, record.TurnsLeft);
  }

  static void Pair(Live<BattleUnitSkillIndividualStatus::SkillStatusInfo>& status,
                   Stored<BattleInterruptionIndividualStatus>& record) {
    Pair(status.IsActive, record.IsActive);
    Pair(status.Param1, record.Param1);
    Pair(status.Param2, record.Param2);
    Pair(status.Param3, record.Param3);
    Pair(status.OutlastsClearing, record.OutlastsClearing);
    Pair(status.ActiveCount, record.ActiveCount);
  }

  static void Pair(Live<BattleUnitSkillParams::SkillValue>& param, Stored<BattleInterruptionSkillParam>& record) {
    Pair(param.type, record.ParamType);
    Pair(param.value, record.Value);
    Pair(param.subject, record.EffectSubject);
    Pair(param.turnsLeft, record.TurnsLeft);
    Pair(param.sourceNo, record.SourceUnitNo);
    if constexpr (IsLoading)
      param.effectId = TextOfCodeUnits(record.EffectIdCodeUnits);
    else
      record.EffectIdCodeUnits = Array<std::uint32_t>(CodeUnitsOf(param.effectId));
  }

  static void Pair(Live<BattleUnitSkillParams>& params, Stored<BattleInterruptionSkillParams>& record) {
    PairList(params._grantedValues, record.GrantedParams);
    PairList(params._accessoryValues, record.AccessoryParams);
    PairList(params._lastingValues, record.LastingParams);
  }

  static void Pair(Live<BattleUnitPassiveCover>& cover, Stored<BattleInterruptionUnitPassiveCover>& record) {
    if constexpr (IsLoading)
      cover.PassiveEffectId = record.PassiveEffectId;
    else
      record.PassiveEffectId = cover.PassiveEffectId;
    Pair(cover.Amount, record.Amount);
    Pair(cover.IsActing, record.IsActing);
  }

  static_assert(fields::Count<UnitSavedState>() == 23,
                "A new field needs a place in the record, and a new DataVersion");
  static void Pair(Live<UnitSavedState>& unit, Stored<BattleInterruptionUnitData>& data) {
    Pair(unit.Hp, data.Hp);
    Pair(unit.Sp, data.Sp);
    Pair(unit.SpAboveMax, data.SpAboveMax);
    PairEach(unit.BaseParams, data.UnitParamArray);
    Pair(unit.UnitStatus.StatusBit, data.StatusBit);
    static_assert(SlotOf(SKILL_STATUS::MAX) == 47 && SlotOf(INDIVIDUAL_STATUS::MAX) == 14,
                  "A new status needs a new DataVersion");
    std::span timed = std::span(unit.SkillStatus.SkillStatusInfoArray).first(SlotOf(SKILL_STATUS::MAX));
    std::span lasting =
        std::span(unit.SkillIndividualStatus.SkillStatusInfoArray).first(SlotOf(INDIVIDUAL_STATUS::MAX));
    PairEach(timed, data.TimedStatuses->Statuses);
    PairEach(lasting, data.IndividualStatuses->Statuses);
    Pair(unit.SkillParams, data.SkillParams);
    PairEach(unit.TurnResetParams._paramArray, data.TurnResetParams->ParamArray);
    Pair(unit.AnomalyState, data.AnomalyState);
    PairList(unit.PassiveCoverList, data.PassiveCoverArray);
    PairRanks(unit.ParamRanks, *data.ParamRanks);
    PairRanks(unit.ResistanceRanks, *data.ResistanceRanks);
    PairRanks(unit.AttributeAttackRanks, *data.AttributeAttackRanks);
    Pair(unit.CombatRates, data.CombatRates);
    Pair(unit.AttributeResistance, data.AttributeResistance);
    Pair(unit.CurrentStunValue, data.CurrentStunValue);
    Pair(unit.StunOutlastsClearing, data.StunOutlastsClearing);
    Pair(unit.ActionsInWave, data.ActionsInWave);
    Pair(unit.ChoicesInAction, data.ChoicesInAction);
    Pair(unit.FormIndex, data.FormIndex);
  }
};

void UnitSnapshot::Store(BattleInterruptionUnitData& data, const BaseBattleUnit& unit) {
  Transfer</*IsLoading=*/false>::Pair(unit.SavedState(), data);
  StoreSkills(data, unit);
}

void UnitSnapshot::Restore(BaseBattleUnit& unit, const BattleInterruptionUnitData& data) {
  if (data.ActiveSkillArray.IsNullOrEmpty()) return;  // every unit has its plain attack
  Transfer</*IsLoading=*/true>::Pair(unit, data);
  unit.Hp = std::min(unit.Hp, unit.MaxHp());  // an event may have ended since, with its bonus
  unit.IsStunned = unit.WillBeStunned = unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN);
  LoadSkills(unit, data);
  LoadActionTable(unit, data);
  ShowCue(cue::UnitRestored{&unit});
}

}  // namespace velden
