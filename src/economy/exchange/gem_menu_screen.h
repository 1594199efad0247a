// The choice between turning gems into medals and spending medals, opened from the shop's top screen.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/count_badge.h"

namespace velden {

class GemMenuScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopGemMenu";
  void Show();

 private:
  Task OpenGemList();
  Task OpenMedalShop();
  void RefreshNewMark() const;

  Part<GameObject> _visiblePart{this, "_visiblePart"};
  Part<Button> _gemListButton{this, "_gemChangeButton"}, _medalShopButton{this, "_gemExchangeButton"};
  Part<Button> _questionButton{this, "_btnQuestion"};
  Part<CountBadge> _medalShopBadge{this, "_gemExchangeNewCtrl"};
};

}  // namespace velden
