#include "combat/units/statuses.h"

#include "combat/battle.h"
#include "combat/core/trace.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"

namespace velden {

static_assert(SlotOf(SKILL_STATUS::MAX) <= std::tuple_size_v<decltype(BattleUnitSkillStatus::SkillStatusInfoArray)>);
static_assert(SlotOf(INDIVIDUAL_STATUS::MAX) <=
              std::tuple_size_v<decltype(BattleUnitSkillIndividualStatus::SkillStatusInfoArray)>);

namespace {

// The ailment's status in a run of ten that begins with `ofPoison`.
SKILL_STATUS StatusOfAnomaly(SKILL_STATUS ofPoison, EnumBattleAnomaly anomaly) {
  AnomalyType type = BattleUnitAnomalyState::GetAnomalyType(anomaly);
  if (type == AnomalyType::NONE) return SKILL_STATUS::NONE;
  return static_cast<SKILL_STATUS>(SlotOf(ofPoison) + SlotOf(type) - SlotOf(AnomalyType::POISON));
}

bool IsCoveredBy(const BaseBattleUnit& unit, int covererNo) {
  const auto& covered = unit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::COVERED);
  return covered.IsActive && covered.Param1 == covererNo;
}

}  // namespace

SKILL_STATUS BattleUnitSkillStatus::StatusOfBroadType(BATTLE_SKILL_BROAD_TYPE skillBroadType) {
  switch (skillBroadType) {
    case BATTLE_SKILL_BROAD_TYPE::BUFF:
      return SKILL_STATUS::CAN_NOT_USE_SKILL_BUFF_GRANT;
    case BATTLE_SKILL_BROAD_TYPE::DEBUFF:
      return SKILL_STATUS::CAN_NOT_USE_SKILL_DEBUFF_GRANT;
    case BATTLE_SKILL_BROAD_TYPE::HEAL:
      return SKILL_STATUS::CAN_NOT_USE_SKILL_HEAL_GRANT;
    default:
      return SKILL_STATUS::NONE;
  }
}

SKILL_STATUS BattleUnitSkillStatus::ImmunityStatusAgainst(EnumBattleAnomaly anomaly) {
  return StatusOfAnomaly(SKILL_STATUS::ANOMALY_INVALID_POISON_GRANT, anomaly);
}

SKILL_STATUS BattleUnitSkillStatus::DamageUpStatusAgainst(EnumBattleAnomaly anomaly) {
  return StatusOfAnomaly(SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_POISON_GRANT, anomaly);
}

void BattleUnitSkillStatus::SetOwner(BaseBattleUnit& owner) {
  _owner = {&owner};
  Init();
}

void BattleUnitSkillStatus::Grant(SKILL_STATUS status, bool outlastsClearing, int param1, int param2, int param3,
                                  int param4, int turns) {
  if (status >= SKILL_STATUS::MAX) return;
  SkillStatusInfoArray[SlotOf(status)] = {.isActive = true,
                                          .param1 = param1,
                                          .param2 = param2,
                                          .param3 = param3,
                                          .param4 = param4,
                                          .outlastsClearing = outlastsClearing,
                                          .turnsLeft = turns == 0 ? NoTurnLimit : turns};
}

void BattleUnitSkillStatus::Lift(SKILL_STATUS status) {
  if (status < SKILL_STATUS::MAX) SkillStatusInfoArray[SlotOf(status)] = {};
}

float BattleUnitSkillStatus::GetSkillStatusParam(SKILL_STATUS status, int paramNo) const {
  if (status >= SKILL_STATUS::MAX || paramNo < 1 || paramNo > 4) return 0;
  const SkillStatusInfo& info = Info(status);
  const int params[] = {info.param1, info.param2, info.param3, info.param4};
  return static_cast<float>(params[paramNo - 1]);
}

float BattleUnitSkillStatus::GetActiveRate(SKILL_STATUS status) const {
  return status != SKILL_STATUS::NONE && IsActive(status) ? RateOf(Info(status).param1) : 0;
}

float BattleUnitSkillStatus::AttributeDamageCut(EnumAttribute attribute) const {
  if (attribute < EnumAttribute::NORMAL || attribute > EnumAttribute::DRAGON) return 0;
  const SkillStatusInfo& cut =
      SkillStatusInfoArray[SlotOf(SKILL_STATUS::NORMAL_DAMAGE_CUT) + SlotOf(attribute) - SlotOf(EnumAttribute::NORMAL)];
  return cut.isActive ? static_cast<float>(cut.param1) : 0;
}

int BattleUnitSkillStatus::ActionOrderNo() const {
  if (IsActive(SKILL_STATUS::FIRST_ACTION)) return ACTION_ORDER_FIRST;
  return IsActive(SKILL_STATUS::LAST_ACTION) ? ACTION_ORDER_LAST : ACTION_ORDER_NORMAL;
}

// Among the units that act first, the player's side comes first; among those that act last, it comes last.
int BattleUnitSkillStatus::ActionPriority() const {
  int no = ActionOrderNo();
  if (no == ACTION_ORDER_NORMAL) return no;
  bool isLater = (no == ACTION_ORDER_LAST) == _owner->IsPlayerOrFriend();
  return isLater ? no + 1 : no;
}

void BattleUnitSkillStatus::CountDown() {
  for (SkillStatusInfo& info : std::span(SkillStatusInfoArray).first(SlotOf(SKILL_STATUS::MAX)))
    if (info.isActive && info.turnsLeft > 0) --info.turnsLeft;
}

void BattleUnitSkillStatus::EndExpired() {
  for (SkillStatusInfo& info : std::span(SkillStatusInfoArray).first(SlotOf(SKILL_STATUS::MAX)))
    if (info.isActive && info.turnsLeft == 0) info = {};
}

void BattleUnitSkillStatus::RecoverHpBeforeAction() {
  if (!IsActive(SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY)) return;
  BATTLE_TRACE("行動開始時に【行動前HP回復状態】が付与されている状態なので【行動前HP回復状態】を実行する。");
  float rate = GetActiveRate(SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY);
  _owner->HpSpChanges.push_back(
      {.Type = HpSpChange::TYPE::RECOVER_HP, .Value = RoundUp(rate * static_cast<float>(_owner->MaxHp()))});
}

bool BattleUnitSkillStatus::DrawAvoidance() const {
  return _owner->battle->random.DrawFloat() < RateOf(Info(SKILL_STATUS::AVOID).param1);
}

bool BattleUnitSkillIndividualStatus::IsStatus(INDIVIDUAL_STATUS status) { return status < INDIVIDUAL_STATUS::MAX; }

bool BattleUnitSkillIndividualStatus::OutlastsClearing(INDIVIDUAL_STATUS status) {
  return status >= INDIVIDUAL_STATUS::ZOMBIE && status < INDIVIDUAL_STATUS::MAX &&
         status != INDIVIDUAL_STATUS::ENABLE_REFLECT;
}

void BattleUnitSkillIndividualStatus::Activate(INDIVIDUAL_STATUS status, const Grant& grant, bool outlastsClearing) {
  if (!IsStatus(status)) return;
  SkillStatusInfo& info = SkillStatusInfoArray[SlotOf(status)];
  ++info.ActiveCount;
  if (info.IsActive && !grant.overwrites) return;
  info = {.IsActive = true,
          .Param1 = grant.param1,
          .Param2 = grant.param2,
          .Param3 = grant.param3,
          .OutlastsClearing = outlastsClearing,
          .ActiveCount = info.ActiveCount};
}

void BattleUnitSkillIndividualStatus::RemoveStatus(INDIVIDUAL_STATUS status) {
  if (!IsActive(status)) return;
  SkillStatusInfo& info = SkillStatusInfoArray[SlotOf(status)];
  bool isCounted = status == INDIVIDUAL_STATUS::GUTS || status == INDIVIDUAL_STATUS::PASSIVE_COVER_GRANT;
  if (isCounted && info.ActiveCount > 1)
    --info.ActiveCount;
  else
    info = {.OutlastsClearing = info.OutlastsClearing};
}

float BattleUnitSkillIndividualStatus::GetSkillStatusParam(INDIVIDUAL_STATUS status, int paramNo) const {
  if (!IsStatus(status) || paramNo < 1 || paramNo > 3) return InvalidParam;
  const SkillStatusInfo& info = Info(status);
  const int params[] = {info.Param1, info.Param2, info.Param3};
  return static_cast<float>(params[paramNo - 1]);
}

void BattleUnitSkillIndividualStatus::ReleaseCovered(const BaseBattleUnit& owner) {
  if (!IsActive(INDIVIDUAL_STATUS::COVER_GRANT)) return;
  for (BaseBattleUnit* unit : owner.battle->units.AllUnitList)
    if (IsCoveredBy(*unit, owner.UnitNo)) unit->SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::COVERED);
}

void BattleUnitSkillIndividualStatus::LeaveCover(const BaseBattleUnit& owner) {
  if (!IsActive(INDIVIDUAL_STATUS::COVERED)) return;
  int covererNo = Info(INDIVIDUAL_STATUS::COVERED).Param1;
  RemoveStatus(INDIVIDUAL_STATUS::COVERED);
  const BattleUnits& units = owner.battle->units;
  for (const BaseBattleUnit* unit : units.AllUnitList)
    if (IsCoveredBy(*unit, covererNo)) return;
  if (BaseBattleUnit* coverer = units.GetBattleUnit(covererNo))
    coverer->SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::COVER_GRANT);
}

void BattleUnitSkillIndividualStatus::EndCovers(const BaseBattleUnit& owner) {
  LeaveCover(owner);
  ReleaseCovered(owner);
  for (BaseBattleUnit* unit : owner.battle->units.AllUnitList)
    if (unit->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED).Param1 == owner.UnitNo)
      unit->SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::PASSIVE_COVERED);
}

}  // namespace velden
