// The banners of all exchange shops, opened from the shop's top.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct Sprite;

// TODO: the banners, each opening its shop, and the template's body. Until then it says that it is being prepared.
class ShopExchangeListController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopExchangeList";
  Action<> OnDestroyAction;  // a shop's modal has closed
  void SetHeaderSprite(const Ref<Sprite>&) {}
  void Set(std::int32_t /*order*/) {}
};

}  // namespace velden
