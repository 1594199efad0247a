// What the home screen, its options and its lists keep on the device.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumTutorialFirstViewScene : std::int32_t;

struct OptionLocalData {
  static constexpr auto SAVE_DATA_NAME = "option.dat";
  float VolumeBGM = -3;  // decibels, as the others
  float VolumeSE = -3;
  float VolumeSystem = -3;
  float VolumeVoice = -3;
  bool IsMuteBGM{};
  bool IsMuteSE{};
  bool IsMuteSystem{};
  bool IsMuteVoice{};
};

struct NotificationObject {
  std::int32_t Type{};
  String GeneralId;
  std::int32_t NotificationId{};
  String Identifier;
};

struct NotificationLocalData {
  static constexpr auto SAVE_DATA_NAME = "notification.dat";
  bool _enableStaminaPush{};
  bool _enableObservationPush{};
  bool _enableRemotePush{};
  List<Ref<NotificationObject>> _list;
  bool _enableOthersPush{};
};

struct EmblemNewNotifyLocalData {
  static constexpr auto SAVE_DATA_NAME = "emblem_new_notify.dat";
  List<String> EmblemIdList;
};

struct BeginnerMissionLocalData {
  static constexpr auto SAVE_DATA_NAME = "beginnerMissionLocal.dat";
  std::uint64_t CheckedTimestamp{};
  String CheckedMissionId;
};

struct GameMissionNotifyLocalData {
  static constexpr auto SAVE_DATA_NAME = "game_mission_new_notify.dat";
  Dictionary<std::uint32_t, List<String>> SeenIdsByType;
  std::uint64_t CreatedTime{};
};

struct PartySkillNewsLocalData {
  static constexpr auto SAVE_DATA_NAME = "partyskillnewappear.dat";
  std::uint64_t ShownAt{};
};

struct SeenPartySkill {
  String MasterPartySkillTreeId;
  std::uint32_t Level{};
};

struct SeenPartySkills {
  static constexpr auto SAVE_DATA_NAME = "partyskillnew.dat";
  List<Ref<SeenPartySkill>> SeenSkills;
  std::uint64_t SaveDate{};
};

struct ContentFirstViewTutorialData {
  Dictionary<EnumTutorialFirstViewScene, bool> dict;
};

// A developer's connection. Other files have its name in theirs, this one never does. It says where passwords are sent,
// so only a developers' build reads it, and only before the login (tools/debug_menu).
struct DebugConnect {
  static constexpr auto SAVE_DATA_NAME = "debugConnect.dat";
  String jsonName;
  String hostName;
  String apiHost;
  String dlHost;
  String webHost;
  String systemVersion;
};

}  // namespace velden
