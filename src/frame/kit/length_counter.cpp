#include "frame/kit/length_counter.h"

#include "engine/objects/templates.h"
#include "engine/values/utf8.h"

namespace velden {

VELDEN_COMPONENT(LengthCounter)

void LengthCounter::LateUpdate() {
  std::int32_t maxLength = _field->characterLimit;
  _pill->gameObject().SetActive(maxLength > 0);
  _text->text = Format("{0}/{1}", CountUtf16Units(_field->Text().view()), maxLength);
}

}  // namespace velden
