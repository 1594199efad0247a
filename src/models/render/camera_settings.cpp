#include "models/render/camera_settings.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(CameraOffsetTable, "CameraTransInfoList")

bool ReadSetting(const Json& from, TalkCameraPreset& to) {
  return SettingReader(from)
      .Read("resourceID", to.resourceID)
      .Read("physical", to.bodyType)
      .Read("followJointName", to.followJointName)
      .Read("lookAtJointName", to.lookAtJointName)
      .Read("zRotation", to.zRotation)
      .Read("fieldOfView", to.fieldOfView)
      .Read("followOffset1", to.followOffset1)
      .Read("lookAtOffset1", to.lookAtOffset1)
      .Read("followOffset2", to.followOffset2)
      .Read("lookAtOffset2", to.lookAtOffset2)
      .Read("followOffset3", to.followOffset3)
      .Read("lookAtOffset3", to.lookAtOffset3)
      .Done();
}

bool ReadSetting(const Json& from, CameraOffsetRow& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_enemyName", to.EnemyName)
      .Read("_position", to.Position)
      .Read("_target", to.Target)
      .Done();
}

}  // namespace velden
