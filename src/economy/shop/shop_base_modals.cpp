#include "economy/shop/shop_base_modals.h"

#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/shop/shop_request.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "engine/ui/canvas.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "net/web_request_manager.h"
#include "roster/accessories/pouch_full_modal.h"
#include "roster/items/items_received_modal.h"
#include "state/economy/new_belongings.h"
#include "state/economy/special_pass_common.h"

namespace velden {

VELDEN_COMPONENT(PackBonusModal, "ShopItemBonusInfoController")

namespace {

// A row that is only for display: the servers give nothing for it.
Ref<ShopContent> GetFakeItem(const ShopItem& item) {
  auto* row = item.Contents.Find([](auto& row) { return row->ItemType == EnumItemType::FAKE; });
  return row ? *row : nullptr;
}

}  // namespace

void ShopFinishedModal::Open(const String& headerText, const Ref<ShopItem>& item, std::uint32_t amount,
                             const CommonShopRewardItems& answer) {
  _itemNameText->text = item->DisplayName;
  _headText->text = headerText;
  bool isPack = !answer.HasConvertedRider && item->HasExpansion();
  String note = "";
  if (answer.HasConvertedRider) note = "入手したライダーをすでに所持していたため、\n以下のアイテムに変換されました。";
  if (isPack && item->HasLoginBonus()) note = "ログインボーナス効果は購入日の翌日から発動します。";
  _headSubText->text = note;
  _headSubText->gameObject().SetActive(!note.IsNullOrEmpty());
  if (_headSubSpecialText) _headSubSpecialText->gameObject().SetActive(isPack && item->HasLevelUpRewards());
  _overflowNote->SetActive(answer.HasOverflowed);
  ShowGoods(*item, amount);
  OpenWith(Se::SND_SYSTEM_MONEY);
}

void ShopConfirmModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_confirmButton, &ShopConfirmModal::OnConfirmButtonClicked);
}

void ShopConfirmModal::Open(const String& headerText, const Ref<ShopItem>& item) {
  _item = item;
  _headText->text = headerText;
  if (item->Price().IsFree()) _confirmButton->label->text = "受け取る";
  bool isOneAtATime = item->PurchasesLeft && item->HasExpansion() && item->HasLoginBonus();
  _quantitySelector->Set(
      1, isOneAtATime ? 1 : item->PurchasesLeft, AvailableCount(), [this](std::uint32_t amount) { ShowAmount(amount); },
      static_cast<EnumShopResetTiming>(item->ResetTiming));
  ShowGoods(*item);
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

// As many as the player can pay for and hold; extra medals go to the present box. If not even one fits, he can still
// ask for one, and the refusal says why.
std::uint32_t ShopConfirmModal::AvailableCount() const {
  std::uint32_t count = ShopCommon::CountPayable(*_item);
  if (IsGemConversion()) return count;
  for (auto& content : _item->Contents) count = std::min(count, std::max(ShopCommon::CountFitting(*content), 1u));
  return count;
}

bool ShopConfirmModal::LacksOnlyPouchRoom() const {
  auto isAccessory = [](auto& content) { return content->ItemType == EnumItemType::ACCESSORY; };
  return _item->Contents.Any(isAccessory) && _item->Contents.All([&](auto& content) {
    return isAccessory(content) || ShopCommon::CountFitting(*content) > 0;
  });
}

Task ShopConfirmModal::OnConfirmButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  co_await Buy(_quantitySelector->NowCount);
}

bool ShopConfirmModal::IsGemConversion() const { return _deal == Deal::CONVERSION; }

Task ShopConfirmModal::Buy(std::uint32_t amount) {
  NewBelongings news;
  Offer offer = ShopCommon::OfferOf(*_item);
  Refresh refresh = Refresh().IfFailed(ShopCommon::RefreshWithBelongings(ChangedLists()));
  if (IsGemConversion()) {
    ShopPrice gems = _item->Price();
    auto converted = co_await SendChange(ShopRequest::ExchangeGems(gems.ItemType, gems.ItemId, amount), refresh, offer);
    if (!converted) co_return co_await FinishAfterFailure(converted, news);
    auto medals = ShopItem::CopyWithContents(_item, converted->GemMedalArray);
    co_await ShowBought(medals, amount, {}, news);
  } else {
    auto call = ShopRequest::Purchase(_item->ShopCategoryId, _item->ShopId, _item->CatalogId, amount);
    auto bought = co_await SendChange(call, refresh, offer);
    if (!bought) co_return co_await FinishAfterFailure(bought, news);
    if (auto cause = static_cast<EnumShopPurchaseCheckStatus>(bought->Status); cause != EnumShopPurchaseCheckStatus::OK)
      co_await ShowRefusal(cause);
    else
      co_await ShowBought(Obtained(*bought->RewardItems), amount, *bought->RewardItems, news);
  }
  CloseByItself();
}

Task ShopConfirmModal::ShowBought(Ref<ShopItem> obtained, std::uint32_t amount, CommonShopRewardItems answer,
                                  NewBelongings news) {
  constexpr const char* Headers[] = {"以下の商品を購入しました。", "以下の商品と交換しました。",
                                     "以下のメダルに変換しました。"};
  *result = true;
  co_await ShopCommon::ReloadResources(ChangedLists());
  if (IsGemConversion()) answer.HasOverflowed = news.HaveOverflowed(obtained->Contents);
  SubScreen<ShopFinishedModal> finish(_confirmFinishPrefab);
  finish->Open(_item->Price().IsFree() ? "以下の商品を受け取りました。" : Headers[static_cast<int>(_deal)], obtained,
               amount, answer);
  _window->GetOrAdd<CanvasGroup>()->alpha = 0;  // its buttons would show around the smaller window
  co_await finish.Closed();
}

// The servers may have made the purchase even if their answer was lost, so the player sees its result. If they still
// can't be reached, his next try has the same signature, and isn't paid again.
Task ShopConfirmModal::FinishAfterFailure(RunOutcome outcome, NewBelongings news) {
  if (outcome.leadsToTitle) co_return;
  Rewards received = news.SinceThen();
  *result = !received.IsEmpty();
  Rewards due;  // of them, only medals may have gone to the present box
  for (auto& content : _item->Contents)
    due.Add(content->ItemType, content->ItemId, content->Amount * _quantitySelector->NowCount);
  co_await ShowReceived(received, {.overflows = news.HaveOverflowed(due)});
  CloseByItself();
}

Task ShopConfirmModal::ShowRefusal(EnumShopPurchaseCheckStatus cause) {
  if (cause != EnumShopPurchaseCheckStatus::HOLDING_LIMIT || !LacksOnlyPouchRoom()) {
    bool isExchange = _deal == Deal::EXCHANGE;
    co_await ShopCommon::TellRefusal(cause, Utility::GetServerTimeNow(), isExchange);
  } else {
    SubScreen<PouchFullModal> pouchFull("UI/Accessory/Prefab/AccessoryMaxModal");
    pouchFull->Open();
    co_await pouchFull.Closed();
  }
  co_await ShopCommon::FetchShops(_item->ShopCategoryId);
}

List<Ref<AnyCall>> ShopConfirmModal::ChangedLists() const {
  using enum EnumShopCategory;
  auto lists = List<Ref<AnyCall>>::Empty();
  if (IsGemConversion()) return lists;
  EnumShopCategory category = _item->Category();
  if (category != ZUVE && category != ACCESSORY_POUCH_EXPANSION && category != GEM_MEDAL)
    lists.Add(ShopRequest::LevelUpPacks());
  lists.Add(ShopRequest::Shops(_item->ShopCategoryId));
  return lists;
}

Ref<ShopItem> ShopConfirmModal::Obtained(const CommonShopRewardItems& rewards) const {
  auto obtained = ShopItem::CopyWithContents(_item, rewards.ItemsArray);
  if (auto fake = GetFakeItem(*_item); fake && !GetFakeItem(*obtained)) obtained->Contents.Add(fake);
  return obtained;
}

void PackBonusModal::Created() {
  OnClick(_cancelButton, [this] { CloseWith(Se::SND_SYSTEM_CANCEL); });
  OnClick(_okButton, [this] { CloseWith(Se::SND_SYSTEM_DECIDE); });
}

void PackBonusModal::Init(const String& bonusId) { _text->text = "ログインボーナス:" + bonusId; }

void PackBonusModal::CloseWith(std::int32_t se) {
  PlaySe(se);
  gameObject().Destroy();
}

}  // namespace velden
