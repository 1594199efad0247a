#include "frame/tips/special_rule_row.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(SpecialRuleRow)

void SpecialRuleRow::Set(std::int32_t index, const String& effectText, const String& targetText) {
  _ruleTitle->text = Format("特別ルール{0}", index + 1);
  _ruleText->text = effectText;
  _targetTitle->text = "対象";
  _targetText->text = targetText;
}

}  // namespace velden
