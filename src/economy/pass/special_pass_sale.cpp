#include "economy/pass/special_pass_sale.h"

#include "economy/pass/special_passes_modal.h"
#include "economy/shop/shop_common.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"

namespace velden {
Task OpenSpecialPassSale() {
  SubScreen<SpecialPassesModal> modal(SpecialPassesModal::PREFAB);
  modal->Open();
  co_await modal.Closed();
}

std::uint32_t OrbsFor(const MasterSpecialPassPassRecord& pass) {
  return ShopCommon::HeldCount(EnumItemType::ORB, ToText(pass.PaymentId), /*countsAllOrbs=*/true);
}

}  // namespace velden
