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
const BattleActiveSkillEffectBeforeDamage* AllSpEffectOf(const BattleActiveSkillBase& skill) {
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
  constexpr int HintHeight = 48;  // the head menu's hint stands lower in a raid
  if (BattleCommon::IsRaidBattle()) Get<ColumnLayout>()->padding->top += HintHeight;
  _SkillOptionToggle->onValueChanged.Add([this](bool isOn) {
    PlaySe(isOn ? Se::SND_SYSTEM_CURSOR : Se::SND_SYSTEM_CANCEL);
    SetMoreEffectsUnfolded(isOn);
  });
}

void SkillDetail::ShowSkill(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit, bool isLongPress) {
  _isLongPress = isLongPress;
  // The enemies stand high above the skills, and low in the shot of the targets.
  Get<ColumnLayout>()->childAlignment = isLongPress ? ChildAlignment::LOWER_CENTER : ChildAlignment::UPPER_CENTER;
  Get<HudPanel>()->SetShown(true);
  _SkillNameTxt->text = skill.DisplayName;
  _SkillIcon->SetSpriteName(skill.IconSpriteName());
  _SkillBaseInfoText->text = skill.KindText();
  ShowPower(skill, unit);

  bool isDamage = skill.SkillTypeMain == EnumBattleSkillType::DAMAGE;
  _AttributeBase->SetActive(isDamage);
  if (isDamage) {
    BattleHud::ShowAttribute(*_AttributeIcon, skill.Attribute);
    _AttributeText->text = GetAttributeName(skill.Attribute);
  }
  ShowEffects(skill);
  ShowSp(skill, unit);
  _skillCountBase->SetActive(skill.HasUseLimit());
  _skillCountTxt->text = Format("{0}/{1}", skill.UsesLeft, skill.MaxUses);
  _skillCoolTimeBase->SetActive(skill.HasCooldown());
  _skillCoolTimeTxt->text = Format("{0}ターン", skill.CooldownTurns);
}

void SkillDetail::ShowPower(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const {
  _powerBase->SetActive(skill.TotalPower() != 0);  // what only strengthens or weakens has none
  _SkillPowerText->text = ToText(skill.TotalPower());
  _SkillPowerText->color = skill.AddedPower >= 1 ? Common::Define::BetterColor : Common::Define::UnchangedColor;
  _SkillSpNumText->text = ToText(skill.SpCostFor(&unit));

  const auto* allSp = AllSpEffectOf(skill);
  const auto& coefs = BattleCommon::Battle->units.PowerCoefs;
  if (!allSp || !coefs) return;
  int sp = unit.HeldSp();
  float coef = coefs->PowerCoefFor(static_cast<int>(allSp->Subject) - 1, sp);
  _powerBase->SetActive(true);
  _SkillPowerText->text = ToText(RoundUp(coef * static_cast<float>(sp)));
  _SkillSpNumText->text = ToText(sp);
}

void SkillDetail::ShowEffects(const BattleActiveSkillBase& skill) const {
  auto lines = List<Ptr<TextElement>>::Empty();
  for (const auto& line : _SkillOptionTextList) lines.Add(line);
  _SkillConditionText->text = "";  // a skill without a condition writes none
  skill.ShowDescription(_SkillConditionText, lines);

  DropLastLineFeed(*_SkillConditionText);
  for (const auto& line : lines) DropLastLineFeed(*line);
  _conditionObj->SetActive(HasWords(*_SkillConditionText));
  SetMoreEffectsUnfolded(true);
  _SkillOptionToggle->gameObject().SetActive(!_isLongPress && HasWords(*lines[1]));
  _SkillOptionToggle->SetIsOnWithoutNotify(true);
}

void SkillDetail::SetMoreEffectsUnfolded(bool isUnfolded) const {
  for (int i = 1; i < _SkillOptionTextList.Count(); ++i)
    _SkillOptionTextList[i]->gameObject().SetActive(isUnfolded && HasWords(*_SkillOptionTextList[i]));
  _SkillOptionToggle->Get<Animator>()->Play(isUnfolded ? "Unfolded" : "Folded");
}

// The cost is taken from the SP above the maximum first.
void SkillDetail::ShowSp(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const {
  int held = unit.HeldSp(), aboveMax = unit.SpAboveMax;
  int cost = static_cast<int>(skill.SpCostFor(&unit));
  int after = AllSpEffectOf(skill) ? 0 : held - cost;
  _SpBeforeTxt->text = ToText(held);
  _SpAfterTxt->text = ToText(after);

  auto share = [&](int sp) { return static_cast<float>(sp) / static_cast<float>(std::max(unit.MaxSp(), 1)); };
  _SpSlider->SetValue(share(std::min(after, unit.Sp)));
  _SpBackSlider->SetValue(share(unit.Sp));
  _SpLimitBreakSlider->SetValue(share(after - unit.Sp));
  _SpLimitBreakBackSlider->SetValue(share(aboveMax >= cost ? aboveMax : 0));
}

void SkillDetail::Close() const {
  if (Get<HudPanel>()->IsShown() && _isLongPress) PlaySe(Se::SND_SYSTEM_CANCEL);
  Get<HudPanel>()->SetShown(false);
}

VELDEN_COMPONENT(SkillDetail, "UIBattleActiveSkillDetailController")

}  // namespace velden
