#include "home/login_bonus/login_bonus_pack_modals.h"

#include "api/shop/shop.h"
#include "economy/exchange/level_up_rewards_modal.h"
#include "economy/shop/pack_detail.h"
#include "economy/shop/shop_common.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/theme.h"
#include "frame/screens/open_list.h"
#include "home/login_bonus/login_bonus_calendar.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "sound/se.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(PackDetailModal, "LoginBonusBeforeDetailModalController")
VELDEN_COMPONENT(EndedPackOfferModal, "LoginBonusBuyModalController")

namespace {

// The modal breaks their long lines.
constexpr auto LoginBonusNotes =
    "※以下の「確認」ボタンを押すことで「ログインボーナス効果」の報酬内容や有効期限を確認することができます。\n"
    "ただし、購入後のログインボーナス報酬の受け取り状況は反映されませんのでご注意ください。 \n\n"
    "※本商品の「ログインボーナス効果」は購入日の翌日5:00から発動します。「ログインボーナス効果」以外"
    "の商品は、購入後すぐに受け取ることが出来ます。\n\n"
    "※「ログインボーナス効果」は1度の効果で受け取ることができる最大数が定められており、全てのログイン"
    "ボーナス報酬を受け取った場合は、有効期限内であっても最大数以上の報酬を受け取ることが出来ません。\n"
    "また全ての報酬を受け取る前に「ログインボーナス効果」の有効期限が終了した場合は残りの報酬を受け取るこ"
    "とが出来ません。\n\n"
    "※ログインボーナスは毎日5:00に更新されます。\n\n"
    "※同一内容の「ログインボーナス効果」付き商品を重複して購入することは出来ません。\n\n"
    "※異なる内容の「ログインボーナス効果」であれば、それぞれを並行して発動させることが出来ます。\n\n"
    "■「ログインボーナス効果」付きの商品を購入した際、以下のどちらか一方の条件を満たすと再購入することが"
    "できます。\n"
    "－－－－－－－－－－－－－－－－－－－－－－\n"
    "1.「ログインボーナス効果」によって受け取ることができる最大数の報酬を受け取った際\n"
    "2.「ログインボーナス効果」の有効期限が終了した際\n"
    "－－－－－－－－－－－－－－－－－－－－－－\n"
    "※「あと〇回」と購入回数に制限がある場合は、上限に達すると再購入することはできません。\n";
constexpr auto LevelUpNotes =
    "「プレイヤーLv成長特典効果」付きの商品を購入することで、特定のプレイヤーLvに到達する度にプレイヤーLv"
    "成長特典報酬を受け取ることができるようになります。\n\n"
    "プレイヤーLv成長特典報酬は、ショップ　>　豪華パック　>自身が購入した商品　の「確認する」ボタンよ"
    "り受け取ることができます。 \n\n"
    "「プレイヤーLv成長特典効果」に有効期限はありません。\n\n";

void CreatePackItem(GameObject& list, EnumItemType itemType, const String& itemId, std::uint32_t amount) {
  auto* icon = Templates::Create<AnyThumbnail>("UI/LoginBonus/Prefab/PackItem", &list);
  icon->SetFitted(itemType, itemId, amount);
  ShopCommon::LabelOrb(icon->gameObject(), itemType, itemId);
}

}  // namespace

void PackDetailModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_confirmButton, &PackDetailModal::OnConfirmButtonClicked);
}

void PackDetailModal::Open(const Ref<ShopItem>& shopItem) {
  _shopItem = shopItem;
  bool isLoginBonus = shopItem->HasLoginBonus();
  _headText->text =
      Format("【{0}】\n{1}報酬内容を確認しますか？", shopItem->DisplayName, isLoginBonus ? "ログインボーナスの" : "");
  _notesTitleText->text = isLoginBonus ? "注意事項" : "プレイヤーLv成長特典効果とは？";
  _detailText->text = isLoginBonus ? LoginBonusNotes : LevelUpNotes;
  ShowPicture();
  ShowContents();
  ShowPrice();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void PackDetailModal::ShowContents() const {
  auto* bought = _shopItem->Contents.Find([](auto& item) { return item->ItemType != EnumItemType::FAKE; });
  _boughtBlock->SetActive(bought != nullptr);
  if (bought) CreatePackItem(*_boughtItems, (*bought)->ItemType, (*bought)->ItemId, (*bought)->Amount);

  bool isLoginBonus = _shopItem->HasLoginBonus();
  _bonusTitleText->text = isLoginBonus ? "ログインボーナスで受取" : "プレイヤーLv成長で受取";
  const String& effect = _shopItem->ExpansionMaster;
  Rewards sum = isLoginBonus ? RewardsOfLoginPack(effect) : RewardsOfLevelPack(effect);
  for (auto& item : sum.Items())
    CreatePackItem(*_bonusItems, static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount);
}

void PackDetailModal::ShowPicture() const {
  bool hasPicture = !_shopItem->ThumbnailId.IsNullOrEmpty();
  Ref<ShopContent> first = _shopItem->Contents.Count() > 0 ? _shopItem->Contents[0] : nullptr;
  bool showsFirst =
      !hasPicture && first && !ResourceCommon::GetItemIconPath(first->ItemType, first->ItemId).IsNullOrEmpty();
  _packIcon->gameObject().SetActive(hasPicture);
  _itemThumbnail->gameObject().SetActive(showsFirst);
  if (hasPicture) ResourceLoading::FetchSprite(_packIcon, _shopItem->ThumbnailId);
  if (showsFirst)
    _itemThumbnail->SetFitted(first->ItemType, first->ItemId, first->Amount, {.isUnowned = true, .isFullyGrown = true});
}

void PackDetailModal::ShowPrice() const {
  ShopPrice price = _shopItem->Price();
  bool isFree = price.IsFree(), paysWithItems = !isFree && !price.Cash;
  _freeText->SetActive(isFree);
  _paidOrbsText->SetActive(paysWithItems && price.IsPaidOrbs());
  _priceIcon->gameObject().SetActive(paysWithItems);
  _currencyNumText->gameObject().SetActive(!isFree);
  _currencyNumText->color = theme::Ink;
  _currencyNameText->text = price.Cash ? "価格" : "";
  if (price.Cash)
    _currencyNumText->text = ShopCommon::MoneyText(_shopItem->CurrencyCode, _shopItem->RealMoneyDisplayPrice);
  if (!paysWithItems) return;

  ResourceLoading::FetchSprite(_priceIcon, ResourceCommon::GetItemIconPath(price.ItemType, price.ItemId));
  if (price.IsOrbs()) _currencyNameText->text = "オーブ";
  if (price.IsKurel()) _currencyNameText->text = "クレル";
  _currencyNumText->text = ToText(price.Amount);
  if (ShopCommon::HeldCount(price.ItemType, price.ItemId, /*countsAllOrbs=*/true) >= price.Amount) return;
  _currencyNumText->color = theme::Crimson;
  _confirmButton->interactable = price.IsOrbs();
}

Task PackDetailModal::OnConfirmButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (_shopItem->HasLoginBonus()) {
    co_await LoginBonusCommon::PreviewPack(_shopItem->ExpansionMaster);
    co_return;
  }
  RefreshWaitingReward();
  if (co_await LevelUpRewardsModal::Open(_shopItem)) OpenList::Leave(gameObject());
}

void PackDetailModal::RefreshWaitingReward() const {
  if (!_shopItem->IsBought) return;
  auto isThisPack = [this](auto& pack) {
    return pack->ShopCategory == _shopItem->ShopCategoryId && pack->ShopId == _shopItem->ShopId &&
           pack->CatalogId == _shopItem->CatalogId;
  };
  _shopItem->HasWaitingReward = VeldenManager::state->shops->levelUpPacks->ReceivableListArray.Find(isThisPack);
}

void EndedPackOfferModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_confirmButton, &EndedPackOfferModal::OnConfirmButtonClicked);
}

void EndedPackOfferModal::Open(const Ref<ShopItem>& shopItem) {
  _headText->text = Format("【{0}】の効果が終わり、\nもう一度購入できるようになりました。", shopItem->DisplayName);
  for (auto& item : shopItem->Contents) CreatePackItem(*_listBlock, item->ItemType, item->ItemId, item->Amount);
  ModalOpen();
}

Task EndedPackOfferModal::OnConfirmButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  co_await ShopCommon::OpenShop(ShopMode::LUXURY);
  ModalClose();
}

const DoorWay packDetail(OpenPackDetail, [](const Ref<ShopItem>& pack) {
  Templates::Create<PackDetailModal>(PackDetailModal::PREFAB)->Open(pack);
});

}  // namespace velden
