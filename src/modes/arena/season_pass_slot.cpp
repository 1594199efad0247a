#include "modes/arena/season_pass_slot.h"

namespace velden {

VELDEN_COMPONENT(Package125Controller)

void Package125Controller::SetSeasonPassThumb(EnumItemType itemType, const String& itemId, std::uint32_t amount) {
  _cell->Set(itemType, itemId, amount, {.isAutoResult = true});
  _lock->SetActive(false);
  _premiumBg->SetActive(true);
}

}  // namespace velden
