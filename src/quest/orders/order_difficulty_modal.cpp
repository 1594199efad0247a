#include "quest/orders/order_difficulty_modal.h"

#include "api/order/quest_order_request.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/send_change.h"
#include "sound/se.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/quest_records.h"

namespace velden {

VELDEN_COMPONENT(QuestOrderDifficultyModal, "QuestOrderDifficultyModalController")

void QuestOrderDifficultyModal::Open() {
  const VeldenState& state = *VeldenManager::state;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  SetUsualCloseAction();
  OnClick(_saveButton, &QuestOrderDifficultyModal::ChangeDifficulty);
  for (int i = 0; i < DifficultyCount; ++i) {
    auto difficulty = static_cast<EnumQuestOrderDifficulty>(i + 1);
    _todayToggles[i]->SetIsOnWithoutNotify(difficulty == state.quests->orderDifficultyToday);
    _nextToggles[i]->SetIsOnWithoutNotify(difficulty == state.quests->orderDifficultyNext);
    _nextToggles[i]->onValueChanged.Add(Guard(this, [this, difficulty](bool isOn) {
      if (!isOn) return;
      PlaySe(Se::SND_SYSTEM_CURSOR);
      Select(difficulty);
    }));
  }
  Select(state.quests->orderDifficultyNext);
  ModalOpen();
}

void QuestOrderDifficultyModal::Select(EnumQuestOrderDifficulty difficulty) {
  _selected = difficulty;
  bool isChanged = difficulty != VeldenManager::state->quests->orderDifficultyNext;
  _explanationText->Get<CanvasGroup>()->alpha = isChanged ? 1 : 0;  // it keeps its space
  _saveButton->interactable = isChanged;
}

// The choice is kept only once the server has it. After a new day has begun, nothing is sent.
Task QuestOrderDifficultyModal::ChangeDifficulty() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto save = QuestOrderRequest::ChooseDifficulty(static_cast<std::uint32_t>(_selected));
  if (!co_await SendChange({save}, Refresh(), Offer{})) co_return;
  VeldenManager::state->quests->orderDifficultyNext = _selected;
  SaveLocal(OrderDifficultyLocalData{static_cast<std::uint32_t>(_selected), Utility::GetServerTimeNow()});
  Select(_selected);
}

}  // namespace velden
