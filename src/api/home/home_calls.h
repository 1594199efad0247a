// The records of the calls of login bonuses, special passes, the home screen and its announcements.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonLoginBonusReceivedInfo;
struct CommonActiveSpecialPass;
struct CommonSpecialPassEffects;
struct CommonSpecialPassOnSale;
struct CommonHomeBackground;
struct CommonAnnouncement;

struct InputLoginBonusReceive {
  static constexpr auto Endpoint = "login_bonus/receive";
};
struct OutputLoginBonusReceive {
  Ref<CommonLoginBonusReceivedInfo> Info;
};

struct InputSpecialPassInfo {
  static constexpr auto Endpoint = "special_pass/info";
  static constexpr bool HasNoBody = true;
};
struct OutputSpecialPassInfo {
  Array<Ref<CommonActiveSpecialPass>> ActiveSpecialPassesArray;
  Array<Ref<CommonSpecialPassOnSale>> OnSaleSpecialPassesArray;
  Ref<CommonSpecialPassEffects> SpecialPassEffects;
};

struct InputSpecialPassBuy {
  static constexpr auto Endpoint = "special_pass/buy";
  String SpecialPassId;
};
struct OutputSpecialPassBuy {};

struct InputHomeBackgroundSchedule {
  static constexpr auto Endpoint = "home/background_schedule";
};
struct OutputHomeBackgroundSchedule {
  Array<Ref<CommonHomeBackground>> ScheduleArray;
};

struct InputHomeBannerReward {
  static constexpr auto Endpoint = "home/banner_reward";
  String BannerId;
};
struct OutputHomeBannerReward {};

struct InputOfferWallList {
  static constexpr auto Endpoint = "offer_wall/list";
};
struct OutputOfferWallList {
  Array<Ref<CommonAnnouncement>> ScheduleArray;
};

struct InputOfferWallRead {
  static constexpr auto Endpoint = "offer_wall/read";
  String AnnouncementId;
  String FollowedPath;  // empty: closed without following a link
  std::uint32_t ViewTimeSeconds{};
};
struct OutputOfferWallRead {};

struct InputContentView {
  static constexpr auto Endpoint = "content/view";
  String ContentReleaseId;
  std::uint32_t ViewRelease{};  // 0: unseen, 1: announced, 2: explained
};
struct OutputContentView {};

}  // namespace velden
