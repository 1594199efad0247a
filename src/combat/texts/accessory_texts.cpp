// What accessories do, in words.
#include "combat/skills/accessory_skill.h"
#include "combat/skills/effects/effect_call.h"
#include "engine/objects/log.h"
#include "frame/resources/message.h"

namespace velden {
namespace {

String AccessoryText(Message::SHEET sheet, const BattleAccessoryEffectPackage& package) {
  String kind = NameOrNumber(package.AccessorySkillEffect);
  if (EffectWords words = package.Words(); words.hasText)
    return words.Fill(sheet, kind, package.EffectSelectType, package.Value);
  Log::Warning(
      Format("未対応のバトル効果のメッセージが参照されました。至急PGに報告してください。\nEnumAccessoryBattleEffectPass"
             "iveSkill: ({0})\n",
             kind));
  return "";
}

}  // namespace

String BattleAccessoryEffectPackage::DescriptionLine() const {
  return AccessoryText(Message::SHEET::INFO_ACCESSORY_EFC, *this);
}

String BattleAccessoryEffectPackage::ShortText() const {
  return AccessoryText(Message::SHEET::SHORT_INFO_ACCESSORY_EFC, *this);
}

String BattleAccessorySkill::DescribeEffects() const {
  String text = "";
  for (const auto& package : Packages) text += package.DescriptionLine() + "\n";
  return text;
}

List<String> BattleAccessorySkill::ShortLines(const Record& record) {
  auto lines = List<String>::Empty();
  BattleAccessorySkill skill(record);
  for (const auto& package : skill.Packages) lines.Add(package.ShortText());
  return lines;
}

}  // namespace velden
