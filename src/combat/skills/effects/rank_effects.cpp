// Effects on ranks, and the one that clears every buff and debuff.
#include "combat/rules/battle_missions.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/enums/quests.h"

namespace velden {
namespace {

void ReportEndlessRank(int turns) {
  if (turns == -1) Log::Error("ランクアップダウンの効果で有効ターン数は必ず設定される仕様");
}

void ExtendAllRankUps(BaseBattleUnit& unit, int turns) {
  using enum EnumParameterType;
  for (EnumParameterType type : {ATTACK, DEFENSE, INTELLIGENCE, SPEED, HIT}) unit.ParamRanks.ExtendRankUps(type, turns);
  for (EnumAttribute type :
       {EnumAttribute::FIRE, EnumAttribute::WATER, EnumAttribute::THUNDER, EnumAttribute::ICE, EnumAttribute::DRAGON}) {
    unit.ResistanceRanks.ExtendRankUps(type, turns);
    unit.AttributeAttackRanks.ExtendRankUps(type, turns);
  }
}

bool IsRemovable(const BattleUnitSkillStatus::SkillStatusInfo& info) { return info.isActive && !info.outlastsClearing; }
bool IsRemovable(const BattleUnitSkillIndividualStatus::SkillStatusInfo& info) {
  return info.IsActive && !info.OutlastsClearing;
}

template <class Statuses>
bool HasRemovable(const Statuses& statuses) {
  const auto& slots = statuses.SkillStatusInfoArray;
  return std::any_of(slots.begin() + 1, slots.end(), [](const auto& info) { return IsRemovable(info); });  // 0 is NONE
}

}  // namespace

void SkillEffects::RaiseRank(int steps, EnumParameterType type, int turns, Unit& targetUnit, const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(turns);
  if (!IsEnumMember(type)) return;
  targetUnit.RaiseParamRank(type, steps, turns);
  CountPlayerAction(EnumQuestActionType::RANK_UP, targetUnit, attacker);
  if (!targetUnit.IsPlayerOrFriend()) return;
  if (int rank = targetUnit.GetParamRank(type); rank > 0) targetUnit.battle->missions.NoteRankUp(type, rank);
}

void SkillEffects::LowerRank(int steps, EnumParameterType type, int turns, Unit& targetUnit, const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(turns);
  if (!IsEnumMember(type) || !CanFallInRank(targetUnit)) return;
  targetUnit.LowerParamRank(type, steps, turns);
  CountPlayerAction(EnumQuestActionType::RANK_DOWN, targetUnit, attacker);
  if (!targetUnit.IsEnemy()) return;
  if (int rank = targetUnit.GetParamRank(type); rank < 0) targetUnit.battle->missions.NoteRankDown(type, -rank);
}

void SkillEffects::RaiseResistanceRank(int steps, EnumAttribute type, int turns, Unit& targetUnit,
                                       const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(turns);
  if (!IsEnumMember(type)) return;
  targetUnit.RaiseResistanceRank(type, steps, turns);
  CountPlayerAction(EnumQuestActionType::RANK_UP, targetUnit, attacker);
}

void SkillEffects::LowerResistanceRank(int steps, EnumAttribute type, int turns, Unit& targetUnit,
                                       const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(turns);
  if (!IsEnumMember(type) || !CanFallInRank(targetUnit)) return;
  targetUnit.LowerResistanceRank(type, steps, turns);
  CountPlayerAction(EnumQuestActionType::RANK_DOWN, targetUnit, attacker);
}

void SkillEffects::RaiseAttributeAttackRank(int steps, EnumAttribute type, int turns, Unit& targetUnit,
                                            const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(turns);
  if (!IsEnumMember(type)) return;
  targetUnit.RaiseAttributeAttackRank(type, steps, turns);
  CountPlayerAction(EnumQuestActionType::RANK_UP, targetUnit, attacker);
}

void SkillEffects::ResetRaisedRanks(Unit& unit) {
  TraceGrant(unit);
  unit.ResetRankUps();
}

void SkillEffects::ResetLoweredRanks(Unit& unit) {
  TraceGrant(unit);
  unit.ResetRankDowns();
}

void SkillEffects::ClearBuffsAndDebuffs(Unit& unit) {
  TraceGrant(unit);
  BattleUnitSkillIndividualStatus& statuses = unit.SkillIndividualStatus;
  if (IsRemovable(statuses.Info(INDIVIDUAL_STATUS::COVER_GRANT))) statuses.ReleaseCovered(unit);
  for (std::size_t slot = 0; slot < statuses.SkillStatusInfoArray.size(); ++slot)
    if (IsRemovable(statuses.SkillStatusInfoArray[slot])) statuses.RemoveStatus(static_cast<INDIVIDUAL_STATUS>(slot));
  for (auto& status : unit.SkillStatus.SkillStatusInfoArray)
    if (IsRemovable(status)) status = {};
  unit.ParamRanks.ResetRanks();
  unit.ResistanceRanks.ResetRanks();
  unit.AttributeAttackRanks.ResetRanks();
}

void SkillEffects::ExtendRankUps(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.ParamRanks.ExtendRankUps(type, amount);
}

void SkillEffects::UndoExtendRankUps(int amount, EnumParameterType type, Unit& unit) {
  TraceRemoval(unit);
  unit.ParamRanks.ExtendRankUps(type, -amount);
}

void SkillEffects::ExtendEveryRankUp(int amount, Unit& unit) {
  TraceGrant(unit);
  ExtendAllRankUps(unit, amount);
}

void SkillEffects::UndoExtendEveryRankUp(int amount, Unit& unit) {
  TraceRemoval(unit);
  ExtendAllRankUps(unit, -amount);
}

void SkillEffects::RaiseRankUpChanceOnce(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  unit.RankChances.RankUps.AddTempAmount(type, amount);
}

void SkillEffects::RaiseRankDownChanceOnce(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  unit.RankChances.RankDowns.AddTempAmount(type, amount);
}

void SkillEffects::RaiseAllRankUpChancesOnce(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.RankChances.RankUps.AddTempAmountForAll(amount);
}

void SkillEffects::RaiseAllRankDownChancesOnce(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.RankChances.RankDowns.AddTempAmountForAll(amount);
}

bool SkillEffects::CanRiseInRank(const Unit& unit) {
  return unit.AnomalyState.CurrentAnomaly() != EnumBattleAnomaly::LACERATION;
}

bool SkillEffects::CanFallInRank(const Unit& unit) {
  return !unit.SkillStatus.IsActive(SKILL_STATUS::RANK_DOWN_INVALID);
}

bool SkillEffects::HasRankUpToReset(const Unit& unit) { return IsStandingUnit(unit) && unit.HasRankUp(); }

bool SkillEffects::HasRankDownToReset(const Unit& unit) {
  return IsStandingUnit(unit) && (unit.ParamRanks.HasRankDown() || unit.ResistanceRanks.HasRankDown());
}

bool SkillEffects::HasAnythingToClear(const Unit& unit) {
  return HasRemovable(unit.SkillStatus) || HasRemovable(unit.SkillIndividualStatus) || unit.ParamRanks.HasRanks() ||
         unit.ResistanceRanks.HasRanks() || unit.AttributeAttackRanks.HasRanks();
}

}  // namespace velden
