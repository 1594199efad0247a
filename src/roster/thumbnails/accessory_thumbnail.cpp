#include "roster/thumbnails/accessory_thumbnail.h"

#include "api/box/accessories.h"
#include "engine/objects/templates.h"
#include "master/accessories/accessories.h"
#include "roster/owned.h"

namespace velden {

VELDEN_COMPONENT(AccessoryThumbnailController)

void AccessoryThumbnailController::Set(const String& accessoryId, bool, MENU_TYPE) {
  auto owned = Owned::Accessory(accessoryId);
  _masterId = owned ? owned->MasterAccessoryId : accessoryId;
  SetMainInfo(true, Format("Lv.{0}", owned ? owned->Level : 1));
  SetEquipment(false, false);
  RequestLook();
}

void AccessoryThumbnailController::SetEquipment(bool equipment, bool another) const {
  if (_equipmentObj) _equipmentObj->SetActive(equipment && !another);
  if (_anotherEquipmentObj) _anotherEquipmentObj->SetActive(equipment && another);
}

AccessoryThumbnailController::Look AccessoryThumbnailController::FindLook() const {
  auto accessory = MasterAccessory::Instance().Get(_masterId);
  if (!accessory) return {};
  return {{{_iconImg, accessory->ThumbnailId}}, accessory->Rarity, Format("{0}", accessory->Rarity)};
}

}  // namespace velden
