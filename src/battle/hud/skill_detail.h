// The window that describes a skill, while its button is held and while its target is chosen. Its template is
// UI/Battle/Prefab/SkillInfoWindow.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

class SkillDetail : public Component {
 public:
  void Init();
  void ShowSkill(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit, bool isLongPress);
  void Close() const;

 private:
  void ShowPower(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const;
  void ShowEffects(const BattleActiveSkillBase& skill) const;
  void SetMoreEffectsUnfolded(bool isUnfolded) const;
  void ShowSp(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const;

  Part<AtlasImage> _skillIcon{this, "_SkillIcon"}, _attributeIcon{this, "_AttributeIcon"};
  Part<TextElement> _skillNameText{this, "_SkillNameTxt"}, _skillBaseInfoText{this, "_SkillBaseInfoText"};
  Part<TextElement> _skillPowerText{this, "_SkillPowerText"}, _skillSpNumText{this, "_SkillSpNumText"};
  Part<GameObject> _attributeBlock{this, "_AttributeBase"}, _powerBase{this, "_powerBase"};
  Part<TextElement> _attributeText{this, "_AttributeText"}, _skillConditionText{this, "_SkillConditionText"};
  PartList<TextElement> _skillOptionTexts{this, "_SkillOptionTextList", 2};
  Part<GameObject> _conditionBlock{this, "_conditionObj"};
  Part<Toggle> _skillOptionToggle{this, "_SkillOptionToggle"};
  Part<TextElement> _spBeforeText{this, "_SpBeforeTxt"}, _spAfterText{this, "_SpAfterTxt"};
  Part<Slider> _spSlider{this, "_SpSlider"}, _spBackSlider{this, "_SpBackSlider"};
  Part<Slider> _spLimitBreakSlider{this, "_SpLimitBreakSlider"};
  Part<Slider> _spLimitBreakBackSlider{this, "_SpLimitBreakBackSlider"};
  Part<GameObject> _skillCountBase{this, "_skillCountBase"}, _skillCoolTimeBase{this, "_skillCoolTimeBase"};
  Part<TextElement> _skillCountText{this, "_skillCountTxt"}, _skillCoolTimeText{this, "_skillCoolTimeTxt"};
  bool _isLongPress = false;
};

}  // namespace velden
