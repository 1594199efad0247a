#include "models/assembly/model_camera_offset.h"

#include "engine/objects/templates.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ModelCameraOffset)
VELDEN_COMPONENT(ProfileModelCamera)

bool ReadSetting(const Json& from, ModelOffsetRow& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_position", to.Position)
      .Read("_rotation", to.Rotation)
      .Read("_scale", to.Scale)
      .Done();
}
static bool ReadSetting(const Json& from, ModelOffsets& to) { return ReadSetting(from, to.AssetList); }
void ReadAsset(const AssetSource& from, Ref<ModelOffsets>& to) { ReadSettingAsset(from, "offsets", to); }

ModelCameraOffset::TransformValues ModelCameraOffset::TransformValues::Of(const GameObject& object) {
  return {object.transform.Position(), object.transform.rotation.ToEuler(), object.transform.scale};
}

void ModelCameraOffset::TransformValues::ApplyTo(Transform& transform) const {
  transform.SetPosition(Pos);
  transform.rotation = Quaternion::FromEuler(Rot);
  transform.scale = Scale;
}

Ref<ModelOffsets> ModelCameraOffset::LoadOffsetData(const String& filePath) {
  return ResourceLoading::LoadNow<ModelOffsets>(filePath.Replace(".asset", "").Replace("Assets/BundlizeTarget/", ""));
}

void ModelCameraOffset::FocusOn(const String& focusName, Ptr<GameObject> offsetObj,
                                const TransformValues& defaultTransform) {
  _currentFocusName = ModelNameOf(focusName);
  _offsetObj = std::move(offsetObj);
  _defaultTransform = defaultTransform;
  PlaceCamera();
}

void ModelCameraOffset::PlaceCamera() const {
  if (!OffsetData || !_offsetObj) return;
  const ModelOffsetRow* row = RowOfModel(OffsetData->AssetList, _currentFocusName);
  (row ? TransformValues::Of(*row) : _defaultTransform).ApplyTo(_offsetObj->transform);
}

void ProfileModelCamera::Setup(const SetupParameter& param) {
  _param = param;
  _cameraOffset = gameObject().GetOrAdd<ModelCameraOffset>();
  _cameraOffset->LoadSetting("Assets/BundlizeTarget/Monster/Monster_Common/OffsetData/DetailModelOffsetData.asset");
  if (param.ModelObj) FrameModel(*param.ModelObj);
}

void ProfileModelCamera::FrameModel(const GameObject& modelObj) const {
  _cameraOffset->FocusOn(modelObj.name, _param.CameraObj, {.Pos = _param.defaultPos, .Rot = {0, 180, 0}});
}

}  // namespace velden
