// Records of where cameras stand.
#pragma once
#include "engine/objects/setting_reader.h"

namespace velden {

// How the camera of a talk looks at one character, from three distances.
struct TalkCameraPreset {
  String resourceID, bodyType;
  String followJointName = "null", lookAtJointName = "_j001";
  float zRotation = 0, fieldOfView = 60;
  Vector3 followOffset1, lookAtOffset1, followOffset2, lookAtOffset2, followOffset3, lookAtOffset3;
};
bool ReadSetting(const Json& from, TalkCameraPreset& to);

struct CameraOffsetRow {
  String Name = "", EnemyName = "";
  Vector3 Position{0, 0, -1}, Target;
};
bool ReadSetting(const Json& from, CameraOffsetRow& to);

class CameraOffsetTable : public Component {
 public:
  Setting<std::vector<CameraOffsetRow>> AssetList{this, "_assetList"};
};

}  // namespace velden
