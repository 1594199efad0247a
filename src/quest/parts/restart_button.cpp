#include "quest/parts/restart_button.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "frame/screens/ui_utility.h"
#include "state/quest/stamina_cost.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(RestartButton)

void RestartButton::SetStamina(std::int64_t before, std::int64_t after, const String& staminaText) const {
  _beforeStamina->text = UiUtility::GetStaminaString(before, VeldenManager::state->questStaminaMax);
  _afterStamina->text = UiUtility::GetStaminaString(after);
  _afterStamina->color = after < 0 ? theme::Crimson : _prevColor;
  if (_staminaText && !staminaText.IsNullOrEmpty()) _staminaText->text = staminaText;
}

void RestartButton::SetCampaignStamina(const StaminaCost& cost) const {
  _campaignStaminaIconObj->SetActive(cost.IsReduced());
  _campaignStaminaIconText->text = cost.ReductionText();
}

}  // namespace velden
