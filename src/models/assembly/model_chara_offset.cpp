#include "models/assembly/model_chara_offset.h"

#include "engine/objects/templates.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ModelCharaOffset)
VELDEN_COMPONENT(UIModelViewCharaOffset)

bool ReadSetting(const Json& from, ModelCharaOffsetInfo& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_position", to.Position)
      .Read("_rotation", to.Rotation)
      .Read("_scale", to.Scale)
      .Done();
}
static bool ReadSetting(const Json& from, ModelCharaOffsetData& to) { return ReadSetting(from, to.AssetList); }
void ReadAsset(const AssetSource& from, Ref<ModelCharaOffsetData>& to) { ReadSettingAsset(from, "offsets", to); }

ModelCharaOffset::TransformInfo ModelCharaOffset::TransformInfo::Of(const GameObject& object) {
  return {object.transform.Position(), object.transform.rotation.ToEuler(), object.transform.scale};
}

void ModelCharaOffset::TransformInfo::ApplyTo(Transform& transform) const {
  transform.SetPosition(Pos);
  transform.rotation = Quaternion::FromEuler(Rot);
  transform.scale = Scale;
}

Ref<ModelCharaOffsetData> ModelCharaOffset::LoadOffsetData(const String& filePath) {
  return ResourceLoading::LoadNow<ModelCharaOffsetData>(
      filePath.Replace(".asset", "").Replace("Assets/BundlizeTarget/", ""));
}

void ModelCharaOffset::FocusOn(const String& focusName, Ptr<GameObject> offsetObj,
                               const TransformInfo& defaultTransform) {
  _currentFocusName = ModelNameOf(focusName);
  _offsetObj = std::move(offsetObj);
  _defaultTransform = defaultTransform;
  PlaceCamera();
}

void ModelCharaOffset::PlaceCamera() const {
  if (!OffsetData || !_offsetObj) return;
  const ModelCharaOffsetInfo* row = RowOfModel(OffsetData->AssetList, _currentFocusName);
  (row ? TransformInfo::Of(*row) : _defaultTransform).ApplyTo(_offsetObj->transform);
}

void UIModelViewCharaOffset::Setup(const SetupParameter& param) {
  _param = param;
  _charaOffset = gameObject().GetOrAdd<ModelCharaOffset>();
  _charaOffset->LoadSetting("Assets/BundlizeTarget/Monster/Monster_Common/OffsetData/DetailModelOffsetData.asset");
  if (param.ModelObj) FrameModel(*param.ModelObj);
}

void UIModelViewCharaOffset::FrameModel(const GameObject& modelObj) const {
  _charaOffset->FocusOn(modelObj.name, _param.CameraObj, {.Pos = _param.defaultPos, .Rot = {0, 180, 0}});
}

}  // namespace velden
