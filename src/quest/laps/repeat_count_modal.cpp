#include "quest/laps/repeat_count_modal.h"

#include "api/quest/quest_list.h"
#include "engine/objects/templates.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/ui_utility.h"
#include "master/battle/player_parties.h"
#include "master/enums/quests.h"
#include "sound/se.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"

namespace velden {

VELDEN_COMPONENT(QuestOrderGauge)

void QuestOrderGauge::Show(const QuestManager& quest) const {
  auto order = QuestOrder::FindOrder(quest.QuestId, static_cast<std::uint32_t>(quest.QuestCategory));
  gameObject().SetActive(bool(order));
  if (!order) return;
  _orderDescription->text = Format("【達成条件】クエストを{0}回クリア", order->targetClearNum);
  _progressBar->Setup(order->clearNum, order->targetClearNum);
}

void RepeatCountModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_decideButton, &RepeatCountModal::Decide);
  _untilStaminaEmpty->onValueChanged.Add(Guard(this, [this](bool) {
    PlaySe(Se::SND_SYSTEM_CHECKMARK);
    Redraw();
  }));
}

void RepeatCountModal::OpenWithLimit(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower,
                                     std::uint32_t limit) {
  const QuestManager& quest = *QuestManager::Current();
  _budget = budget;
  _hasTags = combatPower || MasterBattlePlayerParty::LentFor(quest.QuestCategory, quest.QuestId);
  _decideButton->label->text = buttonLabel;
  _typeLabel->text = budget.countedIn;
  SetMaxCount(limit);
  if (!budget.cost) _untilStaminaEmpty->SetIsOnWithoutNotify(false);  // a free quest never runs out
  _untilStaminaEmpty->gameObject().SetActive(budget.cost);
  _selector->Set(1, _maxCount, _maxCount, [this](std::uint32_t) { OnCountChanged(); });
  _questOrderGauge->Show(quest);

  auto needed = QuestManager::OrderedPlaysLeft(quest.QuestId, static_cast<std::uint32_t>(quest.QuestCategory));
  if (needed && needed <= _maxCount && budget.MostPlays()) {
    _untilStaminaEmpty->SetIsOnWithoutNotify(false);
    ShowCount(needed);
  }
  Redraw();
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ModalOpen();
}

void RepeatCountModal::SetMaxCount(std::uint32_t limit) {
  const QuestManager& quest = *QuestManager::Current();
  std::uint32_t most = std::min(_budget.cost ? _budget.MostPlays() : 1, limit);
  auto node = quest.CurrentNode();
  bool countsPlays = node && quest.QuestCategory != EnumQuestCategory::BATTLE_ARENA_QUEST && quest.TakesPlay();
  String limitedBy = _budget.countedIn;
  std::uint32_t plays = countsPlays ? NodePlays::Of(*node).left + quest.IsPriceTaken : most;
  if (plays < most) {
    most = plays;
    if (limitedBy == LapBudget::Stamina) limitedBy = "受注可能回数";
  }
  _untilEmptyLabel->text = limitedBy + "がなくなるまで" + WhatIsRepeated();
  _maxCount = std::max(most, 1u);
}

void RepeatCountModal::ShowCount(std::uint32_t count) const {
  _selector->SetCount(count, /*isMinusEnabled=*/count > 1, /*isPlusEnabled=*/count < _maxCount);
}

void RepeatCountModal::Redraw() const {
  _selector->ShowInUse(!IsUntilEmpty());
  ShowOutcome();
}

void RepeatCountModal::OnCountChanged() {
  _untilStaminaEmpty->SetIsOnWithoutNotify(false);
  ShowCount(_selector->NowCount);
  Redraw();
}

void RepeatCountModal::ShowCost(std::int64_t after, std::uint32_t cap) const {
  constexpr Color Short{1, 0.25f, 0.2f, 1}, Enough{1, 0.85f, 0.25f, 1};
  _staminaBeforeText->text = UiUtility::StaminaText(_budget.held, cap);
  _staminaAfterText->text = UiUtility::StaminaText(after);
  _staminaAfterText->color = after < 0 ? Short : Enough;
  SetRefusal(!_hasTags ? "パーティにタッグがいません。" : after < 0 ? _budget.countedIn + "が足りません。" : "");
}

void RepeatCountModal::SetRefusal(const String& reason) const {
  _refusalText->text = reason;
  _refusalText->gameObject().SetActive(!reason.IsNullOrEmpty());
  _decideButton->interactable = reason.IsNullOrEmpty();
}

// Closes the window before OnDecided, which may open another one.
Task RepeatCountModal::Decide() {
  TouchBlock block;
  ModalClose();
  OnDecided();
  while (!IsModalClosed()) co_await NextFrame();
}

}  // namespace velden
