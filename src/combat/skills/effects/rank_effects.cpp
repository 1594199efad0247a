// Effects on ranks, and the one that clears every buff and debuff.
#include "combat/rules/mission_controller.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/enums/quests.h"

namespace velden {
namespace {

void ReportEndlessRank(int releaseTurn) {
  if (releaseTurn == -1) Log::Error("ランクアップダウンの効果で有効ターン数は必ず設定される仕様");
}

void ExtendAllRankUps(BaseBattleUnit& unit, int turns) {
  using enum EnumParameterType;
  for (EnumParameterType type : {ATTACK, DEFENSE, INTELLIGENCE, SPEED, HIT})
    unit.ParamRanks.AddRankupExtensionTurn(type, turns);
  for (EnumAttribute type :
       {EnumAttribute::FIRE, EnumAttribute::WATER, EnumAttribute::THUNDER, EnumAttribute::ICE, EnumAttribute::DRAGON}) {
    unit.AttributeRank.AddRankupExtensionTurn(type, turns);
    unit.AttributeAttackRank.AddRankupExtensionTurn(type, turns);
  }
}

bool IsRemovable(const BattleUnitSkillStatus::SkillStatusInfo& info) { return info.isActive && !info.canNotRemove; }
bool IsRemovable(const BattleUnitSkillIndividualStatus::SkillStatusInfo& info) {
  return info.IsActive && !info.CanNotRemove;
}

template <class Statuses>
bool HasRemovable(const Statuses& statuses) {
  const auto& slots = statuses.SkillStatusInfoArray;
  return std::any_of(slots.begin() + 1, slots.end(), [](const auto& info) { return IsRemovable(info); });  // not NONE
}

}  // namespace

void BattleSkillEffectProcess::Rank_Up(int num, EnumParameterType type, int releaseTurn, Unit& targetUnit,
                                       const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(releaseTurn);
  if (!IsEnumMember(type)) return;
  targetUnit.ParamRankUp(type, num, releaseTurn);
  CountPlayerAction(EnumQuestActionType::RANK_UP, targetUnit, attacker);
  if (!targetUnit.IsPlayerOrFriend()) return;
  if (int rank = targetUnit.GetParamRank(type); rank > 0) targetUnit.battle->missions.UpdateParamRankUp(type, rank);
}

void BattleSkillEffectProcess::Rank_Down(int num, EnumParameterType type, int releaseTurn, Unit& targetUnit,
                                         const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(releaseTurn);
  if (!IsEnumMember(type) || !CanFallInRank(targetUnit)) return;
  targetUnit.ParamRankDown(type, num, releaseTurn);
  CountPlayerAction(EnumQuestActionType::RANK_DOWN, targetUnit, attacker);
  if (!targetUnit.IsEnemy()) return;
  if (int rank = targetUnit.GetParamRank(type); rank < 0) targetUnit.battle->missions.UpdateParamRankDown(type, -rank);
}

void BattleSkillEffectProcess::Attribute_Rank_Up(int num, EnumAttribute type, int releaseTurn, Unit& targetUnit,
                                                 const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(releaseTurn);
  if (!IsEnumMember(type)) return;
  targetUnit.AttributeRankUp(type, num, releaseTurn);
  CountPlayerAction(EnumQuestActionType::RANK_UP, targetUnit, attacker);
}

void BattleSkillEffectProcess::Attribute_Rank_Down(int num, EnumAttribute type, int releaseTurn, Unit& targetUnit,
                                                   const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(releaseTurn);
  if (!IsEnumMember(type) || !CanFallInRank(targetUnit)) return;
  targetUnit.AttributeRankDown(type, num, releaseTurn);
  CountPlayerAction(EnumQuestActionType::RANK_DOWN, targetUnit, attacker);
}

void BattleSkillEffectProcess::Attribute_Attack_Rank_Up(int num, EnumAttribute type, int releaseTurn, Unit& targetUnit,
                                                        const Unit& attacker) {
  TraceGrant(targetUnit);
  ReportEndlessRank(releaseTurn);
  if (!IsEnumMember(type)) return;
  targetUnit.AttributeAttackRankUp(type, num, releaseTurn);
  CountPlayerAction(EnumQuestActionType::RANK_UP, targetUnit, attacker);
}

void BattleSkillEffectProcess::Reset_Rank_Up(Unit& unit) {
  TraceGrant(unit);
  unit.ReleaseAllRankUp();
}

void BattleSkillEffectProcess::Reset_Rank_Down(Unit& unit) {
  TraceGrant(unit);
  unit.ReleaseAllRankDown();
}

void BattleSkillEffectProcess::Remove_All_Buf_Debuf(Unit& unit) {
  TraceGrant(unit);
  BattleUnitSkillIndividualStatus& flags = unit.SkillIndividualStatus;
  if (IsRemovable(flags.Info(INDIVIDUAL_STATUS::COVER_GRANT))) flags.ReleaseCovered(unit);
  for (std::size_t slot = 0; slot < flags.SkillStatusInfoArray.size(); ++slot)
    if (IsRemovable(flags.SkillStatusInfoArray[slot])) flags.RemoveStatus(static_cast<INDIVIDUAL_STATUS>(slot));
  for (auto& status : unit.SkillStatus.SkillStatusInfoArray)
    if (IsRemovable(status)) status = {};
  unit.ParamRanks.ReleaseParamAll();
  unit.AttributeRank.ReleaseAttributeAll();
  unit.AttributeAttackRank.ReleaseAttributeAll();
}

void BattleSkillEffectProcess::Rankup_Extension(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  if (IsEnumMember(type)) unit.ParamRanks.AddRankupExtensionTurn(type, amount);
}

void BattleSkillEffectProcess::Remove_Rankup_Extension(int amount, EnumParameterType type, Unit& unit) {
  TraceRemoval(unit);
  unit.ParamRanks.AddRankupExtensionTurn(type, -amount);
}

void BattleSkillEffectProcess::All_Rankup_Extension(int amount, Unit& unit) {
  TraceGrant(unit);
  ExtendAllRankUps(unit, amount);
}

void BattleSkillEffectProcess::Remove_All_Rankup_Extension(int amount, Unit& unit) {
  TraceRemoval(unit);
  ExtendAllRankUps(unit, -amount);
}

void BattleSkillEffectProcess::Temp_Rank_Up_Rate_Up(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  unit.UnitRankRate.ParamRankUpRate.AddTempAmount(type, amount);
}

void BattleSkillEffectProcess::Temp_Rank_Down_Rate_Up(int amount, EnumParameterType type, Unit& unit) {
  TraceGrant(unit);
  unit.UnitRankRate.ParamRankDownRate.AddTempAmount(type, amount);
}

void BattleSkillEffectProcess::Temp_All_Rank_Up_Rate_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.UnitRankRate.ParamRankUpRate.AddTempAllAmount(amount);
}

void BattleSkillEffectProcess::Temp_All_Rank_Down_Rate_Up(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.UnitRankRate.ParamRankDownRate.AddTempAllAmount(amount);
}

bool BattleSkillEffectProcess::CanRiseInRank(const Unit& unit) {
  return unit.AnomalyState.CurrentAnomaly() != EnumBattleAnomaly::LACERATION;
}

bool BattleSkillEffectProcess::CanFallInRank(const Unit& unit) {
  return !unit.SkillStatus.CheckActive(SKILL_STATUS::RANK_DOWN_INVALID);
}

bool BattleSkillEffectProcess::HasRankUpToReset(const Unit& unit) { return IsStandingUnit(unit) && unit.HasRankUp(); }

bool BattleSkillEffectProcess::HasRankDownToReset(const Unit& unit) {
  return IsStandingUnit(unit) && (unit.ParamRanks.HasRankDown() || unit.AttributeRank.HasRankDown());
}

bool BattleSkillEffectProcess::HasAnythingToClear(const Unit& unit) {
  return HasRemovable(unit.SkillStatus) || HasRemovable(unit.SkillIndividualStatus) || unit.ParamRanks.HasRanks() ||
         unit.AttributeRank.HasRanks() || unit.AttributeAttackRank.HasRanks();
}

}  // namespace velden
