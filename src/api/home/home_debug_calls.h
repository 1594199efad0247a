// The records of the servers' developer calls for login bonuses, special passes and announcements.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputLoginBonusDebugChangeReceiveCountAndDate {
  static constexpr auto Endpoint = "login_bonus/debug/change_receive_count_and_date";
  std::uint32_t CategoryId{};
  String Id;
  std::uint32_t Day{};
};
struct OutputLoginBonusDebugChangeReceiveCountAndDate {};

struct InputLoginBonusDebugDeleteReceiveHistoryAll {
  static constexpr auto Endpoint = "login_bonus/debug/delete_receive_history_all";
};
struct OutputLoginBonusDebugDeleteReceiveHistoryAll {};

struct InputSpecialPassDebugAdd {
  static constexpr auto Endpoint = "special_pass/debug/add";
  String SpecialPassId;
  std::uint64_t StartAt{};
};
struct OutputSpecialPassDebugAdd {};

struct InputSpecialPassDebugDelete {
  static constexpr auto Endpoint = "special_pass/debug/delete";
  String SpecialPassId;
};
struct OutputSpecialPassDebugDelete {};

struct InputHomeDebugAddOfferWall {
  static constexpr auto Endpoint = "home/debug/add_offer_wall";
};
struct OutputHomeDebugAddOfferWall {};

struct InputHomeDebugClearOfferWallRead {
  static constexpr auto Endpoint = "home/debug/clear_offer_wall_read";
};
struct OutputHomeDebugClearOfferWallRead {};

struct InputHomeDebugDeleteOfferWall {
  static constexpr auto Endpoint = "home/debug/delete_offer_wall";
};
struct OutputHomeDebugDeleteOfferWall {};

}  // namespace velden
