#include "tools/editor/window/tag_row_list.h"

#include <algorithm>

#include "tools/editor/tag_panel.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {

VELDEN_COMPONENT(TagRowCell)
VELDEN_COMPONENT(TagRowList)

namespace {

constexpr float RowHeight = 40, LineHeight = 29;
// Dark, all of them: writers choose the colors of captions.
constexpr Color Plain{0.07f, 0.07f, 0.09f, 1}, Marked{0.09f, 0.13f, 0.2f, 1}, Selected{0.08f, 0.18f, 0.32f, 1};
constexpr Color MarkedEdge{0.4f, 0.55f, 0.75f, 1}, SelectedEdge{1, 0.85f, 0.3f, 1};

// The color, as much lighter as it takes to be read on these grounds.
Color Readable(Color color) {
  constexpr float Darkest = 0.7f;
  float light = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
  if (light >= Darkest) return color;
  float part = (Darkest - light) / (1 - light);
  return {color.r + (1 - color.r) * part, color.g + (1 - color.g) * part, color.b + (1 - color.b) * part, color.a};
}

// As its caption has them. All rows are asked whenever one has changed, so texts are only counted through.
int LinesOf(const ScriptRow& row) {
  constexpr std::string_view Blank = " \r\n\t";
  String caption = row.text;
  if (row.IsTag()) {
    if (row.Keyword() == "charaPose") return 3;
    if (row.Keyword() == "charaFace") return 2;
    if (row.Keyword() != "prologue" && row.Keyword() != "epilogue") return 1;
    caption = CaptionOf(row);
  }
  std::string_view text = caption.view();
  std::size_t from = text.find_first_not_of(Blank);
  if (from == text.npos) return 1;
  return 1 + static_cast<int>(std::ranges::count(text.substr(from, text.find_last_not_of(Blank) - from), '\n'));
}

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
  _caption->color = Readable(TalkScriptEditorController::Instance()->ColorOf(PanelOf(shown).type));
  _choice->color = row == script.selected ? SelectedEdge : shown.isMarked ? MarkedEdge : Color{0, 0, 0, 0};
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
  return RowHeight + LineHeight * static_cast<float>(LinesOf(_script->rows()[_itemDataList[index]]) - 1);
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
