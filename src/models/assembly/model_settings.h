// The settings of riders, monsters and weapons: files "NAME_ms.model.json" with the members below. art/settings makes
// them.
#pragma once
#include "engine/values/enums.h"
#include "models/assembly/model_building.h"
#include "models/render/material_animation.h"

namespace velden {

struct RideParameter;
struct SwingingChainAsset;

struct RiderModelSettingAsset : ModelSettingBase {
  Ref<SwingingChainAsset> bodyChainAsset, hairChainAsset;  // null: nothing swings
};

struct WeaponModelSettingAsset : ModelSettingBase {
  String overrideCommandSelectMotionId = "";  // "0950", "0950_1": replaces the motion of the weapon's type
};

VELDEN_ENUM(MONSTER_SIZE_TYPE, VERY_SMALL, SMALL, NORMAL, BIG, MANUAL, COUNT)

struct MonsterColorSettingAsset {
  std::vector<MonsterColors> colorVariants =
      std::vector<MonsterColors>(7);  // by EnumMonsterColorAttribute, from NORMAL on
};

struct MonsterModelSettingAsset : ModelSettingBase {
  Ref<MonsterColorSettingAsset> monsterColorSettingAsset;
  Ref<RideParameter> rideParameter;
  Ref<SwingingChainAsset> tailChainAsset;
  MONSTER_SIZE_TYPE monsterSizeType = MONSTER_SIZE_TYPE::NORMAL;
  String saddleName = "";
  float monsterScale = 1, shadeScale = 1;          // at 1, the shadow is 5.5 m wide
  Vector3 battleMonsterOffset, battleRiderOffset;  // from their places in a battle
  bool blinks = true;
  // For a raid boss: its size relative to the common enemy, and the common enemy's scale.
  float sizeAgainstCommonEnemy = 1, commonEnemyScale = 1;
};

// "NAME_cms.model.json", of a monster whose size is MANUAL.
struct MonsterModelCustomSettingAsset {
  Vector3 hitSize{1, 1, 1};  // of the area where it can be hit
};

void ReadAsset(const AssetSource& from, Ref<RiderModelSettingAsset>& to);
void ReadAsset(const AssetSource& from, Ref<WeaponModelSettingAsset>& to);
void ReadAsset(const AssetSource& from, Ref<MonsterModelSettingAsset>& to);
void ReadAsset(const AssetSource& from, Ref<MonsterModelCustomSettingAsset>& to);

}  // namespace velden
