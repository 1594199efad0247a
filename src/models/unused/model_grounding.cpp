#include "models/unused/model_grounding.h"

#include "engine/objects/templates.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ModelGrounding)

static bool ReadSetting(const Json& from, BaseModelGroundingData& to) {
  return SettingReader(from)
      .Read("typeName", to.TypeName)
      .Read("typeId", to.TypeId)
      .Read("scale", to.Scale)
      .Read("heelHeight", to.HeelHeight)
      .Done();
}
static bool ReadSetting(const Json& from, ModelGroundingData& to) { return ReadSetting(from, to.list); }
void ReadAsset(const AssetSource& from, Ref<ModelGroundingData>& to) { ReadSettingAsset(from, "grounding", to); }

const BaseModelGroundingData* ModelGroundingData::FindByTypeId(std::int32_t typeId) const {
  auto found = std::ranges::find(list, typeId, &BaseModelGroundingData::TypeId);
  return found == list.end() ? nullptr : &*found;
}

void ModelGrounding::FirstFrame() {
  if (gender != EnumRiderGender::FEMALE && gender != EnumRiderGender::MALE) return;
  auto arrive = [this](Ref<ModelGroundingData> data) {
    const BaseModelGroundingData* entry = data ? data->FindByTypeId(typeId) : nullptr;
    if (!entry) return;
    scale = entry->Scale;
    heelHeight = entry->HeelHeight;
  };
  String path = Format("ModelData/{0}_ModelGroundingData", gender == EnumRiderGender::FEMALE ? "f" : "m");
  ResourceLoading::LoadLater<ModelGroundingData>(path, Guard(this, arrive));
}

void ModelGrounding::LateUpdate() {
  if (!IsGrounding) return;
  auto cut = [](float value) { return std::trunc(value * 1e6f) / 1e6f; };
  Vector3 place = transform().Position() * scale.value;
  transform().SetPosition({cut(place.x), cut(place.y + heelHeight), cut(place.z)});
}

}  // namespace velden
