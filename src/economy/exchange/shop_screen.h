// The base of the screens that lie over the shop's top. Each is opened as a SubScreen, and is gone after the back key.
#pragma once
#include "economy/shop/shop_common.h"
#include "engine/objects/component.h"

namespace velden {

struct Sprite;

class ShopScreen : public Component {
 public:
  void SetHeaderSprite(const Ref<Sprite>& headerSprite) { _headerSprite = headerSprite; }  // of the shops it opens

 protected:
  Task OpenShop(EnumShopCategory category, String shopId);  // of exchanges and medals, until it has closed

 private:
  Ref<Sprite> _headerSprite;
};

}  // namespace velden
