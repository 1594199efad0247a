// What the developers' previews keep about the model that they show.
#pragma once
#include "engine/objects/fields.h"
#include "models/assembly/model_define.h"

namespace velden {

class DebugAtariDrawer;
struct MonsterModelCustomSettingAsset;

// Shows a monster's hit areas.
class MonsterModelCreateCustomSetting {
 public:
  void Init(GameObject& atariRoot);  // its children are the areas
  bool IsVisibleAtari() const { return _isVisibleAtari; }
  void SetVisibleAtari(bool isVisible);

  void ChangeMonsterAsset(const String& resourceId, MONSTER_TYPE monsterType);  // begins an empty working copy
  const String& SettingPath() const { return _settingPath; }

 private:
  Ref<MonsterModelCustomSettingAsset> _copyMonsterCustomModelSettingAsset;
  String _settingPath = "";
  std::vector<Ptr<DebugAtariDrawer>> _debugAtariDrawers;
  bool _isVisibleAtari = false;
};

}  // namespace velden
