#include "engine/ui/input/dropdown.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/plain.h"

namespace velden {

VELDEN_COMPONENT(Dropdown)

namespace {
constexpr int ListOrder = 30000;  // above all other canvases
constexpr float MostHeight = 576;
}  // namespace

TextElement* Dropdown::MakeCaption(GameObject& control) {
  return control.Get<Dropdown>()->IsPlain() ? plain::AddLabel(plain::AddPart(control, "caption"), "") : nullptr;
}

void Dropdown::Created() { ShowCaption(); }
void Dropdown::Disabled() {
  Selectable::Disabled();
  Hide();
}

void Dropdown::SetOptions(Array<String> options) {
  _options = options.IsNull() ? Array<String>::Empty() : std::move(options);
  ShowCaption();
}

void Dropdown::Set(int value, bool notifies) {
  if (_options->Length() == 0) return;
  value = std::clamp(value, 0, _options->Length() - 1);
  if (value == _value) return;
  _value = value;
  ShowCaption();
  ShowChosen();
  if (notifies) onValueChanged.Invoke(value);
}

void Dropdown::ShowCaption() {
  if (!captionText) return;
  bool isThere = _value >= 0 && _value < _options->Length();
  captionText->text = isThere ? _options.value[_value] : "";
}

// Scrolls just far enough to show it.
void Dropdown::ShowChosen() {
  if (!_list) return;
  GameObject& content = *_list->content;
  for (int i = 0; i < content.ChildCount(); ++i)
    content.Child(i)->Get<Button>()->targetGraphic->color = i == _value ? Color() : plain::Unchosen;
  float above = rowHeight * static_cast<float>(_value), below = above + rowHeight - _list->transform().Size().y;
  float& scrolled = content.transform.anchoredPosition.y;
  scrolled = std::clamp(scrolled, std::max(below, 0.f), std::max(above, 0.f));
}

void Dropdown::OnPointerClick(PointerEvent&) {
  if (IsInteractable()) Show();
}

void Dropdown::Show() {
  Canvas* canvas = gameObject().GetInParents<Canvas>();
  if (IsShown() || !canvas || _options->Length() == 0) return;
  GameObject& cover = plain::AddPart(canvas->Root().gameObject(), "Blocker");
  cover.Add<Canvas>()->sortingOrder = ListOrder - 1;
  plain::AddBox(cover, plain::Nothing);
  cover.Add<Button>()->onClick.Add(Guard(this, [this] { Hide(); }));
  _cover = &cover;

  GameObject& list = *gameObject().NewChild("List");
  list.Add<Canvas>()->sortingOrder = ListOrder;
  list.transform.isRect = true;
  float height = std::min(rowHeight * static_cast<float>(_options->Length()), MostHeight);
  const Transform& screen = canvas->Root().transform();
  float roomBelow = screen.FromWorld(transform().WorldPosition()).y + screen.Size().y * screen.pivot.y -
                    transform().Size().y * transform().pivot.y;
  float edge = roomBelow < height ? 1 : 0;  // without room below, the list opens upwards
  list.transform.anchorMin = {0, edge};
  list.transform.anchorMax = {1, edge};
  list.transform.pivot = {0.5f, 1 - edge};
  list.transform.sizeDelta = {0, height};
  _list = list.Add<ScrollRect>();
  GameObject& content = *_list->content;
  content.transform.sizeDelta.y = rowHeight * static_cast<float>(_options->Length());
  for (int i = 0; i < _options->Length(); ++i) {
    const String& text = _options.value[i];
    GameObject& row =
        this->row->IsNullOrEmpty() ? *content.NewChild("") : *Templates::Create(this->row.value, &content);
    row.name = Format("Item {0}: {1}", i, text);
    row.transform.anchorMin = {0, 1};
    row.transform.anchorMax = {1, 1};
    row.transform.pivot = {0.5f, 1};
    row.transform.anchoredPosition = {0, -rowHeight * static_cast<float>(i)};
    row.transform.sizeDelta = {0, rowHeight};
    Button* button = row.GetOrAdd<Button>();
    button->label->text = text;
    button->label->fontSize = std::min(button->label->fontSize.value, rowHeight * 0.5f);
    button->onClick.Add(Guard(this, [this, i] {
      Hide();
      SetValue(i);
    }));
  }
  ShowChosen();
}

void Dropdown::Hide() {
  if (_list) _list->gameObject().Destroy();
  if (_cover) _cover->Destroy();
  _list = nullptr;
  _cover = nullptr;
}

}  // namespace velden
