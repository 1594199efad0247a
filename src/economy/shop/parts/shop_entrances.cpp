#include "economy/shop/parts/shop_entrances.h"

#include "basics/utility.h"
#include "economy/shop/shop_news.h"
#include "engine/objects/templates.h"
#include "frame/kit/each_second.h"
#include "master/enums/shops.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ExchangeShopBanner)
VELDEN_COMPONENT(ShopMenuButton)

void ExchangeShopBanner::Created() {
  OnClick(_button, [this] {
    if (OnClicked) OnClicked();
  });
  Hide();
}

void ExchangeShopBanner::Set(const Ref<ShopInfo>& shopInfo, const Ref<Sprite>& sprite) {
  _shopInfo = shopInfo;
  RefreshNewMark();
  bool ends = static_cast<EnumShopCategory>(shopInfo->ShopCategoryId) != EnumShopCategory::GEM_MEDAL;
  EachSecond(*this, [this, end = ends ? shopInfo->EndDate : 0] {
    String timeLeft = Utility::RemainingTimeText(end);
    _remainingTimeBlock->SetActive(!timeLeft.IsNullOrEmpty());
    _remainingTimeText->text = "終了まで" + timeLeft;
  });
  if (sprite) Get<AtlasImage>()->SetSprite(sprite);
  _dummyText->text = shopInfo->ShopId;
  Show();
}

void ExchangeShopBanner::RefreshNewMark() const {
  auto category = static_cast<EnumShopCategory>(_shopInfo->ShopCategoryId);
  _newBadge->SetActive(VeldenManager::state->shops->shopNews->HasNews(category, _shopInfo->ShopId));
}

void ShopMenuButton::Created() {
  OnClick(_shopItemButton, [this] {
    if (OnClicked) OnClicked();
  });
}

void ShopMenuButton::Set(const String& displayName, Marks marks) {
  _displayNameText->text = displayName;
  SetMarks(marks);
}

void ShopMenuButton::SetMarks(Marks marks) const {
  _lock->SetActive(marks.isLocked);
  _newsBadge->Set(marks.isNew, marks.count);
}

}  // namespace velden
