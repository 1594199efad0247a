#include "engine/ui/input/selectable.h"

#include "engine/assets/shipped.h"
#include "engine/motion/animator.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/plain.h"

namespace velden {

bool ReadSetting(const Json& from, Ref<Sprite>& to) {
  String path;
  if (!ReadSetting(from, path)) return false;
  to = path.IsNullOrEmpty() ? nullptr : Shipped::GetSprite(path);
  return true;
}

Graphic* Selectable::MakeTarget(GameObject& control) {
  if (Graphic* own = control.Get<Graphic>()) return own;
  if (plain::IsLaidOut(control)) return nullptr;
  control.Get<Selectable>()->_isPlain = true;
  return plain::AddBox(control, control.Get<Selectable>()->PlainLook());
}

const plain::Look& Selectable::PlainLook() const { return plain::Control; }

bool Selectable::IsInteractable() const { return interactable && Interface::IsInteractable(gameObject()); }

void Selectable::OnPointerDown(PointerEvent&) { _isPressed = true; }
void Selectable::OnPointerUp(PointerEvent&) { _isPressed = false; }
void Selectable::OnPointerEnter(PointerEvent&) { _isEntered = true; }
void Selectable::OnPointerExit(PointerEvent& eventData) {
  _isEntered = false;
  _isPressed = _isPressed && eventData.pressed == &gameObject();  // it may come back, unless the press was cut off
}

void Selectable::Enabled() { Refresh(/*atOnce=*/true); }
void Selectable::Disabled() { _isPressed = _isEntered = false; }
void Selectable::LateUpdate() { Refresh(/*atOnce=*/false); }

void Selectable::Refresh(bool atOnce) {
  SelectableState now = SelectableState::NORMAL;
  if (_isEntered) now = _isPressed ? SelectableState::PRESSED : SelectableState::HIGHLIGHTED;
  if (!IsInteractable()) now = SelectableState::DISABLED;
  if (now != _state || atOnce) {
    _state = now;
    ShowState();
    if (atOnce) _fade = 1;
  } else if (_fade >= 1) {
    return;
  }
  if (transition != SelectableTransition::TINT || !targetGraphic) return;
  if (_fade < 1) _fade += fadeDuration > 0 ? gameObject().world().unscaledDeltaTime / fadeDuration : 1;
  float part = std::min(_fade, 1.0f);
  Color to = ColorOf(_state);
  auto mix = [part](float a, float b) { return part < 1 ? a + (b - a) * part : b; };
  targetGraphic->stateColor = {mix(_fadeFrom.r, to.r), mix(_fadeFrom.g, to.g), mix(_fadeFrom.b, to.b),
                               mix(_fadeFrom.a, to.a)};
}

void Selectable::ShowState() {
  if (transition == SelectableTransition::ANIMATION) {
    constexpr const char* Triggers[] = {"Normal", "Highlighted", "Pressed", "Disabled"};
    if (auto* animator = Get<Animator>()) animator->SetTrigger(Triggers[static_cast<int>(_state)]);
  }
  if (!targetGraphic) return;
  _fade = 0;
  _fadeFrom = targetGraphic->stateColor;
  if (transition != SelectableTransition::SPRITE) return;
  auto* image = dynamic_cast<Image*>(targetGraphic.get());
  if (!image) return;
  // If somebody has given the image another sprite meanwhile, that becomes its own.
  if (!_shownSprite || image->sprite != _shownSprite) _ownSprite = image->sprite;
  _shownSprite = SpriteOf(_state);
  image->sprite = _shownSprite ? _shownSprite : _ownSprite;
}

Color Selectable::ColorOf(SelectableState state) const {
  switch (state) {
    case SelectableState::HIGHLIGHTED:
      return highlightedColor;
    case SelectableState::PRESSED:
      return pressedColor;
    case SelectableState::DISABLED:
      return disabledColor;
    default:
      return normalColor;
  }
}

Ref<Sprite> Selectable::SpriteOf(SelectableState state) const {
  switch (state) {
    case SelectableState::HIGHLIGHTED:
      return highlightedSprite;
    case SelectableState::PRESSED:
      return pressedSprite;
    case SelectableState::DISABLED:
      return disabledSprite;
    default:
      return nullptr;
  }
}

}  // namespace velden
