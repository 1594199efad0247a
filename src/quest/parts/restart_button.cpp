#include "quest/parts/restart_button.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "frame/screens/ui_utility.h"
#include "state/quest/stamina_cost.h"

namespace velden {

VELDEN_COMPONENT(RestartButton)

void RestartButton::SetCost(const String& name, std::int64_t before, std::int64_t after, std::int64_t most) const {
  _beforeStamina->text = UiUtility::StaminaText(before, most);
  _afterStamina->text = UiUtility::StaminaText(after);
  _afterStamina->color = after < 0 ? theme::Crimson : _usualColor;
  if (_staminaText) _staminaText->text = name;
}

void RestartButton::SetCampaignStamina(const StaminaCost& cost) const {
  _campaignStaminaIcon->SetActive(cost.IsReduced());
  _campaignStaminaIconText->text = cost.ReductionText();
}

}  // namespace velden
