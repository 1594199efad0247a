#include "quest/parts/order_row.h"

#include "api/shared/item.h"
#include "basics/children.h"
#include "quest/orders/order_view.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/parts/reward_cell.h"
#include "sound/se.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestOrderRow)

int OrderBackgroundOf(const QuestOrder& order) {
  switch (static_cast<QuestOrder::EnumOrderType>(order.orderType)) {
    using enum QuestOrder::EnumOrderType;
    case COMPLETE:
      return 0;
    case NOT_CLEAR:
      return 1;
    case EVENT:
    case MODERATE:
      return 2;
    case CHALLENGE:
      return 3;
    default:
      return -1;
  }
}

void QuestOrderRow::Created() {
  OnClick(_detailButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    onDetail();
  });
  OnClick(_receiveButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    onReceive();
  });
}

void QuestOrderRow::Set(const Ref<QuestOrder>& order, const Ref<QuestOrder::QuestInfo>& questInfo) {
  _order = order;
  bool isComplete = order->IsCompleteOrder();
  _completeBlock->SetActive(isComplete);
  _completeDescription->gameObject().SetActive(isComplete);
  _orderBlock->SetActive(!isComplete);
  _categoryText->gameObject().SetActive(!isComplete);
  if (int background = OrderBackgroundOf(*order); background >= 0)
    _background->SetSpriteName(Format("questorder_list_bg0{0}", background));
  if (isComplete)
    ShowCompleteOrder();
  else
    ShowOrder(questInfo ? *questInfo : QuestOrder::QuestInfo());

  _detailButton->gameObject().SetActive(!isComplete && !IsClear);
  _receiveButton->gameObject().SetActive(isComplete || IsClear);
  _receiveButton->interactable = IsClear && !order->isReceived;
  _clearIcon->SetActive(IsClear && !order->isReceived);
  _doneMark->SetActive(order->isReceived);
}

void QuestOrderRow::ShowOrder(const QuestOrder::QuestInfo& quest) {
  _headLineText->text = Format("オーダー{0}", _order->orderIndex);
  _questNameText->text = quest.displayQuestName;
  String difficulty = OrderDifficultyText(*_order, quest);
  _difficultyText->text = difficulty;
  _difficultyBlock->SetActive(!difficulty.IsNullOrEmpty());
  _combatPowerText->text = ToText(quest.recommendedCombatPower);
  _dropBonusText->text = OrderRateText(_order->dropBonusRate);
  _proficiencyText->text = OrderRateText(_order->proficiencyRate);
  _progressBar->Setup(_order->clearNum, _order->targetClearNum);
  ShowCategory(quest.questCategory);
  IsClear = _order->IsClear();
}

void QuestOrderRow::ShowCompleteOrder() {
  const auto& orders = VeldenManager::state->quests->questOrderList;
  std::uint32_t others = std::max(orders.Count(), 1) - 1, cleared = 0;
  for (auto& order : orders) cleared += !order->IsCompleteOrder() && order->IsClear();
  _headLineText->text = "コンプリート報酬";
  _completeDescription->text = Format("オーダーを{0}種類クリア", others);
  _progressBar->Setup(cleared, others);
  IsClear = cleared >= others;

  DestroyChildren(*_completeBlock);
  for (auto& item : _order->itemList) {
    auto cell = _rewardTemplate.Create(_completeBlock.get());
    cell->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount);
  }
}

void QuestOrderRow::ShowCategory(QuestOrder::EnumOrderQuestCategory category) const {
  static constexpr std::pair<const char*, Color> Looks[] = {{"その他", {1, 1, 1, 1}},
                                                            {"メインクエスト", {1, 0.9137255f, 0.4745098f, 1}},
                                                            {"エクストラ", {1, 0.7764706f, 0.7411765f, 1}},
                                                            {"イベント", {0.7607843f, 0.96862745f, 1, 1}}};
  auto& [text, color] = Looks[static_cast<int>(category)];
  _categoryText->text = text;
  _categoryText->color = color;
}

}  // namespace velden
