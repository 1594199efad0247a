// What the home and title screens ask for: login bonuses, passes, backgrounds, announcements, banners.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonAllItem;

struct CommonLoginBonusInfo {
  std::uint32_t CategoryId{};  // EnumLoginBonusCategory
  String Id;
  std::uint32_t Day{};
  Array<Ref<CommonAllItem>> ReceiveItemsArray;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
};

struct CommonLoginBonusReceivedInfo {
  Array<Ref<CommonLoginBonusInfo>> ReceivedListArray;
  Array<Ref<CommonLoginBonusInfo>> ExpiredListArray;
};

struct CommonActiveSpecialPass {
  String SpecialPassId;
  std::uint64_t End{};
};

struct CommonSpecialPassOnSale {
  String SpecialPassId;
  std::uint32_t Stock{};
  bool IsStockLimited{};
  bool CanBuy{};
  std::uint64_t StartAt{};
  std::uint64_t EndAt{};
  std::uint32_t DaysUntilBuyable{};
};

struct CommonSpecialPassEffects {
  std::uint32_t RewardRate{};
  std::uint32_t ProficiencyRate{};
  std::uint32_t ZuvePointDiscountRate{};
  std::uint32_t MaxSkipCount{};
  bool HasUnlimitedSkips{};
  std::uint64_t UnlimitedUntil{};
};

struct CommonHomeBackground {
  String MasterResourceHomeBackgroundId;
  String BackgroundMusic;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
};

VELDEN_ENUM(EnumAnnouncementPlace, NONE, HOME, SHOP, MAX)

struct CommonAnnouncement {
  String AnnouncementId;
  std::uint32_t DisplayPlace{};  // EnumAnnouncementPlace
  String Title;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  std::uint32_t Priority{};  // the highest first
  String RedirectPath;
};

struct CommonTitleBanner {
  std::int32_t TitleBannerId{};
  String ResourcePath;
  String Url;
};
struct InputTitleBannerExternalLink {
  static constexpr auto Endpoint = "title/banner/external_link";
};
struct OutputTitleBannerExternalLink {
  Array<Ref<CommonTitleBanner>> BannerListArray;
};

}  // namespace velden
