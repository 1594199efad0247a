// What a weapon's model says of whoever carries it.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

class WeaponModelSettingBehaviour : public Component {
 public:
  // "0950", "0950_1": instead of the motion of the weapon's type.
  Setting<String> overrideCommandSelectMotionId{this, "overrideCommandSelectMotionId", ""};

  // How the rider waits for a command: folder and name of a timeline. Empty without a rider.
  String BuildOverrideCommandSelectMotion(Ptr<GameObject> riderObj) const;
};

}  // namespace velden
