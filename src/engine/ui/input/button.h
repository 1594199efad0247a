#pragma once
#include "engine/ui/input/selectable.h"
#include "engine/ui/text_element.h"

namespace velden {

class Button : public Selectable, public PointerClickHandler {
 public:
  OwnPart<TextElement> label{this, "label", &MakeLabel};  // of a template's button: null unless it names one
  Event<> onClick;
  void OnPointerClick(PointerEvent& eventData) override;

 private:
  static TextElement* MakeLabel(GameObject& control);
};

}  // namespace velden
