#include "battle/hud/skill_button.h"

#include "battle/hud/battle_hud.h"
#include "battle/hud/battle_sprites.h"
#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/skill_choice.h"
#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

constexpr Color LackingColor = theme::Hex(0xFF6A5C), UnusablePlateColor = theme::Hex(0x7C8090);

}  // namespace

void SkillButton::ShowSkill(BattleActiveSkillBase* skill, const BaseBattleUnit& unit) {
  _activeSkill = skill;
  State = !skill ? STATE::EMPTY : CanChooseByHand(unit, *skill) ? STATE::USABLE : STATE::UNUSABLE;
  _button->IsDisabled = !skill;
  _skillCategoryIcon->gameObject().SetActive(skill != nullptr);
  _activeMemoryStoneMark->SetActive(false);
  if (!skill) return;

  SkillHindrances hindrances = GetSkillHindrances(unit, *skill);
  bool takesAllSp = skill->HasBeforeDamageEffect(EnumBattleEffectBeforeDamageActiveSkillEffect::CONSUME_ALL_SP_ATTACK);
  _activeSkillNameText->text = skill->DisplayName;
  _spText->text = takesAllSp ? ToText(unit.HeldSp()) : ToText(skill->SpCostFor(&unit));
  _spText->color = hindrances.lacksSp ? LackingColor : theme::Cream;
  _skillIcon->SetSpriteName(skill->IconSpriteName());
  BattleHud::ShowAttribute(*_attributeIcon, skill->Attribute);
  ShowCategory(*skill);
  ShowLimits(*skill);
  _sealedMark->SetActive(hindrances.isSealed);
  _alert->SetActive(!hindrances.isCooling && BattleCommon::Battle->units.PossibleTargetsOf(unit, *skill).IsEmpty());

  bool isUsable = State == STATE::USABLE;
  _skillCategoryIcon->color = _skillIcon->color = isUsable ? theme::Hex(0xFFFFFF) : UnusablePlateColor;
  _activeSkillNameText->color = isUsable ? theme::Cream : theme::Hex(0xB4B8C4);
}

void SkillButton::ShowCategory(const BattleActiveSkillBase& skill) const {
  using enum BattleSprites::BATTLE_SPRITE;
  auto* tavrinSkill = dynamic_cast<const BattleActiveSkillTavrin*>(&skill);
  bool needsChangedForm = tavrinSkill && tavrinSkill->FormRule == EnumBattleMetamorphose::META_ONLY;
  auto category = needsChangedForm ? SKILL_PLATE_CHANGED_FORM : SKILL_PLATE_TAVRIN;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::TAG) category = SKILL_PLATE_TAG;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::RIDER) category = SKILL_PLATE_RIDER;
  _skillCategoryIcon->SetSpriteName(BattleSprites::GetBattleAtlasSpriteName(category));
  _stateChangeIcon->SetActive(needsChangedForm);
}

void SkillButton::ShowLimits(const BattleActiveSkillBase& skill) const {
  _skillCountText->gameObject().SetActive(skill.HasUseLimit());
  _skillCountText->text = Format("{0}/{1}", skill.UsesLeft, skill.MaxUses);
  _skillCountText->color = skill.HasUsesLeft() ? theme::Cream : LackingColor;
  _skillCoolTimeBlock->SetActive(!skill.IsCooledDown() && !skill.IsSealed);
  _skillCoolTimeText->text = ToText(skill.CooldownLeft);
}

void SkillButton::ShowStoneArmed(bool isArmed) const {
  _activeMemoryStoneMark->SetActive(isArmed && State == STATE::USABLE &&
                                    _activeSkill->SkillTypeMain == EnumBattleSkillType::DAMAGE);
}

VELDEN_COMPONENT(SkillButton)

}  // namespace velden
