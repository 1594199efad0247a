#include "models/assembly/monster_settings.h"

#include "engine/objects/log.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {

void MonsterSettings::Init(Ref<MonsterModelSettingAsset> setting, Ref<MonsterModelCustomSettingAsset> custom,
                           MONSTER_TYPE type) {
  asset = std::move(setting);
  customAsset = std::move(custom);
  monsterType = type;
}

void MonsterColorSetting::SetMonsterColor(EnumMonsterColorAttribute color) {
  if (color == EnumMonsterColorAttribute::NONE) {
    Log::Error("色設定でなしを設定しないでください");
    return;
  }
  index = static_cast<std::int32_t>(color) - 1;
  ApplyColor();
}

void MonsterColorSetting::ApplyColor() {
  if (!colorSettingAsset || static_cast<std::size_t>(index) >= colorSettingAsset->colorVariants.size()) return;
  const MonsterColors& colors = colorSettingAsset->colorVariants[static_cast<std::size_t>(index)];
  for (SkinnedMeshRenderer* skin : gameObject().GetInChildren<SkinnedMeshRenderer>(/*inactiveToo=*/true)) {
    if (skin->gameObject().name.Contains("sd")) continue;
    for (const Ref<Material>& material : skin->OwnMaterials()) {
      if (!material) continue;
      material->SetColor("_ColorMaskColor_R", colors.colorOfRedMask);
      material->SetColor("_ColorMaskColor_G", colors.colorOfGreenMask);
    }
  }
}

}  // namespace velden
