// How much of a text field is used, "23/60". A part of UI/Kit/Input.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/input_field.h"

namespace velden {

class LengthCounter : public Component {
 public:
  void Created() override { _field = Get<InputField>(); }
  void LateUpdate() override;

 private:
  Part<Image> _pill{this, "counter"};
  Part<TextElement> _text{this, "counter"};
  Ptr<InputField> _field;
};

}  // namespace velden
