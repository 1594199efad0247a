#include "economy/exchange/exchange_release_modal.h"

#include "api/quest/battle_rewards.h"
#include "economy/shop/shop_common.h"
#include "engine/ui/text_element.h"
#include "engine/values/find_by_id.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"
#include "state/economy/shop_item.h"

namespace velden {

VELDEN_COMPONENT(ExchangeReleaseModal, "ExchangeReleaseModalController")

Task ExchangeReleaseModal::Tell(Ref<CommonQuestShopReleaseCatalog> release) {
  auto offers = ShopItemList::Empty();
  ShopCommon::FillItemList(offers, static_cast<EnumShopCategory>(release->ShopCategory), release->ShopId);
  if (auto offer = FindById(offers, &ShopItem::CatalogId, release->CatalogId)) co_await Open(offer);
}

Task ExchangeReleaseModal::Open(Ref<ShopItem> offer) {
  SubScreen<ExchangeReleaseModal> modal(PREFAB);
  modal->Show(*offer);
  co_await modal.Closed();
}

void ExchangeReleaseModal::Show(const ShopItem& offer) {
  if (offer.Contents.Count()) {
    const ShopContent& content = *offer.Contents[0];
    _thumbnail->SetFitted(content.ItemType, content.ItemId, content.Amount, {.isUnowned = true});
  }
  _nameText->text = Format("「{0}」", offer.DisplayName);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
