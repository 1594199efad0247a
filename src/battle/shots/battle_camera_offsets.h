// Offset tables that adjust the battle's cameras, and the tavrin in the tag view, to the model shown.
#pragma once
#include <span>

#include "models/assembly/model_camera_placer.h"
#include "models/render/camera_settings.h"
#include "models/timeline/data_tracks.h"

namespace velden {

class CameraOffset;
struct UnitModels;

// Lies beside a VirtualCamera and a CameraOffsetTable, and gives the camera the table's offsets for the tavrin's name,
// its size or the enemies.
class BattleVirtualCameraOffset : public Component {
 public:
  static constexpr auto AnyName = "なんでも良い";

  void FitTo(const Ref<UnitModels>& unit, std::span<const Ref<UnitModels>, 3> enemies);
  void Update() override { Apply(); }

 private:
  void Apply() const;
  bool ApplyOffsetsOf(std::string_view name, bool heedsEnemies) const;
  bool NamesAnEnemy(const String& text) const;

  Ref<UnitModels> _unit;
  std::array<Ref<UnitModels>, 3> _enemies;
};

struct WinCameraOffsetRow {
  VELDEN_ENUM_IN(Side, NONE = -1, LEFT = 0, RIGHT, CENTER, COUNT)
  String Name = "";
  std::vector<Vector3> Position, Rotation;  // of the camera, by Side
};
bool ReadSetting(const Json& from, WinCameraOffsetRow& to);

// Lies on the holder of the animated camera, and moves it aside to fit the tavrin in a victory's shot.
class WinCameraOffset : public TimelineCameraOffsetListener {
 public:
  Setting<std::vector<WinCameraOffsetRow>> OffsetData{this, "_offsetData"};

  void FitTo(const GameObject* tavrin, WinCameraOffsetRow::Side side);
  void MoveAsideAtOnce();
  void MoveAside(float seconds);
  void ReceiveOffset(Vector3, Vector3, Vector3, Vector3, float duration) override { MoveAside(duration); }

 private:
  CameraOffset& Offset() const;
  Vector3 _shift, _turn;
};

// On the tag view's "TavrinPos".
class TagViewTavrinOffset : public Component {
 public:
  Setting<std::vector<ModelPlacement>> OffsetData{this, "_offsetData"};  // their scale is ignored
  void FitTo(GameObject* tavrin) const;
};

}  // namespace velden
