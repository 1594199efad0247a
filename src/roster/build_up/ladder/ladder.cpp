#include "roster/build_up/ladder/ladder.h"

#include <algorithm>

#include "storage/assets/resource_common.h"

namespace velden {

BuildupLadder::BuildupLadder(std::vector<BuildupStep> steps, BuildupMaterials materials, Slots slots)
    : _steps(std::move(steps)), _materials(std::move(materials)), _slots(std::move(slots)) {
  std::ranges::reverse(_steps);
  for (BuildupStep& step : _steps) {
    for (const BuildupCost& cost : step.Costs) {
      _materials.AddIfNew(cost.Substitute, cost.SortNumber - 1, /*isCommon=*/true);
      _materials.AddIfNew(cost.Item, cost.SortNumber);
    }
    std::erase_if(step.Costs, [](auto& cost) { return !cost.Item.IsSet() || cost.Amount == 0; });
  }
  LockWhatIsShort();
}

std::uint32_t BuildupLadder::ConsumeCostsOf(const BuildupStep& step) {
  std::uint32_t shortage = 0;
  for (const BuildupCost& cost : step.Costs)
    if (!_materials.Consume(cost.Item, cost.Amount, cost.Substitute))
      shortage |= static_cast<std::uint32_t>(cost.BitWhenShort);
  return shortage;
}

void BuildupLadder::LockWhatIsShort() {
  _materials.ReadHeldAmounts();
  bool isShort = false;
  for (auto step = _steps.rbegin(); step != _steps.rend(); ++step) {
    if (step->Status != StepStatus::SELECTABLE) continue;
    step->ShortageBits = ConsumeCostsOf(*step);
    isShort = isShort || step->ShortageBits != 0;
    if (isShort) step->Status = StepStatus::TOO_EXPENSIVE;
  }
  _materials.ClearConsumed();
}

int BuildupLadder::IndexOf(std::uint32_t level) const {
  auto found = std::ranges::find(_steps, level, &BuildupStep::Level);
  return found == _steps.end() ? NoStep : static_cast<int>(found - _steps.begin());
}

int BuildupLadder::InitialIndex() const {
  int count = static_cast<int>(_steps.size());
  for (int i = 0; i < count; ++i) {
    if (_steps[i].Status == StepStatus::SELECTABLE) return i;
    if (_steps[i].Status == StepStatus::REACHED) return std::max(i - 1, 0);
  }
  return count - 1;
}

bool BuildupLadder::Choose(int index) {
  auto isSelectable = [this](int i) {
    return i >= 0 && i < std::ssize(_steps) && _steps[i].Status == StepStatus::SELECTABLE;
  };
  if (index == _chosenIndex || !isSelectable(index)) return false;
  _chosenIndex = index;
  _materials.ClearConsumed();
  for (int i = index; isSelectable(i); ++i) ConsumeCostsOf(_steps[i]);
  return true;
}

String BuildupLadder::UsedCommonItemName() const {
  for (auto& item : _materials.ConsumedItems())
    if (item.IsCommon) return ResourceCommon::GetItemName(item.ItemType, item.ItemId);
  return "";
}

}  // namespace velden
