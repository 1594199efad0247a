// The scene "Shop" and its top screen: six entrances, each with a mark if there is something new.
#include <array>

#include "api/home/home.h"
#include "economy/announcement_notice.h"
#include "economy/exchange/exchange_list_screen.h"
#include "economy/exchange/gem_menu_screen.h"
#include "economy/shop/parts/shop_entrances.h"
#include "economy/shop/shop_news.h"
#include "economy/shop/shop_offers_modal.h"
#include "frame/kit/each_second.h"
#include "frame/scenes/covered_scene.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "net/log_request.h"
#include "net/shop_transitions.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class ShopScreen : public ScreenController {
 public:
  void Show();
  void ShowNotice() {
    StartTask(gameObject().GetOrAdd<AnnouncementNotice>()->ShowDueNotice(EnumAnnouncementPlace::SHOP));
  }

 private:
  enum BUTTON_TYPE { ORB, LUXURY, LIMITED, EXCHANGE, ZUVE, GEM, BUTTON_MAX };
  struct Entrance {
    ShopMode mode;
    WayInShop transition;
  };
  static constexpr Entrance Entrances[BUTTON_MAX] = {
      {ShopMode::ORB, WayInShop::ORB},         {ShopMode::LUXURY, WayInShop::LUXURY},
      {ShopMode::LIMITED, WayInShop::LIMITED}, {ShopMode::EXCHANGE, WayInShop::EXCHANGE},
      {ShopMode::ZUVE, WayInShop::ZUVE},       {ShopMode::GEM, WayInShop::GEM},
  };

  void RefreshNewMark();
  void OnButtonClick(int index);
  Task OpenMainModal(ShopMode mode);
  template <class Screen>
  Task OpenScreen();

  Part<GameObject> _visiblePart{this, "_visiblePart"}, _receivablePacksMark{this, "_lvupCanReceiveObject"};
  PartList<ShopMenuButton> _itemButtons{this, "_itemButtonList", BUTTON_MAX};
  struct Marks {
    std::array<bool, BUTTON_MAX> hasNews{};
    bool canReceive = false;  // a pack for a new level
    bool operator==(const Marks&) const = default;
  };
  Marks _marks;
  StartedTask _openScreen;
};
VELDEN_COMPONENT(ShopScreen, "ShopTopController")

void ShopScreen::Show() {
  PlaySe(Se::SND_SYSTEM_LB_SHOP_OPEN);
  for (int index = 0; index < BUTTON_MAX; ++index) {
    ShopMenuButton& button = *_itemButtons[index];
    button.OnClicked = Guard(this, [this, index] { OnButtonClick(index); });
    button.Set(ShopOffersModal::TitleOf(Entrances[index].mode), {});
  }
  EachSecond(*this, [this] { RefreshNewMark(); });  // a notice's window can also sell, and a new day may begin
  if (!IsInTutorial()) ShowNotice();
}

void ShopScreen::RefreshNewMark() {
  using Category = EnumShopCategory;
  auto isNew = [](Category category, const String& shopId = ShopCommon::AllShopId) {
    return VeldenManager::state->shops->shopNews->HasNews(category, shopId);
  };
  bool hasPrices = ShopCommon::ArePricesReady();
  Marks marks{.canReceive = ShopCommon::CanReceiveLevelRewards()};
  auto& hasNews = marks.hasNews;
  hasNews[ORB] = hasPrices && isNew(Category::ORB);
  hasNews[LUXURY] = hasPrices && isNew(Category::LUXURY);
  hasNews[LIMITED] = isNew(Category::DAILY) || isNew(Category::WEEKLY) || isNew(Category::MONTHLY);
  hasNews[ZUVE] = isNew(Category::ZUVE);
  hasNews[GEM] = isNew(Category::GEM_MEDAL);
  hasNews[EXCHANGE] = hasNews[GEM] || ShopCommon::FindOpenShops(Category::EXCHANGE, "").Any([&](auto& shop) {
    return isNew(Category::EXCHANGE, shop->ShopId);
  });
  for (int index = 0; index < BUTTON_MAX; ++index) _itemButtons[index]->SetMarks({.isNew = hasNews[index]});
  _receivablePacksMark->SetActive(marks.canReceive);
  if (std::exchange(_marks, marks) != marks) VeldenManager::state->onNotices.Invoke();
}

void ShopScreen::OnButtonClick(int index) {
  if (!_openScreen.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (index == EXCHANGE)
    _openScreen = StartTask(OpenScreen<ExchangeListScreen>());
  else if (index == GEM)
    _openScreen = StartTask(OpenScreen<GemMenuScreen>());
  else
    _openScreen = StartTask(OpenMainModal(Entrances[index].mode));
  ShopCommon::LogTransition(Entrances[index].transition);
}

Task ShopScreen::OpenMainModal(ShopMode mode) {
  co_await ShopCommon::OpenShop(mode);
  RefreshNewMark();
}

template <class Screen>
Task ShopScreen::OpenScreen() {
  SubScreen<Screen> screen(Screen::PREFAB, {.opener = _visiblePart});
  screen->Show();
  co_await screen.Closed();
  RefreshNewMark();
}

class ShopScene : public CoveredScene {
 public:
  ShopScene() : CoveredScene({}) {}

 private:
  Task Load() override {
    auto file = co_await ResourceLoading::Load<TemplateFile>("UI/Shop/Prefab/ShopTop");
    auto* top = Templates::Create<ShopScreen>(*file);
    UseUICamera(top->gameObject());
    Uncover();
    top->Show();
  }
};
VELDEN_COMPONENT(ShopScene, "ShopSceneController")

}  // namespace velden
