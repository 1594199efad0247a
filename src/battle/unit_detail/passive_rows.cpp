#include "battle/unit_detail/passive_rows.h"

#include "battle/hud/battle_icons.h"
#include "combat/battle.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/templates.h"
#include "master/battle/passive_effects.h"
#include "sound/se.h"
#include "state/quest/event_effects.h"

namespace velden {

// Tells its row when it is pressed and let go.
class PassiveDetailButton : public Component,
                            public PointerDownHandler,
                            public PointerUpHandler,
                            public PointerExitHandler {
  PassiveRow& Row() const { return *gameObject().GetInParents<PassiveRow>(); }
  void OnPointerDown(PointerEvent&) override { Row().OnPointerDown(); }
  void OnPointerUp(PointerEvent&) override { Row().OnPointerUp(); }
  void OnPointerExit(PointerEvent& eventData) override {
    if (!eventData.pressed) Row().OnPointerUp();  // cut off: nobody will hear of the release
  }
};

VELDEN_COMPONENT(PassiveDetailButton)
VELDEN_COMPONENT(PassiveRow)
VELDEN_COMPONENT(PassivePanel)

namespace {

bool HasMoreToTell(const BattlePassiveSkill& skill, bool isShortened) {
  if (!skill.Effects) return false;
  auto& effects = skill.Effects->AtTiming.Effects;
  auto& beforeDamage = skill.Effects->BeforeDamage.Effects;
  auto isFreeText = [](auto& effect) { return effect.Kind == decltype(effect.Kind)::FREE_DETAIL_TEXT; };
  if (std::ranges::any_of(effects, isFreeText) || std::ranges::any_of(beforeDamage, isFreeText)) return isShortened;
  return effects.size() + beforeDamage.size() > 1;
}

}  // namespace

bool PassiveSkillView::ShowSkill(const BattlePassiveSkill& skill, bool changesForm) const {
  _nameText->text = skill.DisplayName;
  _skillIconImage->SetSpriteName(BattleIcons::IconSpriteName(skill.SkillIconType));
  SetFormMarksShown(changesForm);
  _specialMark->SetActive(false);
  _combatPowerIcon->SetActive(skill.NeedsRecommendedPower);
  _partySkillLevelText->gameObject().SetActive(skill.PartySkillLevel != 0);
  _partySkillLevelText->text = Format("Lv.{0}", skill.PartySkillLevel);

  auto lines = BattlePassiveSkill::TextFields::Empty();
  for (auto& line : _infoTexts) lines.Add(line);
  bool isShortened = false;
  skill.WriteDescription(_conditionText, lines, isShortened);
  HideEmptyLines();
  return isShortened;
}

void PassiveSkillView::SetFormMarksShown(bool changesForm) const {
  _formBackground->SetActive(changesForm);
  _formIcon->SetActive(changesForm);
  _skillIconImage->gameObject().SetActive(!changesForm);
}

void PassiveSkillView::HideEmptyLines() const {
  for (auto& line : _infoTexts) {
    line->text = line->text->Trim();
    line->gameObject().SetActive(!line->text->IsNullOrEmpty());
  }
}

void PassivePanel::SetUp(const BattlePassiveSkill& passiveSkill, bool changesForm) const {
  ShowSkill(passiveSkill, changesForm);
}

void PassiveRow::SetUp(const BattlePassiveSkill& passiveSkill, Ptr<PassivePanel> panel) {
  _passiveSkill = &passiveSkill;
  _passivePanel = panel;
  _heading->text = "条件";
  bool isShortened = ShowSkill(passiveSkill, _changesForm);
  _button->SetActive(HasMoreToTell(passiveSkill, isShortened));
}

void PassiveRow::SetUp(const BattlePassiveSkill& passiveSkill, Ptr<PassivePanel> panel, const BaseBattleUnit& owner) {
  _changesForm = passiveSkill.HasEffect(EnumBattleEffectPassiveSkillEffect::METAMORPHOSE, /*onlyIfOn=*/false);
  SetUp(passiveSkill, panel);
  int turn = owner.battle ? owner.battle->turns.Turn : 0;
  bool waitsForCondition = !passiveSkill.IsActive && !owner.IsDead() && !passiveSkill.IsOffForGood(turn);
  if (waitsForCondition) _conditionErrText->text = _conditionText->text;
  _disableAnimator->SetBool("NotAvailable", !passiveSkill.IsActive);
  _disableAnimator->SetBool("TxtRed", waitsForCondition);
}

void PassiveRow::SetUp(const BattleUnitEventBonus::Bonus& specialEffect) {
  _nameText->text = specialEffect.DisplayName;
  _skillIconImage->SetSpriteName(BattleIcons::IconSpriteName(specialEffect.IconType));
  SetFormMarksShown(false);
  _specialMark->SetActive(true);
  _heading->text = "期間";
  _conditionText->text = EventEffects::PeriodText(specialEffect.Start, specialEffect.End);
  _infoTexts[0]->text = EventEffects::EffectText(specialEffect.Category, specialEffect.EffectId,
                                                 static_cast<std::uint32_t>(specialEffect.Value));
  HideEmptyLines();
  _combatPowerIcon->SetActive(false);
  _button->SetActive(false);
  _partySkillLevelText->gameObject().SetActive(false);
}

void PassiveRow::OnPointerDown() {
  _isHeld = true;
  _passivePanel->gameObject().SetActive(true);
  _passivePanel->SetUp(*_passiveSkill, _changesForm);
  Transform& pop = _passivePanel->transform();
  Vector3 position = pop.WorldPosition();
  position.y = transform().WorldPosition().y;
  pop.SetWorldPosition(position);
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

void PassiveRow::OnPointerUp() {
  if (!std::exchange(_isHeld, false) || !_passivePanel) return;
  _passivePanel->gameObject().SetActive(false);
  PlaySe(Se::SND_SYSTEM_CANCEL);
}

}  // namespace velden
