#include "economy/gacha/holdings.h"

#include <algorithm>

#include "master/enums/items.h"
#include "roster/views/parts/amounts.h"
#include "state/belongings.h"

namespace velden {

std::int64_t OrbsFor(const String& paymentId) { return paymentId == "1" ? Stock::AllOrbs() : Stock::PaidOrbs(); }

std::int64_t HeldFor(EnumItemType paymentType, const String& paymentId) {
  return paymentType == EnumItemType::ORB ? OrbsFor(paymentId) : Stock::GetItemAmount(paymentType, paymentId);
}

std::vector<GachaHolding> HoldingsFor(const List<Ref<DrawOption>>& options) {
  using enum EnumItemType;
  std::vector<GachaHolding> holdings;
  auto add = [&](EnumItemType type, const String& id, std::int32_t amount) {
    auto isSame = [&](const GachaHolding& held) { return held._itemType == type && held._itemId == id; };
    if (std::ranges::none_of(holdings, isSame)) holdings.push_back({type, id, amount});
  };
  for (auto& option : options) {
    const String& id = option->_paymentId;
    if (option->_paymentType == GACHA_TICKET) {
      add(GACHA_TICKET, id, Stock::GetItemAmount(GACHA_TICKET, id));
    } else if (option->_paymentType == ORB) {
      if (id == "1" || id == "2") add(ORB, "2", Stock::PaidOrbs());
      if (id == "1") add(ORB, "1", Stock::FreeOrbs());
    } else {
      Log::Warning(UnsupportedPaymentWarning);
    }
  }
  return holdings;
}

void ShowHoldings(const Layouts<HeldAmount>& displays, const std::vector<GachaHolding>& holdings) {
  for (int i = 0; i < displays.Count(); ++i) {
    displays[i]->SetActive(i < std::ssize(holdings));
    if (i >= std::ssize(holdings)) continue;
    displays[i]->Set(holdings[i]._itemType, holdings[i]._itemId, holdings[i]._amount, /*showsType=*/true);
  }
}

}  // namespace velden
