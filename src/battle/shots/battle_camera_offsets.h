// Tables that fit the battle's cameras, and the tag view's tavrin, to the model that is shown.
#pragma once
#include <span>

#include "models/assembly/model_camera_offset.h"
#include "models/render/camera_settings.h"
#include "models/timeline/frame_data_tracks.h"

namespace velden {

class CameraOffset;
struct UnitModels;

// Beside a VirtualCamera and its table: takes follow and aim offsets by the tavrin's name, its size or the enemies.
class BattleVirtualCameraOffset : public Component {
 public:
  static constexpr auto DefaultTypeText = "なんでも良い";

  void FitTo(const Ref<UnitModels>& unitObject, std::span<const Ref<UnitModels>, 3> enemyUnitObjects);
  void Update() override { Apply(); }

 private:
  void Apply() const;
  bool ApplyPosition(std::string_view name, bool heedsEnemies) const;
  bool NamesAnEnemy(const String& text) const;

  Ref<UnitModels> _unitObject;
  std::array<Ref<UnitModels>, 3> _enemyUnitObjects;
};

VELDEN_ENUM(BattleResultCameraInfo_PositionType, NONE = -1, LEFT = 0, RIGHT, CENTER, NUM)

struct BattleResultCameraInfo {
  using PositionType = BattleResultCameraInfo_PositionType;
  String Name = "";
  std::vector<Vector3> Position, Rotation;  // by PositionType
};
bool ReadSetting(const Json& from, BattleResultCameraInfo& to);

// On the holder of the animated camera: moves it aside for the tavrin of a victory's shot.
class BattleResultCameraOffset : public TimelineCameraOffsetListener {
 public:
  Setting<std::vector<BattleResultCameraInfo>> OffsetData{this, "_offsetData"};

  void FitTo(const GameObject* focusObj, BattleResultCameraInfo::PositionType posType);
  void MoveAsideAtOnce();
  void MoveAside(float interpolateTime);
  void ReceiveOffset(Vector3, Vector3, Vector3, Vector3, float duration) override { MoveAside(duration); }

 private:
  CameraOffset& Offset() const;
  Vector3 _focusTranslate, _focusRotation;
};

// On the tag view's "TavrinPos".
class BattleCommandSelectCharaOffset : public Component {
 public:
  Setting<std::vector<ModelOffsetRow>> OffsetData{this, "_offsetData"};  // their scale doesn't count
  void FitTo(GameObject* focusObj) const;
};

}  // namespace velden
