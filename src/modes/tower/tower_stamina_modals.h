// Recovers the tower's two staminas, with orbs or an item.
// TODO: the modals themselves (see StaminaUseModal), and the templates that the recovery line names.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

enum class EnumItemType : std::int32_t;

class TowerOrbUseModal : public VeldenModalBaseController {
 public:
  std::int32_t SortingOrder = 301;
  void Open(std::uint32_t /*amount*/, Action<> /*destroyAction*/) {}
};
class TowerBreakPowerOrbUseModalController : public TowerOrbUseModal {};
class TowerSoulOrbUseModalController : public TowerOrbUseModal {};

class TowerItemUseModal : public VeldenModalBaseController {
 public:
  std::int32_t SortingOrder = 302;
  void Open(EnumItemType, const String& /*itemId*/, std::uint32_t /*amount*/, Action<> /*destroyAction*/) {}
};
class TowerBreakPowerItemUseModalController : public TowerItemUseModal {};
class TowerSoulItemUseModalController : public TowerItemUseModal {};

}  // namespace velden
