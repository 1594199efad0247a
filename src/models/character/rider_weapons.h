// What a rider's model holds in its hands.
#pragma once
#include "basics/define.h"
#include "engine/objects/game_object.h"

namespace velden {

class RiderWeapons : public Component {
 public:
  WeaponKind weaponType = WeaponKind::SMALL_SWORD;
  Ptr<GameObject> mainWeaponModel, subWeaponModel;  // its own; either may be null

  void SetWeapons(Ptr<GameObject> mainWeapon, Ptr<GameObject> subWeapon);  // destroys the previous ones
  WeaponKind GetWeaponType() const { return weaponType; }
  void SetVisible(bool isMainVisible, bool isSubVisible);
  void DestroyWeapons();

  void PutWeaponsInHands();  // for the motions that riders share
  void PutWeaponsOnRoot();   // for motions that move the weapons themselves
  static void HangAtOrigin(GameObject& object, GameObject& parent);
  void FitGrips();  // fits the grip to the size of the body

  void Destroyed() override { DestroyWeapons(); }
};

}  // namespace velden
