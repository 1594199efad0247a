// The records of the servers' developer calls for their clock, forced errors and delays.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputSystemDebugCamouflageTimeAddAll {
  static constexpr auto Endpoint = "system/debug/camouflage_time/add_all";
  std::uint64_t CamouflageTime{};
  bool IsConstant{};
};
struct OutputSystemDebugCamouflageTimeAddAll {};

struct InputSystemDebugCamouflageTimeAddUser {
  static constexpr auto Endpoint = "system/debug/camouflage_time/add_user";
  std::uint64_t CamouflageTime{};
  bool IsConstant{};
};
struct OutputSystemDebugCamouflageTimeAddUser {};

struct InputSystemDebugCamouflageTimeAddUserTool {
  static constexpr auto Endpoint = "system/debug/camouflage_time/add_user_tool";
  std::uint64_t CamouflageTime{};
  bool IsConstant{};
  String UserId;
};
struct OutputSystemDebugCamouflageTimeAddUserTool {};

struct InputSystemDebugCamouflageTimeClearAll {
  static constexpr auto Endpoint = "system/debug/camouflage_time/clear_all";
};
struct OutputSystemDebugCamouflageTimeClearAll {};

struct InputSystemDebugCamouflageTimeClearUser {
  static constexpr auto Endpoint = "system/debug/camouflage_time/clear_user";
};
struct OutputSystemDebugCamouflageTimeClearUser {};

struct InputSystemDebugCamouflageTimeClearUserTool {
  static constexpr auto Endpoint = "system/debug/camouflage_time/clear_user_tool";
  String UserId;
};
struct OutputSystemDebugCamouflageTimeClearUserTool {};

struct CommonDebugUserTime {
  String UserId;
  std::uint64_t FakeTime{};
};

struct InputSystemDebugCamouflageTimeInfo {
  static constexpr auto Endpoint = "system/debug/camouflage_time/info";
};
struct OutputSystemDebugCamouflageTimeInfo {
  std::uint64_t AllNow{};
  Array<std::uint64_t> AllArray;
  Array<Ref<CommonDebugUserTime>> UserArray;
};

struct InputSystemDebugClientLogPresignedUrl {
  static constexpr auto Endpoint = "system/debug/client_log/presigned_url";
};
struct OutputSystemDebugClientLogPresignedUrl {
  String Environment;
  String FileName;
  String Url;
};

struct InputSystemDebugExceptionReset {
  static constexpr auto Endpoint = "system/debug/exception/reset";
};
struct OutputSystemDebugExceptionReset {};

struct InputSystemDebugExceptionResetAll {
  static constexpr auto Endpoint = "system/debug/exception/reset_all";
};
struct OutputSystemDebugExceptionResetAll {};

struct InputSystemDebugExceptionSet {
  static constexpr auto Endpoint = "system/debug/exception/set";
  std::uint32_t ErrorCode{};
  String ApiPath;
};
struct OutputSystemDebugExceptionSet {};

struct InputSystemDebugExceptionSetAll {
  static constexpr auto Endpoint = "system/debug/exception/set_all";
  std::uint32_t ErrorCode{};
  String ApiPath;
};
struct OutputSystemDebugExceptionSetAll {};

struct InputSystemDebugNow {
  static constexpr auto Endpoint = "system/debug/now";
};
struct OutputSystemDebugNow {
  std::uint64_t NowDate{};
};

struct InputSystemDebugQuestDestructTimeClear {
  static constexpr auto Endpoint = "system/debug/quest_destruct_time/clear";
};
struct OutputSystemDebugQuestDestructTimeClear {};

struct InputSystemDebugQuestDestructTimeSet {
  static constexpr auto Endpoint = "system/debug/quest_destruct_time/set";
  std::uint64_t Time{};
};
struct OutputSystemDebugQuestDestructTimeSet {};

struct InputSystemDebugSleep {
  static constexpr auto Endpoint = "system/debug/sleep";
  std::uint32_t SleepSecond{};
};
struct OutputSystemDebugSleep {};

struct InputSystemDebugSleepRandom {
  static constexpr auto Endpoint = "system/debug/sleep_random";
  std::uint32_t SleepWeight{};
};
struct OutputSystemDebugSleepRandom {};

}  // namespace velden
