// A material in a window that confirms what it costs.
#pragma once
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct CostRowOptions {
  bool showsTimesSign = true, opensDetails = false;
  bool mayBeNegative = false;  // what is left may be below zero
};

// What is consumed of it, and what the player holds before and after. Formerly Package097Controller.
class CostRow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/CostRow";
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, std::uint32_t beforeAmount,
           std::uint32_t afterAmount, CostRowOptions options = {});

 private:
  Layout<RewardAmount> _rewardAmount{this, "_rewardAmount"};
  Layout<TextElement> _nameText{this, "_nameText"};
  Layout<TextElement> _beforeText{this, "_beforeText"}, _afterText{this, "_afterText"};
};

// Only what is consumed of it. Formerly Package097AccessoryController.
class WholeCostRow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/WholeCostRow";
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount);

 private:
  Layout<AnyThumbnailController> _itemThumb{this, "_itemThumb"};
  Layout<TextElement> _nameText{this, "_nameText"}, _beforeText{this, "_beforeText"};
};

}  // namespace velden
