#include "quest/laps/skip_count_modal.h"

#include "api/quest/quest_list.h"
#include "engine/objects/templates.h"
#include "frame/helpers/utility.h"
#include "frame/input/input_locks.h"
#include "frame/screens/ui_utility.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "quest/quest_manager.h"
#include "quest/quest_nodes.h"
#include "quest/quest_order.h"
#include "quest/quest_skip_info.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AutoLapPassModalController)

void AutoLapPassModalController::Initialize() {
  SetUsualCloseAction();
  OnClick(_decideButton, &AutoLapPassModalController::Decide);
  _untileStaminaEmpty->onValueChanged.Add(Guard(this, [this](bool) {
    PlaySe(Se::SND_SYSTEM_CHECKMARK);
    ShowOutcome();
  }));
}

void AutoLapPassModalController::Set(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower,
                                     Action<std::uint32_t> modalOkCallback) {
  _budget = budget;
  _combatPower = combatPower;
  _modalOkCallback = std::move(modalOkCallback);
  _decideButton->label->text = buttonLabel;
  _skipTypeLabel->text = budget.costTypeLabel;

  const QuestManager& quest = *QuestManager::Current();
  SetSkipNumMax(quest);
  _selector->Set(1, _skipNumMax, _skipNumMax, [this](std::uint32_t) { return OnCountChanged(); });
  if (std::uint32_t needed = ShowOrder(quest); needed && needed <= _skipNumMax)
    _selector->UpdateParameter(needed, /*isMinusEnabled=*/needed > 1, /*isPlusEnabled=*/needed < _skipNumMax);
  ShowOutcome();
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ModalOpen();
}

void AutoLapPassModalController::SetSkipNumMax(const QuestManager& quest) {
  const QuestSkipInfo& ration = *VeldenManager::state->questSkipInfo;
  std::uint32_t most =
      std::min(_budget.cost ? _budget.MostPlays() : 1, ration.IsInfinityCheck() ? SKIP_LIMIT : ration.SkipCount);
  auto node = quest.CurrentNode();
  bool countsPlays = node && quest.QuestCategory != EnumQuestCategory::BATTLE_ARENA_QUEST && !quest.IsFreePlay();
  String limitedBy = _budget.costTypeLabel;
  if (countsPlays && node->NodeInfo->PlayCount && node->NodeInfo->PlayCount < most) {
    most = node->NodeInfo->PlayCount;
    if (limitedBy == LapBudget::Stamina) limitedBy = "受注可能回数";
  }
  _untilEmptyLabel->text = limitedBy + "がなくなるまで周回";
  _skipNumMax = std::max(most, 1u);
}

std::uint32_t AutoLapPassModalController::ShowOrder(const QuestManager& quest) const {
  auto category = static_cast<std::uint32_t>(quest.QuestCategory);
  auto order = QuestOrder::GetOrderFromQuestID(quest.QuestId, category);
  _questOrderGauge->SetActive(bool(order));
  if (!order) return 0;
  _orderDescription->text = Format("【達成条件】クエストを{0}回クリア", order->targetClearNum);
  _progressBarCtrl->Setup(order->clearNum, order->targetClearNum);
  return QuestManager::GetOrderCompRestNum(quest.QuestId, category);
}

Task AutoLapPassModalController::OnCountChanged() {
  _untileStaminaEmpty->SetIsOnWithoutNotify(false);
  ShowOutcome();
  co_return;
}

void AutoLapPassModalController::ShowOutcome() const {
  constexpr Color Short{1, 0.25f, 0.2f, 1}, Enough{1, 0.85f, 0.25f, 1};
  std::int64_t after = _budget.After(SkipNum());
  _staminaBeforeText->text = UiUtility::GetStaminaString(_budget.held);
  _staminaAfterText->text = UiUtility::GetStaminaString(after);
  _staminaAfterText->color = after < 0 ? Short : Enough;

  const QuestSkipInfo& ration = *VeldenManager::state->questSkipInfo;
  bool isUnlimited = ration.IsInfinityCheck();
  String end = Utility::UnixTimeConvertToDateTime(ration.InfinityEndAt).ToString("M/d");
  _skipCountText->text = isUnlimited ? Format("{0} まで無制限", end) : "本日残り";
  _skipCounts->SetActive(!isUnlimited);
  _skipCountBefore->text = ToText(ration.SkipCount);
  _skipCountAfter->text = ToText(ration.SkipCount - std::min(SkipNum(), ration.SkipCount));
  _decideButton->interactable = after >= 0 && _combatPower && (isUnlimited || ration.SkipCount);
}

// Its way back goes first: the callback may open another modal.
Task AutoLapPassModalController::Decide() {
  TouchBlock block;
  GlobalMenuController::EraseStack(1);
  ModalClose();
  _modalOkCallback(SkipNum());
  co_await Until([this] { return IsModalClose(); });
}

}  // namespace velden
