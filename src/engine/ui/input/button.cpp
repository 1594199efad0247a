#include "engine/ui/input/button.h"

#include "engine/objects/templates.h"
#include "engine/ui/input/plain.h"

namespace velden {

VELDEN_COMPONENT(Button)

TextElement* Button::MakeLabel(GameObject& control) {
  if (!control.Get<Button>()->IsPlain()) return nullptr;
  return plain::AddLabel(plain::AddPart(control, "label"), plain::CaptionOf(control));
}

void Button::OnPointerClick(PointerEvent&) {
  if (IsInteractable()) onClick.Invoke();
}

}  // namespace velden
