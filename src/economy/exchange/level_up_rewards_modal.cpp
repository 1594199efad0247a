#include "economy/exchange/level_up_rewards_modal.h"

#include "api/shared/item.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/shop/shop_request.h"
#include "basics/id.h"
#include "economy/shop/shop_common.h"
#include "economy/shop/shop_purchase_modals.h"
#include "frame/lists/vertical_list.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/rows_or_none.h"
#include "master/shop/money_shops.h"
#include "net/web_request_manager.h"
#include "roster/items/items_received_modal.h"
#include "state/economy/new_belongings.h"
#include "state/roster/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(LevelUpRewardsModal, "LvupListModalController")

namespace {

Array<Ref<CommonAllItem>> ItemsOfLevel(const MasterShopMoneyPlayerLevelRewardRecord& level) {
  using ItemSets = MasterShopMoneyPlayerLevelItemSet;
  auto items = List<Ref<CommonAllItem>>::Empty();
  for (auto* row : GroupOrderedBy<ItemSets>(level.ItemSetId, &ItemSets::Record::SortNumber))
    items.Add(New<CommonAllItem>(row->ItemType, row->ItemId, row->ItemAmount));
  return items.ToArray();
}

}  // namespace

TaskOf<bool> LevelUpRewardsModal::Open(Ref<ShopItem> pack) {
  SubScreen<LevelUpRewardsModal> modal(PREFAB);
  modal->_pack = pack;
  modal->StartTask(modal->LoadAndOpen());
  if (!co_await modal.Result()) co_return false;
  co_await ShopCommon::ReloadResources({ShopRequest::LevelUpPacks(), ShopRequest::Shops(pack->ShopCategoryId)});
  co_return true;
}

void LevelUpRewardsModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_receiveButton, &LevelUpRewardsModal::ReceiveRewards);
}

// After a failure, of which the player has been told, the levels are listed without their marks.
Task LevelUpRewardsModal::LoadAndOpen() {
  LoadingHold loading;
  const ShopItem& pack = *_pack;
  CallOutcome<OutputShopPlayerLevelUpDetail> levels;
  if (pack.IsBought)
    levels = co_await Send(ShopRequest::LevelsOfPack(pack.ShopCategoryId, pack.ShopId, pack.CatalogId));
  if (levels.leadsToTitle) co_return;
  _receiveButton->gameObject().SetActive(pack.IsBought && pack.HasWaitingReward);
  ShowLevels(levels.answer.get());
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

void LevelUpRewardsModal::ShowLevels(const OutputShopPlayerLevelUpDetail* detail) {
  auto group = MasterShopMoneyPlayerLevelGroup::Instance().Get(_pack->ExpansionMaster);
  if (!group) return;
  auto levels = RowsOrNone<MasterShopMoneyPlayerLevelReward>(group->RewardId);
  levels.Sort([](auto& a, auto& b) { return a->Level > b->Level; });
  _completesPack = levels.Count() > 0;
  int indexToCenter = 0;  // the lowest level whose reward waits
  for (int i = 0; i < levels.Count(); ++i) {
    std::uint32_t level = levels[i]->Level;
    LevelUpRewardRow::Marks marks{.isBought = _pack->IsBought,
                                  .isReceivable = detail && detail->ReceivableListArray.Contains(level),
                                  .isReceived = detail && detail->AlreadyReceivedListArray.Contains(level)};
    auto items = ItemsOfLevel(*levels[i]);
    if (marks.isReceivable) {
      indexToCenter = i;
      _waitingRewards.AddAll(items);
    }
    _completesPack &= marks.isReceivable || marks.isReceived;
    _rowTemplate.Create(_scrollRect->content.get())->Set(level, items, marks);
  }
  ScrollTo(indexToCenter, levels.Count());
}

void LevelUpRewardsModal::ScrollTo(int index, int rowCount) const {
  LayoutController::Rebuild(gameObject().transform);
  auto& content = _scrollRect->content->transform;
  LayoutController::Rebuild(content);
  float viewHeight = _scrollRect->gameObject().transform.Size().y, contentHeight = content.Size().y;
  if (contentHeight <= viewHeight) return;
  float middle = (static_cast<float>(index) + 0.5f) / static_cast<float>(rowCount) * contentHeight;
  content.anchoredPosition.y = std::clamp(middle - viewHeight / 2, 0.0f, contentHeight - viewHeight);
}

Task LevelUpRewardsModal::ReceiveRewards() {
  if (std::exchange(*result, true)) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  const ShopItem& pack = *_pack;
  auto call = ShopRequest::ReceiveLevelRewards(pack.ShopCategoryId, pack.ShopId, pack.CatalogId);
  NewBelongings news;
  auto received = co_await SendChange(call, Refresh().IfFailed(Refresh::AfterReceiving()));
  if (received.leadsToTitle) co_return;
  if (received) {
    const CommonShopRewardItems& rewards = *received->RewardItems;
    co_await ShowFinish("以下のアイテムを入手しました。", rewards);
    if (_completesPack) co_await ShowThatAllCame();
  } else {  // the servers may have given them even though the answer was lost
    co_await ShowReceived(news.SinceThen(), {.overflows = news.HaveOverflowed(_waitingRewards)});
  }
  CloseByItself();
}

Task LevelUpRewardsModal::ShowFinish(String headerText, CommonShopRewardItems rewards) const {
  Ref<ShopItem> obtained = ShopItem::CopyWithContents(_pack, rewards.ItemsArray);
  obtained->ExpansionMaster = NoId;
  SubScreen<ShopPurchaseFinishedModal> finish(ShopPurchaseFinishedModal::PREFAB);
  finish->Open(headerText, obtained, 1, rewards);
  co_await finish.Closed();
}

Task LevelUpRewardsModal::ShowThatAllCame() const {
  auto picture = List<Ref<CommonAllItem>>::Empty();
  if (auto* fake = _pack->Contents.Find([](auto& row) { return row->ItemType == EnumItemType::FAKE; }))
    picture.Add(New<CommonAllItem>(static_cast<std::uint32_t>(EnumItemType::FAKE), (*fake)->ItemId, 0u));
  co_await ShowFinish("以下のLvアップ特典報酬を全て受け取りました", {picture.ToArray()});
}

}  // namespace velden
