#include "engine/ui/input/button.h"

#include "engine/objects/templates.h"
#include "engine/ui/input/plain.h"

namespace velden {

VELDEN_COMPONENT(Button)

TextElement* Button::MakeLabel(GameObject& home) {
  if (!home.Get<Button>()->IsPlain()) return nullptr;
  return plain::Label(plain::Part(home, "label"), plain::Caption(home));
}

void Button::OnPointerClick(PointerEvent&) {
  if (IsInteractable()) onClick.Invoke();
}

}  // namespace velden
