#include "tools/editor/window/tag_row_list.h"

#include <algorithm>

#include "engine/values/utf8.h"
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

// About as many as the caption takes, its letters being as wide as usual. A tag's shrinks a little to fit into one, and
// where it is longer than three.
int LinesOf(const ScriptRow& row, float captionWidth) {
  constexpr float Letter = 20, SmallLetter = 16.5f, NarrowPart = 0.55f;
  const float lineWidth = captionWidth / (row.IsTag() ? SmallLetter : Letter);
  String caption = CaptionOf(row).Trim();
  int lines = 1;
  float width = 0;
  for (std::string_view rest = caption.view(); !rest.empty();) {
    bool isMarkup = rest.starts_with("<color=") || rest.starts_with("</color>");
    if (std::size_t end = rest.find('>'); isMarkup && end != rest.npos) rest.remove_prefix(end + 1);
    if (rest.empty()) break;
    char32_t letter = TakeCharacter(rest);
    width += letter < 0x80 ? NarrowPart : 1;
    if (letter != '\n' && width <= lineWidth) continue;
    ++lines;
    width = 0;
  }
  bool isPage = row.Keyword() == "prologue" || row.Keyword() == "epilogue";
  return row.IsTag() && !isPage ? std::min(lines, 3) : lines;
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

// The window has got another size.
void TagRowList::Update() {
  VerticalViewController<int>::Update();
  if (_script && _width != transform().Size().x) Show(*_script);
}

void TagRowList::Show(const EditedScript& script) {
  constexpr float BesideCaption = 154;
  _script = &script;
  _itemDataList = List<int>::Empty();
  _heights.clear();
  bool haveMostGone = std::ssize(_measured) > 2 * script.Count() + 1000;
  if (_width != transform().Size().x || haveMostGone) _measured.clear();
  _width = transform().Size().x;
  for (int i = 0; i < script.Count(); ++i) {
    const ScriptRow& row = script.rows()[i];
    if (row.isHidden) continue;
    _itemDataList.Add(i);
    auto [measured, isNew] = _measured.try_emplace(row.id);
    if (isNew || measured->second.text != row.text)
      measured->second = {row.text,
                          RowHeight + LineHeight * static_cast<float>(LinesOf(row, _width - BesideCaption) - 1)};
    _heights.push_back(measured->second.height);
  }
  UpdateItemDataList();
}

float TagRowList::CellHeightAtIndex(std::int32_t index) {
  return index >= 0 && index < std::ssize(_heights) ? _heights[index] : RowHeight;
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
  float below = std::min(above + CellHeightAtIndex(place) - view, above);  // of a higher row its beginning is seen
  if (scrolled >= below && scrolled <= above) return;
  _scrollRect().content->transform.anchoredPosition.y = std::clamp(scrolled, std::max(0.f, below), above);
  UpdateItemDataList();
}

}  // namespace velden
