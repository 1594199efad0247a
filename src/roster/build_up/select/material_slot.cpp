#include "roster/build_up/select/material_slot.h"

#include "engine/objects/templates.h"
#include "roster/build_up/ladder/materials.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(BuildupMaterialSlot)

void BuildupMaterialSlot::ShowMaterial(const BuildupMaterial* item) {
  _numText->text = item ? ToText(item->Amount) : "－";
  _needText->text = item ? ToText(item->ConsumeAmount) : "－";
  _image->SetEnabled(item != nullptr);
  if (item) _icon.Load(_image, ResourceCommon::GetItemIconPath(item->ItemType, item->ItemId));
}

}  // namespace velden
