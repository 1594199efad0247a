#include "economy/shop/shop_offers_modal.h"

#include "api/home/home.h"
#include "api/shop/shop_request.h"
#include "economy/zuve/zuve_points_modal.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/shop/shops.h"
#include "net/log_request.h"
#include "net/shop_transitions.h"
#include "net/web_request_manager.h"
#include "state/economy/special_pass_common.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ShopOffersModal, "ShopMainModalController")

namespace {

constexpr struct {
  const char *title, *icon;
  EnumShopCategory category;
} Modes[] = {
    {"オーブ購入", "UI/Common/Atlas/item_orb", EnumShopCategory::ORB},
    {"期間限定ショップ", "UI/Shop/Atlas/ico_limited_time", EnumShopCategory::DAILY},
    {"豪華パック", "UI/Shop/Atlas/ico_luxury_pack", EnumShopCategory::LUXURY},
    {"交換所", "UI/Shop/Atlas/ico_exchange", EnumShopCategory::EXCHANGE},
    {"Zuveポイント交換所", "UI/Shop/Atlas/ico_zuve_exchange", EnumShopCategory::ZUVE},
    {"宝珠変換/メダル交換所", "UI/Shop/Atlas/ico_shop_medal", EnumShopCategory::GEM_MEDAL},
};
static_assert(std::size(Modes) == static_cast<std::size_t>(ShopMode::NONE));
auto& ModeRow(ShopMode mode) { return Modes[static_cast<int>(mode)]; }

}  // namespace

const char* ShopOffersModal::TitleOf(ShopMode mode) { return ModeRow(mode).title; }

void ShopOffersModal::Initialize() {
  OnClick(_closeButton, [this] { *result = true; });
  ShopModal::Initialize();
  BindLegalNotice(_legalNoticeButton);
  OnClick(_zuvePointButton, &ShopOffersModal::OpenPointOverview);
  OnClick(_receiveButton, &ShopOffersModal::OnClickedReceiveButton);
  OnClick(_orbLinkButton, [this] { return FollowLink(ShopMode::ORB, WayInShop::LUXURY_TO_ORB); });
  OnClick(_luxuryLinkButton, [this] { return FollowLink(ShopMode::LUXURY, WayInShop::ORB_TO_LUXURY); });
}

void ShopOffersModal::Open(ShopMode mode, ShopDialogOptions options) {
  if (options.shopCategoryId == EnumShopCategory::NONE) options.shopCategoryId = ModeRow(mode).category;
  if (options.shopId.IsNullOrEmpty()) options.shopId = ShopCommon::AllShopId;
  if (options.headerIconMode == ShopMode::NONE) options.headerIconMode = mode;
  _shopMode = mode;
  _options = std::move(options);
  _titleText->text = TitleOf(mode);
  StartTask(LoadAndOpen());
}

Task ShopOffersModal::LoadAndOpen() {
  TouchBlock block;
  std::optional<LoadingHold> loading;
  if (_shopMode == ShopMode::ORB || _shopMode == ShopMode::LUXURY) loading.emplace();
  co_await NextFrame();
  StartTask(LoadPicture(_headerImage, ModeRow(_options.headerIconMode).icon));
  co_await LoadPicture(_background,
                       _shopMode == ShopMode::ZUVE ? "UI/Shop/Atlas/bg_shop_nekopoint" : "UI/Shop/Atlas/bg_shop_nomal");
  ListOffers();
  co_await RefreshStaleLists();
  co_await ShowBanner();

  ShowPassBar();
  ShowHeader();
  ShowFooter();
  if (_options.onlyReceivable) _receiveAlertText->text = "";
  if (_shopMode == ShopMode::LIMITED)
    _offersPanel->Set(_options.shopCategoryId, _itemsByTab);
  else
    _offersPanel->Set(_shopMode, _itemList, _options);
  _onBelongings = {VeldenManager::state->onBelongings, [this] { Redraw(); }};
  OpenWith(Se::SND_SYSTEM_WINDOW_OPEN);
}

Task ShopOffersModal::LoadPicture(Ptr<AtlasImage> image, String path) {
  auto sprite = co_await ResourceLoading::LoadSprite(path);
  image->SetSprite(sprite);
}

void ShopOffersModal::ListOffers() {
  if (_shopMode == ShopMode::LUXURY) {
    auto forOrbs = ShopItemList::Empty();
    ShopCommon::FillItemList(forOrbs, EnumShopCategory::ORB_LUXURY, ShopCommon::AllShopId, {}, _options.onlyReceivable);
    ShopCommon::FillItemList(_itemList, _options.shopCategoryId, _options.shopId, forOrbs, _options.onlyReceivable);
  } else if (_shopMode == ShopMode::LIMITED) {
    for (int tab = 0; EnumShopCategory category : ShopOffersPanel::LimitedCategories)
      ShopCommon::FillItemList(_itemsByTab[tab++], category, ShopCommon::AllShopId);
  } else {
    ShopCommon::FillItemList(_itemList, _options.shopCategoryId, _options.shopId);
  }
}

// After a failure, of which the player has been told, the shop opens with its last known offers.
Task ShopOffersModal::RefreshStaleLists() {
  auto calls = List<Ref<AnyCall>>::Empty();
  auto addCall = [&](EnumShopCategory category) {
    calls.Add(ShopRequest::Shops(static_cast<std::uint32_t>(category)));
  };
  if (_options.onlyReceivable) co_return;  // what is sold doesn't matter
  if (_shopMode == ShopMode::LIMITED) {
    auto isStale = [](auto& items) { return ShopCommon::IsListOutdated(items); };
    if (std::ranges::any_of(_itemsByTab, isStale)) std::ranges::for_each(ShopOffersPanel::LimitedCategories, addCall);
  } else if (_shopMode == ShopMode::LUXURY) {
    for (EnumShopCategory category : {EnumShopCategory::LUXURY, EnumShopCategory::ORB_LUXURY})
      if (ShopCommon::IsListOutdated(_itemList, category)) addCall(category);
  } else if (ShopCommon::IsListOutdated(_itemList)) {
    addCall(_options.shopCategoryId);
  }
  if (calls.Count() == 0) co_return;
  LoadingHold loading;
  co_await WebRequestManager::RunInOrder(calls).IgnoringResult();
  ListOffers();
}

// A shop without a row keeps the template's banner.
Task ShopOffersModal::ShowBanner() {
  bool hasBanner = _shopMode == ShopMode::EXCHANGE || _shopMode == ShopMode::GEM;
  _bannerImage->gameObject().SetActive(hasBanner);
  _background->gameObject().SetActive(!hasBanner);
  if (!hasBanner) co_return;
  String path;
  for (auto& shop : MasterShop::Instance().GetListOrNone(static_cast<std::uint32_t>(_options.shopCategoryId)))
    if (path.IsNull() && (_shopMode == ShopMode::GEM || shop.ShopId == _options.shopId)) path = shop.ResourcePath;
  if (!path.IsNullOrEmpty()) co_await LoadPicture(_bannerImage, path);
}

void ShopOffersModal::ShowHeader() const {
  bool takesPoints = _shopMode == ShopMode::ZUVE;
  bool takesOrbs = _shopMode == ShopMode::ORB || _shopMode == ShopMode::LUXURY || _shopMode == ShopMode::LIMITED;
  _materialBlock->SetActive(takesPoints || takesOrbs);
  _zuvePointButton->gameObject().SetActive(takesPoints);
  if (takesPoints) _firstCurrency->ShowHeld(EnumItemType::ZUVE_POINT, ZuvePointCommon::OrdinaryId);
  if (!takesOrbs) return;
  _firstCurrency->ShowHeld(EnumItemType::ORB, ShopPrice::PaidOrbsId);
  _secondCurrency->ShowHeld(EnumItemType::ORB, ShopPrice::AnyOrbsId);
  if (_shopMode == ShopMode::LIMITED) _thirdCurrency->ShowHeld(EnumItemType::CURRENCY, Holdings::KurelId());
}

void ShopOffersModal::ShowPassBar() const {
  SpecialPassBar& bar = *_passInfo;
  bool takesPoints = _shopMode == ShopMode::ZUVE;
  Rate discount{SpecialPassCommon::EffectsInForce().ZuvePointDiscountRate};
  bool isActive = takesPoints && discount.value;
  bool isOnSale = takesPoints && !isActive && SpecialPassCommon::IsDiscountPassOnSale();
  bar.gameObject().SetActive(isActive || isOnSale);
  if (isActive) bar.ShowDiscount(discount.Percent());
  if (isOnSale) bar.OfferSpecialPass();
}

void ShopOffersModal::ShowFooter() const {
  bool showsAllPacks = _shopMode == ShopMode::LUXURY && !_options.onlyReceivable;
  _footerTextBlock->SetActive(_shopMode == ShopMode::ORB || _shopMode == ShopMode::LIMITED ||
                              _shopMode == ShopMode::LUXURY);
  _luxuryLinkButton->gameObject().SetActive(_shopMode == ShopMode::ORB && !_options.hasNoLinks);
  _orbLinkButton->gameObject().SetActive(showsAllPacks && !_options.hasNoLinks);
  _receiveButton->gameObject().SetActive(showsAllPacks && ShopCommon::CanReceiveLevelRewards());
}

void ShopOffersModal::Redraw() {
  ListOffers();
  ShowHeader();
  ShowPassBar();
  ShowFooter();
  _offersPanel->Redraw();
  if (!_options.onlyReceivable || ShopCommon::CanReceiveLevelRewards() || IsClosing()) return;
  PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseByItself();
}

Task ShopOffersModal::OnClickedReceiveButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return ShopCommon::OpenShop(ShopMode::LUXURY, {.onlyReceivable = true});
}

// A child's link leads back to its parent, so there is never a third window.
Task ShopOffersModal::FollowLink(ShopMode mode, WayInShop transition) {
  ShopCommon::LogTransition(transition);
  PlaySe(_options.isChild ? Se::SND_SYSTEM_CANCEL : Se::SND_SYSTEM_CURSOR);
  if (_options.isChild) co_return CloseByItself();
  SubScreen<ShopOffersModal> child(PREFAB);
  child->Open(mode, {.isChild = true});
  if (co_await child.Result()) CloseByItself();
}

Task ShopOffersModal::OpenPointOverview() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await ZuvePointsModal::Open(gameObject().parent(), /*offersExchange=*/false);
  ShowHeader();
}

void ShopOffersModal::OnModalCloseAction() {
  if (!_options.isChild) VeldenManager::state->onNotices.Invoke();
  ShopModal::OnModalCloseAction();
}

}  // namespace velden
