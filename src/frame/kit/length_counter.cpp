#include "frame/kit/length_counter.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "engine/values/utf8.h"

namespace velden {

VELDEN_COMPONENT(LengthCounter)

void LengthCounter::LateUpdate() {
  std::int32_t most = _limit ? _limit : _field->characterLimit.value;
  std::int32_t length = CountUnits(_field->Text().view());
  _pill->SetActive(most > 0);
  _text->text = Format("{0}/{1}", length, most);
  _text->color = length > most ? theme::Crimson : theme::FaintInk;
}

}  // namespace velden
