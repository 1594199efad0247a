// The tag that is being equipped: its party, its rider, and what its accessories add. Its template is
// UI/Parts/Prefab/AccessoryTagSummary.
#pragma once
#include "ui_parts/party/accessory_stats.h"
#include "ui_parts/party/tag_profile.h"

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
  Layout<AccessoryStats> _paramController{this, "_paramController"};
};

}  // namespace velden
