#include "frame/lists/auto_scroll.h"

#include "engine/motion/eased.h"
#include "engine/objects/world.h"
#include "engine/ui/layout.h"
#include "frame/input/long_press.h"
#include "frame/lists/list_base.h"

namespace velden {

namespace {

struct Spacing {
  float cellHeight = 0, betweenCells = 0, margins = 0;
};

Spacing SpacingOf(const GameObject& content, const ListBase* list, float cellHeight) {
  if (list) return {cellHeight, list->GetSpacingHeight(), list->GetPadding().top + list->GetPadding().bottom};
  auto* grid = content.Get<GridLayoutGroup>();
  if (!grid || !grid->IsActive()) return {};
  return {grid->cellSize->y, grid->spacing->y, grid->padding->top + grid->padding->bottom};
}

}  // namespace

Task ScrollToRowOf(std::int32_t index, Ptr<LongPressScroll> scroll, ScrolledCells cells, float seconds,
                   Ptr<ListBase> list) {
  if (!scroll) co_return;
  LayoutController::Rebuild(scroll->transform());
  const GameObject& content = *scroll->content;
  float viewHeight = scroll->transform().Size().y, contentHeight = content.transform.Size().y;
  if (contentHeight <= viewHeight) co_return;

  std::int32_t lastRow = (cells.count - 1) / cells.columns;
  std::int32_t rowsToEnd = lastRow - index / cells.columns + (cells.columns == 1 ? 2 : 1);
  Spacing spacing = SpacingOf(content, list.get(), cells.height);
  float heightAbove =
      contentHeight - spacing.margins - (spacing.cellHeight + spacing.betweenCells) * static_cast<float>(rowsToEnd);
  float targetPosition = std::clamp(1 - heightAbove / (contentHeight - viewHeight), 0.0f, 1.0f);  // 1: the top
  float startPosition = scroll->NormalizedPosition().y, elapsed = 0;
  for (float part = 0; part <= 1; co_await NextFrame()) {
    if (!scroll) co_return;
    elapsed += scroll->gameObject().world().deltaTime;
    part = seconds > 0 ? elapsed / seconds : 2;
    scroll->SetVerticalNormalizedPosition(std::lerp(startPosition, targetPosition, Eased(part)));
  }
}

}  // namespace velden
