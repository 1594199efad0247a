#include "combat/units/anomaly_state.h"

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/rules/mission_controller.h"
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

bool BattleUnitAnomalyState::CheckSafeAnomalyType(AnomalyType type) {
  if (type > AnomalyType::NONE && type < AnomalyType::MAX) return true;
  Log::Warning(Format("不正な状態異常が指定されました。\n{0}", NameOf(type)));
  return false;
}

int BattleUnitAnomalyState::GetDispCurrentAnomalyRemainingTurn() const {
  if (!IsAnomaly() || IsDisabling() || CurrentAnomaly() == EnumBattleAnomaly::BLAST) return INVALID_TURN;
  return static_cast<int>(AnomalyEffect.ReleaseTurnNum) - Turn;
}

std::optional<std::uint32_t> BattleUnitAnomalyState::GetAnomalyEffectParam(EnumBattleAnomaly anomaly,
                                                                           AnomalyParamIndex index) const {
  if (anomaly != CurrentAnomaly()) return std::nullopt;
  const std::array params{AnomalyEffect.Param1, AnomalyEffect.Param2, AnomalyEffect.Param3, AnomalyEffect.Param4};
  if (SlotOf(index) < params.size()) return params[SlotOf(index)];
  Log::Warning("AnomalyParamIndexが正しく設定されていません!!!");
  return AnomalyEffect.Param1;
}

int BattleUnitAnomalyState::GetResourceId() const {
  using enum EnumBattleAnomaly;
  constexpr std::pair<EnumBattleAnomaly, int> Resources[] = {{BURN, 1},    {PARALYSIS, 2}, {FROSTBITE, 3},
                                                             {SOAKING, 4}, {POISON, 5},    {FLASH, 7}};
  for (auto [anomaly, id] : Resources)
    if (anomaly == CurrentAnomaly()) return id;
  return 0;
}

void BattleUnitAnomalyState::SetAnomalyRequest(EnumBattleAnomaly anomaly, SET_TYPE setType) {
  if (!CheckAnomalyInvalid(anomaly)) Owner->AnomalyResultInfo = {anomaly, CHANGE_TYPE::ENABLE, setType};
}

void BattleUnitAnomalyState::RemoveAnomalyRequest(EnumBattleAnomaly anomaly, SET_TYPE setType) {
  if (anomaly == CurrentAnomaly()) RemoveCurrentAnomalyRequest(setType);
}

void BattleUnitAnomalyState::RemoveCurrentAnomalyRequest(SET_TYPE setType) {
  if (IsAnomaly()) Owner->AnomalyResultInfo = {CurrentAnomaly(), CHANGE_TYPE::DISABLE, setType};
}

bool BattleUnitAnomalyState::CheckAnomalyInvalid(EnumBattleAnomaly anomaly) const {
  if (anomaly == EnumBattleAnomaly::NONE) return false;
  const BattleUnitSkillStatus& status = Owner->SkillStatus;
  return status.CheckActive(SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT) ||
         status.CheckActive(BattleUnitSkillStatus::ImmunityStatusAgainst(anomaly));
}

bool BattleUnitAnomalyState::CheckAnomalyInvalidAll() const {
  return std::ranges::all_of(AllAnomalies, [this](EnumBattleAnomaly anomaly) { return CheckAnomalyInvalid(anomaly); });
}

void BattleUnitAnomalyState::Execution(EnumBattleAnomaly anomaly) {
  if (anomaly == EnumBattleAnomaly::NONE || anomaly == EnumBattleAnomaly::MAX) {
    Log::Warning("無効な状態異常が設定されています。");
    return;
  }
  if (IsAnomaly()) Remove();
  AnomalyEffect.SetAnomaly(anomaly);
  Turn = 0;
  Owner->UnitStatus.RemoveStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY);
  GrowGuard(anomaly);

  if (CurrentAnomaly() == EnumBattleAnomaly::LACERATION && Owner->HasRankUp())
    Owner->AnomalyAddEffectInfo = {anomaly, BattleUnitAnomalyAddEffectInfo::EFFECT_TYPE::RESET_RANK_UP};
  if (CurrentAnomaly() == EnumBattleAnomaly::BLAST) BlastTurn = static_cast<int>(AnomalyEffect.Param2);
  if (IsDisabling()) Owner->RemoveCover();
  ChangeParamRates(-static_cast<int>(AnomalyEffect.Param1));

  BattleMissionController& missions = Owner->battle->missions;
  auto& counts = Owner->IsPlayerOrFriend() ? missions.AnomalyRecieveNum : missions.AnomalyGrantNum;
  ++counts[SlotOf(GetAnomalyType(anomaly))];
}

void BattleUnitAnomalyState::GrowGuard(EnumBattleAnomaly anomaly) {
  int growth = _anomalyCorrectGuard.GetActiveAnomalyPassiveAddGuardRankAmount(GetAnomalyType(anomaly));
  if (growth <= 0) return;
  AddAnomalyGuardRank(anomaly, growth);
  PopPassive(*Owner, EnumBattleEffectPassiveSkillEffect::RECEIVE_ANOMALY_GUARD_UP, static_cast<int>(anomaly));
}

void BattleUnitAnomalyState::ChangeParamRates(int amount) {
  bool isFrostbite = CurrentAnomaly() == EnumBattleAnomaly::FROSTBITE;
  if (isFrostbite || CurrentAnomaly() == EnumBattleAnomaly::SOAKING)
    Owner->AddBaseParamRateAmount(BASE_PARAM_TYPE::SPEED, amount);
  if (isFrostbite) Owner->AddBaseParamRateAmount(BASE_PARAM_TYPE::DEF, amount);
}

void BattleUnitAnomalyState::Remove() {
  if (!IsAnomaly()) {
    BATTLE_WARN("無効な状態異常が設定されています。");
    return;
  }
  ChangeParamRates(static_cast<int>(AnomalyEffect.Param1));
  AnomalyEffect.initParam();
  Turn = 0;
  BlastTurn = 0;
  Owner->UnitStatus.RemoveStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY);
  ShowCue(cue::AnomalyEffectEnded{Owner.unit});
}

NOT_ACTION_TYPE BattleUnitAnomalyState::GetNotActionType() const {
  if (!IsDisabling()) return NOT_ACTION_TYPE::NONE;
  return CurrentAnomaly() == EnumBattleAnomaly::SLEEP ? NOT_ACTION_TYPE::SLEEP : NOT_ACTION_TYPE::PARALYSIS;
}

NOT_ACTION_TYPE BattleUnitAnomalyState::DrawHindrance(bool isCheckActionTurn) {
  bool isReleased = isCheckActionTurn && IsDisabling() && DrawRecovery();
  return isReleased ? NOT_ACTION_TYPE::NONE : GetNotActionType();
}

bool BattleUnitAnomalyState::HoldsNextAction() const {
  bool isWoken = Owner->UnitStatus.CheckStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY);
  return IsDisabling() && !isWoken && RecoveryChance() < 10000;
}

std::uint32_t BattleUnitAnomalyState::RecoveryChance() const {
  const std::uint32_t chances[] = {AnomalyEffect.Param1, AnomalyEffect.Param2, AnomalyEffect.Param3};
  return Turn >= 0 && Turn < 3 ? chances[Turn] : 10000;
}

bool BattleUnitAnomalyState::DrawRecovery() {
  if (Owner->battle->random.DrawFloat() >= RateOf(RecoveryChance())) return false;
  RemoveCurrentAnomalyRequest(SET_TYPE::DEFAULT);
  return true;
}

void BattleUnitAnomalyState::TurnRemoveRequest() {
  if (AnomalyEffect.TurnRelease && Turn >= std::int64_t{AnomalyEffect.ReleaseTurnNum})
    RemoveCurrentAnomalyRequest(SET_TYPE::DEFAULT);
}

void BattleUnitAnomalyState::RecordAnomalyDamage() {
  if (CurrentAnomaly() == EnumBattleAnomaly::BURN) AddDamageRecord("やけど");
  if (CurrentAnomaly() == EnumBattleAnomaly::POISON) AddDamageRecord("どく");
  if (CurrentAnomaly() == EnumBattleAnomaly::BLAST && BlastTurn <= 1) {
    AddDamageRecord("爆破やられ");
    Remove();
  }
}

void BattleUnitAnomalyState::AddDamageRecord(std::string_view name) {
  Owner->AnomalyDamageResultInfoList.push_back(
      {.anomalyType = CurrentAnomaly(), .damage = GetCalcedAnomalyDamage(name), .paramHp = Owner->ParamNowHp});
}

void BattleUnitAnomalyState::TurnUpdate() {
  if (!IsAnomaly()) return;
  ++Turn;
  if (CurrentAnomaly() == EnumBattleAnomaly::BLAST) --BlastTurn;
}

bool BattleUnitAnomalyState::DrawWakeUp(std::string_view name) {
  if (Owner->battle->random.DrawFloat() >= RateOf(AnomalyEffect.Param4)) return false;
  BATTLE_TRACE("{0} : 攻撃で解除 : {1}", name, Owner->GetLogUnitName());
  Owner->UnitStatus.SetStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY);
  return true;
}

int BattleUnitAnomalyState::GetCalcedAnomalyDamage(std::string_view name) const {
  int magni = GetAnomalyMagni(GetCurrentAnomalyType());
  float share = 1.0f + static_cast<float>(magni) / -10000.0f;
  int damage = RoundTowardZero(share * (RateOf(AnomalyEffect.Param1) * static_cast<float>(Owner->ParamMaxHp())));
  if (damage <= 0) damage = magni >= 10000 ? 0 : 1;
  BATTLE_TRACE("{0} : ダメージ {1} : {2}", name, damage, Owner->GetLogUnitName());
  if (magni > 0)
    PopPassive(*Owner, EnumBattleEffectPassiveSkillEffect::ANOMALY_DAMAGE_CUT, static_cast<int>(CurrentAnomaly()));
  return damage;
}

void BattleUnitAnomalyState::SetAnomalyMagni(AnomalyType type, int magni) {
  if (CheckSafeAnomalyType(type)) _anomalyMagni[SlotOf(type)].AddSkillAmount(magni);
}

int BattleUnitAnomalyState::GetAnomalyMagni(AnomalyType type) const {
  return SlotOf(type) < _anomalyMagni.size() ? _anomalyMagni[SlotOf(type)].GetAmount() : 0;
}

void BattleUnitAnomalyState::SetupAnomalyCorrectGuard(std::span<const String> anomalyId) {
  for (std::size_t i = 0; i < std::min(anomalyId.size(), AllAnomalies.size()); ++i) {
    auto row = MasterBattleAnomalyResistance::Instance().Get(anomalyId[i]);
    if (!row) {
      Log::Warning(
          Format("状態異常耐性の読み込み失敗 : Anomaly {0} : 管理名 : {1}", NameOf(AllAnomalies[i]), anomalyId[i]));
      return;
    }
    _anomalyCorrectGuard.SetupAnomalyGuardRank(GetAnomalyType(AllAnomalies[i]), static_cast<int>(row->Rank));
  }
}

void BattleUnitAnomalyState::ResetAddGuardRank() {
  _anomalyCorrectGuard.ResetAddGuardRank();
  _anomalyCorrectGuard.ResetActiveAnomalyPassiveAddGuardRank();
}

}  // namespace velden
