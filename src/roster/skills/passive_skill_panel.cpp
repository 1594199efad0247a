#include "roster/skills/passive_skill_panel.h"

#include "api/quest/events.h"
#include "combat/skills/passive_skill.h"
#include "frame/screens/ui_utility.h"
#include "master/battle/passive_skills.h"
#include "master/quests/event_effects.h"
#include "master/rows_or_none.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"
#include "state/quest/event_effects.h"

namespace velden {

VELDEN_COMPONENT(PassiveSkillPanel)
VELDEN_COMPONENT(PassiveSkillModal)

namespace {

constexpr auto PassiveTextMarks = EffectTextMark::TURN | EffectTextMark::USES;

struct PassiveSprites {
  const char *kindMark, *icon;
};

PassiveSprites SpritesOf(PassiveSource kind, TagPassiveKind tagKind) {
  switch (kind) {
    case PassiveSource::RIDER_PASSIVE_SKILL:
    case PassiveSource::RIDER_COMBAT_POWER_PASSIVE_SKILL:
      return {"ico_tokusei_type_r", "icon_r_special"};
    case PassiveSource::TAVRIN_PASSIVE_SKILL:
    case PassiveSource::TAVRIN_COMBAT_POWER_PASSIVE_SKILL:
      return {"ico_tokusei_type_m", "icon_m_special"};
    case PassiveSource::TAG_PASSIVE_SKILL:
      if (tagKind == TagPassiveKind::RIDER) return {"ico_tokusei_type_s_r", "icon_t_special_r"};
      if (tagKind == TagPassiveKind::TAVRIN) return {"ico_tokusei_type_s_m", "icon_t_special_m"};
      return {"ico_tokusei_type_s", "icon_t_special"};
    default:
      return {"ico_tokusei_type_p", "icon_p_special"};
  }
}

Ref<MasterBattlePassiveSkillRiderRecord> PassiveRowOf(PassiveSource kind, const String& skillId) {
  switch (kind) {
    case PassiveSource::RIDER_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillRider>(skillId);
    case PassiveSource::TAVRIN_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillTavrin>(skillId);
    case PassiveSource::TAG_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillTag>(skillId);
    case PassiveSource::RIDER_COMBAT_POWER_PASSIVE_SKILL:
    case PassiveSource::TAVRIN_COMBAT_POWER_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillCombatPower>(skillId);
    default:
      return nullptr;
  }
}

}  // namespace

void PassiveSkillPanel::Created() {
  SkillPanel::Created();
  OnClick(_nextEffectButton, &PassiveSkillPanel::OnNextEffectButtonClicked);
}

void PassiveSkillPanel::ResetToPlainSkill() {
  ResetPanel();
  gameObject().SetActive(true);
  _skillContent->SetActive(true);
  _removalContent->SetActive(false);
  _eventIcon->SetActive(false);
  _skillLevelText->gameObject().SetActive(false);
  _partySkillDetailButton->gameObject().SetActive(false);
  _nextEffectButton->gameObject().SetActive(false);
  ShowItem(/*isShown=*/false);
  _conditionCaption->text = "条件";
  _panelButton->IsDisabled = false;
}

void PassiveSkillPanel::ShowItem(bool isShown) const {
  _itemInsteadOfIcon->gameObject().SetActive(isShown);
  _atlasSkillIcon->gameObject().SetActive(!isShown);
}

void PassiveSkillPanel::SetKind(PassiveSource type, TagPassiveKind tagType) const {
  PassiveSprites sprites = SpritesOf(type, tagType);
  _skillKindIcon->SetSpriteName(sprites.kindMark);
  _atlasSkillIcon->SetSpriteName(sprites.icon);
  bool needsPower = type == PassiveSource::RIDER_COMBAT_POWER_PASSIVE_SKILL ||
                    type == PassiveSource::TAVRIN_COMBAT_POWER_PASSIVE_SKILL;
  _combatPowerIcon->SetActive(needsPower);
  _powerConditionNote->SetActive(needsPower);
  _tagConditionNote->SetActive(type == PassiveSource::TAG_PASSIVE_SKILL && tagType != TagPassiveKind::IN_FORCE);
}

void PassiveSkillPanel::SetTexts(const MasterBattlePassiveSkillRiderRecord& record, bool showsWholeText) const {
  String condition, effect;
  BattlePassiveSkill::WriteDescription(record, condition, effect);
  _nameText->text = record.DisplayName;
  bool isToldBelow = _tagConditionNote->activeSelf() || _powerConditionNote->activeSelf();
  SetCondition(isToldBelow && condition == "なし" ? "" : condition);
  _detailButton->gameObject().SetActive(SetEffectText(effect, PassiveTextMarks, ShortenedLines, showsWholeText));
}

void PassiveSkillPanel::SetPassiveSkill(PassiveSource type, const String& skillId, bool showsWholeText,
                                        TagPassiveKind tagType) {
  ResetToPlainSkill();
  auto record = PassiveRowOf(type, skillId);
  if (!record) return gameObject().SetActive(false);
  _passiveSkillType = type;
  _tagPassiveSkillType = tagType;
  _shownSkillId = skillId;
  SetKind(type, tagType);
  SetTexts(*record, showsWholeText);
}

void PassiveSkillPanel::SetPassiveSkillRider(const String& skillId, bool showsWholeText) {
  SetPassiveSkill(PassiveSource::RIDER_PASSIVE_SKILL, skillId, showsWholeText);
}

void PassiveSkillPanel::SetPassiveSkillRiderCombatPower(const String& skillId, bool showsWholeText) {
  SetPassiveSkill(PassiveSource::RIDER_COMBAT_POWER_PASSIVE_SKILL, skillId, showsWholeText);
}

void PassiveSkillPanel::SetPassiveSkillTavrin(const String& skillId, bool showsWholeText) {
  SetPassiveSkill(PassiveSource::TAVRIN_PASSIVE_SKILL, skillId, showsWholeText);
}

void PassiveSkillPanel::SetPassiveSkillTavrinCombatPower(const String& skillId, bool showsWholeText) {
  SetPassiveSkill(PassiveSource::TAVRIN_COMBAT_POWER_PASSIVE_SKILL, skillId, showsWholeText);
}

void PassiveSkillPanel::SetPassiveSkillTag(TagPassiveKind tagPassiveSkillType, const String& skillId,
                                           bool showsWholeText) {
  SetPassiveSkill(PassiveSource::TAG_PASSIVE_SKILL, skillId, showsWholeText, tagPassiveSkillType);
}

void PassiveSkillPanel::SetEventEffect(const Ref<EventEffect>& info, bool showsWholeText) {
  ResetToPlainSkill();
  const CommonEventEffect& content = *info->EffectContent;
  bool isOfTavrin = info->SelectType == EnumEventTargetTypeRiderOrTavrin::TAVRIN_EGG;
  SetKind(isOfTavrin ? PassiveSource::TAVRIN_PASSIVE_SKILL : PassiveSource::RIDER_PASSIVE_SKILL,
          TagPassiveKind::IN_FORCE);
  _eventIcon->SetActive(true);
  _nameText->text = content.DisplayName;
  _conditionCaption->text = "期間";
  SetCondition(EventEffects::PeriodText(content.StartAt, content.EndAt));
  auto category = static_cast<EnumEventSpecialEffectCategory>(content.EffectType);
  SetEffectText(EventEffects::EffectText(category, content.Id, content.Value), PassiveTextMarks, ShortenedLines,
                showsWholeText);
}

void PassiveSkillPanel::ShowAsRemoval(bool ignoresTouches) {
  ResetToPlainSkill();
  _skillContent->SetActive(false);
  _removalContent->SetActive(true);
  _panelButton->IsDisabled = ignoresTouches;
}

// ---- party skills

void PassiveSkillPanel::SetPassiveSkillParty(const String& skillId, std::uint32_t level, std::uint32_t maxLevel,
                                             PartySkillOptions options) {
  ResetToPlainSkill();
  _passiveSkillType = PassiveSource::PARTY_PASSIVE_SKILL;
  _shownSkillId = skillId;
  _partySkillLevel = level;
  _partySkillMaxLevel = maxLevel;
  _partyOptions = options;
  SetKind(_passiveSkillType, TagPassiveKind::IN_FORCE);
  _skillLevelText->gameObject().SetActive(true);
  _skillLevelText->text = Format("Lv.{0}/{1}", level, maxLevel);
  _panelButton->IsDisabled = options.ignoresTouches;
  ShowPartySkillPage();
}

void PassiveSkillPanel::SetPassiveSkillParty(const String& skillId, std::uint32_t level, std::uint32_t maxLevel,
                                             EnumItemType itemType, const String& itemId, PartySkillOptions options) {
  SetPassiveSkillParty(skillId, level, maxLevel, options);
  ShowItem(/*isShown=*/true);
  if (!_itemInsteadOfIcon->SetFitted(itemType, itemId, 0)) return ShowItem(/*isShown=*/false);
  _itemInsteadOfIcon->SetHasNoDetails(true);
  if (auto* rider = _itemInsteadOfIcon->GetThumbnail()->Get<RiderThumbnail>()) rider->SetShowsEventMark(false);
}

void PassiveSkillPanel::ShowPartySkillPage() {
  auto pages = MasterBattlePassiveSkillPartySet::Instance().GetListOrNone(_shownSkillId);
  std::uint32_t page = _partyOptions.effectPageIndex;
  _effectPageCount = pages.Count();
  auto record =
      page < _effectPageCount ? RowOf<MasterBattlePassiveSkillParty>(pages[page]->PassiveSkillParty) : nullptr;
  if (!record) return gameObject().SetActive(false);
  _nextEffectButton->gameObject().SetActive(_effectPageCount > 1 && _partyOptions.hasPageButton);
  _nextEffectButton->label->text = Format("{0}/{1}", page + 1, _effectPageCount);
  SetTexts(*record, _partyOptions.showsWholeText);
}

void PassiveSkillPanel::OnNextEffectButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _partyOptions.effectPageIndex = (_partyOptions.effectPageIndex + 1) % _effectPageCount;
  ShowPartySkillPage();
}

// ---- the modal

void PassiveSkillPanel::ShowWholeTextOf(const PassiveSkillPanel& shortened) {
  const String& id = shortened._shownSkillId;
  if (shortened._passiveSkillType == PassiveSource::PARTY_PASSIVE_SKILL)
    SetPassiveSkillParty(id, shortened._partySkillLevel, shortened._partySkillMaxLevel,
                         {.showsWholeText = true, .effectPageIndex = shortened._partyOptions.effectPageIndex});
  else
    SetPassiveSkill(shortened._passiveSkillType, id, /*showsWholeText=*/true, shortened._tagPassiveSkillType);
  ShowLock(shortened.IsLocked, shortened.UnlockLevel);
}

Ptr<GameObject> PassiveSkillPanel::OpenDetailModal() const {
  auto* modal = Templates::Create<PassiveSkillModal>(PassiveSkillModal::PREFAB);
  modal->Open(*this);
  return &modal->gameObject();
}

void PassiveSkillModal::Open(const PassiveSkillPanel& shortened) {
  _wholePassiveSkill->ShowWholeTextOf(shortened);
  PlainModal::Open(Se::SND_SYSTEM_WINDOW_OPEN);
}

}  // namespace velden
