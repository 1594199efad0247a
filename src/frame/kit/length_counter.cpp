#include "frame/kit/length_counter.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "engine/values/utf8.h"

namespace velden {

VELDEN_COMPONENT(LengthCounter)

void LengthCounter::LateUpdate() {
  std::int32_t most = _limit ? _limit : _field->characterLimit.value;
  std::int32_t length = CountUnits(_field->Text().view());
  _wasTooLong = length > most || (_wasTooLong && length == most);
  _pill->gameObject().SetActive(most > 0);
  _pill->color = _wasTooLong ? theme::Crimson : theme::FaintInk;
  _text->text = Format("{0}/{1}", length, most);
}

}  // namespace velden
