#include "models/unused/model_preview_settings.h"

#include "models/assembly/model_settings.h"
#include "models/assembly/monster_model_create.h"
#include "models/render/hit_area_drawer.h"

namespace velden {

VELDEN_COMPONENT(ModelCreator)

void MonsterModelCreateCustomSetting::Init(GameObject& atariRoot) {
  _debugAtariDrawers.clear();
  for (auto& area : atariRoot.children()) _debugAtariDrawers.emplace_back(HitAreaDrawer::Instantiate(*area));
}

void MonsterModelCreateCustomSetting::SetVisibleAtari(bool isVisible) {
  _isVisibleAtari = isVisible;
  for (const Ptr<HitAreaDrawer>& drawer : _debugAtariDrawers)
    if (drawer) drawer->SetVisible(isVisible);
}

void MonsterModelCreateCustomSetting::ChangeMonsterAsset(const String& resourceId, MONSTER_TYPE monsterType) {
  _settingPath = "Assets/BundlizeTarget/" + MonsterModelCreate::GetSettingPath(resourceId, monsterType) + "_cms.asset";
  _copyMonsterCustomModelSettingAsset = New<MonsterModelCustomSettingAsset>();
}

}  // namespace velden
