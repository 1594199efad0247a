// The orbs and tickets with which the player pays for draws.
#pragma once
#include <vector>

#include "economy/gacha/gacha_data.h"

namespace velden {

class HeldAmount;
template <class T>
class PartList;

inline constexpr auto UnsupportedPaymentWarning = "指定アイテムタイプの読み込みが対応していません";

std::int64_t HeldFor(EnumItemType paymentType, const String& paymentId);  // orbs or tickets that can pay for it

struct GachaHolding {
  EnumItemType itemType{};
  String itemId;
  std::int32_t amount = 0;
};

// What the player holds of everything that these options cost, each listed once. Paid orbs come before free ones.
std::vector<GachaHolding> HoldingsFor(const List<Ref<DrawOption>>& options);
void ShowHoldings(const PartList<HeldAmount>& displays, const std::vector<GachaHolding>& holdings);

}  // namespace velden
