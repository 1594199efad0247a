#include "tools/editor/window/tag_row_list.h"

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/player_text.h"
#include "engine/values/utf8.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/tag_panel.h"

namespace velden {

VELDEN_COMPONENT(TagRowCell)
VELDEN_COMPONENT(TagRowHandle)
VELDEN_COMPONENT(TagRowList)

namespace {

constexpr float RowHeight = 40, AroundCaption = 14;
// All of these are dark, because writers choose the captions' colors.
constexpr Color Plain{0.07f, 0.07f, 0.09f, 1}, Marked{0.09f, 0.13f, 0.2f, 1}, Selected{0.08f, 0.18f, 0.32f, 1};
constexpr Color MarkedEdge{0.4f, 0.55f, 0.75f, 1}, SelectedEdge{1, 0.85f, 0.3f, 1};

// The color, lightened until it is readable on these backgrounds.
Color Readable(Color color) {
  constexpr float Darkest = 0.62f;
  float light = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
  if (light >= Darkest) return color;
  float part = (Darkest - light) / (1 - light);
  return {color.r + (1 - color.r) * part, color.g + (1 - color.g) * part, color.b + (1 - color.b) * part, color.a};
}

}  // namespace

// Its row may have been moved or removed since it was pressed.
void TagRowCell::Initialize() {
  auto* editor = ScriptEditor::Instance().get();
  auto act = [=, this](auto what) {
    return [=, this] {
      if (int row = editor->Script().PlaceOf(_row); row >= 0) what(row);
    };
  };
  OnClick(Get<Button>(), act([editor](int row) { editor->OnClickedRow(row); }));
  OnClick(_up, act([editor](int row) { editor->OnClickedMove(row, -1); }));
  OnClick(_down, act([editor](int row) { editor->OnClickedMove(row, 1); }));
}

void TagRowCell::ShowItem(const int& row) {
  const EditedScript& script = ScriptEditor::Instance()->Script();
  const ScriptRow& shown = script.rows().at(row);
  _row = shown.id;
  _number->text = Format("{0}:", row);
  _caption->text = gameObject().GetInParents<TagRowList>()->CaptionAt(row);
  Color own = ScriptEditor::Instance()->ColorOf(PanelOf(shown).type);
  _caption->color = row == script.selected ? Color{1, 1, 1, 1} : Readable(own);
  _selectionStripe->color = row == script.selected ? SelectedEdge : shown.isMarked ? MarkedEdge : Color{0, 0, 0, 0};
  _sound->Show(shown);
  Get<Image>()->color = row == script.selected ? Selected : shown.isMarked ? Marked : Plain;
}

void TagRowCell::ShowTyping(const String& text) {
  constexpr int MostShown = 16;
  std::string line = text.str().substr(0, text.str().find('\n'));
  std::string begin(CutToUtf16Units(line, MostShown));
  _caption->text =
      text.IsNullOrEmpty() ? CaptionOf({}) : PlainText(begin + (begin.size() < text.view().size() ? "…" : ""));
}

void TagRowHandle::OnBeginDrag(PointerEvent& eventData) {
  gameObject().GetInParents<TagRowList>()->Hold(gameObject().GetInParents<TagRowCell>()->RowId(), eventData.position);
}
// The list tracks the finger itself, because the row's cell may be removed while the list scrolls.
void TagRowHandle::OnDrag(PointerEvent&) {}
void TagRowHandle::OnEndDrag(PointerEvent& eventData) {
  auto* list = gameObject().GetInParents<TagRowList>();
  if (!list) return;
  list->MoveHeld(eventData.position);
  list->DropHeld();
}

void TagRowList::MoveHeld(Vector2 screenPoint) {
  if (!_held) return;
  _held->at = screenPoint;
  int from = _script->PlaceOf(_held->row), to = RowAt(screenPoint);
  MarkGap(from < 0 || to == from ? -1 : to, to > from);
}

void TagRowList::DropHeld() {
  auto held = std::exchange(_held, std::nullopt);
  if (!held) return;
  MarkGap(-1, /*isBelow=*/false);
  int to = RowAt(held->at);
  ScriptEditor::Instance()->Edit([&](EditedScript& script) {
    int from = script.PlaceOf(held->row);
    if (from < 0 || to < 0) return;
    if (!script.rows()[from].isMarked) script.Select(from);
    script.MoveTo(from, to);
  });
}

// Scrolls while a row is held beyond the edge; the farther beyond, the faster.
void TagRowList::ScrollAtEdge(float seconds) {
  constexpr float Edge = 40, RowsPerSecond = 12;
  const std::vector<Touch>& touches = Input::ThisFrame().touches;
  if (touches.empty()) return DropHeld();
  MoveHeld({touches.front().x, touches.front().y});
  Rect view = transform().LocalRect();
  float y = Interface::FromScreen(transform(), _held->at).y;
  float below = std::max(0.f, view.y + Edge - y), above = std::max(0.f, y - (view.y + view.height - Edge));
  if (below == above) return;
  Transform& content = scrollRect().content->transform;
  float last = std::max(0.f, content.Size().y - transform().Size().y);
  float step = (below - above) / Edge * RowsPerSecond * RowHeight * seconds;
  content.anchoredPosition.y = std::clamp(content.anchoredPosition.y + step, 0.f, last);
  MoveHeld(_held->at);
}

// The window's size has changed.
void TagRowList::Update() {
  VerticalListOf<int>::Update();
  if (_script && _width != transform().Size().x) Show(*_script);
  if (_beforeHiding) RestoreScroll();
  if (_held) ScrollAtEdge(gameObject().world().unscaledDeltaTime);
}

// A preview has its own window size, and the list is shown again before the old size is restored.
void TagRowList::Disabled() {
  _beforeHiding = {transform().Size(), scrollRect().content->transform.anchoredPosition.y, 0};
}
void TagRowList::Enabled() {
  constexpr double LongestResize = 0.5;
  if (_beforeHiding) _beforeHiding->until = gameObject().world().unscaledTime + LongestResize;
}
void TagRowList::RestoreScroll() {
  bool isLast = gameObject().world().unscaledTime > _beforeHiding->until;
  if (!isLast && transform().Size() != _beforeHiding->size) return;
  if (float& scrolled = scrollRect().content->transform.anchoredPosition.y; scrolled != _beforeHiding->scrolled) {
    scrolled = _beforeHiding->scrolled;
    scrollRect().StopMovement();
    Show(*_script);
  }
  if (isLast) _beforeHiding.reset();
}

// From the template of the rows, once.
void TagRowList::ReadCaptionStyle() {
  GameObject* asleep = gameObject().NewChild("Measured");
  asleep->SetActive(false);
  const auto& caption = *_cellTemplate.Create(asleep)->FindDeep("Caption")->Get<TextElement>();
  _captionStyle = caption.style;
  _captionStyle.size = caption.fontSize;
  asleep->Destroy();
}

float TagRowList::HeightOf(const ScriptRow& row) const {
  constexpr float BesideCaption = 154 + 18, SoundButton = 38;  // with room for an indent
  String caption = BriefCaptionOf(row);
  float width = _width - BesideCaption - (PanelOf(row).sound ? SoundButton : 0);
  float height = TextLayout::PreferredHeight(Interface::TextFont(), caption.view(), _captionStyle, width);
  return std::max(RowHeight, height + AroundCaption);
}

void TagRowList::Show(const EditedScript& script) {
  if (!_script) ReadCaptionStyle();
  _script = &script;
  _itemDataList = List<int>::Empty();
  _heights.clear();
  bool haveMostGone = std::ssize(_measured) > 2 * script.Count() + 1000;
  if (_width != transform().Size().x || haveMostGone) _measured.clear();
  _width = transform().Size().x;
  _isInLabel.assign(script.Count(), false);
  for (int i = 0; i < script.Count(); ++i) {
    const ScriptRow& row = script.rows()[i];
    bool isInLabel = i > 0 && (_isInLabel[i - 1] || script.rows()[i - 1].Keyword() == "label");
    _isInLabel[i] = isInLabel && row.Keyword() != "/label";
    if (row.isHidden) continue;
    _itemDataList.Add(i);
    auto [measured, isNew] = _measured.try_emplace(row.text.str());
    if (isNew) measured->second = HeightOf(row);
    _heights.push_back(measured->second);
  }
  RefreshItems();
}

String TagRowList::CaptionAt(int row) const {
  String caption = BriefCaptionOf(_script->rows().at(row));
  return _isInLabel.at(row) ? "　" + caption.Replace("\n", "\n　") : caption;
}

float TagRowList::CellHeightAtIndex(std::int32_t index) {
  return index >= 0 && index < std::ssize(_heights) ? _heights[index] : RowHeight;
}

int TagRowList::PlaceOf(int row) const {
  return static_cast<int>(std::lower_bound(_itemDataList.data(), _itemDataList.dataEnd(), row) - _itemDataList.data());
}

void TagRowList::ShowTyping(std::uint32_t row, const String& text) {
  for (TagRowCell* cell : gameObject().GetInChildren<TagRowCell>())
    if (cell->RowId() == row) cell->ShowTyping(text);
}

void TagRowList::ScrollToTop(int row) {
  _beforeHiding.reset();
  ShowFromIndex(PlaceOf(row));
}

float TagRowList::HeightAbove(int place) {
  float above = 0;
  for (int i = 0; i < place; ++i) above += CellHeightAtIndex(i) + _spacingHeight;
  return above;
}

void TagRowList::ScrollTo(int row) {
  _beforeHiding.reset();
  int place = PlaceOf(row);
  float above = HeightAbove(place), view = transform().Size().y;
  float scrolled = scrollRect().content->transform.anchoredPosition.y;
  float below = std::min(above + CellHeightAtIndex(place) - view, above);  // a row taller than the view shows its top
  if (scrolled >= below && scrolled <= above) return;
  scrollRect().content->transform.anchoredPosition.y = std::clamp(scrolled, std::max(0.f, below), above);
  RefreshItems();
}

int TagRowList::RowAt(Vector2 screenPoint) {
  const Transform& content = scrollRect().content->transform;
  Rect all = content.LocalRect();
  float top = content.anchoredPosition.y, bottom = top + transform().Size().y;
  float down = std::clamp(all.y + all.height - Interface::FromScreen(content, screenPoint).y, top, bottom);
  int place = 0, last = static_cast<int>(_heights.size()) - 1;
  for (float above = 0; place < last; ++place)
    if ((above += CellHeightAtIndex(place) + _spacingHeight) > down) break;
  return last < 0 ? -1 : _itemDataList[place];
}

void TagRowList::MarkGap(int row, bool isBelow) {
  constexpr float Thick = 4;
  if (!_gap) {
    GameObject& line = *scrollRect().content->NewChild("Gap");
    line.transform.anchorMin = {0, 1};
    line.transform.anchorMax = {1, 1};
    line.transform.pivot = {0.5f, 0.5f};
    line.transform.sizeDelta = {0, Thick};
    _gap = line.Add<Image>();
    _gap->color = SelectedEdge;
    _gap->raycastTarget = false;
  }
  _gap->gameObject().SetActive(row >= 0);
  _gap->gameObject().SetSiblingIndex(_gap->gameObject().parent()->ChildCount() - 1);
  if (row >= 0) _gap->transform().anchoredPosition = {0, -HeightAbove(PlaceOf(row) + isBelow) + _spacingHeight / 2};
}

}  // namespace velden
