#include "economy/shop/shop_main_modal.h"

#include "api/shop/shop_request.h"
#include "economy/zuve/zuve_point_main_modal.h"
#include "frame/popups/loading_disp.h"
#include "master/enums/items.h"
#include "master/shop/shops.h"
#include "net/log_request.h"
#include "net/shop_transitions.h"
#include "net/web_request_manager.h"
#include "state/economy/special_pass_common.h"
#include "state/economy/zuve_points.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ShopMainModalController)

namespace {

constexpr struct {
  const char *title, *icon;
} ModeLooks[] = {
    {"オーブ購入", "UI/Common/Atlas/item_orb"},
    {"期間限定ショップ", "UI/Shop/Atlas/ico_limited_time"},
    {"豪華パック", "UI/Shop/Atlas/ico_luxury_pack"},
    {"交換所", "UI/Shop/Atlas/ico_exchange"},
    {"Zuveポイント交換所", "UI/Shop/Atlas/ico_zuve_exchange"},
    {"宝珠変換/メダル交換所", "UI/Shop/Atlas/ico_shop_medal"},
    {"", "UI/Shop/Atlas/ico_exchange"},
};

}  // namespace

const char* ShopMainModalController::TitleOf(SHOP_MODE mode) { return ModeLooks[static_cast<int>(mode)].title; }
const char* ShopMainModalController::IconOf(SHOP_MODE mode) { return ModeLooks[static_cast<int>(mode)].icon; }

void ShopMainModalController::Initialize() {
  using Transition = LogRequest::SHOP_TRANSITION;
  OnClick(_buttonClose, [this] { *result = true; });
  ShopModal::Initialize();
  BindSpecifiedCommercial(_btnSpecifiedCommercial);
  OnClick(_zuvePointButton, &ShopMainModalController::OnClickedNPointButton);
  OnClick(_receiveButton, &ShopMainModalController::OnClickedReceiveButton);
  OnClick(_orbLinkButton,
          [this] { return FollowLink(SHOP_MODE::ORB, EnumShopCategory::ORB, Transition::LUXURY_TO_ORB); });
  OnClick(_luxuryLinkButton,
          [this] { return FollowLink(SHOP_MODE::LUXURY, EnumShopCategory::LUXURY, Transition::ORB_TO_LUXURY); });
}

void ShopMainModalController::SetHeaderSprite(const Ref<Sprite>& headerSprite) {
  _headerImage->SetSprite(headerSprite);
  _headerSpriteSet = static_cast<bool>(headerSprite);
}

void ShopMainModalController::Set(SHOP_MODE mode, EnumShopCategory shopCategoryId, const String& shopId,
                                  Options options) {
  _shopMode = mode;
  _shopCategoryId = shopCategoryId;
  _shopId = shopId;
  _options = std::move(options);
  _titleText->text = TitleOf(mode);
  _opening = StartTask(WaitDispDone());
}

Task ShopMainModalController::WaitDispDone() {
  TouchBlock block;
  std::optional<LoadingHold> loading;
  if (_options.openHideLoading) loading.emplace();
  co_await NextFrame();
  ItemList().OnRefreshAction = Guard(this, [this] { OnRefreshDisplay(); });
  if (!_headerSpriteSet) StartTask(LoadPicture(_headerImage, IconOf(_shopMode)));
  co_await LoadPicture(
      _bgImage, _shopMode == SHOP_MODE::ZUVE ? "UI/Shop/Atlas/bg_shop_nekopoint" : "UI/Shop/Atlas/bg_shop_nomal");
  GenerateList();
  co_await CheckAllListResetData();
  co_await InitBannerDisplay();

  InitSpecialPassDisplay();
  InitHeaderDisplay();
  InitFooterDisplay();
  if (_options.canReceiveOnly) _receiveAlertText->text = "";
  if (_shopMode == SHOP_MODE::LIMITED)
    ItemList().Set(_shopCategoryId, _itemSubList);
  else
    ItemList().Set(_shopMode, _itemList, _shopCategoryId, _shopId, _options.jumpLabelId);
  OpenWith(Se::SND_SYSTEM_WINDOW_OPEN);
}

Task ShopMainModalController::LoadPicture(Ptr<AtlasImage> image, String path) {
  auto sprite = co_await ResourceLoading::LoadSprite(path);
  image->SetSprite(sprite);
}

void ShopMainModalController::GenerateList() {
  if (_shopMode == SHOP_MODE::LUXURY) {
    auto forOrbs = ShopItemList::Empty();
    ShopCommon::SetShopItemList(forOrbs, EnumShopCategory::ORB_LUXURY, ShopCommon::ALL_SHOP_ID, {},
                                _options.canReceiveOnly);
    ShopCommon::SetShopItemList(_itemList, _shopCategoryId, _shopId, forOrbs, _options.canReceiveOnly);
  } else if (_shopMode == SHOP_MODE::LIMITED) {
    for (int tab = 0; EnumShopCategory category : ShopMainShopListController::_shopLimitedCategory)
      ShopCommon::SetShopItemList(_itemSubList[tab++], category, ShopCommon::ALL_SHOP_ID);
  } else {
    ShopCommon::SetShopItemList(_itemList, _shopCategoryId, _shopId);
  }
}

// After a failure, which the player has been shown, the shop opens as it was last seen.
Task ShopMainModalController::CheckAllListResetData() {
  auto stale = List<Ref<RequestTask>>::Empty();
  auto fetch = [&](EnumShopCategory category) { stale.Add(ShopRequest::Shops(static_cast<std::uint32_t>(category))); };
  if (_shopMode == SHOP_MODE::LIMITED) {
    auto isStale = [](auto& items) { return ShopCommon::CheckListResetData(items); };
    if (std::ranges::any_of(_itemSubList, isStale))
      std::ranges::for_each(ShopMainShopListController::_shopLimitedCategory, fetch);
  } else if (_shopMode == SHOP_MODE::LUXURY) {
    for (EnumShopCategory category : {EnumShopCategory::LUXURY, EnumShopCategory::ORB_LUXURY})
      if (ShopCommon::CheckListResetData(_itemList, category)) fetch(category);
  } else if (ShopCommon::CheckListResetData(_itemList)) {
    fetch(_shopCategoryId);
  }
  if (stale.Count() == 0) co_return;
  LoadingHold loading;
  co_await WebRequestManager::OrderExecute(this, stale).IgnoringResult();
  GenerateList();
}

// A shop without a row keeps the template's banner.
Task ShopMainModalController::InitBannerDisplay() {
  bool hasBanner = _shopMode == SHOP_MODE::EXCHANGE || _shopMode == SHOP_MODE::GEM;
  _bannerImage->gameObject().SetActive(hasBanner);
  _bgImage->gameObject().SetActive(!hasBanner);
  if (!hasBanner) co_return;
  String path;
  for (auto& shop : MasterShop::Instance().GetListOrNone(static_cast<std::uint32_t>(_shopCategoryId)))
    if (path.IsNull() && (_shopMode == SHOP_MODE::GEM || shop.ShopId == _shopId)) path = shop.ResourcePath;
  if (!path.IsNullOrEmpty()) co_await LoadPicture(_bannerImage, path);
}

void ShopMainModalController::InitHeaderDisplay() const {
  bool takesPoints = _shopMode == SHOP_MODE::ZUVE;
  bool takesOrbs = _shopMode == SHOP_MODE::ORB || _shopMode == SHOP_MODE::LUXURY || _shopMode == SHOP_MODE::LIMITED;
  _materialBlock->SetActive(takesPoints || takesOrbs);
  _zuvePointButton->gameObject().SetActive(takesPoints);
  if (takesPoints) _materialController1->ShowHeld(EnumItemType::ZUVE_POINT, ZuvePointCommon::ZUVE_POINT_ID_NORMAL);
  if (!takesOrbs) return;
  _materialController1->ShowHeld(EnumItemType::ORB, ShopConsumeItem::PaidOrbsId);
  _materialController2->ShowHeld(EnumItemType::ORB, ShopConsumeItem::AnyOrbsId);
  if (_shopMode == SHOP_MODE::LIMITED) _materialController3->ShowHeld(EnumItemType::CURRENCY, "クレル");
}

void ShopMainModalController::InitSpecialPassDisplay() const {
  ZuvePointBar& strip = *_specialPassInfoController;
  bool takesPoints = _shopMode == SHOP_MODE::ZUVE && _shopCategoryId != EnumShopCategory::NONE;
  bool isActive = takesPoints && SpecialPassCommon::IsActiveZuvePointDiscount();
  bool isOnSale = takesPoints && !isActive && SpecialPassCommon::IsOnSaleZuvePointDiscountSpecialPass();
  strip.gameObject().SetActive(isActive || isOnSale);
  if (isActive) strip.SetZuvePointDiscountRate(SpecialPassCommon::GetActiveZuvePointDiscountRateForDisp());
  if (isOnSale) strip.SetSpecialPassPromotion();
}

void ShopMainModalController::InitFooterDisplay() const {
  bool showsAllPacks = _shopMode == SHOP_MODE::LUXURY && !_options.canReceiveOnly;
  _footerTextBlock->SetActive(_shopMode == SHOP_MODE::ORB || _shopMode == SHOP_MODE::LIMITED ||
                              _shopMode == SHOP_MODE::LUXURY);
  _luxuryLinkButton->gameObject().SetActive(_shopMode == SHOP_MODE::ORB && !IsNoLinkShopModal);
  _orbLinkButton->gameObject().SetActive(showsAllPacks && !IsNoLinkShopModal);
  _receiveButton->gameObject().SetActive(showsAllPacks && ShopCommon::IsCanReceiveLevelUp());
}

void ShopMainModalController::OnRefreshDisplay() {
  GenerateList();
  InitHeaderDisplay();
  InitSpecialPassDisplay();
  InitFooterDisplay();
  if (!_options.canReceiveOnly || ShopCommon::IsCanReceiveLevelUp() || IsClosing()) return;
  PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseByItself();
}

Task ShopMainModalController::OnClickedReceiveButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return ShopCommon::CreateDialog(
      SHOP_MODE::LUXURY,
      {.shopCategoryId = EnumShopCategory::LUXURY, .shopId = ShopCommon::ALL_SHOP_ID, .canReceiveOnly = true});
}

// A child's link leads back to its parent, so there is never a third window.
Task ShopMainModalController::FollowLink(SHOP_MODE mode, EnumShopCategory category,
                                         LogRequest_SHOP_TRANSITION transition) {
  ShopCommon::KpiLogShopTransition(transition);
  PlaySe(IsChildShopModal ? Se::SND_SYSTEM_CANCEL : Se::SND_SYSTEM_CURSOR);
  if (IsChildShopModal) co_return CloseByItself();
  ShopDialogOptions child{.shopCategoryId = category, .shopId = ShopCommon::ALL_SHOP_ID, .isChild = true};
  if (co_await ShopCommon::CreateChildDialog(mode, child)) CloseByItself();
}

Task ShopMainModalController::OnClickedNPointButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await ZuvePointMainModalController::Open(gameObject().parent(), /*offersExchange=*/false);
  InitHeaderDisplay();
}

void ShopMainModalController::OnModalCloseAction() {
  if (!IsChildShopModal) VeldenManager::state->onNotices.Invoke();
  ShopModal::OnModalCloseAction();
}

}  // namespace velden
