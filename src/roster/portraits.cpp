#include "roster/portraits.h"

#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

String Portraits::OfRider(const String& riderId) {
  auto look = LookOfRider(riderId);
  return look ? ResourceCommon::GetRiderFull2DPath(look->ResourceId, look->MasterRiderColorId) : "";
}

String Portraits::OfRiderCategory(const String& personId) {
  auto category = MasterRiderCategory::Instance().Find(personId);
  return category ? ResourceCommon::GetRiderFull2DPath(category->ResourceId, category->MasterRiderColorId) : "";
}

String Portraits::OfTavrin(const String& tavrinId) {
  auto tavrin = MasterTavrin::Instance().Find(tavrinId);
  return tavrin ? OfTavrinCategory(tavrin->MasterTavrinCategoryId) : "";
}

String Portraits::OfTavrinCategory(const String& speciesId) {
  auto category = MasterTavrinCategory::Instance().Find(speciesId);
  return category ? ResourceCommon::GetTavrinFull2DPath(category->ResourceId, category->MasterTavrinColorId) : "";
}

}  // namespace velden
