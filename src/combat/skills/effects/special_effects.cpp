// Effects that change who takes a hit, who acts, who comes back, and in which form.
#include "combat/skills/effects/handler_helpers.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/individual_status.h"
#include "master/battle/passive_effects.h"
#include "master/enums/quests.h"

namespace velden {
namespace {

using RevivalType = Revival::TYPE;

// Of the units that hit this one, the first whose attack is still running.
const BaseBattleUnit* RunningAttackerOf(const BaseBattleUnit& unit) {
  for (const ReceivedHit& hit : unit.ReceivedHits)
    if (const BaseBattleUnit* attacker = AttackerOfHit(unit, hit); attacker && IsAttackingNow(*attacker))
      return attacker;
  return nullptr;
}

}  // namespace

void SkillEffects::GrantCover(Unit& coveredUnit, Unit& coverer, bool outlastsClearing) {
  TraceGrant(coveredUnit);
  coverer.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVER_GRANT, {}, outlastsClearing);
  coveredUnit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVERED, {.param1 = coverer.UnitNo}, outlastsClearing);
  CountPlayerAction(EnumQuestActionType::COVER, coveredUnit, coverer);
}

void SkillEffects::GrantPassiveCover(Unit& targetUnit, int amount, const String& effectId) {
  TraceGrant(targetUnit);
  targetUnit.PassiveCoverList.push_back({.PassiveEffectId = effectId, .Amount = amount});
}

void SkillEffects::RemovePassiveCover(Unit& targetUnit, const String& effectId) {
  TraceRemoval(targetUnit);
  auto& covers = targetUnit.PassiveCoverList;
  auto cover = std::ranges::find(covers, effectId, &BattleUnitPassiveCover::PassiveEffectId);
  if (cover != covers.end()) covers.erase(cover);
}

void SkillEffects::ArmCounter(Unit& unit, bool outlastsClearing) {
  TraceGrant(unit);
  if (const Unit* attacker = RunningAttackerOf(unit))
    unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_COUNTER, {.param1 = attacker->UnitNo},
                                        outlastsClearing);
}

void SkillEffects::GrantAnotherAction(Unit& unit) {
  TraceGrant(unit);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
}

void SkillEffects::Revive(int power, Unit& targetUnit) {
  TraceGrant(targetUnit);
  if (!targetUnit.IsDead()) return;
  int hp = RoundUp(RateOf(power) * static_cast<float>(targetUnit.MaxHp()));
  targetUnit.PendingRevival = {RevivalType::RESURRECTION, hp};
}

void SkillEffects::BecomeZombie(Unit& unit) {
  TraceGrant(unit);
  unit.PendingRevival = {RevivalType::ZOMBIE, 0};
}

void SkillEffects::ReviveOnce(int amount, Unit& unit) {
  TraceGrant(unit);
  int hp = RoundTowardZero(RateOf(amount) * static_cast<float>(unit.MaxHp()));
  unit.PendingRevival = {RevivalType::RESURRECTION, hp};
  unit.WillRise = false;
  unit.HasJustRisen = true;
}

void SkillEffects::RunAway(Unit& unit) {
  TraceGrant(unit);
  unit.Vanish();
}

void SkillEffects::BeginForm(const String& formName, int formIndex, Unit& unit) {
  TraceGrant(unit);
  unit.FormChange = {&unit, formName, formIndex, CHANGE_TYPE::BEGINS};
}

void SkillEffects::EndForm(const String& formName, int formIndex, Unit& unit) {
  TraceRemoval(unit);
  unit.FormChange = {&unit, formName, formIndex, CHANGE_TYPE::ENDS};
}

bool SkillEffects::IsFreeOfCovers(const Unit& unit) {
  if (unit.CoversOrIsCovered() || unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::PASSIVE_COVERED)) return false;
  if (unit.PassiveCoverList.empty()) return true;
  auto isCoveredByUnit = [&](const Unit* ally) {
    const auto& covered = ally->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED);
    return covered.IsActive && covered.Param1 == unit.UnitNo;
  };
  const BattleUnits& units = unit.battle->units;
  return unit.IsPlayerOrFriend() ? std::ranges::none_of(units.PlayerAndFriendList, isCoveredByUnit)
                                 : std::ranges::none_of(units.EnemyList, isCoveredByUnit);
}

bool SkillEffects::HasAttackerToCounter(const Unit& unit) { return unit.IsAbleToAct() && RunningAttackerOf(unit); }

bool SkillEffects::MayActAgain(std::uint32_t limit, const Unit& unit) {
  return unit.IsAbleToAct() && unit.ChoicesInAction < limit;
}

bool SkillEffects::CanBeRevived(const Unit& unit) { return unit.IsDead(); }

bool SkillEffects::MayBecomeZombie(const Unit& unit) {
  using enum EnumBattleEffectPassiveSkillEffect;
  auto makesZombie = [](const FiredPassive& fired) {
    return fired.PassiveSkill && fired.PassiveSkill->HasEffect(ZOMBIE, /*onlyIfOn=*/false);
  };
  return !unit.GetPassiveSkill(RESURRECTION_ONLY_ONCE) && !unit.WillRise &&
         std::ranges::none_of(unit.FiredPassives, makesZombie);
}

bool SkillEffects::ClaimResurrection(Unit& unit) { return !std::exchange(unit.WillRise, true); }

}  // namespace velden
