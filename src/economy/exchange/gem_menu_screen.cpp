#include "economy/exchange/gem_menu_screen.h"

#include "economy/exchange/gem_list_screen.h"
#include "economy/shop/shop_common.h"
#include "economy/shop/shop_news.h"
#include "engine/motion/animator.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "master/enums/shops.h"
#include "sound/se.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(GemMenuScreen, "ShopGemMenuController")

void GemMenuScreen::Show() {
  OnClick(_gemListButton, &GemMenuScreen::OpenGemList);
  OnClick(_medalShopButton, &GemMenuScreen::OpenMedalShop);
  OnClick(_questionButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::GEM_CONVERT);
  });
  RefreshNewMark();
  Get<Animator>()->SetTrigger("In");
  HelpPages::ShowOnce(EnumTutorialFirstViewScene::GEM_CONVERT);
}

void GemMenuScreen::RefreshNewMark() const {
  const ShopNews& news = *VeldenManager::state->shops->shopNews;
  _medalShopBadge->Set(news.HasNews(EnumShopCategory::GEM_MEDAL, ShopCommon::AllShopId), 0);
}

Task GemMenuScreen::OpenGemList() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<GemListScreen> list(GemListScreen::PREFAB, {.opener = _visiblePart});
  list->Show();
  co_await list.Closed();
  RefreshNewMark();
}

Task GemMenuScreen::OpenMedalShop() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await ShopCommon::OpenShop(ShopMode::GEM);
  RefreshNewMark();
}

}  // namespace velden
