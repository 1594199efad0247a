// A free text replaces the lines of a skill. Its numbers are typed by hand; those in the lines come from the rows that
// decide the effects.
#include <gtest/gtest.h>

#include <set>

#include "combat/skills/active_effect.h"
#include "combat/skills/passive_skill.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "frame/resources/message.h"
#include "master/battle/active_effect_kinds.h"
#include "master/testing/links.h"

namespace velden {
namespace {

std::set<int> NumbersIn(const String& text) {
  constexpr auto Digits = "0123456789";
  std::set<int> numbers;
  const std::string& all = text.str();
  for (std::size_t at = all.find_first_of(Digits), end; at != all.npos; at = all.find_first_of(Digits, end)) {
    end = std::min(all.find_first_not_of(Digits, at), all.size());
    numbers.insert(std::stoi(all.substr(at, end - at)));
  }
  return numbers;
}

struct Told {
  String freeText = "", lines = "";
};

// Bounds of HP are ten-thousandths. The lines call most bounds "a certain amount".
template <class Conditions>
String BoundsOf(const Conditions& conditions) {
  String bounds = "";
  for (auto& condition : conditions) {
    String kind = NameOf(condition.ConditionType);
    if (kind.view().ends_with("_HP")) bounds += Format(" {0}", condition.Amount / 100);
    if (kind.view().ends_with("_SP")) bounds += Format(" {0}", condition.Amount);
  }
  return bounds;
}

void Hear(Told& told, const SkillSideEffects& effects) {
  for (auto& effect : effects.AfterDamage.Effects)
    if (effect.Kind == EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT)
      told.freeText += effect.FreeText();
    else
      told.lines += effect.DescriptionLine(effects.TargetOf(effect));
}

void Hear(Told& told, const BattlePassiveSkillEffects& effects) {
  for (auto& effect : effects.AtTiming.Effects)
    if (effect.Kind == EnumBattleEffectPassiveSkillEffect::FREE_DETAIL_TEXT)
      told.freeText += effect.FreeText();
    else
      told.lines += effect.DescriptionLine(effect.Target);
  for (auto& effect : effects.BeforeDamage.Effects)
    if (effect.Kind == EnumBattleEffectBeforeDamagePassiveSkillEffect::FREE_DETAIL_TEXT)
      told.freeText += effect.FreeText();
    else
      told.lines += effect.DescriptionLine();
}

const auto& ConditionsOf(const SkillSideEffects& effects) { return effects.AfterDamageConditionSet.Conditions; }
const auto& ConditionsOf(const BattlePassiveSkillEffects& effects) { return effects.AtTimingConditionSet.Conditions; }

// Returns whether it has a free text.
template <class Effect>
bool Compare(const Effect& effects) {
  Told told;
  Hear(told, effects);
  if (told.freeText == "") return false;
  told.lines += BoundsOf(ConditionsOf(effects)) + BoundsOf(effects.BeforeDamageConditionSet.Conditions);
  EXPECT_EQ(NumbersIn(told.freeText), NumbersIn(told.lines)) << effects.Id.view() << "\n"
                                                             << told.freeText.view() << told.lines.view();
  return true;
}

TEST(FreeTextsTest, TheirNumbersAreThoseOfTheRowsThatAct) {
  Stage stage;
  Canvas* owner = stage.canvas->Get<Canvas>();
  owner->StartTask(Message::LoadSheets(owner));
  stage.Step(5);
  FillAllFromContent();
  int active = 0, passive = 0;
  for (auto& row : MasterBattleActiveEffect::Instance().Records()) active += Compare(SkillSideEffects(row));
  BattlePassiveSkill owning;
  for (auto& row : MasterBattlePassiveEffect::Instance().Records())
    passive += Compare(BattlePassiveSkillEffects(row, owning));
  EXPECT_GT(active, 0);
  EXPECT_GT(passive, 0);
}

}  // namespace
}  // namespace velden
