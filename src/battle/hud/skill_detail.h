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

  Part<AtlasImage> _SkillIcon{this, "_SkillIcon"}, _AttributeIcon{this, "_AttributeIcon"};
  Part<TextElement> _SkillNameTxt{this, "_SkillNameTxt"}, _SkillBaseInfoText{this, "_SkillBaseInfoText"};
  Part<TextElement> _SkillPowerText{this, "_SkillPowerText"}, _SkillSpNumText{this, "_SkillSpNumText"};
  Part<GameObject> _AttributeBase{this, "_AttributeBase"}, _powerBase{this, "_powerBase"};
  Part<TextElement> _AttributeText{this, "_AttributeText"}, _SkillConditionText{this, "_SkillConditionText"};
  PartList<TextElement> _SkillOptionTextList{this, "_SkillOptionTextList", 2};
  Part<GameObject> _conditionObj{this, "_conditionObj"};
  Part<Toggle> _SkillOptionToggle{this, "_SkillOptionToggle"};
  Part<TextElement> _SpBeforeTxt{this, "_SpBeforeTxt"}, _SpAfterTxt{this, "_SpAfterTxt"};
  Part<Slider> _SpSlider{this, "_SpSlider"}, _SpBackSlider{this, "_SpBackSlider"};
  Part<Slider> _SpLimitBreakSlider{this, "_SpLimitBreakSlider"};
  Part<Slider> _SpLimitBreakBackSlider{this, "_SpLimitBreakBackSlider"};
  Part<GameObject> _skillCountBase{this, "_skillCountBase"}, _skillCoolTimeBase{this, "_skillCoolTimeBase"};
  Part<TextElement> _skillCountTxt{this, "_skillCountTxt"}, _skillCoolTimeTxt{this, "_skillCoolTimeTxt"};
  bool _isLongPress = false;
};

}  // namespace velden
