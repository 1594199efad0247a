#include "economy/shop/pouch_expansion_modal.h"

#include "api/shop/shop.h"
#include "economy/shop/shop_purchase_modals.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_common.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(AccessoryExpansionModalController)

namespace {
constexpr EnumShopCategory PouchShop = EnumShopCategory::ACCESSORY_POUCH_EXPANSION;
}

Task AccessoryExpansionModalController::Open(Action<> onExpansionAction) {
  SubScreen<AccessoryExpansionModalController> modal("UI/Accessory/Prefab/AccessoryExpansionModal");
  modal->OnExpansionAction = onExpansionAction;
  modal->StartTask(modal->WaitDispDone());
  co_await modal.Closed();
}

Task AccessoryExpansionModalController::WaitDispDone() {
  TouchBlock block;
  BindSpecifiedCommercial(_btnSpecifiedCommercial);
  co_await NextFrame();  // the list gets its size
  GenerateList();
  if (ShopCommon::CheckListResetData(_itemList))
    co_await ShopCommon::ShopListRequest(this, static_cast<std::uint32_t>(PouchShop));
  OnRefreshDisplay();
  _belongings = {VeldenManager::state->onBelongings, [this] { OnRefreshDisplay(); }};
  OpenWith(Se::SND_SYSTEM_WINDOW_OPEN);
}

void AccessoryExpansionModalController::GenerateList() const {
  ShopCommon::SetShopItemList(_itemList, PouchShop, ShopCommon::ALL_SHOP_ID);
}

void AccessoryExpansionModalController::OnRefreshDisplay() {
  auto showOrbs = [](const ShopMaterial& row, const String& id) {
    row.Show();
    row.Set(EnumItemType::ORB, id,
            static_cast<std::int32_t>(ShopCommon::GetUserMaterialCount(EnumItemType::ORB, id, /*isAllOrbs=*/false)),
            "");
  };
  showOrbs(*_paidOrbs, ShopConsumeItem::PaidOrbsId);
  showOrbs(*_freeOrbs, ShopConsumeItem::AnyOrbsId);
  _accessoryPouchCapacityController->SetAccessoryCapacity(AccessoryCommon::GetAccessoryAmount(),
                                                          AccessoryCommon::GetAccessoryPouchCapacity(), -1);

  GenerateList();
  _shopList->ClearInfo();
  for (std::uint32_t idx = 0; auto& item : _itemList)
    _shopList->AddInfo(
        {.idx = idx++,
         .shopItem = item,
         .remainingTime = true,
         .OnItemDetailButtonClickAction = [](std::uint32_t) {},
         .OnItemBuyButtonClickAction = Guard(this, [this](std::uint32_t i) { OnConfirmButtonClicked(i); })});
  _shopList->UpdateView(ShopCommon::SHOP_MODE::LIMITED, /*isScrollPosRest=*/false);
}

void AccessoryExpansionModalController::OnConfirmButtonClicked(std::uint32_t idx) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (ShopCommon::CheckBeforeOrbBuy(this, *_itemList[idx], [this] { OpenOrbShop(); })) return;
  StartTask(Buy(_itemList[idx]));
}

Task AccessoryExpansionModalController::Buy(Ref<ShopItem> item) {
  SubScreen<ShopPurchaseConfirmationModalController> confirmation(ShopPurchaseConfirmationModalController::PREFAB);
  confirmation->Set("以下の商品を購入しますか？", item);
  if (co_await confirmation.Result() && OnExpansionAction) std::exchange(OnExpansionAction, nullptr)();
}

void AccessoryExpansionModalController::OpenOrbShop() {
  StartTask(
      ShopCommon::CreateDialog(ShopCommon::SHOP_MODE::LUXURY,
                               {.OnDestroyActionCallBack = Guard(this, [this] { StartTask(ReloadOrbBuyCallBack()); }),
                                .shopCategoryId = EnumShopCategory::LUXURY,
                                .shopId = ShopCommon::ALL_SHOP_ID}));
}

Task AccessoryExpansionModalController::ReloadOrbBuyCallBack() {
  co_await ShopCommon::ReloadResources(this);
  OnRefreshDisplay();
}

const DoorWay pouchOffers(OpenPouchOffers, AccessoryExpansionModalController::Open);

}  // namespace velden
