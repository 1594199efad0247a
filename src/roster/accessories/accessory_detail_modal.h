// The details of one accessory, opened by a long press on its thumbnail.
// TODO: the modal itself, with its template.
#pragma once
#include "frame/screens/controller.h"
#include "roster/accessories/accessory_data.h"

namespace velden {

struct AccessoryDetailOptions {
  std::int32_t order = 0;                               // of the opener's canvas
  Action<> buildupAction = {}, skillChangeAction = {};  // unset: no such button
  Action<bool> changeProtectAction = {};
  Action<> action = {};  // it has closed
  bool isDispLvMax = false;
  Accessory::MENU_TYPE menuType{};
};

class AccessoryDetailModalController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/AccessoryDetailModal";
  void Set(const Ref<CommonBoxAccessory>& /*accessoryInfo*/, const AccessoryDetailOptions&) {}
};

}  // namespace velden
