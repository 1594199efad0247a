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
  List<String> bossPhrases;  // of an effect with one of these in its id, the second package is not told
};

constexpr auto NoPassiveTextWarning = "未対応のバトル効果のメッセージが参照されました。至急PGに報告してください。\n";

String NoPassiveToDescribe() { return Message::Get(Message::SHEET::COMMON, Message::COMMON_MSG::NOTHING); }

String PassiveTurnsText(int turns) {
  return Message::Get(Message::SHEET::INFO_RELEASE_CONDITION, EnumBattleConditionType::RELEASE_TURN, turns);
}

template <class Package>
String PassiveEffectText(Message::SHEET sheet, const Package& package, const String& categoryName) {
  String kind = NameOrNumber(package.PassiveSkillEffect);
  const EffectWords& words = PassiveLineOf(package.PassiveSkillEffect).words;
  if (words.hasText) return words.Fill(sheet, kind, package.EffectSelectType, package.Value, categoryName);
  Log::Warning(Format("{0}EnumBattleEffect: ({1})\n", NoPassiveTextWarning, kind));
  return "";
}

template <class Package>
bool IsPassiveFreeText(const Package& package) {
  return package.PassiveSkillEffect == decltype(Package::PassiveSkillEffect)::FREE_DETAIL_TEXT;
}

template <class Key, class Package>
String PassiveFreeText(Message::SHEET sheet, const Package& package) {
  if (!IsPassiveFreeText(package)) {
    Log::Warning(NoPassiveTextWarning);
    Log::Warning(Format("EnumBattleEffect: ({0})\n", NameOrNumber(package.PassiveSkillEffect)));
    return "";
  }
  String key = NameOf(static_cast<Key>(package.Value));
  return key.IsNull() ? String("") : Message::Get(sheet, key) + "\n";
}

// A package's line without its mark, or a free text, which stands for all lines.
struct PassiveLine {
  String text;
  bool isFreeText = false;
};

PassiveLine DescribePassive(const BattlePassiveSkillEffect& effect, const BattlePassiveSkillEffectPackage& package) {
  if (IsPassiveFreeText(package)) return {package.FreeText(), /*isFreeText=*/true};
  Passive kind = package.PassiveSkillEffect;
  String text = package.DescriptionLine(package.Target == EnumBattleSkillTarget::SELF ? EnumBattleSkillTarget::NONE
                                                                                      : package.Target);
  if (kind == Passive::ZOMBIE || kind == Passive::RESURRECTION_ONLY_ONCE) return {text};
  text = effect.ConditionSet.Describe(/*isNoneBlank=*/true, /*isRateBlank=*/true) + text;
  return {kind == Passive::TURN_START_SP_RECOVER_UP ? text : effect.TimingText(kind) + text};
}

PassiveLine DescribePassive(const BattlePassiveSkillEffect& effect,
                            const BattlePassiveSkillEffectBeforeDamagePackage& package) {
  if (IsPassiveFreeText(package)) return {package.FreeText(), /*isFreeText=*/true};
  return {effect.BeforeDamageConditionSet.Describe(/*isNoneBlank=*/true, /*isRateBlank=*/true) +
          package.DescriptionLine()};
}

template <class Set>
void DescribePassives(std::vector<PassiveLine>& lines, const BattlePassiveSkillEffect& effect, const Set& set) {
  for (const auto& package : set.Packages) {
    if (!lines.empty() && lines.front().isFreeText) return;  // the conditions behind it may have no words
    lines.push_back(DescribePassive(effect, package));
  }
}

bool HasBossPhrase(const BattlePassiveSkillEffect& effect) {
  for (const String& phrase : SettingsOf<PassiveTextSettings>().bossPhrases)
    if (effect.Id.view().find(phrase.view()) != std::string_view::npos) return true;
  return false;
}

// The first `limit` lines, numbered where there are several; or the first free text among them, alone.
std::vector<PassiveLine> NumberPassiveLines(const std::vector<PassiveLine>& lines, bool skipsSecond,
                                            std::size_t limit = SIZE_MAX) {
  std::vector<PassiveLine> shown;
  for (std::size_t i = 0; i < std::min(lines.size(), limit); ++i) {
    if (i == 1 && skipsSecond) continue;
    if (lines[i].isFreeText) return {lines[i]};
    shown.push_back({lines.size() > 1 ? CircledNumber(static_cast<int>(shown.size())) + lines[i].text : lines[i].text});
  }
  return shown;
}

template <class Set>
String PassiveOptionText(const BattlePassiveSkillEffect& effect, const Set& set, bool skipsSecond) {
  std::vector<PassiveLine> lines;
  DescribePassives(lines, effect, set);
  String text = "";
  for (const PassiveLine& line : NumberPassiveLines(lines, skipsSecond)) text += line.text;
  return text;
}

// All items of a free text; where there is one field, only the first.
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

String BattlePassiveSkillEffectPackage::EffectText() const {
  return PassiveEffectText(Message::SHEET::INFO_PASSIVE_EFC, *this, "");
}

String BattlePassiveSkillEffectPackage::DescriptionLine(EnumBattleSkillTarget shownTarget) const {
  String text = SkillEffects::TargetText(SkillEffects::TARGET_TEXT_TYPE::OF, shownTarget) + EffectText();
  bool tellsTurns = PassiveSkillEffect == Passive::RANK_UP || PassiveSkillEffect == Passive::RANK_DOWN ||
                    PassiveSkillEffect == Passive::ALWAYS_HIT_GRANT;
  if (tellsTurns && OriginalReleaseTurn != 0) text += PassiveTurnsText(OriginalReleaseTurn);
  if (PassiveSkill->HasUseLimit) text += Format("({0}回)", PassiveSkill->Count);
  return text + "\n";
}

String BattlePassiveSkillEffectPackage::FreeText() const {
  return PassiveFreeText<Message::INFO_PASSIVE_EFC_FREE_TEXT_MSG>(Message::SHEET::INFO_PASSIVE_EFC_FREE_TEXT, *this);
}

String BattlePassiveSkillEffectBeforeDamagePackage::EffectText() const {
  return PassiveEffectText(Message::SHEET::INFO_BEFORE_DAMAGE_PASSIVE_EFC, *this, CategoryName);
}

String BattlePassiveSkillEffectBeforeDamagePackage::DescriptionLine() const {
  String text = EffectText();
  if (PassiveSkillEffect == BeforeDamagePassive::RANK_UP ||
      PassiveSkillEffect == BeforeDamagePassive::RECEIVE_DAMAGE_RANK_UP)
    text += PassiveTurnsText(Param1AsNumber());
  return text + "\n";
}

String BattlePassiveSkillEffectBeforeDamagePackage::FreeText() const {
  return PassiveFreeText<Message::INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT_MSG>(
      Message::SHEET::INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT, *this);
}

String BattlePassiveSkillEffect::TimingText(EnumBattleEffectPassiveSkillEffect type) const {
  using enum EnumBattleTiming;
  constexpr EnumBattleTiming Told[] = {
      BATTLE_START,          TURN_START,     TURN_END, WAVE_END, BEFORE_UNIT_ACTION, AFTER_UNIT_ACTION,
      AFTER_ALL_UNIT_ACTION, AFTER_UNIT_DEAD};
  bool isRankOfWave = Timing == WAVE_START && (type == Passive::RANK_UP || type == Passive::RANK_DOWN);
  return isRankOfWave || std::ranges::count(Told, Timing) > 0 ? DisplayText(Timing) + "に" : String("");
}

String BattlePassiveSkill::DescribeEffects() const {
  if (!PassiveEffect) return "";
  return PassiveOptionText(*PassiveEffect, PassiveEffect->PassiveEffectSet, /*skipsSecond=*/false);
}

String BattlePassiveSkill::DescribeBeforeDamageEffects() const {
  if (!PassiveEffect) return "";
  return PassiveOptionText(*PassiveEffect, PassiveEffect->BeforeDamagePassiveEffectSet, HasBossPhrase(*PassiveEffect));
}

void BattlePassiveSkill::WriteDescription(String& conditionText, String& optionText) const {
  conditionText =
      PassiveEffect ? OnConditionSet.Describe(/*isNoneBlank=*/false, /*isRateBlank=*/false) : NoPassiveToDescribe();
  optionText = DescribeBeforeDamageEffects() + DescribeEffects();
}

void BattlePassiveSkill::WriteDescription(const Record& record, String& conditionText, String& optionText) {
  BattlePassiveSkill(record, ICON_TYPE::RIDER).WriteDescription(conditionText, optionText);
}

void BattlePassiveSkill::WriteDescription(Ptr<TextElement> conditionTxt, const TextFields& textList,
                                          bool& isShortened) const {
  isShortened = false;
  conditionTxt->text = NoPassiveToDescribe();
  std::vector<PassiveLine> lines;
  if (PassiveEffect) {
    conditionTxt->text = OnConditionSet.Describe(/*isNoneBlank=*/false, /*isRateBlank=*/false);
    DescribePassives(lines, *PassiveEffect, PassiveEffect->BeforeDamagePassiveEffectSet);
    DescribePassives(lines, *PassiveEffect, PassiveEffect->PassiveEffectSet);
    lines = NumberPassiveLines(lines, HasBossPhrase(*PassiveEffect), static_cast<std::size_t>(textList.Count()));
  }
  if (lines.empty()) lines.push_back({NoPassiveToDescribe()});
  if (lines[0].isFreeText) lines[0].text = FreeTextFor(textList, lines[0].text, isShortened);
  for (int i = 0; i < textList.Count(); ++i) textList[i]->text = i < std::ssize(lines) ? lines[i].text : String("");
}

}  // namespace velden
