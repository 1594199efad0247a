#include "economy/exchange/gem_menu.h"

#include "economy/exchange/gem_list.h"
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

VELDEN_COMPONENT(GemMenu, "ShopGemMenuController")

void GemMenu::Show() {
  OnClick(_gemListButton, &GemMenu::OpenGemList);
  OnClick(_medalShopButton, &GemMenu::OpenMedalShop);
  OnClick(_btnQuestion, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::GEM_CONVERT);
  });
  RefreshNewMark();
  Get<Animator>()->SetTrigger("In");
  HelpPages::ShowOnce(EnumTutorialFirstViewScene::GEM_CONVERT);
}

void GemMenu::RefreshNewMark() const {
  const ShopNews& news = *VeldenManager::state->shops->shopNews;
  _medalShopBadge->Set(news.HasNews(EnumShopCategory::GEM_MEDAL, ShopCommon::AllShopId), 0);
}

Task GemMenu::OpenGemList() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<GemListPanel> list(GemListPanel::PREFAB, {.opener = _visiblePart});
  list->Show();
  co_await list.Closed();
  RefreshNewMark();
}

Task GemMenu::OpenMedalShop() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await ShopCommon::OpenShop(ShopMode::GEM);
  RefreshNewMark();
}

}  // namespace velden
