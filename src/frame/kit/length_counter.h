// How much of a text field is used, "23/60", red where more was typed than it takes. A part of UI/Kit/Input.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/input_field.h"

namespace velden {

class LengthCounter : public Component {
 public:
  void SetLimit(std::int32_t most) { _limit = most; }  // of a field that lets more be typed, and cuts it afterwards

  void Created() override { _field = Get<InputField>(); }
  void LateUpdate() override;

 private:
  Layout<Image> _pill{this, "counter"};
  Layout<TextElement> _text{this, "counter"};
  Ptr<InputField> _field;
  std::int32_t _limit = 0;
  bool _wasTooLong = false;  // until a character is taken back
};

}  // namespace velden
