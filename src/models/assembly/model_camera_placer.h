// Places the camera of a model view by a table that has a row for each model.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

struct AssetSource;

struct ModelPlacement {
  String Name = "";
  Vector3 Position, Rotation, Scale{1, 1, 1};  // the rotation in degrees
};
bool ReadSetting(const Json& from, ModelPlacement& to);

// An asset, NAME.offsets.json: a list of rows.
struct ModelPlacements {
  std::vector<ModelPlacement> rows;
};
void ReadAsset(const AssetSource& from, Ref<ModelPlacements>& to);

// The name by which tables know a model, and its first row in a table (null: none).
inline String ModelNameOf(const String& objectName) { return objectName.Replace("(Clone)", ""); }
template <class Row>
const Row* RowOfModel(const std::vector<Row>& rows, const String& modelName) {
  auto found = std::ranges::find(rows, modelName, &Row::Name);
  return found == rows.end() ? nullptr : &*found;
}

class ModelCameraPlacer : public Component {
 public:
  struct TransformValues {
    Vector3 Pos, Rot, Scale{1, 1, 1};
    static TransformValues Of(const ModelPlacement& row) { return {row.Position, row.Rotation, row.Scale}; }
    static TransformValues Of(const GameObject& object);
    void ApplyTo(Transform& transform) const;
  };
  Ref<ModelPlacements> placements;  // null: nothing is placed

  void LoadPlacements(const String& fileName) { placements = ReadPlacements(fileName); }
  static Ref<ModelPlacements> ReadPlacements(const String& filePath);  // also accepts an authoring path
  void PlaceFor(const String& modelName, Ptr<GameObject> cameraObject, const TransformValues& placeWithoutRow);
  void PlaceCamera() const;

 private:
  String _modelName = "";
  Ptr<GameObject> _camera;
  TransformValues _placeWithoutRow;
};

// Frames the tavrin of a profile.
class ProfileModelCamera : public Component {
 public:
  struct SetupParameter {
    Ptr<GameObject> Model, FramingCamera;
    Vector3 defaultPos;  // of the camera, for a model without a row
  };
  void Setup(const SetupParameter& param);
  void FrameModel(const GameObject& model) const;

 private:
  Ptr<ModelCameraPlacer> _placer;
  SetupParameter _param;
};

}  // namespace velden
