#include "state/economy/holding_limits.h"

#include "master/cities/cities.h"
#include "master/enums/items.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/materials.h"
#include "master/items/memory_stones.h"
#include "master/items/tickets.h"
#include "master/items/tower_items.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/rider_trust.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_true_limit_break.h"

namespace velden {

template <class Table>
static std::uint32_t MaxAmountIn(const String& id) {
  auto row = Table::Instance().Get(id);
  return row && row->MaxAmount ? row->MaxAmount : NoHoldingLimit;
}

std::uint32_t HoldingLimit(EnumItemType type, const String& id) {
  using enum EnumItemType;
  // clang-format off
  switch (type) {
    case ORB:                       return ConstantOf(EnumDefine::ITEM_ORB_MAX_LIMIT);
    case TAVRIN_EGG:                return ConstantOf(EnumDefine::TAVRIN_EGG_LIMIT);
    case EVENT_POINT:               return ConstantOf(EnumDefine::EVENT_POINT_LIMIT);
    case RIDER_GEM: case RIDER_TRUE_GEM: case RIDER_SECRET_GEM: case RIDER_PHANTOM_GEM: case RIDER_SCALE:
                                    return ConstantOf(EnumDefine::RIDER_GEM_LIMIT);
    case TAVRIN_GEM: case TAVRIN_TRUE_GEM:
                                    return ConstantOf(EnumDefine::TAVRIN_GEM_LIMIT);
    case CURRENCY:                  return MaxAmountIn<MasterItemCurrency>(id);
    case MISC:                      return MaxAmountIn<MasterItemMisc>(id);
    case STAMINA:                   return MaxAmountIn<MasterItemStamina>(id);
    case TOWER_STAMINA:             return MaxAmountIn<MasterItemTowerStamina>(id);
    case RAID_STAMINA:              return MaxAmountIn<MasterItemRaidStamina>(id);
    case TOWER_BLESS:               return MaxAmountIn<MasterItemTowerBless>(id);
    case TOWER_REGULAR_TAG_UP:      return MaxAmountIn<MasterItemTowerRegularTagUp>(id);
    case GACHA_TICKET:              return MaxAmountIn<MasterItemGachaTicket>(id);
    case MEMORY_STONE:              return MaxAmountIn<MasterItemMemoryStone>(id);
    case CITY_BLESS:                return MaxAmountIn<MasterCityBlessItem>(id);
    case GEM_MEDAL:                 return MaxAmountIn<MasterItemGemMedal>(id);
    case BUILDUP_ADD_ITEM:          return MaxAmountIn<MasterItemBuildupAdd>(id);
    case SUBJUGATION_REQUEST:       return MaxAmountIn<MasterItemSubjugationRequest>(id);
    case ACCESSORY_LEVEL_UP_ITEM:   return MaxAmountIn<MasterItemAccessoryLevelUp>(id);
    case ACCESSORY_PASSIVE_CHANGE:  return MaxAmountIn<MasterItemAccessoryPassiveChange>(id);
    case ACCESSORY_POUCH_EXPANSION: return MaxAmountIn<MasterItemAccessoryPouchExpansion>(id);
    case COMMON_TRUST_GIFT:         return MaxAmountIn<MasterRiderTrustCommonGift>(id);
    case RIDER_COMMON_GEM:          return MaxAmountIn<MasterRiderCommonGem>(id);
    case RIDER_TRUE_COMMON_GEM:     return MaxAmountIn<MasterRiderTrueLimitBreakCommonGem>(id);
    case RIDER_SECRET_COMMON_GEM:   return MaxAmountIn<MasterRiderSecretCommonGem>(id);
    case RIDER_PHANTOM_COMMON_GEM:  return MaxAmountIn<MasterRiderPhantomCommonGem>(id);
    case RIDER_COMMON_SCALE:        return MaxAmountIn<MasterRiderCommonScale>(id);
    case TAVRIN_COMMON_GEM:         return MaxAmountIn<MasterTavrinCommonGem>(id);
    case TAVRIN_TRUE_COMMON_GEM:    return MaxAmountIn<MasterTavrinTrueLimitBreakCommonGem>(id);
    default:                        return NoHoldingLimit;
  }
  // clang-format on
}

}  // namespace velden
