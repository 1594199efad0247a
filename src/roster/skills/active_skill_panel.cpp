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

void ActiveSkillPanel::SetTagSkill(const String& skillId, bool showsWholeText) {
  SetSkill(EnumBattleActiveSkillType::TAG, skillId, showsWholeText);
}

void ActiveSkillPanel::SetRiderSkill(const String& skillId, bool showsWholeText) {
  SetSkill(EnumBattleActiveSkillType::RIDER, skillId, showsWholeText);
}

void ActiveSkillPanel::SetTavrinSkill(const String& skillId, bool showsWholeText) {
  SetSkill(EnumBattleActiveSkillType::TAVRIN, skillId, showsWholeText);
}

void ActiveSkillPanel::SetSkill(EnumBattleActiveSkillType skillType, const String& skillId, bool showsWholeText) {
  constexpr std::array KindIcons{"ico_skill_tag", "ico_skill_rider", "ico_skill_tavrin"};
  ResetPanel();
  _takenCover->SetActive(false);
  auto skill = ActiveSkillSummary::WithTexts(skillType, skillId);
  gameObject().SetActive(skill.has_value());
  if (!skill) return;
  _skillType = skillType;
  _skillId = skillId;

  _nameText->text = skill->displayName;
  _skillKindIcon->SetSpriteName(KindIcons.at(static_cast<std::size_t>(skillType)));
  _atlasSkillIcon->SetSpriteName(skill->iconName);
  skill->ShowAttribute(*_atlasAttributeIcon);
  _attributeText->text = DisplayText(static_cast<EnumAttribute>(skill->attribute)) + "属性";
  _attributeText->gameObject().SetActive(skill->attribute != 0);
  _powerBlock->SetActive(skill->power != 0);
  _powerText->text = skill->consumesAllSp ? "ー" : ToText(skill->power);
  _consumeSpText->text = skill->consumesAllSp ? "ー" : ToText(skill->spCost);

  _detailText->text = skill->baseText;
  _detailText->gameObject().SetActive(!skill->baseText.IsNullOrEmpty());
  SetCondition(skill->conditionText);
  bool isShortened = SetEffectText(skill->effectText, EffectTextMark::TURN, ShortenedLines, showsWholeText);
  _detailButton->gameObject().SetActive(isShortened);

  _limitsBlock->SetActive(skill->useLimit != 0 || skill->cooldownTurns != 0);
  _skillCountText->gameObject().SetActive(skill->useLimit != 0);
  _skillCountText->text = Format("1バトルの使用回数：{0}回まで", skill->useLimit);
  _cooldownText->gameObject().SetActive(skill->cooldownTurns != 0);
  _cooldownText->text = Format("使用間隔：{0}ターン", skill->cooldownTurns);
}

void ActiveSkillPanel::ShowAsRemoval(bool isRemoval) {
  IsRemoval = isRemoval;
  _contents->SetActive(!isRemoval);
  _removalBlock->SetActive(isRemoval);
  if (isRemoval) _detailButton->gameObject().SetActive(false);
}

void ActiveSkillPanel::ShowAsTaken(bool isTaken, const String& reason) const {
  _takenCover->SetActive(isTaken);
  if (isTaken) _takenReason->text = reason;
}

void ActiveSkillPanel::SetSkillBannerButtonClickedAction(Action<> action) const {
  ReplaceAction(_skillBannerButton->onClick, std::move(action));
}

void ActiveSkillPanel::ShowWholeTextOf(const ActiveSkillPanel& shortened) {
  SetSkill(shortened._skillType, shortened._skillId, /*showsWholeText=*/true);
  ShowLock(shortened.IsLocked, shortened.UnlockLevel);
}

Ptr<GameObject> ActiveSkillPanel::OpenDetailModal() const {
  auto* modal = Templates::Create<ActiveSkillModal>(ActiveSkillModal::PREFAB);
  modal->Open(*this);
  return &modal->gameObject();
}

void ActiveSkillModal::Open(const ActiveSkillPanel& shortened) {
  _wholeActiveSkill->ShowWholeTextOf(shortened);
  PlainModal::Open(Se::SND_SYSTEM_WINDOW_OPEN);
}

}  // namespace velden
