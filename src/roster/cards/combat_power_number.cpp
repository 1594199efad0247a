#include "roster/cards/combat_power_number.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(CombatPowerNumber)

void CombatPowerNumber::Set(std::uint32_t number) const { _combatPowerText->text = ToText(number); }

}  // namespace velden
