// The scene "Shop" and its top: six doors, each with a mark for what is new behind it.
#include "api/home/home.h"
#include "economy/exchange/exchange_list.h"
#include "economy/exchange/gem_menu.h"
#include "economy/offer_wall_notice.h"
#include "economy/shop/parts/shop_doors.h"
#include "economy/shop/shop_main_modal.h"
#include "economy/shop/shop_state_manager.h"
#include "frame/kit/each_second.h"
#include "frame/menu/header.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/fade.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "net/log_request.h"
#include "net/shop_transitions.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class ShopTopController : public VeldenBaseController {
 public:
  void Set();
  void ForcedShopDisp() {
    StartTask(gameObject().GetOrAdd<OfferWallNotice>()->RequestOfferWall(EnumOfferWallDisplayLocationType::SHOP));
  }

 private:
  using SHOP_MODE = ShopCommon::SHOP_MODE;
  using Transition = LogRequest::SHOP_TRANSITION;
  enum BUTTON_TYPE { ORB, LUXURY, LIMITED, EXCHANGE, ZUVE, GEM, BUTTON_MAX };
  struct Door {
    SHOP_MODE mode;
    EnumShopCategory category;
    Transition transition;
  };
  static constexpr Door Doors[BUTTON_MAX] = {
      {SHOP_MODE::ORB, EnumShopCategory::ORB, Transition::ORB},
      {SHOP_MODE::LUXURY, EnumShopCategory::LUXURY, Transition::LUXURY},
      {SHOP_MODE::LIMITED, EnumShopCategory::DAILY, Transition::LIMITED},
      {SHOP_MODE::EXCHANGE, EnumShopCategory::EXCHANGE, Transition::EXCHANGE},
      {SHOP_MODE::ZUVE, EnumShopCategory::ZUVE, Transition::ZUVE},
      {SHOP_MODE::GEM, EnumShopCategory::GEM_MEDAL, Transition::GEM},
  };

  Task WaitLoad();
  void RefreshNewState();
  void OnButtonClick(std::uint32_t idx);
  Task OpenMainModal(std::uint32_t idx);
  template <class Screen>
  Task OpenScreen(std::uint32_t idx);

  Layout<GameObject> _visiblePart{this, "_visiblePart"}, _lvupCanReceiveObject{this, "_lvupCanReceiveObject"};
  Layouts<ShopMenuButton> _itemButtonList{this, "_itemButtonList", BUTTON_MAX};
  Array<Ref<Sprite>> _buttonIconSpriteList;  // each heads the corner that its button opens
  Started _openScreen;
};
VELDEN_COMPONENT(ShopTopController)

void ShopTopController::Set() {
  PlaySe(Se::SND_SYSTEM_LB_SHOP_OPEN);
  StartTask(WaitLoad());
  if (!IsInTutorial()) ForcedShopDisp();
}

Task ShopTopController::WaitLoad() {
  Get<CanvasGroup>()->alpha = 0;
  auto icons = List<String>::Empty();
  for (const Door& door : Doors) icons.Add(ShopMainModalController::IconOf(door.mode));
  _buttonIconSpriteList = co_await ResourceLoading::LoadSprites(this, icons);
  for (std::uint32_t idx = 0; idx < BUTTON_MAX; ++idx) {
    ShopMenuButton& button = *_itemButtonList[static_cast<int>(idx)];
    button.OnButtonClickAction = Guard(this, [this](std::uint32_t door) { OnButtonClick(door); });
    button.Set(idx, ShopMainModalController::TitleOf(Doors[idx].mode), {});
  }
  EachSecond(*this, [this] { RefreshNewState(); });  // a notice's window sells as well, and days turn
  Get<CanvasGroup>()->alpha = 1;
}

void ShopTopController::RefreshNewState() {
  using Category = EnumShopCategory;
  auto isNew = [](Category category, const String& shopId = ShopCommon::ALL_SHOP_ID) {
    return VeldenManager::state->shops->_shopStateManager->CheckConfirmState(category, shopId);
  };
  bool hasPrices = ShopCommon::IsProductPriceReady(), hasNews[BUTTON_MAX] = {};
  hasNews[ORB] = hasPrices && isNew(Category::ORB);
  hasNews[LUXURY] = hasPrices && isNew(Category::LUXURY);
  hasNews[LIMITED] = isNew(Category::DAILY) || isNew(Category::WEEKLY) || isNew(Category::MONTHLY);
  hasNews[ZUVE] = isNew(Category::ZUVE);
  hasNews[GEM] = isNew(Category::GEM_MEDAL);
  hasNews[EXCHANGE] = hasNews[GEM] || ShopCommon::GetShopInfoList(Category::EXCHANGE, "").Any([&](auto& shop) {
    return isNew(Category::EXCHANGE, shop->ShopId);
  });
  for (int idx = 0; idx < BUTTON_MAX; ++idx) _itemButtonList[idx]->UpdateDisplay({.newDisp = hasNews[idx]});
  _lvupCanReceiveObject->SetActive(ShopCommon::IsCanReceiveLevelUp());
  VeldenManager::state->onNotices.Invoke();
}

void ShopTopController::OnButtonClick(std::uint32_t idx) {
  if (!_openScreen.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (idx == EXCHANGE)
    _openScreen = StartTask(OpenScreen<ShopExchangeListController>(idx));
  else if (idx == GEM)
    _openScreen = StartTask(OpenScreen<ShopGemMenuController>(idx));
  else
    _openScreen = StartTask(OpenMainModal(idx));
  ShopCommon::KpiLogShopTransition(Doors[idx].transition);
}

Task ShopTopController::OpenMainModal(std::uint32_t idx) {
  SubScreen<ShopMainModalController> modal(ShopMainModalController::PREFAB);
  modal->SetHeaderSprite(_buttonIconSpriteList[idx]);
  modal->Set(Doors[idx].mode, Doors[idx].category, ShopCommon::ALL_SHOP_ID,
             {.openHideLoading = idx == ORB || idx == LUXURY});
  co_await modal.Closed();
  RefreshNewState();
}

template <class Screen>
Task ShopTopController::OpenScreen(std::uint32_t idx) {
  SubScreen<Screen> screen(Screen::PREFAB, {.opener = _visiblePart});
  screen->SetHeaderSprite(_buttonIconSpriteList[idx]);
  screen->Set();
  co_await screen.Closed();
  RefreshNewState();
}

class ShopSceneController : public CoveredScene {
 public:
  ShopSceneController() : CoveredScene({}) {}

 private:
  Task Load() override {
    auto file = co_await ResourceLoading::Load<TemplateFile>("UI/Shop/Prefab/ShopTop");
    if (!file) co_return;
    auto* top = Templates::Create<ShopTopController>(*file);
    DrawWithUICamera(top->gameObject());
    Uncover();
    top->Set();
  }
};
VELDEN_COMPONENT(ShopSceneController)

}  // namespace velden
