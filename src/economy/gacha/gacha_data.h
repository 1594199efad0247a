// What the gacha's model makes of a banner for its screens: draw options, featured riders and items, and rates.
#pragma once
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonGachaProbBonusItemDetail;
struct CommonGachaProbRarityDetail;

struct DrawOption {
  String _gachaId = "", _gachaParamId = "";
  String _gachaName = "", _buttonName = "";
  EnumItemType _paymentType{};
  String _paymentId = "";  // of orbs: "1" takes any, "2" only paid ones
  std::int32_t _price = 0, _zuvePoints = 0;
  std::int32_t _playedCount = 0, _limitCount = 0;  // a limit of 0: none
  bool _isAffordable = false;                      // the screens set it
  bool _hasDrawsLeft = false;
  String _commentText = "";    // the servers' comment
  String _limitText = "";      // "3回限定！"
  String _remainingText = "";  // "残り2回"
  TimeWindow _term = {};       // of its banner
};

struct FeaturedRider {
  bool isPickup = false;  // its rate is raised; false: it is only featured
  String riderId;
};
struct FeaturedRiders {  // a row of a list
  List<FeaturedRider> Riders;
};

struct GachaBonusItem {
  EnumItemType ItemType{};
  String ItemId;
};
// Formerly GachaBounsInfo.
struct GachaBonusItems {  // a row of a list
  List<GachaBonusItem> Items;
};

struct RateTable {
  String _gachaId, _gachaParamId, _lotTableId;
  String _tabName, _messageText;
  Array<Ref<CommonGachaProbRarityDetail>> _rarityDetailArray;
};
struct BonusFrame {
  std::uint32_t FrameIndex = 0;
  String MessageText;
  Array<Ref<CommonGachaProbBonusItemDetail>> ItemsArray;
};
struct OptionRates {
  String GachaId, GachaParamId, TabName;
  List<RateTable> Tables = List<RateTable>::Empty();
  List<BonusFrame> BonusFrames = List<BonusFrame>::Empty();
};

}  // namespace velden
