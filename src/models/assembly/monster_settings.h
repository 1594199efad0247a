// On the root of a monster's model: its settings, and its color.
#pragma once
#include "master/enums/characters.h"
#include "models/assembly/model_settings.h"
#include "storage/assets/model_names.h"

namespace velden {

class MonsterSettings : public Component {
 public:
  Ref<MonsterModelSettingAsset> asset;              // shared by all models of the monster
  Ref<MonsterModelCustomSettingAsset> customAsset;  // null unless its size is MANUAL
  MONSTER_TYPE monsterType{};

  void Init(Ref<MonsterModelSettingAsset> setting, Ref<MonsterModelCustomSettingAsset> custom, MONSTER_TYPE type);

  MONSTER_SIZE_TYPE monsterSizeType() const { return asset->monsterSizeType; }
  const Ref<RideParameter>& RideParam() const { return asset->rideParameter; }
  const String& SaddleName() const { return asset->saddleName; }
  Vector3& battleMonsterOffset() const { return asset->battleMonsterOffset; }
  Vector3& battleRiderOffset() const { return asset->battleRiderOffset; }
  Vector3 HitSize() const { return customAsset ? customAsset->hitSize : Vector3{1, 1, 1}; }
};

class MonsterColorSetting : public Component {
 public:
  std::int32_t index = 1;  // in the colors of the asset
  Ref<MonsterColorSettingAsset> colorSettingAsset;

  void SetMonsterColor(EnumMonsterColorAttribute color);
  void ApplyColor();
};

}  // namespace velden
