// The tag that is being equipped: its party, its rider, and what its accessories add. Its template is
// UI/Parts/Prefab/AccessoryTagSummary.
#pragma once
#include "roster/cards/accessory_stats.h"
#include "roster/cards/tag_profile.h"

namespace velden {

struct TagPlace;

class AccessoryTagSummary : public Component {
 public:
  void Set(const TagPlace& place) const;

 private:
  Part<TextElement> _tagProfileText{this, "_tagProfileText"};
  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  Part<TagImage> _tagImage{this, "_characterTag"};
  Part<GameObject> _nobodyNote{this, "_characterEmptyObj"};
  Part<AccessoryStats> _accessoryStats{this, "_paramController"};
};

}  // namespace velden
