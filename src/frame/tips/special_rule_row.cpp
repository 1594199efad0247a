#include "frame/tips/special_rule_row.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(SpecialRuleRow)

void SpecialRuleRow::Set(std::int32_t index, const String& effectText, const String& targetText) {
  _txtRuleTitle->text = Format("特別ルール{0}", index + 1);
  _txtRuleTxt->text = effectText;
  _txtTargetTitle->text = "対象";
  _txtTargetTxt->text = targetText;
}

}  // namespace velden
