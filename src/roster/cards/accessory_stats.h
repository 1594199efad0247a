// What accessories add to a tag's stats, now and after a change. Its template is UI/Parts/Prefab/AccessoryStats.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

struct CommonAllParameter;

class AccessoryStats : public Component {
 public:
  struct Passive {
    String passiveSkillId = "", passiveRandomTableId = "";  // with only a table, the skill is still to be drawn
    bool hidesMissingSkill = false;                         // without a skill, its row is hidden
  };

  // `paramAfter` is null where nothing changes.
  void Set(const CommonAllParameter& param, const CommonAllParameter* paramAfter, const Passive& passive) const;

 private:
  static constexpr int ValueCount = 6;  // the power, then the five stats
  std::array<TextElement*, ValueCount> BeforeTexts() const;
  std::array<TextElement*, ValueCount> AfterTexts() const;

  Part<TextElement> _powerText{this, "_powerText"}, _powerAfterText{this, "_powerAfterText"};
  Part<TextElement> _hpText{this, "_hpText"}, _hpAfterText{this, "_hpAfterText"};
  Part<TextElement> _atkText{this, "_atkText"}, _atkAfterText{this, "_atkAfterText"};
  Part<TextElement> _defText{this, "_defText"}, _defAfterText{this, "_defAfterText"};
  Part<TextElement> _intText{this, "_intText"}, _intAfterText{this, "_intAfterText"};
  Part<TextElement> _spdText{this, "_spdText"}, _spdAfterText{this, "_spdAfterText"};
  Part<TextElement> _passiveSkillText{this, "_passiveSkillText"};
  Part<GameObject> _passiveSkillRow{this, "_passiveSkillRow"};
};

}  // namespace velden
