// The button that plays a quest again, with what that costs. Its template is UI/Parts/Prefab/RestartButton.
#pragma once
#include "engine/ui/input/button.h"

namespace velden {

struct StaminaCost;

// Formerly Btn074Controller.
class RestartButton : public Component {
 public:
  void SetStamina(std::int64_t before, std::int64_t after, const String& staminaText = "") const;  // empty: it stays
  void SetCampaignStamina(const StaminaCost& cost) const;
  Button* button() const { return Get<Button>(); }

  void Created() override { _prevColor = _afterStamina->color; }

 private:
  Optional<TextElement> _staminaText{this, "_staminaText"};
  Layout<TextElement> _beforeStamina{this, "_beforeStamina"}, _afterStamina{this, "_afterStamina"};
  Layout<GameObject> _campaignStaminaIconObj{this, "_campaignStaminaIconObj"};
  Layout<TextElement> _campaignStaminaIconText{this, "_campaignStaminaIconObj"};
  Color _prevColor{1, 1, 1, 1};
};

}  // namespace velden
