// A party's combat power on a dark pill. Its template is UI/Parts/Prefab/CombatPowerNumber, 340 by 72.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class CombatPowerNumber : public Component {
 public:
  void Set(std::uint32_t number) const;

 private:
  Part<TextElement> _combatPowerText{this, "_combatPowerText"};
};

}  // namespace velden
