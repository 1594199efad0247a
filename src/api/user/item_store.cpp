#include "api/user/item_store.h"

#include "api/box/items.h"
#include "api/user/resource.h"
#include "frame/state/velden_manager.h"
#include "master/enums/items.h"

namespace velden {
namespace {

template <class Item>
Dictionary<String, std::uint32_t> AmountsOf(const Array<Ref<Item>>& items) {
  auto amounts = Dictionary<String, std::uint32_t>::Empty();
  for (auto& item : items) {
    auto& [id, amount] = *item;
    amounts[id] = amount;
  }
  return amounts;
}

template <class Fill>
void FillTypes(const CommonResourceItems& items, Fill fill) {
  fill(EnumItemType::CITY_BLESS, items.CityBlessItemsArray);
  fill(EnumItemType::POINT, items.PointsArray);
  fill(EnumItemType::EVENT_POINT, items.EventPointsArray);
  fill(EnumItemType::CURRENCY, items.CurrencyArray);
  fill(EnumItemType::ORB, items.OrbArray);
  fill(EnumItemType::ZUVE_POINT, items.ZuvePointArray);
  fill(EnumItemType::RIDER_GEM, items.RiderGemsArray);
  fill(EnumItemType::RIDER_COMMON_GEM, items.RiderCommonGemsArray);
  fill(EnumItemType::TAVRIN_GEM, items.TavrinGemsArray);
  fill(EnumItemType::TAVRIN_COMMON_GEM, items.TavrinCommonGemsArray);
  fill(EnumItemType::RIDER_TRUE_GEM, items.RiderTrueGemsArray);
  fill(EnumItemType::RIDER_TRUE_COMMON_GEM, items.RiderTrueCommonGemsArray);
  fill(EnumItemType::TAVRIN_TRUE_GEM, items.TavrinTrueGemsArray);
  fill(EnumItemType::TAVRIN_TRUE_COMMON_GEM, items.TavrinTrueCommonGemsArray);
  fill(EnumItemType::RIDER_SCALE, items.RiderScalesArray);
  fill(EnumItemType::RIDER_COMMON_SCALE, items.RiderCommonScalesArray);
  fill(EnumItemType::TRUST_GIFT, items.TrustGiftsArray);
  fill(EnumItemType::COMMON_TRUST_GIFT, items.CommonTrustGiftsArray);
  fill(EnumItemType::RIDER_SECRET_GEM, items.RiderSecretGemsArray);
  fill(EnumItemType::RIDER_SECRET_COMMON_GEM, items.RiderSecretCommonGemsArray);
  fill(EnumItemType::RIDER_PHANTOM_GEM, items.RiderPhantomGemsArray);
  fill(EnumItemType::RIDER_PHANTOM_COMMON_GEM, items.RiderPhantomCommonGemsArray);
  fill(EnumItemType::GACHA_TICKET, items.GachaTicketsArray);
  fill(EnumItemType::QUEST_TICKET, items.QuestTicketsArray);
  fill(EnumItemType::STAMINA, items.StaminaItemsArray);
  fill(EnumItemType::TOWER_STAMINA, items.TowerStaminaItemsArray);
  fill(EnumItemType::RAID_STAMINA, items.RaidStaminaItemsArray);
  fill(EnumItemType::TOWER_BLESS, items.TowerBlessItemsArray);
  fill(EnumItemType::TOWER_REGULAR_TAG_UP, items.TowerRegularTagUpItemsArray);
  fill(EnumItemType::MISC, items.MiscItemsArray);
  fill(EnumItemType::ACCESSORY_LEVEL_UP_ITEM, items.AccessoryLevelUpItemsArray);
  fill(EnumItemType::ACCESSORY_PASSIVE_CHANGE, items.AccessoryPassiveChangeItemsArray);
  fill(EnumItemType::BUILDUP_ADD_ITEM, items.BuildupAddItemsArray);
  fill(EnumItemType::ACCESSORY_POUCH_EXPANSION, items.AccessoryPouchExpansionItemsArray);
  fill(EnumItemType::SUBJUGATION_REQUEST, items.SubjugationRequestItemsArray);
  fill(EnumItemType::GEM_MEDAL, items.GemMedalsArray);
  fill(EnumItemType::MEMORY_STONE, items.MemoryStonesArray);
}

}  // namespace

void ReplaceItems(const CommonResourceItems& items) {
  auto& store = VeldenManager::state->itemDict;
  store.Clear();
  FillTypes(items, [&](EnumItemType type, auto& some) { store[type] = AmountsOf(some); });
}

void ReplaceSomeItems(const CommonResourceItems& items) {
  auto& store = VeldenManager::state->itemDict;
  FillTypes(items, [&](EnumItemType type, auto& some) {
    if (some.Count()) store[type] = AmountsOf(some);
  });
}

}  // namespace velden
