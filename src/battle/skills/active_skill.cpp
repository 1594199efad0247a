#include "battle/skills/active_skill.h"

#include "battle/skills/active_effect.h"
#include "engine/objects/log.h"
#include "master/battle/active_skills.h"

namespace velden {
namespace {

// TODO: hit and critical rates, the effect chain, the motion, and the repair of missing values.
template <class Record>
void LoadActiveSkill(BattleActiveSkillBase& skill, const Record& record, EnumBattleSkillLabel labelType, int slotNo) {
  skill.Id = record.Id;
  skill.DisplayName = record.DisplayName;
  skill.Attribute = static_cast<EnumAttribute>(record.Attribute);
  skill.SkillTypeMain = static_cast<EnumBattleSkillType>(record.SkillTypeMain);
  skill.SkillTypeSub = static_cast<EnumBattleSkillType>(record.SkillTypeSub);
  skill.SkillRange = static_cast<EnumBattleSkillRange>(record.SkillRange);
  skill.Target = static_cast<EnumBattleSkillTarget>(record.SkillTarget);
  skill.BaseSp = record.ConsumeSp;
  skill.AttackNum = record.AttackNum;
  skill.Power = record.Power;
  skill.InitUseCount(record.UseLimit);
  skill.InitCoolTime(record.NextUseTurn);
  skill.LabelType = labelType;
  skill.SlotNo = slotNo;
}

template <class Match>
bool AnyActivePackage(const BattleActiveSkillBase& skill, Match match) {
  return skill.ActiveEffect && std::ranges::any_of(skill.ActiveEffect->ActiveEffectSet.ActiveEffectPackageList, match);
}

}  // namespace

BattleActiveSkillBase::BattleActiveSkillBase() = default;
BattleActiveSkillBase::~BattleActiveSkillBase() = default;

ACTIVE_SKILL_CATEGORY BattleActiveSkillBase::ConvertActiveSkillTypeToActiveSkillCategory(ACTIVE_SKILL_TYPE type) {
  using enum ACTIVE_SKILL_CATEGORY;
  constexpr ACTIVE_SKILL_CATEGORY ByType[] = {NONE, TAG, RIDER, MONSTER, MONSTER, MONSTER, MONSTER, ATTACK, NONE};
  if (type != ACTIVE_SKILL_TYPE::NONE && SlotOf(type) < std::size(ByType)) return ByType[SlotOf(type)];
  Log::Warning("技タイプの値がおかしいです\n");
  return NONE;
}

BATTLE_SKILL_BROAD_TYPE BattleActiveSkillBase::ConvertBattleSkillBroadType(EnumBattleSkillType battleSkillType) {
  using enum BATTLE_SKILL_BROAD_TYPE;
  constexpr BATTLE_SKILL_BROAD_TYPE ByType[] = {NONE, DAMAGE, BUFF, DEBUFF, HEAL, HEAL, FIXED_DAMAGE, HEAL, NONE};
  if (battleSkillType != EnumBattleSkillType::NONE && SlotOf(battleSkillType) < std::size(ByType))
    return ByType[SlotOf(battleSkillType)];
  Log::Warning("技タイプの指定に問題があります。");
  return NONE;
}

bool BattleActiveSkillBase::IsHeal() const {
  return SkillTypeMain == EnumBattleSkillType::HEAL || SkillTypeSub == EnumBattleSkillType::HEAL ||
         AnyActivePackage(*this, [](auto& package) { return package.EffectType == EnumBattleEffectType::HP_HEAL; });
}

bool BattleActiveSkillBase::IsSpHeal() const {
  return AnyActivePackage(*this, [](auto& package) { return package.EffectType == EnumBattleEffectType::SP_HEAL; });
}

bool BattleActiveSkillBase::CheckActiveEffects(std::span<const Effect> effects) const {
  return AnyActivePackage(*this, [&](auto& package) { return std::ranges::count(effects, package.ActiveSkillEffect); });
}

FixedList<EnumBattleAnomaly, 32> BattleActiveSkillBase::GetAnomalyRecoverType() const {
  FixedList<EnumBattleAnomaly, 32> cured;
  if (!ActiveEffect) return cured;
  for (const auto& package : ActiveEffect->ActiveEffectSet.ActiveEffectPackageList)
    if (package.ActiveSkillEffect == Effect::ANOMALY_RECOVER)
      cured.Add(static_cast<EnumBattleAnomaly>(package.EffectSelectType));
  return cured;
}

// TODO: the cuts of USE_SP_DOWN, quest rules and tower blessings.
std::uint32_t BattleActiveSkillBase::GetBattleConsumeSp(const BaseBattleUnit*) const { return BaseSp; }

void BattleActiveSkillBase::InitUseCount(std::uint32_t initCountNum) {
  MaxCount = static_cast<int>(initCountNum);
  Count = initCountNum == 0 ? DISABLE_USE_COUNT_NUM : MaxCount;
}

void BattleActiveSkillBase::InitCoolTime(std::uint32_t initTurnNum) {
  MaxCoolTimeTurn = initTurnNum == 0 ? DISABLE_USE_COOL_TIME_NUM : static_cast<int>(initTurnNum);
  RemainingCoolTimeTurn = initTurnNum == 0 ? DISABLE_USE_COOL_TIME_NUM : 0;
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
                                                 EnumBattleSkillLabel labelType, int index, int slotNo) {
  LoadActiveSkill(*this, record, labelType, slotNo);
  ActiveSkillType = static_cast<ACTIVE_SKILL_TYPE>(static_cast<int>(ACTIVE_SKILL_TYPE::MONSTER1) + index);
}

}  // namespace velden
