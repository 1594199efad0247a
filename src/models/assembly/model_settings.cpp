#include "models/assembly/model_settings.h"

#include "models/chain/swinging_chain.h"
#include "models/character/riding.h"
#include "models/render/setting_asset.h"

namespace velden {

static bool ReadSetting(const Json& from, RiderModelSettingAsset& to) {
  return SettingReader(from)
      .Read("soundAsset", to.soundAsset)
      .Read("bodyChainAsset", to.bodyChainAsset)
      .Read("hairChainAsset", to.hairChainAsset)
      .Done();
}

static bool ReadSetting(const Json& from, WeaponModelSettingAsset& to) {
  return SettingReader(from)
      .Read("soundAsset", to.soundAsset)
      .Read("overrideCommandSelectMotionId", to.overrideCommandSelectMotionId)
      .Done();
}

static bool ReadSetting(const Json& from, MonsterColorSettingAsset& to) { return ReadSetting(from, to.colorVariants); }

static bool ReadSetting(const Json& from, MonsterModelSettingAsset& to) {
  SettingReader(from)
      .Read("soundAsset", to.soundAsset)
      .Read("monsterColorSettingAsset", to.monsterColorSettingAsset)
      .Read("rideParameter", to.rideParameter)
      .Read("tailChainAsset", to.tailChainAsset)
      .Read("monsterSizeType", to.monsterSizeType)
      .Read("saddleName", to.saddleName)
      .Read("monsterScale", to.monsterScale)
      .Read("shadeScale", to.shadeScale)
      .Read("battleMonsterPosOffset", to.battleMonsterOffset)
      .Read("battleRiderPosOffset", to.battleRiderOffset)
      .Read("keepBlink", to.blinks)
      .Read("deadCameraScale", to.sizeAgainstCommonEnemy)
      .Read("raidTimelineDemoScale", to.commonEnemyScale)
      .Done();
  return to.monsterScale > 0;
}

static bool ReadSetting(const Json& from, MonsterModelCustomSettingAsset& to) {
  return SettingReader(from).Read("MonsterAtariSize", to.hitSize).Done();
}

void ReadAsset(const AssetSource& from, Ref<RiderModelSettingAsset>& to) { ReadSettingAsset(from, "model", to); }
void ReadAsset(const AssetSource& from, Ref<WeaponModelSettingAsset>& to) { ReadSettingAsset(from, "model", to); }
void ReadAsset(const AssetSource& from, Ref<MonsterModelSettingAsset>& to) { ReadSettingAsset(from, "model", to); }
void ReadAsset(const AssetSource& from, Ref<MonsterModelCustomSettingAsset>& to) {
  ReadSettingAsset(from, "model", to);
}

}  // namespace velden
