#include "roster/build_up/select/step_table.h"

#include "frame/input/long_press.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/parts/step_row.h"
#include "state/velden_manager.h"

namespace velden {

class BuildupStepCell : public ListCellOf<BuildupStepEntry> {
  void ShowItem(const BuildupStepEntry& data) override {
    auto* row = Get<BuildupStepRow>();
    row->Set(data.step);
    row->SetSelected(data.isChosen);
    _onTapped = data.onTapped;
  }
  void Initialize() override {
    // The action may refill the row and so replace itself, so a copy is called.
    Get<LongPressButton>()->onClickEvent.Add(Guard(this, [this] { Action<>{_onTapped}(); }));
  }

  Action<> _onTapped;
};
VELDEN_COMPONENT(BuildupStepCell)
VELDEN_COMPONENT(BuildupStepTable, "BuildupBreedTableDetailVerticalViewController")

void BuildupStepTable::Set(const BuildupLadder& ladder, Action<int> onTapped) {
  _itemDataList.Clear();
  for (const BuildupStep& step : ladder.Steps())
    _itemDataList.Add({.step = step, .onTapped = [onTapped, index = _itemDataList.Count()] { onTapped(index); }});

  auto isOf = [&](BuildupType type) { return _itemDataList.Count() > 0 && _itemDataList[0].step.Type == type; };
  bool isFirstGift = isOf(BuildupType::TRUST) && IsFirstGiftDue();
  OpenAtRow(isFirstGift ? _itemDataList.Count() - 1 : ladder.InitialIndex());
  if (isFirstGift || (IsInTutorial() && (isOf(BuildupType::LEVELUP) || isOf(BuildupType::TRUST))))
    NameRowsForTutorial();
}

// The guides point at rows by these names, which count from the lowest row in sight upward.
void BuildupStepTable::NameRowsForTutorial() {
  float bottom = scrollRect().content->transform.anchoredPosition.y + transform().Size().y;
  int number = 0;
  for (int i = _cellList.Count() - 1; i >= 0; --i) {
    ListCell& cell = *_cellList[i];
    if (cell.gameObject().activeSelf() && cell.height() / 2 - cell.topLeft().y < bottom)
      cell.gameObject().name = Format("BuiltupItem_{0:D2}", number++);
  }
}

void BuildupStepTable::ShowSteps(const BuildupLadder& ladder) {
  if (_itemDataList.Count() != std::ssize(ladder.Steps())) return;
  for (int i = 0; i < _itemDataList.Count(); ++i) {
    _itemDataList[i].step = ladder.Steps()[i];
    _itemDataList[i].isChosen = i == ladder.ChosenIndex();
  }
  RefreshItems();
}

void BuildupStepTable::PrepareCell(GameObject& cell) { cell.GetOrAdd<BuildupStepCell>(); }

}  // namespace velden
