// What a weapon's model decides for whoever carries it.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

struct WeaponModelSettingAsset;

class WeaponSettings : public Component {
 public:
  void Setup(Ref<WeaponModelSettingAsset> asset) { _asset = std::move(asset); }

  // The motion in which the rider waits for a command: folder and name of a timeline. Empty without a rider.
  String CommandMotion(Ptr<GameObject> riderModel) const;

 private:
  Ref<WeaponModelSettingAsset> _asset;
};

}  // namespace velden
