// Texts that depend on a rule of the game, by sheet and key:
//
//   Message::Get(Message::SHEET::BATTLE_ANNOUNCE, Message::BATTLE_ANNOUNCE_MSG::ATTACK, name)
//
// A sheet's keys are the members of an enumeration, or their names. "{0}" in a text is the first argument.
#pragma once
#include <vector>

#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "frame/resources/message_keys.h"

namespace velden {

struct AssetSource;
class MessageAsset;

struct Message {
  using SHEET = Message_SHEET;
  using COMMON_MSG = Message_COMMON_MSG;
  using OPTION_MSG = Message_OPTION_MSG;
  using BATTLE_SYS_MSG = Message_BATTLE_SYS_MSG;
  using BATTLE_GURD_MSG = Message_BATTLE_GURD_MSG;
  using BATTLE_ANNOUNCE_MSG = Message_BATTLE_ANNOUNCE_MSG;
  using INFO_BUFF_EFC_MSG = Message_INFO_BUFF_EFC_MSG;
  using BATTLE_ACTIVE_EFC_TEXT_EVENT_MSG = Message_BATTLE_ACTIVE_EFC_TEXT_EVENT_MSG;
  using INFO_ACTIVE_EFC_FREE_TEXT_MSG = Message_INFO_ACTIVE_EFC_FREE_TEXT_MSG;
  using INFO_PASSIVE_EFC_FREE_TEXT_MSG = Message_INFO_PASSIVE_EFC_FREE_TEXT_MSG;
  using INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT_MSG = Message_INFO_BEFORE_DAMAGE_PASSIVE_EFC_FREE_TEXT_MSG;

  // Colors of a unit's name in battle texts: the player's side, the enemies', a friend's.
  static constexpr const char *PlayerColor = "#5690FF", *EnemyColor = "#F8715B", *FriendColor = "#FFDE25";

  // Never null: what isn't there is empty, and the log says so.
  static String Get(SHEET sheet, const String& key);
  static String Get(SHEET sheet, const String& key, const std::vector<FormatArgument>& arguments);
  template <class A, class... More>
  static String Get(SHEET sheet, const String& key, const A& argument, const More&... more) {
    return Get(sheet, key, std::vector<FormatArgument>{FormatArgument(argument), FormatArgument(more)...});
  }
  template <class E, class... A>
    requires std::is_enum_v<E>
  static String Get(SHEET sheet, E key, const A&... arguments) {
    return Get(sheet, NameOf(key), arguments...);
  }

  static Task LoadSheets(Ptr<Component> owner);  // at each login
  static void SetMessageAsset(SHEET sheet, const Ref<MessageAsset>& asset);
  static std::span<const Member> KeysOf(SHEET sheet);  // empty: no such sheet
};

// One sheet, as it is stored: content/message/jpn/COMMON_msg.message.json
class MessageAsset {
 public:
  static constexpr const char *AssetBasePath = "message", *AssetNameSuffix = "_msg";
  static String PathOfSheet(Message::SHEET sheet);
  static String LanguageFolder(const String& language);  // the texts are Japanese everywhere

  struct MessageEntry {
    String Key, Value;
  };
  List<MessageEntry> _messageDataList = List<MessageEntry>::Empty();
  Dictionary<String, String> GetDictionary() const;
  void SetTexts(const Dictionary<String, String>& messages);
};
void ReadAsset(const AssetSource& from, Ref<MessageAsset>& to);

}  // namespace velden
