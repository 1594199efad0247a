// Effects that change who takes a hit, who acts, who comes back, and in which form.
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "master/battle/passive_effects.h"
#include "master/enums/quests.h"

namespace velden {
namespace {

using Comeback = Revival::TYPE;

// The first of those who hit the unit whose attack is still running.
const BaseBattleUnit* RunningAttackerOf(const BaseBattleUnit& unit) {
  for (const ReceivedHit& hit : unit.ReceivedHits)
    if (const BaseBattleUnit* attacker = AttackerOfHit(unit, hit); attacker && IsAttackingNow(*attacker))
      return attacker;
  return nullptr;
}

}  // namespace

void BattleSkillEffectProcess::Cover_Grant(Unit& targetUnit, Unit& attacker, bool canNotRemove) {
  TraceGrant(targetUnit);
  attacker.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVER_GRANT, {}, canNotRemove);
  targetUnit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVERED, {.param1 = attacker.UnitNo}, canNotRemove);
  CountPlayerAction(EnumQuestActionType::COVER, targetUnit, attacker);
}

void BattleSkillEffectProcess::Passive_Cover_Grant(Unit& targetUnit, int amount, const String& passiveId) {
  TraceGrant(targetUnit);
  targetUnit.PassiveCoverList.push_back({.PassivePackageId = passiveId, .Amount = amount});
}

void BattleSkillEffectProcess::Remove_Passive_Cover_Grant(Unit& targetUnit, const String& passiveId) {
  TraceRemoval(targetUnit);
  auto& covers = targetUnit.PassiveCoverList;
  auto cover = std::ranges::find(covers, passiveId, &BattleUnitPassiveCover::PassivePackageId);
  if (cover != covers.end()) covers.erase(cover);
}

void BattleSkillEffectProcess::Counter_Attack(Unit& unit, bool canNotRemove) {
  TraceGrant(unit);
  if (const Unit* attacker = RunningAttackerOf(unit))
    unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_COUNTER, {.param1 = attacker->UnitNo}, canNotRemove);
}

void BattleSkillEffectProcess::Multi_Action(Unit& unit) {
  TraceGrant(unit);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
}

void BattleSkillEffectProcess::Resurrection(int power, Unit& targetUnit) {
  TraceGrant(targetUnit);
  if (!targetUnit.IsDead()) return;
  int hp = RoundUp(RateOf(power) * static_cast<float>(targetUnit.MaxHp()));
  targetUnit.ComebackRecord = {Comeback::RESURRECTION, hp};
}

void BattleSkillEffectProcess::Zombie(Unit& unit) {
  TraceGrant(unit);
  unit.ComebackRecord = {Comeback::ZOMBIE, 0};
}

void BattleSkillEffectProcess::Resurrection_Only_Once_Hp(int amount, Unit& unit) {
  TraceGrant(unit);
  int hp = RoundTowardZero(RateOf(amount) * static_cast<float>(unit.MaxHp()));
  unit.ComebackRecord = {Comeback::RESURRECTION, hp};
  unit.WillRise = false;
  unit.HasJustRisen = true;
}

void BattleSkillEffectProcess::Run_Away(Unit& unit) {
  TraceGrant(unit);
  unit.Vanish();
}

void BattleSkillEffectProcess::Set_Unit_State_Change_Info(const String& dispName, int type, Unit& unit) {
  TraceGrant(unit);
  unit.FormRecord = {&unit, dispName, type, CHANGE_TYPE::ENABLE};
}

void BattleSkillEffectProcess::Remove_Unit_State_Change_Info(const String& dispName, int type, Unit& unit) {
  TraceRemoval(unit);
  unit.FormRecord = {&unit, dispName, type, CHANGE_TYPE::DISABLE};
}

bool BattleSkillEffectProcess::IsFreeOfCovers(const Unit& unit) {
  if (unit.IsInCover() || unit.SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::PASSIVE_COVERED)) return false;
  if (unit.PassiveCoverList.empty()) return true;
  auto isCoveredByUnit = [&](const Unit* ally) {
    const auto& covered = ally->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED);
    return covered.IsActive && covered.Param1 == unit.UnitNo;
  };
  const BattleUnitController& units = unit.battle->units;
  return unit.IsPlayerOrFriend() ? std::ranges::none_of(units.PlayerAndFriendList, isCoveredByUnit)
                                 : std::ranges::none_of(units.EnemyList, isCoveredByUnit);
}

bool BattleSkillEffectProcess::HasAttackerToCounter(const Unit& unit) {
  return unit.IsAbleToAct() && RunningAttackerOf(unit);
}

bool BattleSkillEffectProcess::MayActAgain(std::uint32_t actionNum, const Unit& unit) {
  return unit.IsAbleToAct() && unit.BiAttackCount < actionNum;
}

bool BattleSkillEffectProcess::CanBeRevived(const Unit& unit) { return unit.IsDead(); }

bool BattleSkillEffectProcess::MayBecomeZombie(const Unit& unit) {
  return !unit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::RESURRECTION_ONLY_ONCE) && !unit.WillRise;
}

bool BattleSkillEffectProcess::ClaimsResurrection(Unit& unit) { return !std::exchange(unit.WillRise, true); }

}  // namespace velden
