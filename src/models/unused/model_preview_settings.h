// What the developers' previews keep about the model that they show.
#pragma once
#include "engine/motion/timeline_player.h"
#include "engine/objects/fields.h"
#include "master/battle/motions.h"
#include "storage/assets/model_names.h"

namespace velden {

class HitAreaDrawer;
struct MonsterModelCustomSettingAsset;
struct StagedActionAsset;

// Shows a monster's hit areas.
class HitAreaPreview {
 public:
  void Init(GameObject& hitAreas);  // its children are the areas
  bool AreHitAreasVisible() const { return _areHitAreasVisible; }
  void SetHitAreasVisible(bool isVisible);

  void ChangeMonsterAsset(const String& resourceId, MONSTER_TYPE monsterType);  // starts with an empty working copy
  const String& SettingPath() const { return _settingPath; }

 private:
  Ref<MonsterModelCustomSettingAsset> _editedSettings;
  String _settingPath = "";
  std::vector<Ptr<HitAreaDrawer>> _hitAreaDrawers;
  bool _areHitAreasVisible = false;
};

VELDEN_ENUM(CHARACTER_TYPE, RIDER, MONSTER, COUNT)

// A model and a timeline, as a preview's scene names them.
class ModelPreviewSettings : public Component {
 public:
  Setting<CHARACTER_TYPE> modType{this, "modType"};
  Setting<MONSTER_TYPE> monsterType{this, "monsterType"};
  Setting<String> modPath{this, "modPath", ""}, timelinePath{this, "timelinePath", ""};
  Setting<std::int32_t> modIndex{this, "modIndex"}, timelineIndex{this, "timelineIndex"};
  Setting<TimelineWrap> mode{this, "mode"};
  Setting<EnumSkillAttributeChange> attribute{this, "attr", EnumSkillAttributeChange::NORMAL};
  Setting<float> faceScale{this, "faceScale", 1};
  Setting<std::int32_t> monsterStateChangeId{this, "monsterStateChangeId"};

  Ptr<GameObject> model, timeline;
  Ref<StagedActionAsset> asset;
  HitAreaPreview _hitAreaPreview;
};

}  // namespace velden
