// One special rule of a quest: what it does, and to whom. Its template is UI/Parts/Prefab/SpecialRuleRow.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class SpecialRuleRow : public Component {
 public:
  void Set(std::int32_t index, const String& effectText, const String& targetText);  // `index` from 0

 private:
  Part<TextElement> _txtRuleTitle{this, "_txtRuleTitle"}, _txtRuleTxt{this, "_txtRuleTxt"};
  Part<TextElement> _txtTargetTitle{this, "_txtTargetTitle"}, _txtTargetTxt{this, "_txtTargetTxt"};
};

}  // namespace velden
