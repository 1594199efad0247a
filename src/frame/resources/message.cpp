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
constexpr auto SheetCount = static_cast<std::size_t>(Message_SHEET::MAX);
struct MessageSheets {
  std::array<Dictionary<String, String>, SheetCount> sheets;
};
constinit Global<MessageSheets> messageSheets;

Task LoadSheet(Message::SHEET sheet) {
  String path = MessageAsset::PathOfSheet(sheet);
  Message::SetMessageAsset(sheet, co_await ResourceLoading::Load<MessageAsset>(path, LifeSpan::FOREVER));
}
}  // namespace

String Message::Get(SHEET sheet, const String& key) {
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

String Message::Get(SHEET sheet, const String& key, const std::vector<FormatArgument>& arguments) {
  return Format(Get(sheet, key).view(), std::span(arguments));
}

Task Message::LoadSheets(Ptr<Component> owner) {
  Tasks loads;
  for (std::size_t i = 0; i < SheetCount; ++i) loads.Add(LoadSheet(static_cast<SHEET>(i)));
  return owner->Together(std::move(loads));
}

void Message::SetMessageAsset(SHEET sheet, const Ref<MessageAsset>& asset) {
  auto index = static_cast<std::size_t>(sheet);
  if (index >= SheetCount) return;
  if (!asset) Log::Error(NameOf(sheet) + "のMessageAssetが存在しません。\n");
  messageSheets->sheets[index] = asset ? asset->GetDictionary() : Dictionary<String, String>::Empty();
}

std::span<const Member> Message::KeysOf(SHEET sheet) {
  switch (sheet) {
    case SHEET::COMMON:
      return MembersOf<COMMON_MSG>();
    case SHEET::OPTION:
      return MembersOf<OPTION_MSG>();
    case SHEET::BATTLE_SYS:
      return MembersOf<BATTLE_SYS_MSG>();
    case SHEET::BATTLE_ANNOUNCE:
      return MembersOf<BATTLE_ANNOUNCE_MSG>();
    case SHEET::BATTLE_GURD:
      return MembersOf<BATTLE_GURD_MSG>();
    case SHEET::INFO_ACTIVE_SKILL:
      return MembersOf<EnumBattleSkillType>();
    case SHEET::BATTLE_ACTIVE_EFC:
    case SHEET::INFO_ACTIVE_EFC:
      return MembersOf<EnumBattleEffectActiveSkillEffect>();
    case SHEET::INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC:
      return MembersOf<EnumBattleEffectBeforeDamageActiveSkillEffect>();
    case SHEET::INFO_PASSIVE_EFC:
      return MembersOf<EnumBattleEffectPassiveSkillEffect>();
    case SHEET::INFO_ACCESSORY_EFC:
    case SHEET::SHORT_INFO_ACCESSORY_EFC:
      return MembersOf<EnumAccessoryBattleEffectPassiveSkill>();
    case SHEET::INFO_SKILL_CONDITION:
    case SHEET::INFO_RELEASE_CONDITION:
      return MembersOf<EnumBattleConditionType>();
    case SHEET::INFO_BEFORE_DAMAGE_PASSIVE_EFC:
      return MembersOf<EnumBattleEffectBeforeDamagePassiveSkillEffect>();
    case SHEET::INFO_SKILL_BEFORE_DAMAGE_CONDITION:
      return MembersOf<EnumBattleConditionBeforeDamageType>();
    case SHEET::INFO_BUFF_EFC:
      return MembersOf<INFO_BUFF_EFC_MSG>();
    case SHEET::BATTLE_ACTIVE_EFC_TEXT_EVENT:
      return MembersOf<BATTLE_ACTIVE_EFC_TEXT_EVENT_MSG>();
    case SHEET::INFO_ACTIVE_EFC_FREE_TEXT:
      return MembersOf<INFO_ACTIVE_EFC_FREE_TEXT_MSG>();
    case SHEET::BATTLE_RIDER_POTENTIAL_TEXT:
      return MembersOf<EnumRiderPotentialSkillType>();
    case SHEET::INFO_PASSIVE_EFC_FREE_TEXT:
      return MembersOf<INFO_PASSIVE_EFC_FREE_TEXT_MSG>();
    case SHEET::INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT:
      return MembersOf<INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT_MSG>();
    default:
      return {};
  }
}

String MessageAsset::PathOfSheet(Message::SHEET sheet) {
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
