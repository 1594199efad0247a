// The records of the calls of missions. A GameMissionType is an EnumGameMissionType.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonGameMissionRecord;
struct CommonGameMissionReward;
struct CommonGameMissionSerialRecord;
struct CommonGameMissionTerm;
struct CommonGameMissionZuveGroup;

struct InputGameMissionList {
  static constexpr auto Endpoint = "game_mission/list";
  static constexpr bool HasNoBody = true;
};
struct OutputGameMissionList {
  Array<Ref<CommonGameMissionRecord>> DailyListArray;
  Array<Ref<CommonGameMissionRecord>> WeeklyListArray;
  Array<Ref<CommonGameMissionRecord>> RegularListArray;
  Array<Ref<CommonGameMissionTerm>> LimitedListArray;
};

struct InputGameMissionListCategory {
  static constexpr auto Endpoint = "game_mission/list_category";
  std::uint32_t GameMissionType{};
};
struct OutputGameMissionListCategory {
  Array<Ref<CommonGameMissionRecord>> DailyListArray;
  Array<Ref<CommonGameMissionRecord>> WeeklyListArray;
  Array<Ref<CommonGameMissionRecord>> RegularListArray;
  Array<Ref<CommonGameMissionTerm>> LimitedListArray;
};

struct InputGameMissionReceive {
  static constexpr auto Endpoint = "game_mission/receive";
  std::uint32_t GameMissionType{};
  String GameMissionId;
};
struct OutputGameMissionReceive {
  Array<Ref<CommonGameMissionReward>> RewardListArray;
};

struct InputGameMissionReceiveMulti {
  static constexpr auto Endpoint = "game_mission/receive_multi";
  std::uint32_t GameMissionType{};
  Array<String> GameMissionIdListArray;
};
using OutputGameMissionReceiveMulti = OutputGameMissionReceive;

struct InputGameMissionReceiveAll {
  static constexpr auto Endpoint = "game_mission/receive_all";
  std::uint32_t GameMissionType{};
  String TermId;
};
using OutputGameMissionReceiveAll = OutputGameMissionReceive;

struct InputGameMissionZuvePointList {
  static constexpr auto Endpoint = "game_mission/zuve_point_list";
  static constexpr bool HasNoBody = true;
};
struct OutputGameMissionZuvePointList {
  Array<Ref<CommonGameMissionZuveGroup>> ZuvePointListArray;
  std::uint32_t ZuvePointBonusRate{};  // the whole bonus, per 10,000
};

struct InputGameMissionSerialList {
  static constexpr auto Endpoint = "game_mission/serial_list";
  static constexpr bool HasNoBody = true;
};
struct OutputGameMissionSerialList {
  Array<Ref<CommonGameMissionSerialRecord>> SerialListArray;
};

struct InputGameMissionGooglePlaySyncList {
  static constexpr auto Endpoint = "game_mission/google_play/sync_list";
  static constexpr bool HasNoBody = true;
};
struct OutputGameMissionGooglePlaySyncList {
  Array<String> GooglePlayIdListArray;
};

struct InputGameMissionGooglePlaySync {
  static constexpr auto Endpoint = "game_mission/google_play/sync";
  Array<String> SyncIdListArray;
};
struct OutputGameMissionGooglePlaySync {};

}  // namespace velden
