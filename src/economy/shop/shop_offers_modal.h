// The one window of every shop: what the player holds, a banner, the offers, and the links between orbs and packs.
// ShopCommon::OpenShop opens it.
#pragma once
#include "economy/shop/parts/shop_headers.h"
#include "economy/shop/shop_modal.h"
#include "economy/shop/shop_offers_panel.h"

namespace velden {

class ShopOffersModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopMainModal";
  static const char* TitleOf(ShopMode mode);

  Ref<bool> result = New<bool>(false);  // true: its close button was pressed. A child's also closes its parent
  void Open(ShopMode mode, ShopDialogOptions options);

  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  Task LoadAndOpen();
  void ListOffers();
  Task RefreshStaleLists();
  Task ShowBanner();
  Task LoadPicture(Ptr<AtlasImage> image, String path);
  void ShowHeader() const;
  void ShowPassBar() const;
  void ShowFooter() const;
  void Redraw();

  Task OnClickedReceiveButton();
  Task FollowLink(ShopMode mode, WayInShop transition);
  Task OpenPointOverview();

  Part<ShopOffersPanel> _offersPanel{this, "_shopMainShopListController"};
  Part<TextElement> _titleText{this, "_titleText"};
  Part<AtlasImage> _headerImage{this, "_headerImage"}, _background{this, "_bgImage"},
      _bannerImage{this, "_bannerImage"};
  Part<GameObject> _materialBlock{this, "_materialBlock"}, _footerTextBlock{this, "_footerTextBlock"};
  Part<ShopCurrencyAmount> _firstCurrency{this, "_materialController1"};
  Part<ShopCurrencyAmount> _secondCurrency{this, "_materialController2"};
  Part<ShopCurrencyAmount> _thirdCurrency{this, "_materialController3"};
  Part<Button> _zuvePointButton{this, "_zuvePointButton"};
  Part<SpecialPassBar> _passInfo{this, "_specialPassInfoController"};
  Part<Button> _receiveButton{this, "_receiveButton"}, _legalNoticeButton{this, "_btnSpecifiedCommercial"};
  Part<Button> _orbLinkButton{this, "_orbLinkButton"}, _luxuryLinkButton{this, "_luxuryLinkButton"};
  Part<TextElement> _receiveAlertText{this, "_receiveAlertText"};  // shown by the list while it is empty

  ShopMode _shopMode = ShopMode::LIMITED;
  ShopDialogOptions _options;
  ShopItemList _itemList = ShopItemList::Empty();
  ShopOffersPanel::ItemsByTab _itemsByTab{ShopItemList::Empty(), ShopItemList::Empty(), ShopItemList::Empty()};
  Listening _onBelongings;
};

}  // namespace velden
