// One special rule of a quest: what it does, and to whom. Its template is UI/Parts/Prefab/SpecialRuleRow.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class SpecialRuleRow : public Component {
 public:
  void Set(std::int32_t index, const String& effectText, const String& targetText);  // `index` from 0

 private:
  Part<TextElement> _ruleTitle{this, "_txtRuleTitle"}, _ruleText{this, "_txtRuleTxt"};
  Part<TextElement> _targetTitle{this, "_txtTargetTitle"}, _targetText{this, "_txtTargetTxt"};
};

}  // namespace velden
