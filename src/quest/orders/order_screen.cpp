#include "quest/orders/order_screen.h"

#include "api/order/order_calls.h"
#include "api/order/quest_order_request.h"
#include "api/user/user_request.h"
#include "basics/utility.h"
#include "frame/kit/each_second.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "quest/orders/order_detail_screen.h"
#include "quest/orders/order_difficulty_modal.h"
#include "quest/orders/order_view.h"
#include "quest/parts/order_row.h"
#include "quest/parts/quest_banners.h"
#include "roster/items/items_received_modal.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/parts/reward_list.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestOrderScreen, "QuestOrderListController")

void QuestOrderScreen::Begin() {
  constexpr auto Explanation = EnumTutorialFirstViewScene::QUEST_ORDER;
  _changeDifficultyButton->gameObject().SetActive(false);
  OnClick(_changeDifficultyButton, &QuestOrderScreen::OnClickChangeDifficultyButton);
  OnClick(_allReceiveButton, &QuestOrderScreen::ReceiveAll);
  OnClick(_howToButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(Explanation);
  });
  HelpPages::ShowOnce(Explanation);
  EachSecond(*this, [this] { _updateTimeText->text = OrderUpdateTimeText(DateTime::Now()); });
  ShowOrders();
}

void QuestOrderScreen::ShowOrders() {
  ShowDifficulty();
  ListOrders();
}

void QuestOrderScreen::ShowDifficulty() const {
  constexpr const char* Names[] = {"やさしい", "ふつう", "むずかしい"};
  auto number = static_cast<int>(VeldenManager::state->quests->orderDifficultyToday);
  bool isKnown = number >= 1 && number <= std::ssize(Names);
  _changeDifficultyText->text = isKnown ? Format("<size=36>難易度</size>\n{0}", Names[number - 1]) : "値不正";
  if (isKnown) _changeDifficultyImage->SetSpriteName(Format("questorder_difficulty0{0}_btnoff", number));
}

// Adjusts the number of rows, since there may be fewer orders on a new day.
void QuestOrderScreen::ListOrders() {
  const Orders& orders = VeldenManager::state->quests->questOrderList;
  SortOrders(orders);
  int count = orders.Count() == 1 && orders[0]->IsCompleteOrder() ? 0 : orders.Count();
  _emptyNotice->SetActive(count == 0);
  _allReceiveButton->interactable = count > 0 && ReceivableOrders().Count() > 0;
  while (std::ssize(_rows) < count) {
    Ptr<QuestOrderRow> row = _rowTemplate.Create(_rowParent.get());
    row->onReceive = Guard(this, [this, row] { StartTask(Receive({row->Order()})); });
    row->onDetail = Guard(this, [this, row] { StartTask(OpenDetail(row->Order(), row->HeadLineText())); });
    _rows.push_back(row);
  }
  for (int i = 0; i < std::ssize(_rows); ++i) {
    _rows[i]->gameObject().SetActive(i < count);
    if (i < count) _rows[i]->Set(orders[i], QuestOfOrder(*orders[i]));
  }
}

auto QuestOrderScreen::ReceivableOrders() -> Orders {
  auto receivable = Orders::Empty();
  for (auto& order : VeldenManager::state->quests->questOrderList)
    if (order->IsClear() && !order->isReceived) receivable.Add(order);
  return receivable;
}

Task QuestOrderScreen::ReceiveAll() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Log::Debug("オーダー報酬まとめて受取中！！！！！！！！！");
  co_await Receive(ReceivableOrders());
}

// Sends one call for each order. If one fails, it stops, and shows only the rewards that were received before.
Task QuestOrderScreen::Receive(Orders orders) {
  LoadingHold loading;
  NewBelongings news;
  Rewards rewards;
  int received = 0;
  for (Ref<QuestOrder> order : orders) {
    Refresh list = Refresh().Then(QuestOrderRequest::Orders());
    auto answer = co_await SendChange(QuestOrderRequest::Receive(order->questId), Refresh().IfFailed(list), Offer{});
    if (answer.leadsToTitle) co_return;
    if (!answer && !WasReceived(order->questId)) break;
    order->isReceived = true;
    answer ? rewards.AddAll(answer->RewardListArray) : rewards.AddAll(order->itemList);
    ++received;
  }
  if (received) {
    Refresh belongings = Refresh::AfterReceiving().Then(UserRequest::Profile());
    if ((co_await SendAction({QuestOrderRequest::Orders()}, belongings)).leadsToTitle) co_return;
  }
  ListOrders();
  loading.Release();
  co_await ShowReceived(rewards, {.overflows = news.HaveOverflowed(rewards)});
}

// A call may have failed only because its answer was lost.
bool QuestOrderScreen::WasReceived(const String& questId) {
  return VeldenManager::state->quests->questOrderList.Any(
      [&](auto& order) { return order->questId == questId && order->isReceived; });
}

Task QuestOrderScreen::OpenDetail(Ref<QuestOrder> order, String headLineText) {
  SubScreen<QuestOrderDetailScreen> detail(QuestOrderDetailScreen::PREFAB, {.opener = &gameObject()});
  detail->Set(order, headLineText);
  co_await detail.Closed();
}

void QuestOrderScreen::OnClickChangeDifficultyButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Templates::Create<QuestOrderDifficultyModal>(QuestOrderDifficultyModal::PREFAB)->Open();
}

}  // namespace velden
