#include "frame/resources/message.h"

#include <array>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/objects/world.h"
#include "master/accessories/accessory_effects.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/active_effects.h"
#include "master/battle/conditions.h"
#include "master/battle/passive_effects.h"
#include "master/enums/skills.h"
#include "master/riders/rider_trust.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

namespace {
constexpr auto SheetCount = static_cast<std::size_t>(MessageSheet::MAX);
struct MessageSheets {
  std::array<Dictionary<String, String>, SheetCount> sheets;
};
constinit Global<MessageSheets> messageSheets;

Task LoadSheet(MessageSheet sheet) {
  String path = MessageAsset::PathOfSheet(sheet);
  Message::SetMessageAsset(sheet, co_await ResourceLoading::Load<MessageAsset>(path, LifeSpan::FOREVER));
}
}  // namespace

String Message::Get(MessageSheet sheet, const String& key) {
  auto index = static_cast<std::size_t>(sheet);
  const char* reason = "there is no such sheet";
  if (index < SheetCount) {
    auto& texts = messageSheets->sheets[index];
    reason = "the sheet has not been loaded";
    if (!texts.IsNull()) {
      if (const String* text = texts.Find(key)) return *text;
      reason = "there is no such key";
    }
  }
  Log::Error(Format("{0}:{1}のメッセージが存在しません。\n{2}", NameOf(sheet), key, reason));
  return "";
}

String Message::Get(MessageSheet sheet, const String& key, const std::vector<FormatArgument>& arguments) {
  return Format(Get(sheet, key).view(), std::span(arguments));
}

Task Message::LoadSheets(Ptr<Component> owner) {
  Tasks loads;
  for (std::size_t i = 0; i < SheetCount; ++i) loads.Add(LoadSheet(static_cast<MessageSheet>(i)));
  return owner->Together(std::move(loads));
}

void Message::SetMessageAsset(MessageSheet sheet, const Ref<MessageAsset>& asset) {
  auto index = static_cast<std::size_t>(sheet);
  if (index >= SheetCount) return;
  if (!asset) Log::Error(NameOf(sheet) + "のMessageAssetが存在しません。\n");
  messageSheets->sheets[index] = asset ? asset->GetDictionary() : Dictionary<String, String>::Empty();
}

std::span<const Member> Message::KeysOf(MessageSheet sheet) {
  switch (sheet) {
    case MessageSheet::COMMON:
      return MembersOf<CommonText>();
    case MessageSheet::OPTION:
      return MembersOf<OptionText>();
    case MessageSheet::BATTLE_SYS:
      return MembersOf<BattleSystemText>();
    case MessageSheet::BATTLE_ANNOUNCE:
      return MembersOf<BattleAnnouncement>();
    case MessageSheet::BATTLE_GURD:
      return MembersOf<GuardText>();
    case MessageSheet::INFO_ACTIVE_SKILL:
      return MembersOf<EnumBattleSkillType>();
    case MessageSheet::BATTLE_ACTIVE_EFC:
    case MessageSheet::INFO_ACTIVE_EFC:
      return MembersOf<EnumBattleEffectActiveSkillEffect>();
    case MessageSheet::INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC:
      return MembersOf<EnumBattleEffectBeforeDamageActiveSkillEffect>();
    case MessageSheet::INFO_PASSIVE_EFC:
      return MembersOf<EnumBattleEffectPassiveSkillEffect>();
    case MessageSheet::INFO_ACCESSORY_EFC:
    case MessageSheet::SHORT_INFO_ACCESSORY_EFC:
      return MembersOf<EnumAccessoryBattleEffectPassiveSkill>();
    case MessageSheet::INFO_SKILL_CONDITION:
    case MessageSheet::INFO_RELEASE_CONDITION:
      return MembersOf<EnumBattleConditionType>();
    case MessageSheet::INFO_BEFORE_DAMAGE_PASSIVE_EFC:
      return MembersOf<EnumBattleEffectBeforeDamagePassiveSkillEffect>();
    case MessageSheet::INFO_SKILL_BEFORE_DAMAGE_CONDITION:
      return MembersOf<EnumBattleConditionBeforeDamageType>();
    case MessageSheet::INFO_BUFF_EFC:
      return MembersOf<BuffText>();
    case MessageSheet::BATTLE_ACTIVE_EFC_TEXT_EVENT:
      return MembersOf<ActiveEffectEventText>();
    case MessageSheet::INFO_ACTIVE_EFC_FREE_TEXT:
      return MembersOf<ActiveEffectFreeText>();
    case MessageSheet::BATTLE_RIDER_POTENTIAL_TEXT:
      return MembersOf<EnumRiderPotentialSkillType>();
    case MessageSheet::INFO_PASSIVE_EFC_FREE_TEXT:
      return MembersOf<PassiveEffectFreeText>();
    case MessageSheet::INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT:
      return MembersOf<BeforeDamageFreeText>();
    default:
      return {};
  }
}

String MessageAsset::PathOfSheet(MessageSheet sheet) {
  return Format("{0}/{1}/{2}{3}", AssetBasePath, LanguageFolder("ja"), NameOf(sheet), AssetNameSuffix);
}
String MessageAsset::LanguageFolder(const String&) { return "jpn"; }

Dictionary<String, String> MessageAsset::GetDictionary() const {
  auto messages = Dictionary<String, String>::Empty();
  for (const MessageEntry& message : _messageDataList) messages.Add(message.Key, message.Value);
  return messages;
}
void MessageAsset::SetTexts(const Dictionary<String, String>& messages) {
  _messageDataList.Clear();
  for (auto& [key, value] : messages) _messageDataList.Add({key, value});
}

void ReadAsset(const AssetSource& from, Ref<MessageAsset>& to) {
  if (from.kind != "message") return;
  Ref<const Json> texts = ParseJson(from.bytes);
  to = New<MessageAsset>();
  for (auto& [key, text] : texts->items()) to->_messageDataList.Add({key, text.get_ref<const std::string&>()});
}

}  // namespace velden
