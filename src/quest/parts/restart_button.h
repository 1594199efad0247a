// The button that plays a quest again, and shows what that costs. Its template is UI/Parts/Prefab/RestartButton.
#pragma once
#include "engine/ui/input/button.h"

namespace velden {

struct StaminaCost;

class RestartButton : public Component {
 public:
  // What is spent, and how much of it there is before and after. An amount above `most` is highlighted.
  void SetCost(const String& name, std::int64_t before, std::int64_t after, std::int64_t most = -1) const;
  void SetCampaignStamina(const StaminaCost& cost) const;
  Button* button() const { return Get<Button>(); }

  void Created() override { _usualColor = _afterStamina->color; }

 private:
  OptionalPart<TextElement> _staminaText{this, "_staminaText"};
  Part<TextElement> _beforeStamina{this, "_beforeStamina"}, _afterStamina{this, "_afterStamina"};
  Part<GameObject> _campaignStaminaIcon{this, "_campaignStaminaIconObj"};
  Part<TextElement> _campaignStaminaIconText{this, "_campaignStaminaIconObj"};
  Color _usualColor{1, 1, 1, 1};
};

}  // namespace velden
