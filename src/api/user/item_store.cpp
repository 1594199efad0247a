#include "api/user/item_store.h"

#include "api/box/items.h"
#include "api/user/resource.h"
#include "frame/state/velden_manager.h"
#include "master/enums/items.h"
#include "net/answer_check.h"

namespace velden {
namespace {

template <class Item>
Dictionary<String, std::uint32_t> AmountsOf(const Array<Ref<Item>>& items) {
  auto amounts = Dictionary<String, std::uint32_t>::Empty();
  for (auto& item : items) {
    auto& [id, amount] = *item;
    CheckThat(!id.IsNull() && !amounts.ContainsKey(id), "an item of the answer has no id of its own");
    amounts.Add(id, amount);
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

ItemHoldings CheckedHoldings(const CommonResourceItems& items) {
  auto holdings = ItemHoldings::Empty();
  FillTypes(items, [&](EnumItemType type, auto& some) { holdings.Add(type, AmountsOf(some)); });
  return holdings;
}

void ReplaceItems(const ItemHoldings& holdings) {
  auto& store = VeldenManager::state->itemDict;
  store.Clear();
  for (auto& [type, amounts] : holdings) store.Add(type, amounts);
}

void ReplaceSomeItems(const ItemHoldings& holdings) {
  for (auto& [type, amounts] : holdings)
    if (amounts.Count()) VeldenManager::state->itemDict[type] = amounts;
}

void BeginOrbCheck() {
  VeldenManager::RememberOrbNum();
  VeldenManager::state->IsOrbCheck = true;
}

void EndOrbCheck() {
  if (std::exchange(VeldenManager::state->IsOrbCheck, false)) VeldenManager::OrbConsumeCheck();
}

}  // namespace velden
