// One reward of the season pass, on its premium background. Its template is UI/Parts/Prefab/SeasonPassSlot.
// TODO: Set and ResetLoading, for the pass's own screens.
#pragma once
#include "roster/views/parts/reward_cell.h"

namespace velden {

class Package125Controller : public Component {
 public:
  void SetSeasonPassThumb(EnumItemType itemType, const String& itemId, std::uint32_t amount);

 private:
  Layout<UiParts038Controller> _cell{this, "_cell"};
  Layout<GameObject> _premiumBg{this, "_premiumBg"}, _lock{this, "_lock"};
};

}  // namespace velden
