// What a rider's model holds in its hands.
#pragma once
#include "engine/objects/component.h"
#include "frame/helpers/define.h"

namespace velden {

class RiderWeaponManager : public Component {
 public:
  Common::Define::WEAPON_TYPE weaponType{};
  Ptr<GameObject> mainWeaponObj, subWeaponObj;

  void SetWeaponParent() {}    // TODO: hang the weapons on the bones of their type, with the correction by body size.
  void ResetWeaponParent() {}  // TODO: hang the weapons on the root.
  void SetVisible(bool /*isMainVisible*/, bool /*isSubVisible*/) {}  // TODO: switch the two weapons.
};

}  // namespace velden
