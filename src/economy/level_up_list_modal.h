// The rewards of a level-up pack, level by level.
#pragma once
#include "economy/shop/shop_item.h"
#include "frame/screens/modal.h"

namespace velden {

class LvupListModalController : public VeldenModalBaseController {
 public:
  // `receiveAction` gets the pack's shop category.
  // TODO: create the list from its template, and open it.
  static void Open(std::int32_t /*order*/, const Ref<ShopItem>& /*pack*/, Action<std::uint32_t> /*receiveAction*/) {}
};

}  // namespace velden
