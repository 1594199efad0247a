// Places the camera of a model view by a table that has a row for each model.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

struct AssetSource;

struct ModelOffsetRow {
  String Name = "";
  Vector3 Position, Rotation, Scale{1, 1, 1};  // the rotation in degrees
};
bool ReadSetting(const Json& from, ModelOffsetRow& to);

// An asset, NAME.offsets.json: a list of rows.
struct ModelOffsets {
  std::vector<ModelOffsetRow> AssetList;
};
void ReadAsset(const AssetSource& from, Ref<ModelOffsets>& to);

// The name by which tables know a model, and its first row in one; null: it has none.
inline String ModelNameOf(const String& objectName) { return objectName.Replace("(Clone)", ""); }
template <class Row>
const Row* RowOfModel(const std::vector<Row>& rows, const String& modelName) {
  auto found = std::ranges::find(rows, modelName, &Row::Name);
  return found == rows.end() ? nullptr : &*found;
}

class ModelCameraOffset : public Component {
 public:
  struct TransformValues {
    Vector3 Pos, Rot, Scale{1, 1, 1};
    static TransformValues Of(const ModelOffsetRow& info) { return {info.Position, info.Rotation, info.Scale}; }
    static TransformValues Of(const GameObject& object);
    void ApplyTo(Transform& transform) const;
  };
  Ref<ModelOffsets> OffsetData;  // null: nothing is placed

  void LoadSetting(const String& fileName) { OffsetData = LoadOffsetData(fileName); }
  static Ref<ModelOffsets> LoadOffsetData(const String& filePath);  // also by an authoring path
  void FocusOn(const String& focusName, Ptr<GameObject> offsetObj, const TransformValues& defaultTransform);
  void PlaceCamera() const;

 private:
  String _currentFocusName = "";
  Ptr<GameObject> _offsetObj;
  TransformValues _defaultTransform;
};

// Frames the tavrin of a profile.
class ProfileModelCamera : public Component {
 public:
  struct SetupParameter {
    Ptr<GameObject> ModelObj, CameraObj;
    Vector3 defaultPos;  // of the camera, for a model without a row
  };
  void Setup(const SetupParameter& param);
  void FrameModel(const GameObject& modelObj) const;

 private:
  Ptr<ModelCameraOffset> _cameraOffset;
  SetupParameter _param;
};

}  // namespace velden
