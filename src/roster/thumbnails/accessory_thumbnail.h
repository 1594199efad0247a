#pragma once
#include "frame/thumbnails/icon_thumbnail.h"
#include "roster/accessories/accessory_data.h"

namespace velden {

class AccessoryThumbnailController : public AmountThumbnailController {
 public:
  using MENU_TYPE = Accessory_MENU_TYPE;
  // An owned one by its own id, any other by its master id.
  void Set(const String& accessoryId, bool isLvMax, MENU_TYPE menuType);
  void SetEquipment(bool equipment, bool another) const;  // on this tag, or on another
  void SetAmount(std::uint32_t amount) const { ShowAmount(amount); }

 protected:
  Look FindLook() const override;

 private:
  String _masterId;
  Optional<GameObject> _equipmentObj{this, "_equipmentObj"};
  Optional<GameObject> _anotherEquipmentObj{this, "_anotherEquipmentObj"};
};

}  // namespace velden
