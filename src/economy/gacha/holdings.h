// What the player holds of that which draws cost.
#pragma once
#include <vector>

#include "economy/gacha/gacha_data.h"

namespace velden {

class HeldAmount;
template <class T>
class Layouts;

inline constexpr auto UnsupportedPaymentWarning = "指定アイテムタイプの読み込みが対応していません";

std::int64_t OrbsFor(const String& paymentId);  // that can pay it: "1" is paid with any orbs, "2" with paid ones only
std::int64_t HeldFor(EnumItemType paymentType, const String& paymentId);  // the same of tickets too

struct GachaHolding {
  EnumItemType _itemType{};
  String _itemId;
  std::int32_t _amount = 0;
};

// Of all that these options spend, each once. Paid orbs stand before free ones.
std::vector<GachaHolding> HoldingsFor(const List<Ref<DrawOption>>& options);
void ShowHoldings(const Layouts<HeldAmount>& displays, const std::vector<GachaHolding>& holdings);

}  // namespace velden
