// What passes give: all effects that are active now, and the daily presents of one pass.
#pragma once
#include "economy/pass/pass_panels.h"
#include "economy/shop/shop_modal.h"

namespace velden {

class SpecialPassEffectsModal : public ShopModal {
 public:
  void Open();

 private:
  Part<PassEffectsPanel> _effects{this, "_effectInfoController"};
};

class SpecialPassPresentsModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopSpecialPassPresentInfoModal";
  void Open(const PassPresents& presentList);

 private:
  Part<ItemLine> _content{this, "_content"};
};

}  // namespace velden
