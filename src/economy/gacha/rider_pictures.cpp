#include "economy/gacha/rider_pictures.h"

#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "state/economy/item_rarity.h"
#include "storage/assets/resource_common.h"

namespace velden {

String RiderPortraitPath(const String& riderId) {
  auto look = LookOfRider(riderId);
  return ResourceCommon::GetRiderFull2DPath(look->ResourceId, look->MasterRiderColorId);
}

String RiderBustPath(const String& riderId) { return ResourceCommon::GetRiderIconPath(LookOfRider(riderId)); }

String RiderNameWithStars(const String& riderId) {
  auto rider = MasterRider::Instance().Find(riderId);
  return Format("★{0} {1}", MasterRiderRarity::Instance().Get(rider->MasterRiderRarityId)->DisplayName,
                rider->DisplayName);
}

std::uint32_t RarityOfPrize(EnumItemType itemType, const String& itemId) {
  using enum EnumItemType;
  switch (itemType) {
    case RIDER:
    case RIDER_GEM:
      return RarityOfItem(RIDER_GEM, itemId).id;
    case TAVRIN_EGG:
    case TAVRIN_GEM:
      return RarityOfItem(TAVRIN_GEM, itemId).id;
    case RIDER_COMMON_GEM:
    case TAVRIN_COMMON_GEM:
      return RarityOfItem(itemType, itemId).id;
    default:
      return 0;
  }
}

}  // namespace velden
