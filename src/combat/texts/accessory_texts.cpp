// What accessories do, in words.
#include "combat/skills/accessory_skill.h"
#include "combat/skills/effects/effect_call.h"
#include "engine/objects/log.h"
#include "frame/resources/message.h"

namespace velden {
namespace {

String AccessoryText(MessageSheet sheet, const BattleAccessoryEffect& effect) {
  String kind = NameOrNumber(effect.Kind);
  if (EffectWords words = effect.Words(); words.hasText) return words.Fill(sheet, kind, effect.Subject, effect.Value);
  Log::Warning(
      Format("未対応のバトル効果のメッセージが参照されました。至急PGに報告してください。\nEnumAccessoryBattleEffectPass"
             "iveSkill: ({0})\n",
             kind));
  return "";
}

}  // namespace

String BattleAccessoryEffect::DescriptionLine() const { return AccessoryText(MessageSheet::INFO_ACCESSORY_EFC, *this); }

String BattleAccessoryEffect::ShortText() const { return AccessoryText(MessageSheet::SHORT_INFO_ACCESSORY_EFC, *this); }

String BattleAccessorySkill::DescribeEffects() const {
  String text = "";
  for (const auto& effect : Effects) text += effect.DescriptionLine() + "\n";
  return text;
}

List<String> BattleAccessorySkill::ShortLines(const Record& record) {
  auto lines = List<String>::Empty();
  BattleAccessorySkill skill(record);
  for (const auto& effect : skill.Effects) lines.Add(effect.ShortText());
  return lines;
}

}  // namespace velden
