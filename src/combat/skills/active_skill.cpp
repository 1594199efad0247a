#include "combat/skills/active_skill.h"

#include "basics/id.h"
#include "combat/core/trace.h"
#include "combat/skills/active_effect.h"
#include "combat/units/battle_unit.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

constexpr BattleActiveSkillBase::EffectKind RevivingKinds[] = {
    BattleActiveSkillBase::EffectKind::RESURRECTION,
    BattleActiveSkillBase::EffectKind::RESURRECTION_AND_SP_RECOVER,
    BattleActiveSkillBase::EffectKind::RESURRECTION_AND_ATTACK_RANK_UP,
    BattleActiveSkillBase::EffectKind::RESURRECTION_AND_DEFENSE_RANK_UP,
    BattleActiveSkillBase::EffectKind::RESURRECTION_AND_INTELLIGENCE_RANK_UP,
    BattleActiveSkillBase::EffectKind::RESURRECTION_AND_SPEED_RANK_UP,
    BattleActiveSkillBase::EffectKind::RESURRECTION_AND_HIT_RANK_UP,
    BattleActiveSkillBase::EffectKind::EXPLOSIVE_ROCK};

void LoadHitAndCritical(BattleActiveSkillBase& skill, const String& id) {
  auto row = MasterBattleActiveSkillHitAndCritical::Instance().Get(id);
  if (!row) {
    Log::Error(Format("MasterBattleActiveSkillHitAndCriticalRecordの取得に失敗。\nID : {0}", id));
    skill.HitAndCriticalText = "命中率と会心率の設定がおかしいです。";
    return;
  }
  skill.HitRate = row->HitRate;
  skill.CriticalRate = row->CriticalRate;
  skill.HitAndCriticalText = row->Description;
}

void LoadEffects(BattleActiveSkillBase& skill, const String& id) {
  if (!IsId(id)) return;
  if (auto row = MasterBattleActiveEffect::Instance().Get(id))
    skill.Effects = std::make_unique<SkillSideEffects>(*row);
  else
    Log::Error(Format("MasterBattleActiveEffectRecordの読み込み失敗 : {0}", id));
}

template <class Motions>
void LoadSkillMotion(BattleActiveSkillBase& skill, const Motions& motions, const String& id) {
  auto row = motions.Get(id);
  if (!row) {
    Log::Warning(Format("{0}Record の読み込み失敗 : {1}", motions.shape().type, id));
    skill.Motion = "";
    return;
  }
  skill.Motion = row->MotionId;
  skill.AttributeChange = static_cast<EnumSkillAttributeChange>(row->AttributeChangeId);
  skill.AttributeLevel = static_cast<int>(row->AttributeLevel) - 1;
}

void RepairMissingValues(BattleActiveSkillBase& skill) {
  auto repair = [&]<class E>(E& value, const char* column, E replacement) {
    if (value != E::NONE) return;
    Log::Warning(
        Format("{0}の{1}に NONE が指定されました。{2}に変更します。", skill.DisplayName, column, NameOf(replacement)));
    value = replacement;
  };
  repair(skill.SkillTypeMain, "MainSkillType", EnumBattleSkillType::DAMAGE);
  repair(skill.SkillTypeSub, "SubSkillType", EnumBattleSkillType::DAMAGE);
  repair(skill.Attribute, "Attribute", EnumAttribute::NORMAL);
  repair(skill.Target, "Target", EnumBattleSkillTarget::ENEMY_ONE);
  if (skill.SkillTypeMain == EnumBattleSkillType::DAMAGE || skill.SkillTypeSub == EnumBattleSkillType::DAMAGE)
    repair(skill.SkillRange, "SkillRange", EnumBattleSkillRange::SHORT);
}

template <class Record>
void LoadActiveSkill(BattleActiveSkillBase& skill, const Record& record, EnumBattleSkillLabel labelType, int slotNo) {
  skill.Id = record.Id;
  skill.DisplayName = record.DisplayName;
  skill.Attribute = static_cast<EnumAttribute>(record.Attribute);
  skill.SkillTypeMain = static_cast<EnumBattleSkillType>(record.SkillTypeMain);
  skill.SkillTypeSub = static_cast<EnumBattleSkillType>(record.SkillTypeSub);
  skill.SkillRange = static_cast<EnumBattleSkillRange>(record.SkillRange);
  skill.Target = static_cast<EnumBattleSkillTarget>(record.SkillTarget);
  skill.BaseSpCost = record.ConsumeSp;
  skill.HitCount = record.HitCount;
  skill.Power = record.Power;
  skill.InitUses(record.UseLimit);
  skill.InitCooldown(record.CooldownTurns);
  skill.LabelType = labelType;
  skill.SlotNo = slotNo;
  LoadHitAndCritical(skill, record.HitAndCriticalId);
  LoadEffects(skill, record.ActiveEffectSet);
  if constexpr (requires { record.RiderMotion; })
    LoadSkillMotion(skill, MasterBattleRiderMotion::Instance(), record.RiderMotion);
  else
    LoadSkillMotion(skill, MasterBattleTavrinMotion::Instance(), record.TavrinMotion);
  RepairMissingValues(skill);
}

std::span<const ActiveEffect> EffectsAfterDamageOf(const BattleActiveSkillBase& skill) {
  if (!skill.Effects) return {};
  return skill.Effects->AfterDamage.Effects;
}

bool HasEffectType(const BattleActiveSkillBase& skill, EnumBattleEffectType type) {
  return std::ranges::count(EffectsAfterDamageOf(skill), type, &ActiveEffect::Staging) > 0;
}

}  // namespace

BattleActiveSkillBase::BattleActiveSkillBase() = default;
BattleActiveSkillBase::~BattleActiveSkillBase() = default;

ACTIVE_SKILL_CATEGORY BattleActiveSkillBase::SkillCategoryOf(ACTIVE_SKILL_TYPE type) {
  using enum ACTIVE_SKILL_CATEGORY;
  constexpr ACTIVE_SKILL_CATEGORY ByType[] = {NONE, TAG, RIDER, MONSTER, MONSTER, MONSTER, MONSTER, ATTACK, NONE};
  if (type != ACTIVE_SKILL_TYPE::NONE && SlotOf(type) < std::size(ByType)) return ByType[SlotOf(type)];
  Log::Warning("技タイプの値がおかしいです\n");
  return NONE;
}

BATTLE_SKILL_BROAD_TYPE BattleActiveSkillBase::BroadTypeOf(EnumBattleSkillType battleSkillType) {
  using enum BATTLE_SKILL_BROAD_TYPE;
  constexpr BATTLE_SKILL_BROAD_TYPE ByType[] = {NONE, DAMAGE, BUFF, DEBUFF, HEAL, HEAL, FIXED_DAMAGE, HEAL, NONE};
  if (battleSkillType != EnumBattleSkillType::NONE && SlotOf(battleSkillType) < std::size(ByType))
    return ByType[SlotOf(battleSkillType)];
  Log::Warning("技タイプの指定に問題があります。");
  return NONE;
}

std::uint32_t BattleActiveSkillBase::SpCostFor(const BaseBattleUnit* unit) const {
  if (!unit || unit->IsEnemy()) return BaseSpCost;
  float factor = 1.0f - RateOf(unit->SkillParams.ValueOf(SKILL_PARAM::USE_SP_DOWN));
  if (factor < 0) {
    BATTLE_WARN("SP消費倍率が下限値に達しているため、倍率が0になりました。");
    factor = 0;
  }
  float rate = (factor + QuestRuleSpRate) + TowerBlessSpRate;
  double cost = RoundToTenthThenDown(rate * static_cast<float>(BaseSpCost));
  return std::max(RoundTowardZero((cost + QuestRuleSpPoints) + TowerBlessSpPoints), 0);
}

void BattleActiveSkillBase::InitUses(std::uint32_t limit) {
  MaxUses = static_cast<int>(limit);
  UsesLeft = limit == 0 ? NoUseLimit : MaxUses;
}

void BattleActiveSkillBase::RestoreUses(int uses) { UsesLeft = std::min(uses, MaxUses); }

void BattleActiveSkillBase::InitCooldown(std::uint32_t turns) {
  CooldownTurns = turns == 0 ? NoCooldown : static_cast<int>(turns);
  CooldownLeft = turns == 0 ? NoCooldown : 0;
}

void BattleActiveSkillBase::StartCooldown() {
  if (HasCooldown()) CooldownLeft = CooldownTurns + 1;
}

// A cooldown that has just begun is one more than its length.
void BattleActiveSkillBase::RestoreCooldown(int turn) {
  if (HasCooldown()) CooldownLeft = std::min(turn, CooldownTurns + 1);
}

BattleActiveSkillBase::TARGET_SIDE BattleActiveSkillBase::GetTargetSide() const {
  using enum EnumBattleSkillTarget;
  if (Target == ENEMY_ONE || Target == ENEMY_ALL || Target == ENEMY_RANDOM) return TARGET_SIDE::OPPONENTS;
  return Target == ENEMY_AND_PLAYER_ALL ? TARGET_SIDE::BOTH : TARGET_SIDE::OWN;
}

bool BattleActiveSkillBase::IsHeal() const {
  return SkillTypeMain == EnumBattleSkillType::HEAL || SkillTypeSub == EnumBattleSkillType::HEAL ||
         HasEffectType(*this, EnumBattleEffectType::HP_HEAL);
}

bool BattleActiveSkillBase::IsSpHeal() const { return HasEffectType(*this, EnumBattleEffectType::SP_HEAL); }

bool BattleActiveSkillBase::HasAnyEffect(std::span<const EffectKind> kinds) const {
  return std::ranges::any_of(EffectsAfterDamageOf(*this),
                             [&](const ActiveEffect& effect) { return std::ranges::count(kinds, effect.Kind) > 0; });
}

bool BattleActiveSkillBase::HasBeforeDamageEffect(EnumBattleEffectBeforeDamageActiveSkillEffect kind) const {
  if (!Effects) return false;
  const auto& effects = Effects->BeforeDamage.Effects;
  return std::ranges::count(effects, kind, &ActiveEffectBeforeDamage::Kind) > 0;
}

bool BattleActiveSkillBase::HasCondition(EnumBattleConditionType type) const {
  auto hasIt = [&](const BattleConditionSet& set) {
    return std::ranges::count(set.Conditions, type, &BattleCondition::ConditionType) > 0;
  };
  return Effects &&
         (hasIt(Effects->AfterDamageConditionSet) || std::ranges::any_of(Effects->AfterDamage.ConditionSetList, hasIt));
}

constinit const std::span<const BattleActiveSkillBase::EffectKind> BattleActiveSkillBase::RevivingEffects =
    RevivingKinds;

BattleActiveSkillBase::Anomalies BattleActiveSkillBase::GrantedAnomalies() const {
  return AnomaliesOf(EffectKind::ANOMALY_GRANT);
}
BattleActiveSkillBase::Anomalies BattleActiveSkillBase::CuredAnomalies() const {
  return AnomaliesOf(EffectKind::ANOMALY_RECOVER);
}

BattleActiveSkillBase::Anomalies BattleActiveSkillBase::AnomaliesOf(EffectKind kind) const {
  Anomalies anomalies;
  for (const ActiveEffect& effect : EffectsAfterDamageOf(*this))
    if (effect.Kind == kind && anomalies.Count() < MaxAnomalies)
      anomalies.Add(static_cast<EnumBattleAnomaly>(effect.Subject));
  return anomalies;
}

BattleActiveSkillTag::BattleActiveSkillTag(const MasterBattleActiveSkillTagRecord& record,
                                           EnumBattleSkillLabel labelType, int slotNo) {
  LoadActiveSkill(*this, record, labelType, slotNo);
  ActiveSkillType = ACTIVE_SKILL_TYPE::TAG;
}

BattleActiveSkillRider::BattleActiveSkillRider(const MasterBattleActiveSkillRiderRecord& record,
                                               EnumBattleSkillLabel labelType, int slotNo) {
  LoadActiveSkill(*this, record, labelType, slotNo);
  ActiveSkillType = ACTIVE_SKILL_TYPE::RIDER;
}

BattleActiveSkillTavrin::BattleActiveSkillTavrin(const MasterBattleActiveSkillTavrinRecord& record,
                                                 EnumBattleSkillLabel labelType, int tavrinSkillIndex, int slotNo) {
  LoadActiveSkill(*this, record, labelType, slotNo);
  ActiveSkillType = static_cast<ACTIVE_SKILL_TYPE>(static_cast<int>(ACTIVE_SKILL_TYPE::MONSTER1) + tavrinSkillIndex);
  FormRule = static_cast<EnumBattleMetamorphose>(record.MetamorphoseSkillType);
}

}  // namespace velden
