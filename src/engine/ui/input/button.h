#pragma once
#include "engine/ui/input/selectable.h"
#include "engine/ui/text_element.h"

namespace velden {

class Button : public Selectable, public PointerClickHandler {
 public:
  OwnPart<TextElement> label{this, "label", &MakeLabel};  // null in a template's button that doesn't name one
  Event<> onClick;
  void OnPointerClick(PointerEvent& eventData) override;

 private:
  static TextElement* MakeLabel(GameObject& control);
};

}  // namespace velden
