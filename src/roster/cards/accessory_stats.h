// What accessories add to a tag, as it is and after a change. Its template is UI/Parts/Prefab/AccessoryStats.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

struct CommonAllParameter;

// Formerly UiParts071Controller.
class AccessoryStats : public Component {
 public:
  struct Passive {
    String passiveSkillId = "", passiveRandomTableId = "";  // the table: the skill is yet to be drawn
    bool hidesMissingSkill = false;                         // without a skill, nothing is said of one
  };

  void Set(const CommonAllParameter& param, const CommonAllParameter* paramAfter, const Passive& passive) const;

 private:
  static constexpr int ValueCount = 6;  // the power, then the five stats
  std::array<TextElement*, ValueCount> BeforeTexts() const;
  std::array<TextElement*, ValueCount> AfterTexts() const;

  Layout<TextElement> _powerText{this, "_powerText"}, _powerAfterText{this, "_powerAfterText"};
  Layout<TextElement> _hpText{this, "_hpText"}, _hpAfterText{this, "_hpAfterText"};
  Layout<TextElement> _atkText{this, "_atkText"}, _atkAfterText{this, "_atkAfterText"};
  Layout<TextElement> _defText{this, "_defText"}, _defAfterText{this, "_defAfterText"};
  Layout<TextElement> _intText{this, "_intText"}, _intAfterText{this, "_intAfterText"};
  Layout<TextElement> _spdText{this, "_spdText"}, _spdAfterText{this, "_spdAfterText"};
  Layout<TextElement> _passiveSkillText{this, "_passiveSkillText"};
  Layout<GameObject> _passiveSkillRow{this, "_passiveSkillRow"};
};

}  // namespace velden
