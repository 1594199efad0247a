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

using PassiveKind = Common::Define::PassiveSkillType;
using TagPassiveKind = Common::Define::TagPassiveSkillType;

constexpr auto PassiveTextMarks = UiUtility::EffectTextTag::TURN | UiUtility::EffectTextTag::NUMBER;

struct PassiveSprites {
  const char *kindMark, *icon;
};

PassiveSprites SpritesOf(PassiveKind kind, TagPassiveKind tagKind) {
  switch (kind) {
    case PassiveKind::RIDER_PASSIVE_SKILL:
    case PassiveKind::RIDER_COMBAT_POWER_PASSIVE_SKILL:
      return {"ico_tokusei_type_r", "icon_r_special"};
    case PassiveKind::TAVRIN_PASSIVE_SKILL:
    case PassiveKind::TAVRIN_COMBAT_POWER_PASSIVE_SKILL:
      return {"ico_tokusei_type_m", "icon_m_special"};
    case PassiveKind::TAG_PASSIVE_SKILL:
      if (tagKind == TagPassiveKind::RIDER) return {"ico_tokusei_type_s_r", "icon_t_special_r"};
      if (tagKind == TagPassiveKind::TAVRIN) return {"ico_tokusei_type_s_m", "icon_t_special_m"};
      return {"ico_tokusei_type_s", "icon_t_special"};
    default:
      return {"ico_tokusei_type_p", "icon_p_special"};
  }
}

Ref<MasterBattlePassiveSkillRiderRecord> PassiveRowOf(PassiveKind kind, const String& skillId) {
  switch (kind) {
    case PassiveKind::RIDER_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillRider>(skillId);
    case PassiveKind::TAVRIN_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillTavrin>(skillId);
    case PassiveKind::TAG_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillTag>(skillId);
    case PassiveKind::RIDER_COMBAT_POWER_PASSIVE_SKILL:
    case PassiveKind::TAVRIN_COMBAT_POWER_PASSIVE_SKILL:
      return RowOf<MasterBattlePassiveSkillCombatPower>(skillId);
    default:
      return nullptr;
  }
}

}  // namespace

void PassiveSkillPanel::Created() {
  SkillPanel::Created();
  OnClick(_partySkillEffectChangeButton, &PassiveSkillPanel::OnPartySkillEffectChangeButtonClicked);
}

void PassiveSkillPanel::ResetLook() {
  ResetPanel();
  gameObject().SetActive(true);
  _blockBaseObj->SetActive(true);
  _blockRemoveBaseObj->SetActive(false);
  _limitedTimeIconObj->SetActive(false);
  _partyPassiveSkillLvText->gameObject().SetActive(false);
  _detailPartySkillButton->gameObject().SetActive(false);
  _partySkillEffectChangeButton->gameObject().SetActive(false);
  ShowItem(false);
  _conditionCaption->text = "条件";
  _partyPassiveSkillBtn->IsDisabled = false;
}

void PassiveSkillPanel::ShowItem(bool isShown) const {
  _partySkillIconController->gameObject().SetActive(isShown);
  _atlasSkillIcon->gameObject().SetActive(!isShown);
}

void PassiveSkillPanel::SetKind(PassiveSkillType type, TagPassiveSkillType tagType) const {
  PassiveSprites sprites = SpritesOf(type, tagType);
  _atlasSkillType->SetSpriteName(sprites.kindMark);
  _atlasSkillIcon->SetSpriteName(sprites.icon);
  bool needsPower =
      type == PassiveKind::RIDER_COMBAT_POWER_PASSIVE_SKILL || type == PassiveKind::TAVRIN_COMBAT_POWER_PASSIVE_SKILL;
  _combatPowerIconObj->SetActive(needsPower);
  _powerConditionNote->SetActive(needsPower);
  _tagConditionNote->SetActive(type == PassiveKind::TAG_PASSIVE_SKILL && tagType != TagPassiveKind::IN_FORCE);
}

void PassiveSkillPanel::SetTexts(const MasterBattlePassiveSkillRiderRecord& record, bool isWhole) const {
  String condition, effect;
  BattlePassiveSkill::WriteDescription(record, condition, effect);
  _nameText->text = record.DisplayName;
  bool isToldBelow = _tagConditionNote->activeSelf() || _powerConditionNote->activeSelf();
  SetCondition(isToldBelow && condition == "なし" ? "" : condition);
  _detailButton->gameObject().SetActive(SetEffectText(effect, PassiveTextMarks, ShortenedLines, isWhole));
}

void PassiveSkillPanel::SetPassiveSkill(PassiveSkillType type, const String& skillId, bool isWhole,
                                        TagPassiveSkillType tagType) {
  ResetLook();
  auto record = PassiveRowOf(type, skillId);
  if (!record) return gameObject().SetActive(false);
  _passiveSkillType = type;
  _tagPassiveSkillType = tagType;
  _setSkillId = skillId;
  SetKind(type, tagType);
  SetTexts(*record, isWhole);
}

void PassiveSkillPanel::SetPassiveSkillRider(const String& skillId, bool isWhole) {
  SetPassiveSkill(PassiveKind::RIDER_PASSIVE_SKILL, skillId, isWhole);
}

void PassiveSkillPanel::SetPassiveSkillRiderCombatPower(const String& skillId, bool isWhole) {
  SetPassiveSkill(PassiveKind::RIDER_COMBAT_POWER_PASSIVE_SKILL, skillId, isWhole);
}

void PassiveSkillPanel::SetPassiveSkillTavrin(const String& skillId, bool isWhole) {
  SetPassiveSkill(PassiveKind::TAVRIN_PASSIVE_SKILL, skillId, isWhole);
}

void PassiveSkillPanel::SetPassiveSkillTavrinCombatPower(const String& skillId, bool isWhole) {
  SetPassiveSkill(PassiveKind::TAVRIN_COMBAT_POWER_PASSIVE_SKILL, skillId, isWhole);
}

void PassiveSkillPanel::SetPassiveSkillTag(TagPassiveSkillType tagPassiveSkillType, const String& skillId,
                                           bool isWhole) {
  SetPassiveSkill(PassiveKind::TAG_PASSIVE_SKILL, skillId, isWhole, tagPassiveSkillType);
}

void PassiveSkillPanel::SetPassiveSkillLimitedTime(const Ref<EventEffect>& info, bool isWhole) {
  ResetLook();
  const CommonEventSpecialeffectContent& content = *info->EffectContent;
  bool isOfTavrin = info->SelectType == EnumEventTargetTypeRiderOrTavrin::TAVRIN_EGG;
  SetKind(isOfTavrin ? PassiveKind::TAVRIN_PASSIVE_SKILL : PassiveKind::RIDER_PASSIVE_SKILL, TagPassiveKind::IN_FORCE);
  _limitedTimeIconObj->SetActive(true);
  _nameText->text = content.DisplayName;
  _conditionCaption->text = "期間";
  SetCondition(EventEffects::PeriodText(content.StartAt, content.EndAt));
  auto category = static_cast<EnumEventSpecialEffectCategory>(content.EffectType);
  SetEffectText(EventEffects::EffectText(category, content.Id, content.Value), PassiveTextMarks, ShortenedLines,
                isWhole);
}

void PassiveSkillPanel::ShowAsRemoval(bool isInert) {
  ResetLook();
  _blockBaseObj->SetActive(false);
  _blockRemoveBaseObj->SetActive(true);
  _partyPassiveSkillBtn->IsDisabled = isInert;
}

// ---- party skills

void PassiveSkillPanel::SetPassiveSkillParty(const String& skillId, std::uint32_t lv, std::uint32_t lvMax,
                                             PartySkillOptions options) {
  ResetLook();
  _passiveSkillType = PassiveKind::PARTY_PASSIVE_SKILL;
  _setSkillId = skillId;
  _partyPassiveSkillLv = lv;
  _partyPassiveSkillLvMax = lvMax;
  _partyOptions = options;
  SetKind(_passiveSkillType, TagPassiveKind::IN_FORCE);
  _partyPassiveSkillLvText->gameObject().SetActive(true);
  _partyPassiveSkillLvText->text = Format("Lv.{0}/{1}", lv, lvMax);
  _partyPassiveSkillBtn->IsDisabled = options.isInert;
  ShowPartySkillPage();
}

void PassiveSkillPanel::SetPassiveSkillParty(const String& skillId, std::uint32_t lv, std::uint32_t lvMax,
                                             EnumItemType itemType, const String& itemId, PartySkillOptions options) {
  SetPassiveSkillParty(skillId, lv, lvMax, options);
  ShowItem(true);
  if (!_partySkillIconController->SetFitted(itemType, itemId, 0)) return ShowItem(false);
  _partySkillIconController->SetHasNoDetails(true);
  if (auto* rider = _partySkillIconController->GetThumbnail()->Get<RiderThumbnailController>())
    rider->SetShowsEventMark(false);
}

void PassiveSkillPanel::ShowPartySkillPage() {
  auto pages = MasterBattlePassiveSkillPartySet::Instance().GetListOrNone(_setSkillId);
  std::uint32_t page = _partyOptions.effectPageIndex;
  _partySkillEffectPageCount = pages.Count();
  auto record = page < _partySkillEffectPageCount ? RowOf<MasterBattlePassiveSkillParty>(pages[page]->PassiveSkillParty)
                                                  : nullptr;
  if (!record) return gameObject().SetActive(false);
  _partySkillEffectChangeButton->gameObject().SetActive(_partySkillEffectPageCount > 1 && _partyOptions.hasPageButton);
  _partySkillEffectChangeButton->label->text = Format("{0}/{1}", page + 1, _partySkillEffectPageCount);
  SetTexts(*record, _partyOptions.isWhole);
}

void PassiveSkillPanel::OnPartySkillEffectChangeButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _partyOptions.effectPageIndex = (_partyOptions.effectPageIndex + 1) % _partySkillEffectPageCount;
  ShowPartySkillPage();
}

// ---- the modal

void PassiveSkillPanel::SetWhole(const PassiveSkillPanel& shortened) {
  const String& id = shortened._setSkillId;
  if (shortened._passiveSkillType == PassiveKind::PARTY_PASSIVE_SKILL)
    SetPassiveSkillParty(id, shortened._partyPassiveSkillLv, shortened._partyPassiveSkillLvMax,
                         {.isWhole = true, .effectPageIndex = shortened._partyOptions.effectPageIndex});
  else
    SetPassiveSkill(shortened._passiveSkillType, id, /*isWhole=*/true, shortened._tagPassiveSkillType);
  ShowLock(shortened.IsLocked, shortened.UnlockLevel);
}

Ptr<GameObject> PassiveSkillPanel::OpenDetailModal() const {
  auto* modal = Templates::Create<PassiveSkillModal>(PassiveSkillModal::PREFAB);
  modal->Open(*this);
  return &modal->gameObject();
}

void PassiveSkillModal::Open(const PassiveSkillPanel& shortened) {
  _passiveSkillBannerCtrl->SetWhole(shortened);
  UIVeldenModalController::Open(Se::SND_SYSTEM_WINDOW_OPEN);
}

}  // namespace velden
