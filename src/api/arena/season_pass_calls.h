// The records of the calls of the arena's season pass.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;

struct InputSeasonPassInfo {
  static constexpr auto Endpoint = "season_pass/info";
  String PassId;
};
struct OutputSeasonPassInfo {
  std::uint32_t Level{};
  std::uint32_t Exp{};  // within the level
  bool IsPremium{};
};

struct InputSeasonPassPremiumBuy {
  static constexpr auto Endpoint = "season_pass/premium_buy";
  String PassId;
};
struct OutputSeasonPassPremiumBuy {
  Array<Ref<CommonAllItem>> ReceivedRewardsArray;
};

struct CommonSeasonPassRewards {
  std::uint32_t Level{};
  Array<Ref<CommonAllItem>> ItemsArray;
};

}  // namespace velden
