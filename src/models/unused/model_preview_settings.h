// What the developers' previews keep about the model that they show.
#pragma once
#include "engine/motion/timeline_player.h"
#include "engine/objects/fields.h"
#include "master/battle/motions.h"
#include "storage/assets/model_define.h"

namespace velden {

class HitAreaDrawer;
struct MonsterModelCustomSettingAsset;
struct StagedActionAsset;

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
  std::vector<Ptr<HitAreaDrawer>> _debugAtariDrawers;
  bool _isVisibleAtari = false;
};

// Formerly CHARACTOR_TYPE.
VELDEN_ENUM(CHARACTER_TYPE, RIDER, MONSTER, NUM)

// A model and a timeline, as a preview's scene names them.
// Formerly ModelCreater.
class ModelCreator : public Component {
 public:
  Setting<CHARACTER_TYPE> modType{this, "modType"};
  Setting<MONSTER_TYPE> monsterType{this, "monsterType"};
  Setting<String> modPath{this, "modPath", ""}, timelinePath{this, "timelinePath", ""};
  Setting<std::int32_t> modIndex{this, "modIndex"}, timelineIndex{this, "timelineIndex"};
  Setting<TimelineWrap> mode{this, "mode"};
  Setting<EnumSkillAttributeChange> attr{this, "attr", EnumSkillAttributeChange::NORMAL};
  Setting<float> faceScale{this, "faceScale", 1};
  Setting<std::int32_t> monsterStateChangeId{this, "monsterStateChangeId"};

  Ptr<GameObject> model, timeline;
  Ref<StagedActionAsset> asset;
  MonsterModelCreateCustomSetting _monsterModelCreateCustomSetting;
};

}  // namespace velden
