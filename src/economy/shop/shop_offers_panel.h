// The offers inside the shop's modal: their tabs and shortcuts, and where each buy button leads.
#pragma once
#include <array>

#include "economy/shop/shop_money_purchase.h"
#include "economy/shop/shop_offer_list.h"
#include "engine/ui/input/button.h"
#include "frame/kit/count_badge.h"
#include "frame/kit/tab_bar.h"
#include "state/economy/shop_item.h"

namespace velden {

class ShopOffersPanel : public Component {
 public:
  static constexpr std::array LimitedCategories{EnumShopCategory::DAILY, EnumShopCategory::WEEKLY,
                                                EnumShopCategory::MONTHLY};  // by tab
  using ItemsByTab = std::array<ShopItemList, LimitedCategories.size()>;

  void Set(ShopMode mode, const ShopItemList& itemList, const ShopDialogOptions& options);
  void Set(EnumShopCategory shopCategoryId, const ItemsByTab& itemsByTab);  // for the mode LIMITED
  void Redraw() { ShowList(/*fromTop=*/false); }  // call it when the modal has refilled its lists

 private:
  void ShowList(bool fromTop);
  void MarkOffersAsSeen() const;
  void ShowTimeLeft() const;
  void ShowShortCuts();
  void FillList(bool fromTop);
  void ScrollToFirst(const ShopDialogOptions& options) const;
  void OpenTab(int tab);
  void ScrollToLabel(const String& firstLabelId) const;
  int IndexOfLabel(const String& labelId) const;

  void OnConfirmButtonClicked(std::uint32_t index);
  void OnDetailButtonClicked(std::uint32_t index);
  static void OpenConfirmation(const char* prefab, const String& headerText, const Ref<ShopItem>& item);
  Task OfferOrbsFor(Ref<ShopItem> item);

  Part<ShopOfferList> _list{this, "_verticalController"};
  Part<ShopMoneyPurchase> _moneyPurchase{this, "_purchaseMoneyController"};
  Part<TabBar> _tabs{this, "_tabs"};
  PartList<CountBadge> _tabBadges{this, "_tabBadge", 3};
  Part<GameObject> _remainingTimeBlock{this, "_remainingTimeBlock"}, _shortCutBlock{this, "_shortCutBlock"};
  Part<TextElement> _remainingTimeText{this, "_remainingTimeText"};
  PartList<Button> _shortCuts{this, "_shortCutButton"};  // each with its label and a badge

  ShopMode _shopMode = ShopMode::NONE;
  EnumShopCategory _shopCategoryId = EnumShopCategory::DAILY;
  String _shopId;
  ShopItemList _itemList;  // the modal's list; in the mode LIMITED, the open tab's
  ItemsByTab _itemsByTab;
};

}  // namespace velden
