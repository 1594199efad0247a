// The records of the servers' developer calls that make, change and copy players.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputUserDebugConvenientExecution {
  static constexpr auto Endpoint = "user/debug/convenient_execution";
};
struct OutputUserDebugConvenientExecution {};

struct InputUserDebugCreateDummy {
  static constexpr auto Endpoint = "user/debug/create_dummy";
  std::uint32_t Amount{};
  std::uint32_t SleepMs{};
  Array<String> RidersArray;
};
struct OutputUserDebugCreateDummy {};

struct InputUserDebugCreateDummyDetail {
  static constexpr auto Endpoint = "user/debug/create_dummy_detail";
  std::uint32_t MaxTotalCombatPower{};
  String Comment;
  String Name;
  Array<String> RidersArray;
};
struct OutputUserDebugCreateDummyDetail {
  String UserId;
  String Password;
};

struct InputUserDebugGetCreateDate {
  static constexpr auto Endpoint = "user/debug/get_create_date";
};
struct OutputUserDebugGetCreateDate {
  std::uint64_t CreateAt{};
};

struct InputUserDebugGetFromGameId {
  static constexpr auto Endpoint = "user/debug/get_from_game_id";
  String GameId;
};
struct OutputUserDebugGetFromGameId {
  String UserId;
};

struct InputUserDebugLevelSet {
  static constexpr auto Endpoint = "user/debug/level_set";
  std::uint32_t SetLevel{};
  std::uint32_t IsAtEdgeOfLevel{};
};
struct OutputUserDebugLevelSet {};

struct InputUserDebugProductionUserDataCopy {
  static constexpr auto Endpoint = "user/debug/production_user_data_copy";
  String TargetGameId;
};
struct OutputUserDebugProductionUserDataCopy {};

struct InputUserDebugSetCreateDate {
  static constexpr auto Endpoint = "user/debug/set_create_date";
  std::uint64_t CreateAt{};
};
struct OutputUserDebugSetCreateDate {};

struct InputUserDebugStaminaSet {
  static constexpr auto Endpoint = "user/debug/stamina_set";
  std::uint32_t SetValue{};
};
struct OutputUserDebugStaminaSet {
  std::uint32_t Stamina{};
  std::uint32_t StaminaMax{};
  std::uint64_t StaminaLastRecoverTime{};
};

struct InputUserDebugUserDataSync {
  static constexpr auto Endpoint = "user/debug/user_data_sync";
  String TargetGameId;
  String MiddlewarePrefix;
};
struct OutputUserDebugUserDataSync {};

}  // namespace velden
