// The choice between turning gems into medals and spending these, opened from the shop's top.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/count_badge.h"

namespace velden {

class ShopGemMenuController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopGemMenu";
  void Show();

 private:
  Task OpenGemList();
  Task OpenMedalShop();
  void RefreshNewMark() const;

  Layout<GameObject> _visiblePart{this, "_visiblePart"};
  Layout<Button> _gemChangeButton{this, "_gemChangeButton"}, _gemExchangeButton{this, "_gemExchangeButton"};
  Layout<Button> _btnQuestion{this, "_btnQuestion"};
  Layout<CountBadge> _medalShopBadge{this, "_medalShopBadge"};
};

}  // namespace velden
