#include "tools/editor/window/tag_row_list.h"

#include <algorithm>

#include "tools/editor/tag_panel.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {

VELDEN_COMPONENT(TagRowCell)
VELDEN_COMPONENT(TagRowList)

namespace {

constexpr float RowHeight = 40, LineHeight = 26;
constexpr Color Plain{0.19f, 0.19f, 0.22f, 1}, Marked{0.25f, 0.35f, 0.5f, 1}, Selected{0.35f, 0.5f, 0.75f, 1};

}  // namespace

void TagRowCell::Initialize() {
  OnClick(Get<Button>(), [this] { TalkScriptEditorController::Instance()->OnClickedRow(_row); });
  OnClick(_up, [this] { TalkScriptEditorController::Instance()->MoveTag(_row, -1); });
  OnClick(_down, [this] { TalkScriptEditorController::Instance()->MoveTag(_row, 1); });
}

void TagRowCell::UpdateItemData(const int& row) {
  const EditedScript& script = TalkScriptEditorController::Instance()->Script();
  const ScriptRow& shown = script.rows().at(_row = row);
  _number->text = Format("{0}:", row);
  _caption->text = CaptionOf(shown);
  _caption->color = TalkScriptEditorController::Instance()->ColorOf(PanelOf(shown).type);
  _sound->Show(shown);
  Get<Image>()->color = row == script.selected ? Selected : shown.isMarked ? Marked : Plain;
}

void TagRowList::Show(const EditedScript& script) {
  _script = &script;
  _itemDataList = List<int>::Empty();
  for (int i = 0; i < script.Count(); ++i)
    if (!script.rows()[i].isHidden) _itemDataList.Add(i);
  UpdateItemDataList();
}

float TagRowList::CellHeightAtIndex(std::int32_t index) {
  if (!_script || index < 0 || index >= _itemDataList.Count() || _itemDataList[index] >= _script->Count())
    return RowHeight;
  const ScriptRow& row = _script->rows()[_itemDataList[index]];
  auto breaks = row.IsTag() ? 0 : std::ranges::count(row.text.view(), '\n');
  return RowHeight + LineHeight * static_cast<float>(breaks);
}

int TagRowList::PlaceOf(int row) const {
  return static_cast<int>(std::lower_bound(_itemDataList.data(), _itemDataList.dataEnd(), row) - _itemDataList.data());
}

void TagRowList::ScrollToTop(int row) { ShowFromIndex(PlaceOf(row)); }

void TagRowList::ScrollTo(int row) {
  float above = 0;
  int place = PlaceOf(row);
  for (int i = 0; i < place; ++i) above += CellHeightAtIndex(i) + _spacingHeight;
  float scrolled = _scrollRect().content->transform.anchoredPosition.y, view = transform().Size().y;
  float below = above + CellHeightAtIndex(place) - view;
  if (scrolled >= below && scrolled <= above) return;
  _scrollRect().content->transform.anchoredPosition.y = std::clamp(scrolled, std::max(0.f, below), above);
  UpdateItemDataList();
}

}  // namespace velden
