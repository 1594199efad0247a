// The tag that is being equipped: its party, its rider, and what its accessories add. Its template is
// UI/Parts/Prefab/AccessoryTagSummary.
#pragma once
#include "roster/cards/accessory_stats.h"
#include "roster/cards/tag_profile.h"

namespace velden {

struct AccessoryTagPlace;

// Formerly Package096Controller.
class AccessoryTagSummary : public Component {
 public:
  void Set(const AccessoryTagPlace& place) const;

 private:
  Layout<TextElement> _tagProfileText{this, "_tagProfileText"};
  Layout<TagProfile> _tagProfileController{this, "_tagProfileController"};
  Layout<TagImage> _characterTag{this, "_characterTag"};
  Layout<GameObject> _characterEmptyObj{this, "_characterEmptyObj"};
  Layout<AccessoryStats> _accessoryStats{this, "_accessoryStats"};
};

}  // namespace velden
