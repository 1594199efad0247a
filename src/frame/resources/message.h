// Texts that depend on a rule of the game, by sheet and key:
//
//   Message::Get(MessageSheet::BATTLE_ANNOUNCE, BattleAnnouncement::ATTACK, name)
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
  // Colors of a unit's name in battle texts: the player's side, the enemies', a friend's.
  static constexpr const char *PlayerColor = "#5690FF", *EnemyColor = "#F8715B", *FriendColor = "#FFDE25";

  // Never null: a missing text is empty, and is logged.
  static String Get(MessageSheet sheet, const String& key);
  static String Get(MessageSheet sheet, const String& key, const std::vector<FormatArgument>& arguments);
  template <class A, class... More>
  static String Get(MessageSheet sheet, const String& key, const A& argument, const More&... more) {
    return Get(sheet, key, std::vector<FormatArgument>{FormatArgument(argument), FormatArgument(more)...});
  }
  template <class E, class... A>
    requires std::is_enum_v<E>
  static String Get(MessageSheet sheet, E key, const A&... arguments) {
    return Get(sheet, NameOf(key), arguments...);
  }

  static Task LoadSheets(Ptr<Component> owner);  // at each login
  static void SetMessageAsset(MessageSheet sheet, const Ref<MessageAsset>& asset);
  static std::span<const Member> KeysOf(MessageSheet sheet);  // empty: no such sheet
};

// One sheet, as it is stored: content/message/jpn/COMMON_msg.message.json
class MessageAsset {
 public:
  static constexpr const char *AssetBasePath = "message", *AssetNameSuffix = "_msg";
  static String PathOfSheet(MessageSheet sheet);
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
