#include "economy/zuve/zuve_point_expiry_modals.h"

#include "economy/shop/shop_common.h"
#include "frame/screens/ui_utility.h"
#include "net/home_transitions.h"
#include "net/log_request.h"

namespace velden {

VELDEN_COMPONENT(ExpiringZuvePointsModal, "ZuveLimitedTimePointModalController")
VELDEN_COMPONENT(ZuvePointExpiryWarningModal, "ZuvePointTimeLimitModalController")

Task OpenZuveExchange() {
  UiUtility::LogWayFromHome(WayFromHome::ZUVE_POINT_EXCHANGE);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  return ShopCommon::OpenShop(ShopMode::ZUVE);
}

void ExpiringZuvePointsModal::Open() {
  if (ZuvePointExpiry::Pools pools = ZuvePointCommon::GetPools(); !pools.IsNull())
    for (auto& pool : pools)
      if (ZuvePointCommon::IsLimited(pool->ZuvePointId) && pool->Amount)
        _rowTemplate.Create(_content.get())->Set(*pool);
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

void ZuvePointExpiryWarningModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_button, &ZuvePointExpiryWarningModal::OnExchangeButtonClicked);
}

Task ZuvePointExpiryWarningModal::OnExchangeButtonClicked() {
  co_await OpenZuveExchange();
  CloseByItself();
}

void ZuvePointExpiryWarningModal::Open(const ZuvePointExpiry::Pools& pools) {
  for (int i = 0; i < MostPools; ++i) {
    _rows[i]->gameObject().SetActive(i < pools.Count());
    if (i < pools.Count()) _rows[i]->Set(*pools[i], /*dateSuffix=*/"");
  }
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden
