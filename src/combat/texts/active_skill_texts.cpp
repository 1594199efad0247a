// The description of an active skill: what kind it is, its condition, and a line for each effect. Also its icon.
#include "basics/id.h"
#include "basics/utility.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/texts/circled_number.h"
#include "engine/ui/text_element.h"
#include "frame/resources/message.h"
#include "frame/screens/ui_utility.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

String NothingToDescribe() { return Message::Get(MessageSheet::COMMON, CommonText::NOTHING); }

// Null if the skill has effects neither before nor after its damage.
String ActiveConditionText(const SkillSideEffects* effects) {
  if (!effects) return NothingToDescribe();
  if (IsId(effects->BeforeDamage.Id))
    return effects->BeforeDamageConditionSet.Describe(/*omitsNone=*/false, /*shortensChance=*/false);
  if (IsId(effects->AfterDamage.Id))
    return effects->AfterDamageConditionSet.Describe(/*omitsNone=*/false, /*shortensChance=*/false);
  return {};
}

// The lines of a skill's effects, still without their numbers.
struct ActiveSkillLines {
  std::vector<String> beforeDamage, afterDamage;  // the latter up to a free text
  String freeText;                                // null: none; it replaces all the others
  bool hasHitAndCritical;

  explicit ActiveSkillLines(const BattleActiveSkillBase& skill) : hasHitAndCritical(IsId(skill.HitAndCriticalText)) {
    if (!skill.Effects) return;
    const SkillSideEffects& effects = *skill.Effects;
    for (const auto& effect : effects.BeforeDamage.Effects) beforeDamage.push_back(effect.DescriptionLine());
    for (const auto& effect : effects.AfterDamage.Effects) {
      if (effect.Kind == EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT) {
        freeText = effect.FreeText();
        return;
      }
      if (!effect.IsTextOnly()) afterDamage.push_back(effect.DescriptionLine(effects.TargetOf(effect)));
    }
  }

  int Count() const { return static_cast<int>(beforeDamage.size() + afterDamage.size()); }
  String Mark(int line) const {
    bool isNumbered = freeText.IsNull() ? Count() + (hasHitAndCritical ? 1 : 0) >= 2 : hasHitAndCritical;
    return isNumbered ? CircledNumber(line) : "";
  }
};

String SkillIconId(EnumBattleSkillType type, EnumBattleSkillRange range) {
  switch (type) {
    using enum EnumBattleSkillType;
    case DAMAGE:
      return range == EnumBattleSkillRange::LONG ? "02" : "01";
    case BUFF:
      return "03";
    case DEBUFF:
    case NO_MOTION:
      return "04";
    case HEAL:
    case SP_HEAL:
    case BUFF_HEAL:
      return "05";
    default:
      Log::Warning(Format("スキルアイコンIDが未定義です。\nEnumBattleSkillType -> {0}, EnumBattleSkillRange -> {1}",
                          NameOrNumber(type), NameOrNumber(range)));
      return "01";
  }
}

}  // namespace

String BattleActiveSkillBase::HitCountText() const { return HitCount == 1 ? "" : Format("({0}回)", HitCount); }

String BattleActiveSkillBase::KindText() const {
  constexpr auto Sheet = MessageSheet::INFO_ACTIVE_SKILL;
  String target = Utility::GetEnumDescription(Target);
  switch (SkillTypeMain) {
    using enum EnumBattleSkillType;
    case NONE:
    case DAMAGE:
      return Message::Get(Sheet, DAMAGE, target, Utility::GetEnumDescription(SkillRange), HitCountText());
    case BUFF:
    case DEBUFF:
    case HEAL:
    case SP_HEAL:
      return Message::Get(Sheet, SkillTypeMain, target, HitCountText());
    case BUFF_HEAL:
    case NO_MOTION:
      return Message::Get(Sheet, SkillTypeMain, target);
    default:
      Log::Warning(Format("未対応のEnumBattleSkillTypeが指定されました。{0}", NameOrNumber(SkillTypeMain)));
      return "";
  }
}

void BattleActiveSkillBase::WriteDescription(String& kindText, String& conditionText, String& effectsText) const {
  kindText = KindText();
  conditionText = ActiveConditionText(Effects.get());
  if (conditionText.IsNull()) conditionText = "";

  ActiveSkillLines lines(*this);
  effectsText = "";
  int line = 0;
  for (const auto* part : {&lines.beforeDamage, &lines.afterDamage})
    for (const String& text : *part) effectsText = effectsText + lines.Mark(line++) + text;
  if (!lines.freeText.IsNull())
    effectsText = lines.freeText;
  else if (line == 0 && !lines.hasHitAndCritical)
    effectsText = NothingToDescribe();
  if (lines.hasHitAndCritical) effectsText = effectsText + lines.Mark(line) + HitAndCriticalText;
}

void BattleActiveSkillBase::ShowDescription(Ptr<TextElement> conditionText,
                                            const List<Ptr<TextElement>>& textList) const {
  if (String condition = ActiveConditionText(Effects.get()); !condition.IsNull()) conditionText->text = condition;
  for (const Ptr<TextElement>& field : textList) field->text = "";

  int line = 0;
  auto write = [&](const String& text) {
    if (line < textList.Count()) textList[line]->text = text;
  };
  auto writeFitted = [&](const String& text) {
    if (line < textList.Count()) UiUtility::FitEffectText(text, textList[line], EffectTextMark::TURN);
    ++line;
  };
  ActiveSkillLines lines(*this);
  if (!lines.freeText.IsNull()) {
    for (const String& item : UiUtility::SplitNumberedText(lines.freeText)) writeFitted(item);
    if (line == 0) write(lines.freeText);
    return;
  }
  // In battle the effects after the damage come first, in menus (WriteDescription) those before it.
  for (const auto* part : {&lines.afterDamage, &lines.beforeDamage})
    for (const String& text : *part) writeFitted(lines.Mark(line) + text);
  if (lines.hasHitAndCritical)
    write(lines.Mark(line) + HitAndCriticalText);
  else if (line == 0)
    write(NothingToDescribe() + "\n");
}

String BattleActiveSkillBase::IconSpriteName() const {
  return Format("skill_{0}_{1}", SkillIconId(SkillTypeMain, SkillRange), SkillIconId(SkillTypeSub, SkillRange));
}

}  // namespace velden
