// The records of the servers' developer calls for missions.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonDebugSerialCodeCount {
  std::uint32_t Max{};
  std::uint32_t Now{};
};

struct InputGameMissionDebugAddSerialCode {
  static constexpr auto Endpoint = "game_mission/debug/add_serial_code";
  String SerialCodeId;
  std::uint32_t Count{};
  bool IsTrackingCode{};
};
struct OutputGameMissionDebugAddSerialCode {
  Ref<CommonDebugSerialCodeCount> Result;
};

struct InputGameMissionDebugAllClear {
  static constexpr auto Endpoint = "game_mission/debug/all_clear";
  std::uint32_t GameMissionType{};
};
struct OutputGameMissionDebugAllClear {};

struct InputGameMissionDebugBeforeClear {
  static constexpr auto Endpoint = "game_mission/debug/before_clear";
  std::uint32_t GameMissionType{};
};
struct OutputGameMissionDebugBeforeClear {};

struct InputGameMissionDebugDeleteLog {
  static constexpr auto Endpoint = "game_mission/debug/delete_log";
  std::uint32_t GameMissionType{};
};
struct OutputGameMissionDebugDeleteLog {};

struct InputGameMissionDebugSelectClear {
  static constexpr auto Endpoint = "game_mission/debug/select_clear";
  std::uint32_t GameMissionType{};
  std::uint32_t StartRecordSerialNo{};
  std::uint32_t EndRecordSerialNo{};
};
struct OutputGameMissionDebugSelectClear {};

}  // namespace velden
