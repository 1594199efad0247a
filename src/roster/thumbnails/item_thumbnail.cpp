#include "roster/thumbnails/item_thumbnail.h"

#include "engine/objects/templates.h"
#include "frame/tutorial/tutorial_manager.h"
#include "roster/items/item_detail_modal.h"
#include "roster/profiles/memory_stone_profile_screen.h"
#include "sound/se.h"
#include "state/economy/item_info.h"
#include "state/economy/item_rarity.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ItemThumbnail, "ItemThumbnailBaseController")

void ItemThumbnail::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount,
                        ItemThumbnailOptions options) {
  ShownItem wanted{itemType, itemId, options};
  bool isShownAlready = IsDone && !_pictureBookItemInfo && wanted == _shownItem;
  _shownItem = wanted;
  _pictureBookItemInfo = nullptr;
  _pictureBookType = ItemPictureBookType::NONE;
  SetAmount(itemAmount);
  if (!isShownAlready) RequestLook();
}

void ItemThumbnail::SetBookItem(const Ref<ItemInfo>& info, ItemPictureBookType type,
                                const ProfilePages<ItemInfo>& pages) {
  _pictureBookItemInfo = info;
  _pictureBookType = type;
  _pages = pages;
  ShowBg();
  HideInfoBlock();
  SetItemAmountText(false, "");
  if (info->Amount > 0) {
    _shownItem = {info->Type, info->ItemId, {.showsPlainNumber = true, .showsRarity = _shownItem.options.showsRarity}};
    RequestLook();
    return;
  }
  SetUnknownBg();
  HideRarityIcon();
  _icon->gameObject().SetActive(false);
  _limitedTimeBlock->SetActive(false);
  ShowWithoutLoading();
}

void ItemThumbnail::SetAmount(std::uint32_t amount) const {
  const ItemThumbnailOptions& options = _shownItem.options;
  bool isShown = amount > 0 || options.showsPlainNumber;
  bool saysType = options.showsType && _shownItem.itemType == EnumItemType::TAVRIN_GEM;
  String text = Format("{0}{1}{2}", saysType ? "宝珠" : "", options.showsPlainNumber ? "" : "×", amount);
  if (isShown && !_hasBigAmount) {
    ShowInfoBlock();
    SetMainInfo(true, text);
    SetSubInfo(false, "");
    SetItemAmountText(false, "");
  } else {
    HideInfoBlock();
    SetItemAmountText(isShown, isShown ? text : String(""));
  }
}

void ItemThumbnail::SetItemAmountText(bool isShown, const String& amountText) const {
  _itemAmount->text = amountText;
  _itemAmount->gameObject().SetActive(isShown);
}

ItemThumbnail::Look ItemThumbnail::FindLook() const {
  auto& [type, id, options] = _shownItem;
  ItemRarity rarity = options.showsRarity ? RarityOfItem(type, id) : ItemRarity{};
  return {{{_icon, ResourceCommon::GetItemIconPath(type, id)}}, rarity.id, rarity.label};
}

void ItemThumbnail::CompleteLook(const Look& look) {
  constexpr std::uint32_t FirstStepWithDetails = 1300;
  if (TutorialManager::Instance()->GetTutorialStep() < FirstStepWithDetails) SetHasNoDetails(true);
  AmountThumbnail::CompleteLook(look);
  _limitedTimeBlock->SetActive(ResourceCommon::GetItemEnd(_shownItem.itemType, _shownItem.itemId) != 0);
}

void ItemThumbnail::OpenDetailModal() {
  if (_pictureBookItemInfo) return OpenBookEntry();
  GameObject* modal = CreateDetailView("UI/Common/Prefab/MenuItemDetailModal", Se::SND_SYSTEM_INFOMENU);
  if (!modal) return;
  auto& [type, id, options] = _shownItem;
  modal->GetOrAdd<ItemDetailModal>()->Open(type, id, ResourceCommon::GetItemName(type, id),
                                           ResourceCommon::GetItemDescription(type, id), options.showsHoldings);
}

void ItemThumbnail::OpenBookEntry() {
  if (_pictureBookType != ItemPictureBookType::MEMORY_STONE || _pictureBookItemInfo->Amount == 0) return;
  GameObject* view = CreateDetailView("UI/Party/Prefab/CharacterProfileMemoryStone", Se::SND_SYSTEM_WINDOW_OPEN);
  if (!view) return;
  view->GetOrAdd<MemoryStoneProfileScreen>()->Init(_pages);
}

}  // namespace velden
