#include "models/unused/model_preview_settings.h"

#include "models/assembly/model_settings.h"
#include "models/assembly/monster_model_factory.h"
#include "models/render/hit_area_drawer.h"

namespace velden {

VELDEN_COMPONENT(ModelPreviewSettings, "ModelCreator")

void HitAreaPreview::Init(GameObject& hitAreas) {
  _hitAreaDrawers.clear();
  for (auto& area : hitAreas.children()) _hitAreaDrawers.emplace_back(HitAreaDrawer::Instantiate(*area));
}

void HitAreaPreview::SetHitAreasVisible(bool isVisible) {
  _areHitAreasVisible = isVisible;
  for (const Ptr<HitAreaDrawer>& drawer : _hitAreaDrawers)
    if (drawer) drawer->SetVisible(isVisible);
}

void HitAreaPreview::ChangeMonsterAsset(const String& resourceId, MONSTER_TYPE monsterType) {
  _settingPath = "Assets/BundlizeTarget/" + MonsterModelFactory::GetSettingPath(resourceId, monsterType) + "_cms.asset";
  _editedSettings = New<MonsterModelCustomSettingAsset>();
}

}  // namespace velden
