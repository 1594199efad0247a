#include "combat/units/anomaly_state.h"

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/passive_pops.h"
#include "combat/units/battle_unit.h"
#include "combat/units/skill_status.h"
#include "master/battle/passive_effects.h"
#include "master/battle/resistances.h"

namespace velden {

AnomalyType BattleUnitAnomalyState::GetAnomalyType(EnumBattleAnomaly anomaly) {
  if (anomaly == EnumBattleAnomaly::NONE) return AnomalyType::NONE;
  for (std::size_t i = 0; i < AllAnomalies.size(); ++i)
    if (AllAnomalies[i] == anomaly) return static_cast<AnomalyType>(i + 1);
  return AnomalyType::NONE;
}

EnumBattleAnomaly BattleUnitAnomalyState::GetEnumBattleAnomaly(AnomalyType type) {
  return type > AnomalyType::NONE && type < AnomalyType::MAX ? AllAnomalies[SlotOf(type) - 1] : EnumBattleAnomaly::NONE;
}

int BattleUnitAnomalyState::TurnsLeftToShow() const {
  if (!HasAnomaly() || IsDisabling() || CurrentAnomaly() == EnumBattleAnomaly::BLAST) return NoTurnsToShow;
  return static_cast<int>(AnomalyEffect.TurnsItLasts) - TurnsHeld;
}

std::optional<std::uint32_t> BattleUnitAnomalyState::GetAnomalyEffectParam(EnumBattleAnomaly anomaly,
                                                                           AnomalyParamIndex index) const {
  if (anomaly != CurrentAnomaly()) return std::nullopt;
  const std::array params{AnomalyEffect.Param1, AnomalyEffect.Param2, AnomalyEffect.Param3, AnomalyEffect.Param4};
  if (SlotOf(index) < params.size()) return params[SlotOf(index)];
  Log::Warning("AnomalyParamIndexが正しく設定されていません!!!");
  return AnomalyEffect.Param1;
}

int BattleUnitAnomalyState::EffectResourceId() const {
  using enum EnumBattleAnomaly;
  constexpr std::pair<EnumBattleAnomaly, int> Resources[] = {{BURN, 1},    {PARALYSIS, 2}, {FROSTBITE, 3},
                                                             {SOAKING, 4}, {POISON, 5},    {FLASH, 7}};
  for (auto [anomaly, id] : Resources)
    if (anomaly == CurrentAnomaly()) return id;
  return 0;
}

void BattleUnitAnomalyState::RequestAnomaly(EnumBattleAnomaly anomaly, CAUSE cause) {
  if (!IsImmuneTo(anomaly)) Owner->AnomalyRequest = {anomaly, CHANGE_TYPE::BEGINS, cause};
}

void BattleUnitAnomalyState::RequestRecoveryFrom(EnumBattleAnomaly anomaly, CAUSE cause) {
  if (anomaly == CurrentAnomaly()) RequestRecovery(cause);
}

void BattleUnitAnomalyState::RequestRecovery(CAUSE cause) {
  if (HasAnomaly()) Owner->AnomalyRequest = {CurrentAnomaly(), CHANGE_TYPE::ENDS, cause};
}

bool BattleUnitAnomalyState::IsImmuneTo(EnumBattleAnomaly anomaly) const {
  if (anomaly == EnumBattleAnomaly::NONE) return false;
  const BattleUnitSkillStatus& status = Owner->SkillStatus;
  return status.IsActive(SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT) ||
         status.IsActive(BattleUnitSkillStatus::ImmunityStatusAgainst(anomaly));
}

bool BattleUnitAnomalyState::IsImmuneToAll() const {
  return std::ranges::all_of(AllAnomalies, [this](EnumBattleAnomaly anomaly) { return IsImmuneTo(anomaly); });
}

void BattleUnitAnomalyState::Begin(EnumBattleAnomaly anomaly) {
  if (anomaly == EnumBattleAnomaly::NONE || anomaly == EnumBattleAnomaly::MAX) {
    Log::Warning("無効な状態異常が設定されています。");
    return;
  }
  if (HasAnomaly()) Remove();
  AnomalyEffect.SetAnomaly(anomaly);
  TurnsHeld = 0;
  Owner->UnitStatus.RemoveStatusBit(UNIT_STATUS::WOKEN_BY_HIT);
  GrowGuard(anomaly);

  if (CurrentAnomaly() == EnumBattleAnomaly::LACERATION) {
    auto isRankUp = [](const PassiveRankChange& change) { return change.Type == PassiveRankChange::TYPE::RANK_UP; };
    std::erase_if(Owner->PassiveRankChanges, isRankUp);  // the attack has earned them, but they take hold after it
    if (Owner->HasRankUp()) Owner->SideEffect = {anomaly, AnomalySideEffect::EFFECT_TYPE::RESET_RANK_UP};
  }
  if (CurrentAnomaly() == EnumBattleAnomaly::BLAST) TurnsToBlast = static_cast<int>(AnomalyEffect.Param2);
  if (IsDisabling()) Owner->RemoveCover();
  ChangeParamRates(-static_cast<int>(AnomalyEffect.Param1));

  BattleMissions& missions = Owner->battle->missions;
  auto& counts = Owner->IsPlayerOrFriend() ? missions.AnomaliesSuffered : missions.AnomaliesInflicted;
  ++counts[SlotOf(GetAnomalyType(anomaly))];
}

void BattleUnitAnomalyState::GrowGuard(EnumBattleAnomaly anomaly) {
  int growth = _guard.GrowthOf(GetAnomalyType(anomaly));
  if (growth <= 0) return;
  AddGuardRank(anomaly, growth);
  ShowPassivePop(*Owner, EnumBattleEffectPassiveSkillEffect::RECEIVE_ANOMALY_GUARD_UP, static_cast<int>(anomaly));
}

void BattleUnitAnomalyState::ChangeParamRates(int amount) {
  bool isFrostbite = CurrentAnomaly() == EnumBattleAnomaly::FROSTBITE;
  if (isFrostbite || CurrentAnomaly() == EnumBattleAnomaly::SOAKING)
    Owner->AddBaseParamRateAmount(BASE_PARAM_TYPE::SPEED, amount);
  if (isFrostbite) Owner->AddBaseParamRateAmount(BASE_PARAM_TYPE::DEFENSE, amount);
}

void BattleUnitAnomalyState::Remove() {
  if (!HasAnomaly()) {
    BATTLE_WARN("無効な状態異常が設定されています。");
    return;
  }
  ChangeParamRates(static_cast<int>(AnomalyEffect.Param1));
  AnomalyEffect.Clear();
  TurnsHeld = 0;
  TurnsToBlast = 0;
  Owner->UnitStatus.RemoveStatusBit(UNIT_STATUS::WOKEN_BY_HIT);
  ShowCue(cue::AnomalyEffectEnded{Owner.unit});
}

HINDRANCE BattleUnitAnomalyState::HindranceOfAnomaly() const {
  if (!IsDisabling()) return HINDRANCE::NONE;
  return CurrentAnomaly() == EnumBattleAnomaly::SLEEP ? HINDRANCE::SLEEP : HINDRANCE::PARALYSIS;
}

HINDRANCE BattleUnitAnomalyState::DrawHindrance(bool isBeforeAction) {
  bool isReleased = isBeforeAction && IsDisabling() && DrawRecovery();
  return isReleased ? HINDRANCE::NONE : HindranceOfAnomaly();
}

bool BattleUnitAnomalyState::HoldsNextAction() const {
  bool isWoken = Owner->UnitStatus.HasStatusBit(UNIT_STATUS::WOKEN_BY_HIT);
  return IsDisabling() && !isWoken && RecoveryChance() < 10000;
}

std::uint32_t BattleUnitAnomalyState::RecoveryChance() const {
  const std::uint32_t chances[] = {AnomalyEffect.Param1, AnomalyEffect.Param2, AnomalyEffect.Param3};
  return TurnsHeld >= 0 && TurnsHeld < 3 ? chances[TurnsHeld] : 10000;
}

bool BattleUnitAnomalyState::DrawRecovery() {
  if (Owner->battle->random.DrawFloat() >= RateOf(RecoveryChance())) return false;
  RequestRecovery(CAUSE::ITSELF);
  return true;
}

void BattleUnitAnomalyState::RequestDueRecovery() {
  if (AnomalyEffect.EndsByTurns && TurnsHeld >= std::int64_t{AnomalyEffect.TurnsItLasts})
    RequestRecovery(CAUSE::ITSELF);
}

void BattleUnitAnomalyState::RecordAnomalyDamage() {
  if (CurrentAnomaly() == EnumBattleAnomaly::BURN) AddDamageRecord("やけど");
  if (CurrentAnomaly() == EnumBattleAnomaly::POISON) AddDamageRecord("どく");
  if (CurrentAnomaly() == EnumBattleAnomaly::BLAST && TurnsToBlast <= 1) {
    AddDamageRecord("爆破やられ");
    Remove();
  }
}

void BattleUnitAnomalyState::AddDamageRecord(std::string_view name) {
  Owner->AnomalyDamages.push_back(
      {.anomalyType = CurrentAnomaly(), .damage = AnomalyDamageShowingPop(name), .hpBefore = Owner->Hp});
}

void BattleUnitAnomalyState::CountTurn() {
  if (!HasAnomaly()) return;
  ++TurnsHeld;
  if (CurrentAnomaly() == EnumBattleAnomaly::BLAST) --TurnsToBlast;
}

bool BattleUnitAnomalyState::DrawWakeUp(std::string_view name) {
  if (Owner->battle->random.DrawFloat() >= RateOf(AnomalyEffect.Param4)) return false;
  BATTLE_TRACE("{0} : 攻撃で解除 : {1}", name, Owner->GetLogUnitName());
  Owner->UnitStatus.SetStatusBit(UNIT_STATUS::WOKEN_BY_HIT);
  return true;
}

int BattleUnitAnomalyState::AnomalyDamageShowingPop(std::string_view name) const {
  int cut = DamageCutOf(GetCurrentAnomalyType());
  float share = 1.0f + static_cast<float>(cut) / -10000.0f;
  int damage = RoundTowardZero(share * (RateOf(AnomalyEffect.Param1) * static_cast<float>(Owner->MaxHp())));
  if (damage <= 0) damage = cut >= 10000 ? 0 : 1;
  BATTLE_TRACE("{0} : ダメージ {1} : {2}", name, damage, Owner->GetLogUnitName());
  if (cut > 0)
    ShowPassivePop(*Owner, EnumBattleEffectPassiveSkillEffect::ANOMALY_DAMAGE_CUT, static_cast<int>(CurrentAnomaly()));
  return damage;
}

void BattleUnitAnomalyState::AddDamageCut(AnomalyType type, int cut) {
  if (IsAilment(type)) _damageCuts[SlotOf(type)].AddSkillAmount(cut);
}

int BattleUnitAnomalyState::DamageCutOf(AnomalyType type) const {
  return SlotOf(type) < _damageCuts.size() ? _damageCuts[SlotOf(type)].GetAmount() : 0;
}

void BattleUnitAnomalyState::SetUpGuard(std::span<const String> resistanceIds) {
  for (std::size_t i = 0; i < std::min(resistanceIds.size(), AllAnomalies.size()); ++i) {
    auto row = MasterBattleAnomalyResistance::Instance().Get(resistanceIds[i]);
    if (!row) {
      Log::Warning(
          Format("状態異常耐性の読み込み失敗 : Anomaly {0} : 管理名 : {1}", NameOf(AllAnomalies[i]), resistanceIds[i]));
      return;
    }
    _guard.SetGuardRank(GetAnomalyType(AllAnomalies[i]), static_cast<int>(row->Rank));
  }
}

void BattleUnitAnomalyState::ResetAddedGuard() {
  _guard.ResetAddedGuard();
  _guard.ResetGrowth();
}

}  // namespace velden
