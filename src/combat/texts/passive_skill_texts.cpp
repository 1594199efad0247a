// Passive skills in words: when they are on, and a line for each of their effects.
#include <ranges>

#include "combat/core/rounding.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/passive_kinds.h"
#include "combat/texts/circled_number.h"
#include "engine/objects/log.h"
#include "engine/ui/text_element.h"
#include "frame/resources/message.h"
#include "net/settings.h"

namespace velden {
namespace {

using Passive = EnumBattleEffectPassiveSkillEffect;
using BeforeDamagePassive = EnumBattleEffectBeforeDamagePassiveSkillEffect;

struct PassiveTextSettings {
  static constexpr auto File = "settings/passive_texts.json";
  List<String> bossPhrases;  // if the id of the effects contains one of these, the second effect is left out
};

constexpr auto NoPassiveTextWarning = "未対応のバトル効果のメッセージが参照されました。至急PGに報告してください。\n";

String NoPassiveToDescribe() { return Message::Get(MessageSheet::COMMON, CommonText::NOTHING); }

String PassiveTurnsText(int turns) {
  return Message::Get(MessageSheet::INFO_RELEASE_CONDITION, EnumBattleConditionType::RELEASE_TURN, turns);
}

template <class Effect>
String PassiveEffectText(MessageSheet sheet, const Effect& effect, const String& targetName) {
  String kind = NameOrNumber(effect.Kind);
  const EffectWords& words = PassiveLineOf(effect.Kind).words;
  if (words.hasText) return words.Fill(sheet, kind, effect.Subject, effect.Value, targetName);
  Log::Warning(Format("{0}EnumBattleEffect: ({1})\n", NoPassiveTextWarning, kind));
  return "";
}

template <class Effect>
bool IsPassiveFreeText(const Effect& effect) {
  return effect.Kind == decltype(Effect::Kind)::FREE_DETAIL_TEXT;
}

template <class Key, class Effect>
String PassiveFreeText(MessageSheet sheet, const Effect& effect) {
  if (!IsPassiveFreeText(effect)) {
    Log::Warning(NoPassiveTextWarning);
    Log::Warning(Format("EnumBattleEffect: ({0})\n", NameOrNumber(effect.Kind)));
    return "";
  }
  String key = NameOf(static_cast<Key>(effect.Value));
  return key.IsNull() ? String("") : Message::Get(sheet, key) + "\n";
}

// An effect's line without its number, or a free text, which replaces all lines.
struct DescribedPassive {
  String text;
  bool isFreeText = false;
};

DescribedPassive DescribePassive(const BattlePassiveSkillEffects& effects, const BattlePassiveSkillEffect& effect) {
  if (IsPassiveFreeText(effect)) return {effect.FreeText(), /*isFreeText=*/true};
  Passive kind = effect.Kind;
  String text = effect.DescriptionLine(effect.Target == EnumBattleSkillTarget::SELF ? EnumBattleSkillTarget::NONE
                                                                                    : effect.Target);
  if (kind == Passive::ZOMBIE || kind == Passive::RESURRECTION_ONLY_ONCE) return {text};
  text = effects.AtTimingConditionSet.Describe(/*omitsNone=*/true, /*shortensChance=*/true) + text;
  return {kind == Passive::TURN_START_SP_RECOVER_UP ? text : effects.TimingText(kind) + text};
}

DescribedPassive DescribePassive(const BattlePassiveSkillEffects& effects,
                                 const BattlePassiveSkillEffectBeforeDamage& effect) {
  if (IsPassiveFreeText(effect)) return {effect.FreeText(), /*isFreeText=*/true};
  return {effects.BeforeDamageConditionSet.Describe(/*omitsNone=*/true, /*shortensChance=*/true) +
          effect.DescriptionLine()};
}

template <class Set>
void DescribePassives(std::vector<DescribedPassive>& lines, const BattlePassiveSkillEffects& effects, const Set& set) {
  for (const auto& effect : set.Effects) {
    if (!lines.empty() && lines.front().isFreeText) return;  // the conditions behind it may have no words
    lines.push_back(DescribePassive(effects, effect));
  }
}

bool HasBossPhrase(const BattlePassiveSkillEffects& effects) {
  for (const String& phrase : SettingsOf<PassiveTextSettings>().bossPhrases)
    if (effects.Id.view().find(phrase.view()) != std::string_view::npos) return true;
  return false;
}

// The first `limit` lines, numbered if there are several; or only the first free text among them.
std::vector<DescribedPassive> NumberPassiveLines(const std::vector<DescribedPassive>& lines, bool skipsSecond,
                                                 std::size_t limit = SIZE_MAX) {
  std::vector<DescribedPassive> shown;
  for (std::size_t i = 0; i < std::min(lines.size(), limit); ++i) {
    if (i == 1 && skipsSecond) continue;
    if (lines[i].isFreeText) return {lines[i]};
    shown.push_back({lines.size() > 1 ? CircledNumber(static_cast<int>(shown.size())) + lines[i].text : lines[i].text});
  }
  return shown;
}

template <class Set>
String PassiveEffectsText(const BattlePassiveSkillEffects& effects, const Set& set, bool skipsSecond) {
  std::vector<DescribedPassive> lines;
  DescribePassives(lines, effects, set);
  String text = "";
  for (const DescribedPassive& line : NumberPassiveLines(lines, skipsSecond)) text += line.text;
  return text;
}

// All items of a free text, or only the first if there is just one field.
String FreeTextFor(const BattlePassiveSkill::TextFields& fields, const String& freeText, bool& isShortened) {
  constexpr int ShortDisplayLines = 3;
  std::vector<String> items;
  for (auto item : std::views::split(freeText.view(), '\n'))
    if (!item.empty()) items.emplace_back(std::string_view(item.begin(), item.end()));

  isShortened = items.size() > 1;
  if (items.size() == 1) {
    TextElement& field = *fields[0];
    field.text = items[0];
    isShortened = RoundUp(field.PreferredWidth() / field.transform().Size().x) > ShortDisplayLines;
  }
  String text = "";
  for (std::size_t i = 0; i < items.size(); ++i)
    if (i == 0 || fields.Count() != 1) text += items[i] + (i + 1 < items.size() ? "\n\n" : "\n");
  return text;
}

}  // namespace

String BattlePassiveSkillEffect::EffectText() const {
  return PassiveEffectText(MessageSheet::INFO_PASSIVE_EFC, *this, "");
}

String BattlePassiveSkillEffect::DescriptionLine(EnumBattleSkillTarget shownTarget) const {
  String text = SkillEffects::TargetText(SkillEffects::TARGET_TEXT_TYPE::OF, shownTarget) + EffectText();
  bool tellsTurns = Kind == Passive::RANK_UP || Kind == Passive::RANK_DOWN || Kind == Passive::ALWAYS_HIT_GRANT;
  if (tellsTurns && TurnsItLasts != 0) text += PassiveTurnsText(TurnsItLasts);
  if (PassiveSkill->HasUseLimit) text += Format("({0}回)", PassiveSkill->UsesLeft);
  return text + "\n";
}

String BattlePassiveSkillEffect::FreeText() const {
  return PassiveFreeText<PassiveEffectFreeText>(MessageSheet::INFO_PASSIVE_EFC_FREE_TEXT, *this);
}

String BattlePassiveSkillEffectBeforeDamage::EffectText() const {
  return PassiveEffectText(MessageSheet::INFO_BEFORE_DAMAGE_PASSIVE_EFC, *this, TargetName);
}

String BattlePassiveSkillEffectBeforeDamage::DescriptionLine() const {
  String text = EffectText();
  if (Kind == BeforeDamagePassive::RANK_UP || Kind == BeforeDamagePassive::RECEIVE_DAMAGE_RANK_UP)
    text += PassiveTurnsText(Turns());
  return text + "\n";
}

String BattlePassiveSkillEffectBeforeDamage::FreeText() const {
  return PassiveFreeText<BeforeDamageFreeText>(MessageSheet::INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT, *this);
}

String BattlePassiveSkillEffects::TimingText(EnumBattleEffectPassiveSkillEffect type) const {
  using enum EnumBattleTiming;
  constexpr EnumBattleTiming Told[] = {
      BATTLE_START,          TURN_START,     TURN_END, WAVE_END, BEFORE_UNIT_ACTION, AFTER_UNIT_ACTION,
      AFTER_ALL_UNIT_ACTION, AFTER_UNIT_DEAD};
  bool isRankOfWave = Timing == WAVE_START && (type == Passive::RANK_UP || type == Passive::RANK_DOWN);
  return isRankOfWave || std::ranges::count(Told, Timing) > 0 ? DisplayText(Timing) + "に" : String("");
}

String BattlePassiveSkill::DescribeEffects() const {
  if (!Effects) return "";
  return PassiveEffectsText(*Effects, Effects->AtTiming, /*skipsSecond=*/false);
}

String BattlePassiveSkill::DescribeBeforeDamageEffects() const {
  if (!Effects) return "";
  return PassiveEffectsText(*Effects, Effects->BeforeDamage, HasBossPhrase(*Effects));
}

void BattlePassiveSkill::WriteDescription(String& conditionText, String& effectsText) const {
  conditionText =
      Effects ? OnConditionSet.Describe(/*omitsNone=*/false, /*shortensChance=*/false) : NoPassiveToDescribe();
  effectsText = DescribeBeforeDamageEffects() + DescribeEffects();
}

void BattlePassiveSkill::WriteDescription(const Record& record, String& conditionText, String& effectsText) {
  BattlePassiveSkill(record, ICON_TYPE::RIDER).WriteDescription(conditionText, effectsText);
}

void BattlePassiveSkill::WriteDescription(Ptr<TextElement> conditionText, const TextFields& textList,
                                          bool& isShortened) const {
  isShortened = false;
  conditionText->text = NoPassiveToDescribe();
  std::vector<DescribedPassive> lines;
  if (Effects) {
    conditionText->text = OnConditionSet.Describe(/*omitsNone=*/false, /*shortensChance=*/false);
    DescribePassives(lines, *Effects, Effects->BeforeDamage);
    DescribePassives(lines, *Effects, Effects->AtTiming);
    lines = NumberPassiveLines(lines, HasBossPhrase(*Effects), static_cast<std::size_t>(textList.Count()));
  }
  if (lines.empty()) lines.push_back({NoPassiveToDescribe()});
  if (lines[0].isFreeText) lines[0].text = FreeTextFor(textList, lines[0].text, isShortened);
  for (int i = 0; i < textList.Count(); ++i) textList[i]->text = i < std::ssize(lines) ? lines[i].text : String("");
}

}  // namespace velden
