#include "battle/hud/skill_detail.h"

#include "battle/hud/battle_hud.h"
#include "battle/hud/hud_panel.h"
#include "combat/battle.h"
#include "combat/core/rounding.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/tuning_assets.h"
#include "combat/texts/kind_names.h"
#include "combat/units/battle_units.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/layout.h"
#include "master/battle/active_effect_kinds.h"
#include "sound/se.h"

namespace velden {
namespace {

// Null: the skill has a cost of its own.
const ActiveEffectBeforeDamage* AllSpEffectOf(const BattleActiveSkillBase& skill) {
  if (!skill.Effects) return nullptr;
  for (const auto& effect : skill.Effects->BeforeDamage.Effects)
    if (effect.Kind == EnumBattleEffectBeforeDamageActiveSkillEffect::CONSUME_ALL_SP_ATTACK) return &effect;
  return nullptr;
}

void DropLastLineFeed(TextElement& line) {
  std::string_view words = line.text->view();
  if (words.ends_with('\n')) line.text = String(std::string(words.substr(0, words.size() - 1)));
}

bool HasWords(const TextElement& line) { return !line.text->IsNullOrEmpty(); }

}  // namespace

void SkillDetail::Init() {
  constexpr int HintHeight = 48;  // room for the head menu's hint, which is lower in a raid
  if (BattleCommon::IsRaidBattle()) Get<ColumnLayout>()->padding->top += HintHeight;
  _skillOptionToggle->onValueChanged.Add([this](bool isOn) {
    PlaySe(isOn ? Se::SND_SYSTEM_CURSOR : Se::SND_SYSTEM_CANCEL);
    SetMoreEffectsUnfolded(isOn);
  });
}

void SkillDetail::ShowSkill(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit, bool isLongPress) {
  _isLongPress = isLongPress;
  // Enemies are high in the picture while skills are chosen, and low while targets are.
  Get<ColumnLayout>()->childAlignment = isLongPress ? ChildAlignment::LOWER_CENTER : ChildAlignment::UPPER_CENTER;
  Get<HudPanel>()->SetShown(true);
  _skillNameText->text = skill.DisplayName;
  _skillIcon->SetSpriteName(skill.IconSpriteName());
  _skillBaseInfoText->text = skill.KindText();
  ShowPower(skill, unit);

  bool isDamage = skill.SkillTypeMain == EnumBattleSkillType::DAMAGE;
  _attributeBlock->SetActive(isDamage);
  if (isDamage) {
    BattleHud::ShowAttribute(*_attributeIcon, skill.Attribute);
    _attributeText->text = GetAttributeName(skill.Attribute);
  }
  ShowEffects(skill);
  ShowSp(skill, unit);
  _skillCountBase->SetActive(skill.HasUseLimit());
  _skillCountText->text = Format("{0}/{1}", skill.UsesLeft, skill.MaxUses);
  _skillCoolTimeBase->SetActive(skill.HasCooldown());
  _skillCoolTimeText->text = Format("{0}ターン", skill.CooldownTurns);
}

void SkillDetail::ShowPower(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const {
  _powerBase->SetActive(skill.TotalPower() != 0);  // skills that only strengthen or weaken have none
  _skillPowerText->text = ToText(skill.TotalPower());
  _skillPowerText->color = skill.AddedPower >= 1 ? Common::Define::BetterColor : Common::Define::UnchangedColor;
  _skillSpNumText->text = ToText(skill.SpCostFor(&unit));

  const auto* allSp = AllSpEffectOf(skill);
  const auto& coefs = BattleCommon::Battle->units.PowerCoefs;
  if (!allSp || !coefs) return;
  int sp = unit.HeldSp();
  float coef = coefs->PowerCoefFor(static_cast<int>(allSp->Subject) - 1, sp);
  _powerBase->SetActive(true);
  _skillPowerText->text = ToText(RoundUp(coef * static_cast<float>(sp)));
  _skillSpNumText->text = ToText(sp);
}

void SkillDetail::ShowEffects(const BattleActiveSkillBase& skill) const {
  auto lines = List<Ptr<TextElement>>::Empty();
  for (const auto& line : _skillOptionTexts) lines.Add(line);
  _skillConditionText->text = "";  // skills without a condition don't write this
  skill.ShowDescription(_skillConditionText, lines);

  DropLastLineFeed(*_skillConditionText);
  for (const auto& line : lines) DropLastLineFeed(*line);
  _conditionBlock->SetActive(HasWords(*_skillConditionText));
  SetMoreEffectsUnfolded(true);
  _skillOptionToggle->gameObject().SetActive(!_isLongPress && HasWords(*lines[1]));
  _skillOptionToggle->SetIsOnWithoutNotify(true);
}

void SkillDetail::SetMoreEffectsUnfolded(bool isUnfolded) const {
  for (int i = 1; i < _skillOptionTexts.Count(); ++i)
    _skillOptionTexts[i]->gameObject().SetActive(isUnfolded && HasWords(*_skillOptionTexts[i]));
  _skillOptionToggle->Get<Animator>()->Play(isUnfolded ? "Unfolded" : "Folded");
}

// SP above the maximum pays for the skill first.
void SkillDetail::ShowSp(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const {
  int held = unit.HeldSp(), aboveMax = unit.SpAboveMax;
  int cost = static_cast<int>(skill.SpCostFor(&unit));
  int after = AllSpEffectOf(skill) ? 0 : held - cost;
  _spBeforeText->text = ToText(held);
  _spAfterText->text = ToText(after);

  auto share = [&](int sp) { return static_cast<float>(sp) / static_cast<float>(std::max(unit.MaxSp(), 1)); };
  _spSlider->SetValue(share(std::min(after, unit.Sp)));
  _spBackSlider->SetValue(share(unit.Sp));
  _spLimitBreakSlider->SetValue(share(after - unit.Sp));
  _spLimitBreakBackSlider->SetValue(share(aboveMax >= cost ? aboveMax : 0));
}

void SkillDetail::Close() const {
  if (Get<HudPanel>()->IsShown() && _isLongPress) PlaySe(Se::SND_SYSTEM_CANCEL);
  Get<HudPanel>()->SetShown(false);
}

VELDEN_COMPONENT(SkillDetail, "UIBattleActiveSkillDetailController")

}  // namespace velden
