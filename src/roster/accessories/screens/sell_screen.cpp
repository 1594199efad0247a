#include "roster/accessories/screens/sell_screen.h"

#include "frame/popups/questions.h"
#include "master/enums/items.h"
#include "master/system/constants.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/modals/confirm_modals.h"
#include "sound/se.h"
#include "state/holdings.h"

namespace velden {

VELDEN_COMPONENT(AccessorySellScreen, "AccessorySellController")

Task AccessorySellScreen::Open(Ptr<GameObject> opener) {
  SubScreen<AccessorySellScreen> screen("UI/Accessory/Prefab/AccessorySell", {.opener = opener});
  screen->Init();
  co_await screen.Closed();
}

void AccessorySellScreen::Init() {
  _materialLimit = static_cast<std::int32_t>(ConstantOf(EnumDefine::ACCESSORY_SELL_MAX));
  auto roomFor = [this](const AccessoryMaterial& item) { return _picker->materials().RoomFor(item, _materialLimit); };
  _picker->Init({.menuType = AccessoryMenu::SELL,
                 .itemTypes = {EnumItemType::ACCESSORY_LEVEL_UP_ITEM, EnumItemType::ACCESSORY_PASSIVE_CHANGE},
                 .AddableAmount = roomFor,
                 .IsFull = [this] { return _picker->materials().ChosenCount() >= _materialLimit; },
                 .OnChanged = [this] { ShowChoice(); }},
                AccessoryMaterialPicker::TabMode::ACCESSORY);
  OnClick(_sellButton, &AccessorySellScreen::OnSellButtonClicked);
}

void AccessorySellScreen::ShowChoice() const {
  const AccessoryMaterials& materials = _picker->materials();
  _accessoryCounts->ShowCounts(/*chosen=*/true,
                               /*held=*/_picker->tabMode() == AccessoryMaterialPicker::TabMode::ACCESSORY);
  _accessoryCounts->ShowChosenCount(materials.ChosenCount(), _materialLimit);
  _accessoryCounts->ShowPouch();
  _saleKurel->Set(EnumItemType::CURRENCY, Holdings::KurelId(), static_cast<std::int32_t>(materials.SalePrice()),
                  /*showsType=*/false);
  _sellButton->interactable = materials.ChosenCount() > 0;
}

Task AccessorySellScreen::OnSellButtonClicked() {
  using Modal = AccessorySellConfirmModal;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await AnswerOf<Modal>(Modal::PREFAB, _picker->materials())) co_return;
  if (_picker->materials().HasEquipped() &&
      !co_await AskYesNo("確認", "装備中の装飾品が含まれています。\n売却してよろしいですか？"))
    co_return;
  bool isAnswered = co_await AccessoryActions::Sell(_picker->materials());
  if (!isAnswered && _picker->materials().AreHeld()) co_return;
  _picker->Refill();
  co_await TellAndWait("装飾品売却", "売却しました。", Se::SND_SYSTEM_CANCEL,
                       {.okText = "閉じる", .openSe = Se::SND_SYSTEM_MONEY});
}

}  // namespace velden
