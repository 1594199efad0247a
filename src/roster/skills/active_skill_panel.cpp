#include "roster/skills/active_skill_panel.h"

#include "engine/objects/templates.h"
#include "frame/screens/ui_utility.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"
#include "roster/cards/button_actions.h"
#include "roster/skills/active_skill_summary.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ActiveSkillPanel)
VELDEN_COMPONENT(ActiveSkillModal)

void ActiveSkillPanel::SetTagSkill(const String& skillId, bool isWhole) {
  SetSkill(EnumBattleActiveSkillType::TAG, skillId, isWhole);
}

void ActiveSkillPanel::SetRiderSkill(const String& skillId, bool isWhole) {
  SetSkill(EnumBattleActiveSkillType::RIDER, skillId, isWhole);
}

void ActiveSkillPanel::SetTavrinSkill(const String& skillId, bool isWhole) {
  SetSkill(EnumBattleActiveSkillType::TAVRIN, skillId, isWhole);
}

void ActiveSkillPanel::SetSkill(EnumBattleActiveSkillType skillType, const String& skillId, bool isWhole) {
  constexpr std::array KindIcons{"ico_skill_tag", "ico_skill_rider", "ico_skill_tavrin"};
  ResetPanel();
  _notSelectFilterObj->SetActive(false);
  auto skill = ActiveSkillSummary::WithTexts(skillType, skillId);
  gameObject().SetActive(skill.has_value());
  if (!skill) return;
  _skillType = skillType;
  _skillId = skillId;

  _nameText->text = skill->DisplayName;
  _atlasSkillTypeIcon->SetSpriteName(KindIcons.at(static_cast<std::size_t>(skillType)));
  _atlasSkillIcon->SetSpriteName(skill->iconName);
  skill->ShowAttribute(*_atlasAttributeIcon);
  _attributeText->text = DisplayText(static_cast<EnumAttribute>(skill->Attribute)) + "属性";
  _attributeText->gameObject().SetActive(skill->Attribute != 0);
  _powerObj->SetActive(skill->Power != 0);
  _powerText->text = skill->consumesAllSp ? "ー" : ToText(skill->Power);
  _consumeSpText->text = skill->consumesAllSp ? "ー" : ToText(skill->ConsumeSp);

  _detailText->text = skill->baseText;
  _detailText->gameObject().SetActive(!skill->baseText.IsNullOrEmpty());
  SetCondition(skill->conditionText);
  bool isShortened = SetEffectText(skill->effectText, UiUtility::EffectTextTag::TURN, ShortenedLines, isWhole);
  _detailButton->gameObject().SetActive(isShortened);

  _limitsObj->SetActive(skill->UseLimit != 0 || skill->CooldownTurns != 0);
  _skillCountText->gameObject().SetActive(skill->UseLimit != 0);
  _skillCountText->text = Format("1バトルの使用回数：{0}回まで", skill->UseLimit);
  _skillCoolTimeText->gameObject().SetActive(skill->CooldownTurns != 0);
  _skillCoolTimeText->text = Format("使用間隔：{0}ターン", skill->CooldownTurns);
}

void ActiveSkillPanel::ShowAsRemoval(bool isRemoval) {
  IsRemoval = isRemoval;
  _contentsObj->SetActive(!isRemoval);
  _contentsRemoveObj->SetActive(isRemoval);
  if (isRemoval) _detailButton->gameObject().SetActive(false);
}

void ActiveSkillPanel::ShowAsTaken(bool isShown, const String& info) const {
  _notSelectFilterObj->SetActive(isShown);
  if (isShown) _notSelectText->text = info;
}

void ActiveSkillPanel::SetSkillBannerButtonClickedAction(Action<> action) const {
  ReplaceAction(_skillBannerButton->onClick, std::move(action));
}

void ActiveSkillPanel::SetWhole(const ActiveSkillPanel& shortened) {
  SetSkill(shortened._skillType, shortened._skillId, /*isWhole=*/true);
  ShowLock(shortened.IsLocked, shortened.UnlockLevel);
}

Ptr<GameObject> ActiveSkillPanel::OpenDetailModal() const {
  auto* modal = Templates::Create<ActiveSkillModal>(ActiveSkillModal::PREFAB);
  modal->Open(*this);
  return &modal->gameObject();
}

void ActiveSkillModal::Open(const ActiveSkillPanel& shortened) {
  _skillBannerCtrl->SetWhole(shortened);
  UIVeldenModalController::Open(Se::SND_SYSTEM_WINDOW_OPEN);
}

}  // namespace velden
