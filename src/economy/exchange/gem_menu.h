// The choice between turning gems into medals and spending these, opened from the shop's top.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct Sprite;

// TODO: its two buttons, and the template's body. Until then it says that it is being prepared.
class ShopGemMenuController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopGemMenu";
  void SetHeaderSprite(const Ref<Sprite>&) {}
  void Set(std::int32_t /*order*/) {}
};

}  // namespace velden
