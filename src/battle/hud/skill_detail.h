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
  void ShowMoreEffects(bool isUnfolded) const;
  void ShowSp(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) const;

  Layout<AtlasImage> _SkillIcon{this, "_SkillIcon"}, _AttributeIcon{this, "_AttributeIcon"};
  Layout<TextElement> _SkillNameTxt{this, "_SkillNameTxt"}, _SkillBaseInfoText{this, "_SkillBaseInfoText"};
  Layout<TextElement> _SkillPowerText{this, "_SkillPowerText"}, _SkillSpNumText{this, "_SkillSpNumText"};
  Layout<GameObject> _AttributeBase{this, "_AttributeBase"}, _powerBase{this, "_powerBase"};
  Layout<TextElement> _AttributeText{this, "_AttributeText"}, _SkillConditionText{this, "_SkillConditionText"};
  Layouts<TextElement> _SkillOptionTextList{this, "_SkillOptionTextList", 2};
  Layout<GameObject> _conditionObj{this, "_conditionObj"};
  Layout<Toggle> _SkillOptionToggle{this, "_SkillOptionToggle"};
  Layout<TextElement> _SpBeforeTxt{this, "_SpBeforeTxt"}, _SpAfterTxt{this, "_SpAfterTxt"};
  Layout<Slider> _SpSlider{this, "_SpSlider"}, _SpBackSlider{this, "_SpBackSlider"};
  Layout<Slider> _SpLimitBreakSlider{this, "_SpLimitBreakSlider"};
  Layout<Slider> _SpLimitBreakBackSlider{this, "_SpLimitBreakBackSlider"};
  Layout<GameObject> _skillCountBase{this, "_skillCountBase"}, _skillCoolTimeBase{this, "_skillCoolTimeBase"};
  Layout<TextElement> _skillCountTxt{this, "_skillCountTxt"}, _skillCoolTimeTxt{this, "_skillCoolTimeTxt"};
  bool _isLongPress = false;
};

}  // namespace velden
