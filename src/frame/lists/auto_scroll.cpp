#include "frame/lists/auto_scroll.h"

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/ui/layout.h"
#include "frame/input/long_press.h"
#include "frame/lists/view_base.h"

namespace velden {

namespace {
// The vertical position, 1 for the top, at which the element's row is the first in view.
float PositionOf(const AutoScrollManager::ScrollInfo& info, std::int32_t index, float viewHeight, float contentHeight) {
  std::int32_t lastRow = (static_cast<std::int32_t>(info.AllElementCount) - 1) / info.Columns;
  std::int32_t rows = lastRow - index / info.Columns + (info.Columns == 1 ? 2 : 1);
  float above = contentHeight - info.Padding_bottom - info.Padding_top -
                (info.CellHeight + info.SpacingHeight) * static_cast<float>(rows);
  return std::clamp(1 - above / (contentHeight - viewHeight), 0.0f, 1.0f);
}

Task ScrollTo(Ptr<LongPressScroll> scroll, std::int32_t index, AutoScrollManager::ScrollInfo info, float scrollTime,
              Ptr<ViewBaseController> viewCtrl) {
  if (!scroll) co_return;
  LayoutController::Rebuild(scroll->transform());
  const GameObject& content = *scroll->content;
  auto* grid = content.Get<GridLayoutGroup>();
  if (viewCtrl)
    info = AutoScrollManager::SetMargins(info, *viewCtrl, info.ElementHeight);
  else if (grid && grid->IsActive())
    info = AutoScrollManager::SetMargins(info, *grid);

  float viewHeight = scroll->transform().Size().y, contentHeight = content.transform.Size().y;
  if (contentHeight <= viewHeight) co_return;
  float target = PositionOf(info, index, viewHeight, contentHeight);
  float start = scroll->NormalizedPosition().y, elapsed = 0;
  for (float ratio = 0; ratio <= 1; co_await NextFrame()) {
    if (!scroll) co_return;
    elapsed += scroll->gameObject().world().deltaTime;
    ratio = scrollTime > 0 ? elapsed / scrollTime : 2;
    float part = std::min(ratio, 1.0f);
    scroll->SetVerticalNormalizedPosition(start + (target - start) * part * part * (3 - 2 * part));
  }
}
}  // namespace

Task AutoScrollManager::AutoScroll(std::int32_t index, float elementHeight, std::int32_t allElementCount,
                                   float scrollTime, std::int32_t columns, Ptr<ViewBaseController> viewCtrl) const {
  return ScrollTo(_longPressScroll, index, {elementHeight, static_cast<float>(allElementCount), columns}, scrollTime,
                  viewCtrl);
}

AutoScrollManager::ScrollInfo AutoScrollManager::SetMargins(ScrollInfo scrollInfo, const ViewBaseController& viewCtrl,
                                                            float elementHeight) {
  scrollInfo.Padding_top = viewCtrl.GetPadding().top;
  scrollInfo.Padding_bottom = viewCtrl.GetPadding().bottom;
  scrollInfo.SpacingHeight = viewCtrl.GetSpacingHeight();
  scrollInfo.CellHeight = elementHeight;
  return scrollInfo;
}

AutoScrollManager::ScrollInfo AutoScrollManager::SetMargins(ScrollInfo scrollInfo,
                                                            const GridLayoutGroup& gridLayoutGroup) {
  scrollInfo.Padding_top = gridLayoutGroup.padding->top;
  scrollInfo.Padding_bottom = gridLayoutGroup.padding->bottom;
  scrollInfo.SpacingHeight = gridLayoutGroup.spacing->y;
  scrollInfo.CellHeight = gridLayoutGroup.cellSize->y;
  return scrollInfo;
}

}  // namespace velden
