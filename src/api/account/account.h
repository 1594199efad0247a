// The player's account: to register, to log in, to take it to another device.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease;
struct CommonCombatPowerGroupRankingInfo;
struct CommonUserWarning;

struct InputUserLogin {
  static constexpr auto Endpoint = "user/login";
  String UserId;
  String Password;
  String Gpu;
};
struct OutputUserLogin {
  String AccessToken;
  String UserId;
  String GameId;
  String PlayerName;
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  std::uint32_t TutorialStep{};
  Array<std::uint32_t> CompletedOperationsArray;  // of the tutorial
  Array<Ref<CommonUserWarning>> WarningsArray;
  Ref<CommonCombatPowerGroupRankingInfo> GroupRankingInfo;
  bool ShowsSpecialBanners{};  // on the home screen
  bool IsPushTopicDivided{};   // there is a push topic for each last character of user ids
};

struct InputUserRegister {
  static constexpr auto Endpoint = "user/register";
  String Gpu;
};
struct OutputUserRegister {
  String UserId;
  String Password;
};

// The player chooses a password and gets a code; with both he takes the account over on another device.
struct InputUserMigrationCreate {
  static constexpr auto Endpoint = "user/migration/create";
  String Password;
};
struct OutputUserMigrationCreate {
  String MigrationCode;
};

struct InputUserMigrationExecute {
  static constexpr auto Endpoint = "user/migration/execute";
  String Password;
  String MigrationCode;
  String Gpu;
};
struct OutputUserMigrationExecute {
  String UserId;
  String Password;
};

struct InputUserTermsOfServiceCheck {
  static constexpr auto Endpoint = "user/terms_of_service_check";
};
struct OutputUserTermsOfServiceCheck {};

struct InputUserTermsOfServiceUpdate {
  static constexpr auto Endpoint = "user/terms_of_service_update";
};
struct OutputUserTermsOfServiceUpdate {};

struct CommonUserWarning {  // a warning, shown after the login
  String Id;
  String Title;
  String Body;
};
struct InputUserMessageRead {
  static constexpr auto Endpoint = "user/message/read";
  Array<String> MessageIdsArray;
};
struct OutputUserMessageRead {};

struct InputUserSessionExtend {
  static constexpr auto Endpoint = "user/session/extend";
};
struct OutputUserSessionExtend {
  String RefreshedToken;
  String RefreshedKpiToken;
  std::uint64_t RefreshedExpiredAt{};
  std::uint64_t RefreshedKpiExpiredAt{};
};

}  // namespace velden
