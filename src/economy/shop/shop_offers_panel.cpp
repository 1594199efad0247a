#include "economy/shop/shop_offers_panel.h"

#include "basics/id.h"
#include "basics/utility.h"
#include "economy/exchange/exchange_modals.h"
#include "economy/exchange/level_up_rewards_modal.h"
#include "economy/shop/pack_detail.h"
#include "economy/shop/shop_news.h"
#include "economy/shop/shop_purchase_modals.h"
#include "frame/kit/each_second.h"
#include "frame/screens/send_change.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ShopOffersPanel, "ShopMainShopListController")

void ShopOffersPanel::Set(ShopMode mode, const ShopItemList& itemList, const ShopDialogOptions& options) {
  _shopMode = mode;
  _itemList = itemList;
  _shopCategoryId = options.shopCategoryId;
  _shopId = options.shopId;
  _tabs->gameObject().SetActive(mode == ShopMode::LIMITED);
  ShowList(/*fromTop=*/true);
  ScrollToFirst(options);
}

void ShopOffersPanel::Set(EnumShopCategory shopCategoryId, const ItemsByTab& itemsByTab) {
  int tab = shopCategoryId == EnumShopCategory::MONTHLY ? 2 : shopCategoryId == EnumShopCategory::WEEKLY ? 1 : 0;
  _itemsByTab = itemsByTab;
  _tabs->Select(tab);
  _tabs->onSelected.Add(Guard(this, [this](int chosen) { OpenTab(chosen); }));
  Set(ShopMode::LIMITED, itemsByTab[tab], {.shopCategoryId = LimitedCategories[tab]});
}

void ShopOffersPanel::OpenTab(int tab) {
  if (LimitedCategories[tab] == _shopCategoryId) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  _shopCategoryId = LimitedCategories[tab];
  _itemList = _itemsByTab[tab];
  ShowList(/*fromTop=*/true);
}

// ---- what is shown

void ShopOffersPanel::ShowList(bool fromTop) {
  MarkOffersAsSeen();
  EachSecond(*this, [this] { ShowTimeLeft(); });
  ShowShortCuts();
  LayoutController::Rebuild(gameObject().GetInParents<Canvas>()->transform());  // the list needs its height
  FillList(fromTop);
}

void ShopOffersPanel::MarkOffersAsSeen() const {
  using enum EnumShopCategory;
  ShopNews& news = *VeldenManager::state->shops->shopNews;
  const EnumShopCategory byMode[] = {ORB, _shopCategoryId, LUXURY, _shopCategoryId, ZUVE, GEM_MEDAL, NONE};
  news.MarkAsSeen(byMode[static_cast<int>(_shopMode)],
                  _shopMode == ShopMode::EXCHANGE ? _shopId : ShopCommon::AllShopId);
  if (_shopMode != ShopMode::LIMITED) return;
  for (int tab = 0; EnumShopCategory category : LimitedCategories)
    _tabBadges[tab++]->Set(news.HasNews(category, ShopCommon::AllShopId), 0);
}

void ShopOffersPanel::ShowTimeLeft() const {
  bool ends = _shopCategoryId == EnumShopCategory::EXCHANGE;
  bool resets = std::ranges::count(LimitedCategories, _shopCategoryId) > 0;
  String timeLeft = "";
  auto dateOf = [&](const ShopItem& item) { return ends ? item.ShopEndDate : item.ResetDate; };
  auto* dated = _itemList.Find([&](auto& item) { return dateOf(*item) != 0; });
  if (dated && (ends || resets)) timeLeft = Utility::RemainingTimeText(dateOf(**dated));
  _remainingTimeBlock->SetActive(!timeLeft.IsNullOrEmpty());
  _remainingTimeText->text = (ends ? "終了まで" : "更新まで") + timeLeft;
}

void ShopOffersPanel::ShowShortCuts() {
  int used = 0;
  for (auto& item : _itemList) {
    if (_shopMode != ShopMode::LUXURY || used == _shortCuts.Count()) break;
    if (!item->BeginsLabel) continue;
    Button* button = _shortCuts[used++];
    button->gameObject().SetActive(true);
    button->label->text = item->LabelDisplayName;
    button->gameObject().Find("Badge")->Get<CountBadge>()->Set(item->IsFreeToTake(), 0);
    button->onClick.Clear();
    OnClick(button, [this, label = item->LabelId] { ScrollToLabel(label); });
  }
  _shortCutBlock->SetActive(used > 0);
  while (used < _shortCuts.Count()) _shortCuts[used++]->gameObject().SetActive(false);
}

void ShopOffersPanel::FillList(bool fromTop) {
  int rowsBefore = _list->CountRows();
  ShopRow row{.shopItem = nullptr,
              .showsTimeLeft = _shopMode != ShopMode::LIMITED,
              .shopMode = _shopMode,
              .OnDetails = Guard(this, [this](std::uint32_t i) { OnDetailButtonClicked(i); }),
              .OnBuy = Guard(this, [this](std::uint32_t i) { OnConfirmButtonClicked(i); })};
  _list->ClearRows();
  for (auto& item : _itemList) {
    row.shopItem = item;
    _list->AddRow(row);
    ++row.index;
  }
  bool havePacksChanged = _shopMode == ShopMode::LUXURY && rowsBefore != _itemList.Count();
  _list->Show(_shopMode, fromTop || havePacksChanged);
}

void ShopOffersPanel::ScrollToFirst(const ShopDialogOptions& options) const {
  int first = _itemList.FindIndex([&](auto& item) {
    return item->ShopId == options.firstShopId && item->Category() == options.firstShopCategoryId;
  });
  if (_shopMode == ShopMode::LUXURY && IsId(options.firstLabelId)) first = IndexOfLabel(options.firstLabelId);
  if (first > 0) _list->ScrollToOffer(first);
}

int ShopOffersPanel::IndexOfLabel(const String& labelId) const {
  return std::max(0, _itemList.FindIndex([&](auto& item) { return item->BeginsLabel && item->LabelId == labelId; }));
}

void ShopOffersPanel::ScrollToLabel(const String& firstLabelId) const {
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  _list->ScrollToOffer(IndexOfLabel(firstLabelId));
}

// ---- buying

void ShopOffersPanel::OnConfirmButtonClicked(std::uint32_t index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Ref<ShopItem> item = _itemList[index];
  if (item->HasLevelUpRewards() && item->IsBought) {
    StartTask(LevelUpRewardsModal::Open(item).IgnoringResult());
    return;
  }
  if (ShopCommon::LacksOrbsFor(*item)) return void(StartTask(OfferOrbsFor(item)));

  bool sellsPacks = _shopMode == ShopMode::ORB || _shopMode == ShopMode::LUXURY;
  if (sellsPacks && item->Category() != EnumShopCategory::ORB_LUXURY) {
    StartTask(_moneyPurchase->Purchase(item));
  } else if (sellsPacks || _shopMode == ShopMode::LIMITED) {
    OpenConfirmation(ShopPurchaseConfirmModal::PREFAB,
                     item->Price().IsFree() ? "以下の商品を受け取りますか？" : "以下の商品を購入しますか？", item);
  } else {
    OpenConfirmation(ExchangeConfirmModal::PREFAB, "以下のアイテムと交換しますか？", item);
  }
}

void ShopOffersPanel::OpenConfirmation(const char* prefab, const String& headerText, const Ref<ShopItem>& item) {
  Templates::Create(prefab)->Get<ShopConfirmModal>()->Open(headerText, item);
}

void ShopOffersPanel::OnDetailButtonClicked(std::uint32_t index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  OpenPackDetail(_itemList[index]);
}

// Packs are offered first; a player who is already in their list is led to the orbs.
Task ShopOffersPanel::OfferOrbsFor(Ref<ShopItem> item) {
  ShopMode shop = _shopMode == ShopMode::LUXURY ? ShopMode::ORB : ShopMode::LUXURY;
  if (co_await ShopCommon::OfferOrbs(item->Price().IsPaidOrbs(), ShopCommon::OfferOf(*item), shop))
    co_await ShopCommon::ReloadResources();
}

}  // namespace velden
