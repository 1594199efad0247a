#include "roster/cards/proficiency_level.h"

#include <algorithm>

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(ProficiencyLevel)

auto ProficiencyLevel::BandOf(std::uint32_t level) -> Band {
  return static_cast<Band>(std::clamp(level / 10, 1u, 5u) - 1);  // a new band every ten levels, from 20 to 50
}

void ProficiencyLevel::SetTavrinProficiencyLevel(std::uint32_t level, std::uint32_t maxLevel) const {
  constexpr Color BandColors[] = {
      {1, 1, 1, 1}, {0.55f, 0.93f, 0.6f, 1}, {0.91f, 0.62f, 0.38f, 1}, {0.8f, 0.86f, 0.94f, 1}, {1, 0.84f, 0.3f, 1}};
  _levelText->color = BandColors[static_cast<int>(BandOf(level))];
  _levelText->text = maxLevel ? Format("{0}/{1}", level, maxLevel) : ToText(level);
}

}  // namespace velden
