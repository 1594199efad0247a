#include "tools/editor/window/key_area.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/layout.h"

namespace velden {

VELDEN_COMPONENT(KeyArea)

namespace {

auto Find(std::vector<Selectable*>& controls, const Ptr<GameObject>& object) {
  return std::ranges::find(controls, object.get(), [](Selectable* control) { return &control->gameObject(); });
}

}  // namespace

bool IsPressedOrRepeated(int key, KeyCommand repeated) {
  return Input::ThisFrame().keyboard.IsPressed(key) || Input::IsKeyDown(repeated);
}

// Leaves out scroll bars, and controls that contain others.
std::vector<Selectable*> KeyArea::Controls() const {
  std::vector<Selectable*> controls = gameObject().GetInChildren<Selectable>();
  std::erase_if(controls, [](Selectable* control) {
    bool isKnown = dynamic_cast<InputField*>(control) || dynamic_cast<Dropdown*>(control) ||
                   dynamic_cast<Toggle*>(control) || dynamic_cast<Button*>(control);
    return !isKnown || !control->IsInteractable() || control->gameObject().GetInChildren<Selectable>().size() > 1;
  });
  return controls;
}

bool KeyArea::HasFocus() const {
  Ptr<GameObject> focus = InputDispatcher::Selected();
  return focus && focus->activeInHierarchy() && focus->GetInParents<KeyArea>() == this;
}

bool KeyArea::IsReachedByKeys() const { return HasFocus() && _marked == InputDispatcher::Selected(); }

void KeyArea::Focus() {
  auto controls = Controls();
  auto last = Find(controls, _last);
  last == controls.end() ? FocusFirst() : FocusOn(**last);
}

void KeyArea::FocusFirst() {
  if (auto controls = Controls(); !controls.empty()) FocusOn(*controls.front());
}

void KeyArea::FocusOn(Selectable& control) {
  InputDispatcher::Select(&control.gameObject());
  _last = _marked = &control.gameObject();
  constexpr float Around = 60;  // its label and help
  if (auto* scroll = control.gameObject().GetInParents<ScrollRect>()) scroll->Reveal(control.transform(), Around);
}

void KeyArea::Press(Selectable& control) {
  Ptr<Selectable> pressed = &control;
  if (auto* toggle = dynamic_cast<Toggle*>(&control)) toggle->SetIsOn(!toggle->IsOn());
  if (auto* dropdown = dynamic_cast<Dropdown*>(&control)) dropdown->Show();
  if (auto* button = dynamic_cast<Button*>(&control)) button->onClick.Invoke();
  if (pressed && !InputDispatcher::Selected()) FocusOn(*pressed);
}

// A text of several lines keeps its arrow keys.
void KeyArea::FollowKeys(bool spacePresses) {
  auto controls = Controls();
  if (controls.empty()) return;
  Ptr<GameObject> here = HasFocus() ? InputDispatcher::Selected() : _last;
  auto at = Find(controls, here);
  bool isKnown = at != controls.end();
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  if (isKnown && HasFocus()) {
    auto* field = dynamic_cast<InputField*>(*at);
    if (field && field->lineType != InputLineType::SINGLE_LINE) return;
    if (!field && (keyboard.IsPressed(Keyboard::ENTER) || (spacePresses && keyboard.IsPressed(' '))))
      return Press(**at);
  }
  if (keyboard.IsHeld(Keyboard::SHIFT) || keyboard.IsHeld(Keyboard::CONTROL)) return;
  int step = IsPressedOrRepeated(Keyboard::DOWN, KeyCommand::DOWN) - IsPressedOrRepeated(Keyboard::UP, KeyCommand::UP);
  if (step == 0) return;
  auto count = std::ssize(controls), place = isKnown ? at - controls.begin() : step > 0 ? -1 : 0;
  FocusOn(*controls[(place + step + count) % count]);
}

void KeyArea::LateUpdate() {
  if (HasFocus()) _last = InputDispatcher::Selected();
  if (_marked && _marked != InputDispatcher::Selected()) _marked = nullptr;
  if (_mark && _mark->parent() != _marked.get()) std::exchange(_mark, nullptr)->Destroy();
  if (!_marked || _mark || _marked->Get<InputField>()) return;  // a field shows its caret
  _mark = _marked->NewChild("Mark");
  _mark->Add<LayoutElement>()->ignoreLayout = true;
  _mark->transform.Stretch();
  _mark->SetSiblingIndex(0);  // behind its caption
  auto* shade = _mark->Add<Image>();
  shade->color = {1, 0.8f, 0, 0.45f};
  shade->raycastTarget = false;
}

}  // namespace velden
