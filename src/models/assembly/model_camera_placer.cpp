#include "models/assembly/model_camera_placer.h"

#include "engine/objects/templates.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ModelCameraPlacer)
VELDEN_COMPONENT(ProfileModelCamera)

bool ReadSetting(const Json& from, ModelPlacement& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_position", to.Position)
      .Read("_rotation", to.Rotation)
      .Read("_scale", to.Scale)
      .Done();
}
static bool ReadSetting(const Json& from, ModelPlacements& to) { return ReadSetting(from, to.rows); }
void ReadAsset(const AssetSource& from, Ref<ModelPlacements>& to) { ReadSettingAsset(from, "offsets", to); }

ModelCameraPlacer::TransformValues ModelCameraPlacer::TransformValues::Of(const GameObject& object) {
  return {object.transform.Position(), object.transform.rotation.ToEuler(), object.transform.scale};
}

void ModelCameraPlacer::TransformValues::ApplyTo(Transform& transform) const {
  transform.SetPosition(Pos);
  transform.rotation = Quaternion::FromEuler(Rot);
  transform.scale = Scale;
}

Ref<ModelPlacements> ModelCameraPlacer::ReadPlacements(const String& filePath) {
  return ResourceLoading::LoadNow<ModelPlacements>(
      filePath.Replace(".asset", "").Replace("Assets/BundlizeTarget/", ""));
}

void ModelCameraPlacer::PlaceFor(const String& modelName, Ptr<GameObject> cameraObject,
                                 const TransformValues& placeWithoutRow) {
  _modelName = ModelNameOf(modelName);
  _camera = std::move(cameraObject);
  _placeWithoutRow = placeWithoutRow;
  PlaceCamera();
}

void ModelCameraPlacer::PlaceCamera() const {
  if (!placements || !_camera) return;
  const ModelPlacement* row = RowOfModel(placements->rows, _modelName);
  (row ? TransformValues::Of(*row) : _placeWithoutRow).ApplyTo(_camera->transform);
}

void ProfileModelCamera::Setup(const SetupParameter& param) {
  _param = param;
  _placer = gameObject().GetOrAdd<ModelCameraPlacer>();
  _placer->LoadPlacements("Assets/BundlizeTarget/Monster/Monster_Common/OffsetData/DetailModelOffsetData.asset");
  if (param.Model) FrameModel(*param.Model);
}

void ProfileModelCamera::FrameModel(const GameObject& model) const {
  _placer->PlaceFor(model.name, _param.FramingCamera, {.Pos = _param.defaultPos, .Rot = {0, 180, 0}});
}

}  // namespace velden
