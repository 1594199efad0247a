#include "economy/shop/pouch_expansion_modal.h"

#include "economy/shop/shop_purchase_modals.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_common.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PouchExpansionModal, "AccessoryExpansionModalController")

namespace {
constexpr EnumShopCategory PouchShop = EnumShopCategory::ACCESSORY_POUCH_EXPANSION;
}

TaskOf<bool> PouchExpansionModal::Open(Ptr<GameObject> opener) {
  SubScreen<PouchExpansionModal> modal("UI/Accessory/Prefab/AccessoryExpansionModal", {.opener = opener});
  modal->StartTask(modal->LoadAndOpen());
  co_return co_await modal.Result();
}

Task PouchExpansionModal::LoadAndOpen() {
  TouchBlock block;
  BindLegalNotice(_legalNoticeButton);
  co_await NextFrame();  // the list gets its size
  ListOffers();
  if (ShopCommon::IsListOutdated(_itemList)) co_await ShopCommon::FetchShops(static_cast<std::uint32_t>(PouchShop));
  Redraw();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { Redraw(); }};
  OpenWith(Se::SND_SYSTEM_WINDOW_OPEN);
}

void PouchExpansionModal::ListOffers() const { ShopCommon::FillItemList(_itemList, PouchShop, ShopCommon::AllShopId); }

void PouchExpansionModal::Redraw() {
  _paidOrbs->ShowHeld(EnumItemType::ORB, ShopPrice::PaidOrbsId);
  _freeOrbs->ShowHeld(EnumItemType::ORB, ShopPrice::AnyOrbsId);
  _pouchCapacity->SetAccessoryCapacity(AccessoryCommon::GetAccessoryAmount(),
                                       AccessoryCommon::GetAccessoryPouchCapacity(), -1);

  ListOffers();
  _shopList->ClearRows();
  for (std::uint32_t index = 0; auto& item : _itemList)
    _shopList->AddRow({.index = index++,
                       .shopItem = item,
                       .showsTimeLeft = true,
                       .OnDetails = [](std::uint32_t) {},
                       .OnBuy = Guard(this, [this](std::uint32_t i) { OnConfirmButtonClicked(i); })});
  _shopList->Show(ShopMode::LIMITED, /*fromTop=*/false);
}

void PouchExpansionModal::OnConfirmButtonClicked(std::uint32_t index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  StartTask(Buy(_itemList[index]));
}

Task PouchExpansionModal::Buy(Ref<ShopItem> item) {
  if (ShopCommon::LacksOrbsFor(*item)) {
    if (!co_await ShopCommon::OfferOrbs(item->Price().IsPaidOrbs(), ShopCommon::OfferOf(*item))) co_return;
    co_await ShopCommon::ReloadResources();
    co_return Redraw();
  }
  SubScreen<ShopPurchaseConfirmModal> confirmation(ShopPurchaseConfirmModal::PREFAB);
  confirmation->Open("以下の商品を購入しますか？", item);
  if (co_await confirmation.Result()) *result = true;
}

const DoorWay pouchOffers(OpenPouchOffers, PouchExpansionModal::Open);

}  // namespace velden
