// What a rider's model holds in its hands.
#pragma once
#include "engine/objects/component.h"
#include "frame/helpers/define.h"

namespace velden {

class RiderWeaponManager : public Component {
 public:
  Common::Define::WEAPON_TYPE weaponType{};
  Ptr<GameObject> mainWeaponObj, subWeaponObj;
};

}  // namespace velden
