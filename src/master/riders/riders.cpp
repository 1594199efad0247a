#include "master/riders/riders.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRider)
VELDEN_TABLE(MasterRiderCategory)
VELDEN_TABLE(MasterRiderRarity)
VELDEN_TABLE(MasterRiderProfile)
VELDEN_TABLE(MasterRiderResource)
VELDEN_VALUES(EnumRiderGender)
VELDEN_VALUES(EnumRiderPersonality)
VELDEN_VALUES(EnumRiderHeight)

Ref<MasterRiderCategoryRecord> LookOfRider(const String& riderId) {
  auto rider = MasterRider::Instance().Find(riderId);
  auto person = rider ? MasterRiderCategory::Instance().Find(rider->MasterRiderCategoryId) : nullptr;
  if (!person || rider->ResourceId.IsNullOrEmpty() || rider->ResourceId == person->ResourceId) return person;
  auto look = New<MasterRiderCategoryRecord>(*person);
  look->ResourceId = rider->ResourceId;
  look->DisplayName = rider->DisplayName;
  look->Epithet = "";
  return look;
}

}  // namespace velden
