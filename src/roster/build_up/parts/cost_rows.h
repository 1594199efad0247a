// The rows for one material, in windows that ask whether the player will pay it.
#pragma once
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct CostRowOptions {
  bool opensDetails = false;
  bool mayBeNegative = false;  // what is left may be below zero
};

// The amount that is consumed, and what the player holds before and after.
class CostRow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/CostRow";
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, std::uint32_t beforeAmount,
           std::uint32_t afterAmount, CostRowOptions options = {});

 private:
  Part<RewardAmount> _rewardAmount{this, "_rewardAmount"};
  Part<TextElement> _nameText{this, "_nameText"};
  Part<TextElement> _beforeText{this, "_beforeText"}, _afterText{this, "_afterText"};
};

// Only the amount that is consumed.
class CostOnlyRow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/WholeCostRow";
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount);

 private:
  Part<AnyThumbnail> _itemThumbnail{this, "_itemThumb"};
  Part<TextElement> _nameText{this, "_nameText"}, _beforeText{this, "_beforeText"};
};

}  // namespace velden
