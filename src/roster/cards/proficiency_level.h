// A tavrin's proficiency level, in the color of its band. Its template is UI/Parts/Prefab/ProficiencyLevel.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class ProficiencyLevel : public Component {
 public:
  enum class Band { WHITE, GREEN, BRONZE, SILVER, GOLD };
  static Band BandOf(std::uint32_t level);
  void SetTavrinProficiencyLevel(std::uint32_t level, std::uint32_t maxLevel = 0) const;  // "45", or "45/60"

 private:
  Part<TextElement> _levelText{this, "_levelText"};
};

}  // namespace velden
