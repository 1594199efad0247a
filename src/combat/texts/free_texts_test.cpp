// A free text stands in the place of a skill's lines. Its numbers are typed by hand, theirs come from the rows that
// act.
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

// Bounds of HP are ten-thousandths. The lines tell most bounds as "a certain amount".
template <class Packages>
String BoundsOf(const Packages& conditions) {
  String bounds = "";
  for (auto& condition : conditions) {
    String kind = NameOf(condition.ConditionType);
    if (kind.view().ends_with("_HP")) bounds += Format(" {0}", condition.Amount / 100);
    if (kind.view().ends_with("_SP")) bounds += Format(" {0}", condition.Amount);
  }
  return bounds;
}

void Hear(Told& told, const BattleActiveSkillEffect& effect) {
  for (auto& package : effect.ActiveEffectSet.Packages)
    if (package.ActiveSkillEffect == EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT)
      told.freeText += package.FreeText();
    else
      told.lines += package.DescriptionLine(effect.TargetOf(package));
}

void Hear(Told& told, const BattlePassiveSkillEffect& effect) {
  for (auto& package : effect.PassiveEffectSet.Packages)
    if (package.PassiveSkillEffect == EnumBattleEffectPassiveSkillEffect::FREE_DETAIL_TEXT)
      told.freeText += package.FreeText();
    else
      told.lines += package.DescriptionLine(package.Target);
  for (auto& package : effect.BeforeDamagePassiveEffectSet.Packages)
    if (package.PassiveSkillEffect == EnumBattleEffectBeforeDamagePassiveSkillEffect::FREE_DETAIL_TEXT)
      told.freeText += package.FreeText();
    else
      told.lines += package.DescriptionLine();
}

// Gives whether it has a free text.
template <class Effect>
bool Compare(const Effect& effect) {
  Told told;
  Hear(told, effect);
  if (told.freeText == "") return false;
  told.lines += BoundsOf(effect.ConditionSet.Packages) + BoundsOf(effect.BeforeDamageConditionSet.Packages);
  EXPECT_EQ(NumbersIn(told.freeText), NumbersIn(told.lines)) << effect.Id.view() << "\n"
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
  for (auto& row : MasterBattleActiveEffect::Instance().Records()) active += Compare(BattleActiveSkillEffect(row));
  BattlePassiveSkill owning;
  for (auto& row : MasterBattlePassiveEffect::Instance().Records())
    passive += Compare(BattlePassiveSkillEffect(row, owning));
  EXPECT_GT(active, 0);
  EXPECT_GT(passive, 0);
}

}  // namespace
}  // namespace velden
