#include "engine/ui/input/input_field.h"

#include <limits>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/letter_places.h"
#include "engine/ui/input/plain.h"
#include "engine/ui/input/text_input.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/mask.h"
#include "engine/values/utf8.h"

namespace velden {

VELDEN_COMPONENT(InputField)

namespace {

bool IsTypable(char32_t character, InputContentType type, std::string_view before, std::string_view after) {
  bool isDigit = character >= '0' && character <= '9';
  switch (type) {
    case InputContentType::PIN:
      return isDigit;
    case InputContentType::DECIMAL:
      if (character == '.') return before.find('.') == before.npos && after.find('.') == after.npos;
      [[fallthrough]];
    case InputContentType::INTEGER:
      return isDigit || (character == '-' && before.empty() && !after.starts_with('-'));
    case InputContentType::ALPHANUMERIC:
      return isDigit || (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
    default:
      return true;
  }
}

}  // namespace

void LetterMarks::Draw(const Brush& brush) {
  for (const Rect& line : lines)
    brush.list.AddQuad({brush.area.x + line.x, brush.area.y + line.y, line.width, line.height}, nullptr, brush.toCanvas,
                       brush.color * brush.tint);
}

const plain::Look& InputField::PlainLook() const { return plain::Field; }

TextElement* InputField::MakeText(GameObject& control) {
  GameObject& area = plain::AddPart(control, "area");
  area.transform.Stretch(28, 28);
  area.Add<RectMask>();
  return plain::AddText(plain::AddPart(area, "text"), "", theme::Ink);
}

Graphic* InputField::MakePlaceholder(GameObject& control) {
  if (!control.Get<InputField>()->IsPlain()) return nullptr;
  GameObject& part = plain::AddPart(control, "placeholder");
  part.transform.Stretch(28, 28);
  return plain::AddText(part, plain::CaptionOf(control), theme::FaintInk);
}

LetterMarks* InputField::MakeSelection(GameObject& control) {
  if (!control.Get<InputField>()->textComponent) return nullptr;
  auto* selection =
      plain::AddPart(control.Get<InputField>()->textComponent->gameObject(), "selection").Add<LetterMarks>();
  selection->raycastTarget = false;
  selection->SetEnabled(false);
  return selection;
}

void InputField::Created() {
  if (textComponent) {
    TextStyle& style = textComponent->style.value;
    style.hasTags = false;  // typed tags are shown as they are
    style.overflow = lineType == InputLineType::SINGLE_LINE ? TextOverflow::OVERFLOW : TextOverflow::WRAP;
  }
  _editor.SetText(_text->view());
  Show();
}

void InputField::Disabled() {
  Selectable::Disabled();
  if (!std::exchange(_isFocused, false)) return;  // the player hasn't ended the edit, so nobody is told
  _composition.clear();
  if (selection) selection->SetEnabled(false);
  TextInput::Close();
  InputDispatcher::Select(nullptr);
}

// Takes the unfinished text, because the input method forgets it when another window gets the focus.
void InputField::Paused(bool isPaused) {
  if (!isPaused || _composition.empty()) return;
  Insert(std::exchange(_composition, {}));
  Show();
}

void InputField::ActivateInputField() {
  if (IsActive() && IsInteractable()) InputDispatcher::Select(&gameObject());
}
void InputField::DeactivateInputField() {
  if (_isFocused) InputDispatcher::Select(nullptr);
}

void InputField::SelectAll() {
  _editor.SelectAll();
  Show();
}

bool InputField::IsNumber() const {
  return contentType == InputContentType::INTEGER || contentType == InputContentType::DECIMAL;
}

// In a number field, typing replaces the number; in other fields, it adds to the end.
void InputField::OnSelect() {
  _isFocused = _isNewlyFocused = true;
  IsNumber() ? _editor.SelectAll() : _editor.MoveTo(std::numeric_limits<int>::max());
  Vector2 from = Interface::ToScreen(transform(), {transform().LocalRect().x, transform().LocalRect().y});
  Vector2 to = Interface::ToScreen(transform(),
                                   Vector2{transform().LocalRect().x, transform().LocalRect().y} + transform().Size());
  TextInput::Open({from.x, from.y, to.x - from.x, to.y - from.y});
  Show();
}

void InputField::OnDeselect() {
  if (!_isFocused) return;
  Insert(std::exchange(_composition, {}));  // keeps the unfinished text
  _isFocused = false;
  if (selection) selection->SetEnabled(false);
  TextInput::Close();
  Show();
  onEndEdit.Invoke(_text);
}

void InputField::Set(String text, bool notifies) {
  std::string_view kept = text.view();
  if (characterLimit > 0) kept = CutToUtf16Units(kept, characterLimit);
  if (kept == _text->view()) return;
  _text = String(kept);
  _editor.SetText(kept);
  Show();
  if (notifies) onValueChanged.Invoke(_text);
}

bool InputField::OnType(const FrameInput& typed) {
  if (!_isFocused) return false;
  if (typed.text.empty() && typed.keys.empty() && typed.composition == _composition) return true;
  _composition = typed.composition;
  Insert(typed.text);
  for (KeyCommand key : typed.keys)
    if (_isFocused) Press(key, typed.keyboard);
  Show();
  return true;
}

// However much is pasted, it is one step to undo, and the text is checked only once.
void InputField::Insert(std::string_view typed) {
  std::string_view text = _editor.text(), after = text.substr(_editor.selectionTo());
  std::string before(text.substr(0, _editor.selectionFrom()));
  std::size_t from = before.size();
  int room = characterLimit > 0 ? characterLimit - CountUtf16Units(before) - CountUtf16Units(after) : 0;
  while (!typed.empty()) {
    char32_t character = TakeCharacter(typed);
    bool isLineBreak = character == '\n' && lineType != InputLineType::SINGLE_LINE;
    if ((character < ' ' && !isLineBreak) || character == 0x7F || character == 0xFFFD) continue;
    if (!IsTypable(character, contentType, before, after)) continue;
    if (onValidateInput) character = onValidateInput(character);
    int units = character > 0xFFFF ? 2 : 1;
    if (!character || (characterLimit > 0 && units > room)) continue;
    room -= units;
    AppendCharacter(before, character);
  }
  if (before.size() > from) _editor.Insert(std::string_view(before).substr(from));
  ReportChange();
}

void InputField::Press(KeyCommand key, const Keyboard& keyboard) {
  bool selects = keyboard.IsHeld(Keyboard::SHIFT), isControlHeld = keyboard.IsHeld(Keyboard::CONTROL);
  bool isSecret = contentType == InputContentType::PASSWORD || contentType == InputContentType::PIN;
  switch (key) {
    case KeyCommand::ENTER:
      if (lineType == InputLineType::MULTI_LINE_NEWLINE && !selects && !isControlHeld) return Insert("\n");
      return DeactivateInputField();
    case KeyCommand::BACK:
      return DeactivateInputField();
    case KeyCommand::BACKSPACE:
      _editor.Backspace();
      return ReportChange();
    case KeyCommand::DELETE:
      _editor.Delete();
      return ReportChange();
    case KeyCommand::LEFT:
      return _editor.MoveLeft(selects);
    case KeyCommand::RIGHT:
      return _editor.MoveRight(selects);
    case KeyCommand::UP:
    case KeyCommand::DOWN:
      if (lineType != InputLineType::SINGLE_LINE)
        _editor.MoveTo(PositionLinesAway(key == KeyCommand::UP ? -1 : 1), selects);
      return;
    case KeyCommand::HOME:
      return _editor.MoveTo(0, selects);
    case KeyCommand::END:
      return _editor.MoveTo(std::numeric_limits<int>::max(), selects);
    case KeyCommand::UNDO:
    case KeyCommand::REDO:
      key == KeyCommand::UNDO ? _editor.Undo() : _editor.Redo();
      return ReportChange();
    case KeyCommand::SELECT_ALL:
      return _editor.SelectAll();
    case KeyCommand::COPY:
    case KeyCommand::CUT:
      if (isSecret || !_editor.HasSelection()) return;
      Platform::Current().SetClipboardText(_editor.Selected());
      if (key == KeyCommand::CUT) _editor.Delete();
      return ReportChange();
    case KeyCommand::PASTE:
      return Paste();
    default:
      return;
  }
}

void InputField::Paste() {
  String text = Platform::Current().ClipboardText();
  auto* handler = gameObject().GetInParents<PasteHandler>();
  if (!handler || !handler->TakesPaste(text)) Insert(text.view());
}

void InputField::ReportChange() {
  if (_editor.text() == _text->view()) return;
  _text = _editor.text();
  onValueChanged.Invoke(_text);
}

void InputField::OnPointerDown(PointerEvent& eventData) {
  Selectable::OnPointerDown(eventData);
  if (!_isFocused || (IsNumber() && _isNewlyFocused)) return;
  _editor.MoveTo(PositionAt(eventData.position));
  Show();
}

void InputField::OnDrag(PointerEvent& eventData) {
  if (!_isFocused) return;
  _editor.MoveTo(PositionAt(eventData.position), true);
  Show();
}

int InputField::PositionAt(Vector2 screenPoint) const {
  if (!textComponent || Shown(_editor.text()) != _editor.text()) return std::numeric_limits<int>::max();
  const Transform& place = textComponent->transform();
  Rect rect = place.LocalRect();
  Vector2 point = Interface::FromScreen(place, screenPoint) - Vector2{rect.x, rect.y};
  return LetterPlaces(*textComponent, _editor.text()).PositionAt(point);
}

int InputField::PositionLinesAway(int lines) const {
  if (!textComponent) return _editor.caret();
  LetterPlaces places(*textComponent, _editor.text());
  Rect caret = places.CaretAt(_editor.caret());
  return places.PositionAt({caret.x, caret.y + caret.height * (0.5f - static_cast<float>(lines))});
}

std::string InputField::Shown(std::string_view part) const {
  if (contentType != InputContentType::PASSWORD && contentType != InputContentType::PIN) return std::string(part);
  return std::string(CountUtf16Units(part), '*');
}

void InputField::Show() {
  std::string_view text = _editor.text();
  int from = _editor.selectionFrom();
  std::string unfinished = Shown(_isFocused ? _composition : "");
  std::string before = Shown(text.substr(0, from)) + unfinished;
  std::string selected = unfinished.empty() ? Shown(_editor.Selected()) : "";  // unfinished text replaces the selection
  std::string all = before + selected + Shown(text.substr(_editor.selectionTo()));
  if (textComponent) textComponent->text = all;
  if (placeholder) placeholder->SetEnabled(all.empty());
  if (_isFocused && textComponent && selection)
    ShowSelection(std::move(all), static_cast<int>(before.size()), static_cast<int>(before.size() + selected.size()),
                  static_cast<int>(unfinished.size()));
  else if (textComponent)
    ScrollTo(0);
}

// `unfinished`: how much unfinished text there is before the caret.
void InputField::ShowSelection(std::string text, int from, int to, int unfinished) {
  constexpr float CaretWidth = 2, Underline = 2;
  _shownSize = textComponent->transform().Size();
  LetterPlaces places(*textComponent, std::move(text));
  Rect caret = places.CaretAt(to);
  caret.width = CaretWidth;
  selection->lines = from == to ? std::vector{caret} : places.LinesBetween(from, to);
  if (unfinished > 0)
    for (Rect line : places.LinesBetween(from - unfinished, from))
      selection->lines.push_back({line.x, line.y, line.width, Underline});
  selection->color = from == to ? textComponent->color.value : Color{0.4f, 0.6f, 1, 0.4f};
  selection->SetEnabled(true);
  _blink = 0;
  ScrollTo(caret.x + CaretWidth);
}

// Scrolls a long line just far enough to show this place.
void InputField::ScrollTo(float place) {
  if (lineType != InputLineType::SINGLE_LINE || textComponent->style->horizontal != HorizontalAlign::LEFT) return;
  textComponent->transform().anchoredPosition.x = -std::max(0.0f, place - textComponent->transform().Size().x);
}

void InputField::LateUpdate() {
  Selectable::LateUpdate();
  _isNewlyFocused = false;
  if (!_isFocused || !selection) return;
  if (textComponent && textComponent->transform().Size() != _shownSize) Show();
  _blink += gameObject().world().unscaledDeltaTime;
  selection->SetEnabled(_editor.HasSelection() || !_composition.empty() || static_cast<int>(_blink * 2) % 2 == 0);
}

}  // namespace velden
