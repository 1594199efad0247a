#include "economy/pass/special_pass_seller.h"

#include "api/home/home.h"
#include "economy/pass/special_pass_purchase_modals.h"
#include "economy/shop/shop_common.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"
#include "master/rows_or_none.h"
#include "state/economy/shop_item.h"
#include "state/economy/special_pass_common.h"
#include "state/velden_manager.h"

namespace velden {

void SpecialPassSeller::Initialize() {
  ShopModal::Initialize();
  OnClick(_howToButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::SPECIAL_PASS);
  });
}

void SpecialPassSeller::OnModalOpenAction() {
  ShopModal::OnModalOpenAction();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { ShowOffers(); }};
}

bool SpecialPassSeller::TakesFreeOrbs(const CommonSpecialPassOnSale& sale) {
  auto pass = RowOf<MasterSpecialPassPass>(sale.SpecialPassId);
  return pass && static_cast<EnumOrbType>(pass->PaymentId) == EnumOrbType::FREE;
}

void SpecialPassSeller::ShowOrbs(bool withFreeOrbs) const {
  _firstCurrency->ShowHeld(EnumItemType::ORB, ShopPrice::PaidOrbsId);
  if (withFreeOrbs)
    _secondCurrency->ShowHeld(EnumItemType::ORB, ShopPrice::AnyOrbsId);
  else
    _secondCurrency->Hide();
}

Action<> SpecialPassSeller::PurchaseActionOf(const Ref<CommonSpecialPassOnSale>& sale) {
  return Guard(this, [this, sale] { StartTask(Sell(sale)); });
}

Task SpecialPassSeller::Sell(Ref<CommonSpecialPassOnSale> sale) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto pass = MasterSpecialPassPass::Instance().Find(sale->SpecialPassId);
  if (!pass) co_return;
  ShopItem priced;
  priced.PriceRows.Add(New<ShopPrice>(EnumItemType::ORB, ToText(pass->PaymentId), pass->OrbPrice));
  if (ShopCommon::LacksOrbsFor(priced)) {
    if (co_await ShopCommon::OfferOrbs(priced.Price().IsPaidOrbs(),
                                       Offer{.window = SpecialPassCommon::SaleWindowOf(pass->Id)}))
      ShowOffers();
    co_return;
  }

  SubScreen<SpecialPassPurchaseModal> question(SpecialPassPurchaseModal::PREFAB);
  question->Open(pass);
  if (!co_await question.Result()) co_return;
  *result = true;
  OnSold();
}

Task SpecialPassSeller::OpenOrbShop() {
  co_await ShopCommon::OpenShop(ShopMode::LUXURY);
  ShowOffers();
}

}  // namespace velden
