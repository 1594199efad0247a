// What the gacha's model tells its screens about a banner: draw options, featured riders and items, and rates.
#pragma once
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonGachaBonusRate;
struct CommonGachaRarityRates;

struct DrawOption {
  String gachaId = "", gachaParamId = "";
  String gachaName = "", buttonName = "";
  EnumItemType paymentType{};
  String paymentId = "";  // for orbs, one of ShopPrice
  std::int32_t price = 0, zuvePoints = 0;
  std::int32_t playedCount = 0, limitCount = 0;  // a limit of 0: no limit
  bool isAffordable = false;                     // set by the screens
  bool hasDrawsLeft = false;
  String commentText = "";    // the servers' comment
  String limitText = "";      // "3回限定！"
  String remainingText = "";  // "残り2回"
  TimeWindow term = {};       // when its banner is open
};

struct FeaturedRider {
  bool isPickup = false;  // its rate is raised; false: it is only featured
  String riderId;
};
struct FeaturedRiders {  // a row of a list
  List<FeaturedRider> riders;
};

struct GachaBonusItem {
  EnumItemType itemType{};
  String itemId;
};
struct GachaBonusItems {  // a row of a list
  List<GachaBonusItem> items;
};

struct RateTable {
  String gachaId, gachaParamId, lotTableId;
  String tabName, messageText;
  Array<Ref<CommonGachaRarityRates>> rarityDetailArray;
};
struct BonusFrame {
  std::uint32_t frameIndex = 0;
  String messageText;
  Array<Ref<CommonGachaBonusRate>> items;
};
struct OptionRates {
  String gachaId, gachaParamId, tabName;
  List<RateTable> tables = List<RateTable>::Empty();
  List<BonusFrame> bonusFrames = List<BonusFrame>::Empty();
};

}  // namespace velden
