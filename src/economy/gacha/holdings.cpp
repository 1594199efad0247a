#include "economy/gacha/holdings.h"

#include <algorithm>

#include "engine/objects/log.h"
#include "master/enums/items.h"
#include "roster/views/parts/amounts.h"
#include "state/economy/shop_item.h"
#include "state/holdings.h"

namespace velden {

std::int64_t HeldFor(EnumItemType paymentType, const String& paymentId) {
  return paymentType == EnumItemType::ORB ? Holdings::OrbsFor(paymentId)
                                          : Holdings::GetItemAmount(paymentType, paymentId);
}

std::vector<GachaHolding> HoldingsFor(const List<Ref<DrawOption>>& options) {
  using enum EnumItemType;
  std::vector<GachaHolding> holdings;
  auto add = [&](EnumItemType type, const String& id, std::int32_t amount) {
    auto isSame = [&](const GachaHolding& held) { return held.itemType == type && held.itemId == id; };
    if (std::ranges::none_of(holdings, isSame)) holdings.push_back({type, id, amount});
  };
  for (auto& option : options) {
    const String& id = option->paymentId;
    if (option->paymentType == GACHA_TICKET) {
      add(GACHA_TICKET, id, Holdings::GetItemAmount(GACHA_TICKET, id));
    } else if (option->paymentType == ORB) {
      bool takesAny = id == ShopPrice::AnyOrbsId;
      if (takesAny || id == ShopPrice::PaidOrbsId) add(ORB, ShopPrice::PaidOrbsId, Holdings::PaidOrbs());
      if (takesAny) add(ORB, ShopPrice::AnyOrbsId, Holdings::FreeOrbs());
    } else {
      Log::Warning(UnsupportedPaymentWarning);
    }
  }
  return holdings;
}

void ShowHoldings(const PartList<HeldAmount>& displays, const std::vector<GachaHolding>& holdings) {
  for (int i = 0; i < displays.Count(); ++i) {
    displays[i]->SetActive(i < std::ssize(holdings));
    if (i >= std::ssize(holdings)) continue;
    displays[i]->Set(holdings[i].itemType, holdings[i].itemId, holdings[i].amount, /*showsType=*/true);
  }
}

}  // namespace velden
