// A unit's skills: how they are loaded, sealed, and chosen in automatic play.
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/skill_status.h"
#include "engine/objects/log.h"
#include "master/battle/active_skills.h"
#include "master/battle/passive_skills.h"
#include "master/riders/riders.h"
#include "storage/assets/model_names.h"

namespace velden {
namespace {

template <class Skills>
Ref<typename Skills::Record> SkillRowOf(const String& id, const char* recordName) {
  auto row = Skills::Instance().Get(id);
  if (!row) Log::Warning(Format("{0}の取得失敗 : {1}", recordName, id));
  return row;
}

EnumBattleSkillRange RangeOfWeapon(const String& weaponId) {
  using enum WeaponKind;
  WeaponKind weapon = ModelNames::WeaponTypeOf(ModelNames::WeaponCodeIn(weaponId));
  if (weapon == HEAVY_BOWGUN || weapon == LIGHT_BOWGUN || weapon == BOW) return EnumBattleSkillRange::LONG;
  if (weapon == MAX) Log::Warning("近距離遠距離を分けていない武器種です\nTYPE : NONE");
  return EnumBattleSkillRange::SHORT;
}

template <class Match>
BattlePassiveSkill* FirstActivePassive(const BaseBattleUnit& unit, Match match) {
  for (const auto& skill : unit.PassiveSkillList)
    if (skill->IsActive && match(*skill)) return skill.get();
  return nullptr;
}

bool IsBetterSkill(const BattleActiveSkillBase* a, const BattleActiveSkillBase* b) {
  if (a->BaseSpCost != b->BaseSpCost) return a->BaseSpCost > b->BaseSpCost;
  if (a->TotalPower() != b->TotalPower()) return a->TotalPower() > b->TotalPower();
  return a->ActiveSkillType < b->ActiveSkillType;
}

// Chooses the skill, and lets one of the functions of BattleUnits choose its target.
template <class Chooser>
BaseBattleUnit* TrySkill(BaseBattleUnit& unit, BattleActiveSkillBase* skill, Chooser chooser) {
  unit.ChosenSkill = skill;
  if (!skill) return nullptr;
  BattleUnits& units = unit.battle->units;
  return (units.*chooser)(units.PossibleTargetsOf(unit), *skill);
}

}  // namespace

BattleActiveSkillBase& BaseBattleUnit::AddActiveSkill(std::unique_ptr<BattleActiveSkillBase> skill) {
  skill->Index = static_cast<int>(ActiveSkills.size());
  switch (BattleActiveSkillBase::SkillCategoryOf(skill->ActiveSkillType)) {
    case ACTIVE_SKILL_CATEGORY::TAG:
      TagSkills.push_back(skill.get());
      break;
    case ACTIVE_SKILL_CATEGORY::RIDER:
      RiderSkills.push_back(skill.get());
      break;
    case ACTIVE_SKILL_CATEGORY::ATTACK:
      PlainAttack = skill.get();
      break;
    default:
      TavrinSkills.push_back(skill.get());
  }
  return *ActiveSkills.emplace_back(std::move(skill));
}

void BaseBattleUnit::LoadTagActiveSkill(const String& id, EnumBattleSkillLabel labelType, int slotNo) {
  if (auto row = SkillRowOf<MasterBattleActiveSkillTag>(id, "MasterBattleActiveSkillTagRecord"))
    AddActiveSkill(std::make_unique<BattleActiveSkillTag>(*row, labelType, slotNo));
}

void BaseBattleUnit::LoadRiderActiveSkill(const String& id, EnumBattleSkillLabel labelType, int slotNo) {
  if (auto row = SkillRowOf<MasterBattleActiveSkillRider>(id, "MasterBattleActiveSkillRiderRecord"))
    AddActiveSkill(std::make_unique<BattleActiveSkillRider>(*row, labelType, slotNo));
}

void BaseBattleUnit::LoadTavrinActiveSkill(const String& skillId, EnumBattleSkillLabel labelType, int tavrinSkillIndex,
                                           int slotNo) {
  if (auto row = SkillRowOf<MasterBattleActiveSkillTavrin>(skillId, "MasterBattleActiveSkillTavrinRecord"))
    AddActiveSkill(std::make_unique<BattleActiveSkillTavrin>(*row, labelType, tavrinSkillIndex, slotNo));
}

void BaseBattleUnit::AddPlainAttack() {
  static const String name = "たたかう", motion = "1000";
  auto fight = std::make_unique<BattleActiveSkillBase>();
  fight->Id = fight->DisplayName = name;
  fight->Attribute = EnumAttribute::NORMAL;
  fight->SkillTypeMain = fight->SkillTypeSub = EnumBattleSkillType::DAMAGE;
  fight->SkillRange = RiderRecord ? RangeOfWeapon(RiderRecord->WeaponId) : EnumBattleSkillRange::SHORT;
  fight->Target = EnumBattleSkillTarget::ENEMY_ONE;
  fight->HitCount = 1;
  fight->Power = 100;
  fight->HitRate = 100;
  fight->Motion = motion;
  fight->ActiveSkillType = ACTIVE_SKILL_TYPE::ATTACK;
  fight->SlotNo = -1;
  fight->InitUses(0);
  fight->InitCooldown(0);
  AddActiveSkill(std::move(fight));
}

void BaseBattleUnit::AddRiderPassive(const String& passiveId) {
  if (auto row = SkillRowOf<MasterBattlePassiveSkillRider>(passiveId, "MasterBattlePassiveSkillRiderRecord"))
    PassiveSkillList.push_back(std::make_unique<BattlePassiveSkill>(*row, PASSIVE_ICON_TYPE::RIDER));
}

void BaseBattleUnit::AddTavrinPassive(const String& passiveId) {
  if (auto row = SkillRowOf<MasterBattlePassiveSkillTavrin>(passiveId, "MasterBattlePassiveSkillTavrinRecord"))
    PassiveSkillList.push_back(std::make_unique<BattlePassiveSkill>(*row, PASSIVE_ICON_TYPE::MONSTER));
}

void BaseBattleUnit::AddTagPassive(const String& passiveId) {
  if (auto row = SkillRowOf<MasterBattlePassiveSkillTag>(passiveId, "MasterBattlePassiveSkillLinkedRecord"))
    PassiveSkillList.push_back(std::make_unique<BattlePassiveSkill>(*row, PASSIVE_ICON_TYPE::TAG));
}

void BaseBattleUnit::AddPowerPassive(const String& passiveId, PASSIVE_ICON_TYPE iconType) {
  auto row = SkillRowOf<MasterBattlePassiveSkillCombatPower>(passiveId, "MasterBattlePassiveSkillLinkedRecord");
  if (!row) return;
  PassiveSkillList.push_back(std::make_unique<BattlePassiveSkill>(*row, iconType));
  PassiveSkillList.back()->NeedsRecommendedPower = true;
}

void BaseBattleUnit::AddPartyPassives(const String& passiveSetId, PASSIVE_ICON_TYPE iconType, std::uint32_t level) {
  auto warn = [&] { Log::Warning(Format("MasterBattlePassiveSkillPartyRecordの取得失敗 : {0}", passiveSetId)); };
  auto rows = MasterBattlePassiveSkillPartySet::Instance().GetListOrNone(passiveSetId);
  if (!rows.Count()) return warn();
  for (const auto& setRow : rows) {
    auto row = MasterBattlePassiveSkillParty::Instance().Get(setRow.PassiveSkillParty);
    if (!row) return warn();
    BattlePassiveSkill& skill = *PassiveSkillList.emplace_back(std::make_unique<BattlePassiveSkill>(*row, iconType));
    skill.DisplayName = setRow.DisplayName;
    skill.PartySkillLevel = level;
  }
}

BattlePassiveSkill* BaseBattleUnit::GetPassiveSkill(PassiveKind kind) const {
  return FirstActivePassive(*this, [&](auto& skill) { return skill.HasEffect(kind, /*onlyIfOn=*/false); });
}

BattlePassiveSkill* BaseBattleUnit::GetPassiveSkill(PassiveKind kind, std::uint32_t subject) const {
  return FirstActivePassive(*this, [&](auto& skill) { return skill.HasEffect(kind, subject, /*onlyIfOn=*/false); });
}

BattlePassiveSkill* BaseBattleUnit::GetPassiveSkill(const String& id) const {
  return FirstActivePassive(*this, [&](auto& skill) { return skill.Id == id; });
}

BaseBattleUnit::PassiveSkills BaseBattleUnit::GetPassiveSkillList(PassiveKind kind) const {
  PassiveSkills found;
  for (const auto& skill : PassiveSkillList)
    if (skill->HasEffect(kind, /*onlyIfOn=*/true)) found.push_back(skill.get());
  return found;
}

BattlePassiveSkill* BaseBattleUnit::GetBeforeDamagePassiveSkill(BeforeDamagePassiveKind kind) const {
  return FirstActivePassive(*this, [&](auto& skill) { return skill.HasBeforeDamageEffect(kind); });
}

bool BaseBattleUnit::IsSealedSkillType(EnumBattleSkillType skillType) const {
  SKILL_STATUS seal = BattleUnitSkillStatus::StatusOfBroadType(BattleActiveSkillBase::BroadTypeOf(skillType));
  return seal != SKILL_STATUS::NONE && SkillStatus.IsActive(seal);
}

bool BaseBattleUnit::IsSealedSkillRange(EnumBattleSkillRange skillRange) const {
  if (skillRange == EnumBattleSkillRange::SHORT)
    return SkillStatus.IsActive(SKILL_STATUS::CAN_NOT_USE_SKILL_SHORT_GRANT);
  return skillRange == EnumBattleSkillRange::LONG && SkillStatus.IsActive(SKILL_STATUS::CAN_NOT_USE_SKILL_LONG_GRANT);
}

void BaseBattleUnit::SealSkills() {
  for (const auto& skill : ActiveSkills)
    skill->IsSealed = IsSealedSkillType(skill->SkillTypeMain) || IsSealedSkillRange(skill->SkillRange);
}

void BaseBattleUnit::CoolDownSkills() {
  for (const auto& skill : ActiveSkills) skill->CoolDown();
}

bool BaseBattleUnit::CanUseSkill(const BattleActiveSkillBase& skill) const {
  return skill.HasUsesLeft() && !skill.IsSealed && skill.IsCooledDown() &&
         HeldSp() >= std::int64_t{skill.SpCostFor(this)};
}

void BaseBattleUnit::CollectSkillChoices(SkillChoices& choices) const {
  choices.clear();
  choices.reserve(ActiveSkills.size());
  auto add = [&](BattleActiveSkillBase* skill) {
    choices.insert(std::ranges::upper_bound(choices, skill, IsBetterSkill), skill);
  };
  for (const auto* list : {&TagSkills, &RiderSkills, &TavrinSkills})
    for (BattleActiveSkillBase* skill : *list)
      if (CanUseSkill(*skill)) add(skill);
  if (PlainAttack) add(PlainAttack);
}

BaseBattleUnit* BaseBattleUnit::DrawAction(AUTO_TYPE type) {
  if (!IsPlayerOrFriend()) return DrawEnemyAction();
  constexpr auto ToRevive = &BattleUnits::DrawTargetToRevive;
  constexpr auto ToHeal = &BattleUnits::DrawTargetToHeal;
  constexpr auto ToDamage = &BattleUnits::DrawTargetToDamage;
  if (type == AUTO_TYPE::AUTO_ATTACK)
    if (BaseBattleUnit* target = TrySkill(*this, PlainAttack, ToDamage)) return target;

  CollectSkillChoices(_skillChoices);
  auto firstTarget = [&](EnumBattleSkillType skillType, auto chooser) -> BaseBattleUnit* {
    for (BattleActiveSkillBase* skill : _skillChoices) {
      if (skill->SkillTypeMain != skillType) continue;
      if (BaseBattleUnit* target = TrySkill(*this, skill, chooser)) return target;
    }
    return nullptr;
  };
  if (BaseBattleUnit* target = firstTarget(EnumBattleSkillType::BUFF_HEAL, ToRevive)) return target;
  if (BaseBattleUnit* target = firstTarget(EnumBattleSkillType::HEAL, ToHeal)) return target;
  return firstTarget(EnumBattleSkillType::DAMAGE, ToDamage);
}

// A table whose skills find no target must not hold the battle up: in the end the enemy makes its plain attack.
BaseBattleUnit* BaseBattleUnit::DrawEnemyAction() {
  constexpr int MaxDraws = 100;
  constexpr auto ToUse = &BattleUnits::DrawTarget;
  for (int draw = 0; draw < MaxDraws; ++draw)
    if (BaseBattleUnit* target = TrySkill(*this, ActionTable.DrawSkill(), ToUse)) return target;
  return TrySkill(*this, PlainAttack, ToUse);
}

}  // namespace velden
