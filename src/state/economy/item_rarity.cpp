#include "state/economy/item_rarity.h"

#include "master/enums/items.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/item_kinds.h"
#include "master/items/materials.h"
#include "master/items/memory_stones.h"
#include "master/riders/rider_items.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

template <class Items>
std::uint32_t RarityIn(const String& itemId) {
  auto row = Items::Instance().Find(itemId);
  if (!row) return 0;
  if constexpr (requires { row->Rarity; })
    return row->Rarity;
  else if constexpr (requires { row->MasterItemRarityId; })
    return row->MasterItemRarityId;
  else if constexpr (requires { row->MasterRiderRarityId; })
    return row->MasterRiderRarityId;
  else
    return row->MasterTavrinRarityId;
}

template <class Items, class Rarities>
ItemRarity NamedRarity(const String& itemId) {
  std::uint32_t rarity = RarityIn<Items>(itemId);
  auto row = rarity ? Rarities::Instance().Get(rarity) : nullptr;
  return {rarity, row ? row->DisplayName : String("")};
}

template <class Items>
ItemRarity NumberedRarity(const String& itemId) {
  std::uint32_t rarity = RarityIn<Items>(itemId);
  return {rarity, ToText(rarity)};
}

}  // namespace

ItemRarity RarityOfItem(EnumItemType type, const String& itemId) {
  using enum EnumItemType;
  switch (type) {
    case RIDER_GEM:
    case RIDER_TRUE_GEM:
    case RIDER_SCALE:
    case RIDER_SECRET_GEM:
    case RIDER_PHANTOM_GEM:
      return NamedRarity<MasterRider, MasterRiderRarity>(itemId);
    case RIDER_COMMON_GEM:
      return NamedRarity<MasterRiderCommonGem, MasterRiderRarity>(itemId);
    case RIDER_TRUE_COMMON_GEM:
      return NamedRarity<MasterRiderTrueLimitBreakCommonGem, MasterRiderRarity>(itemId);
    case RIDER_COMMON_SCALE:
      return NamedRarity<MasterRiderCommonScale, MasterRiderRarity>(itemId);
    case RIDER_SECRET_COMMON_GEM:
      return NamedRarity<MasterRiderSecretCommonGem, MasterRiderRarity>(itemId);
    case RIDER_PHANTOM_COMMON_GEM:
      return NamedRarity<MasterRiderPhantomCommonGem, MasterRiderRarity>(itemId);
    case TAVRIN_GEM:
    case TAVRIN_TRUE_GEM:
      return NamedRarity<MasterTavrin, MasterTavrinRarity>(itemId);
    case TAVRIN_COMMON_GEM:
      return NamedRarity<MasterTavrinCommonGem, MasterTavrinRarity>(itemId);
    case TAVRIN_TRUE_COMMON_GEM:
      return NamedRarity<MasterTavrinTrueLimitBreakCommonGem, MasterTavrinRarity>(itemId);
    case MISC:
      return NamedRarity<MasterItemMisc, MasterItemRarity>(itemId);
    case GEM_MEDAL:
      return NamedRarity<MasterItemGemMedal, MasterItemRarity>(itemId);
    case MEMORY_STONE:
      return NumberedRarity<MasterItemMemoryStone>(itemId);
    case ACCESSORY_LEVEL_UP_ITEM:
      return NumberedRarity<MasterItemAccessoryLevelUp>(itemId);
    case ACCESSORY_PASSIVE_CHANGE:
      return NumberedRarity<MasterItemAccessoryPassiveChange>(itemId);
    case SUBJUGATION_REQUEST:
      return NumberedRarity<MasterItemSubjugationRequest>(itemId);
    default:
      return {};
  }
}

}  // namespace velden
