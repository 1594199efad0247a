// Which array of a CommonResourceItems holds which item type.
#pragma once
#include "api/box/items.h"
#include "api/user/resource.h"
#include "master/enums/items.h"

namespace velden {

template <class Items, class Visit>
void ForEachItemArray(Items& items, Visit visit) {
  visit(EnumItemType::CITY_BLESS, items.CityBlessItemsArray);
  visit(EnumItemType::POINT, items.PointsArray);
  visit(EnumItemType::EVENT_POINT, items.EventPointsArray);
  visit(EnumItemType::CURRENCY, items.CurrencyArray);
  visit(EnumItemType::ORB, items.OrbArray);
  visit(EnumItemType::ZUVE_POINT, items.ZuvePointArray);
  visit(EnumItemType::RIDER_GEM, items.RiderGemsArray);
  visit(EnumItemType::RIDER_COMMON_GEM, items.RiderCommonGemsArray);
  visit(EnumItemType::TAVRIN_GEM, items.TavrinGemsArray);
  visit(EnumItemType::TAVRIN_COMMON_GEM, items.TavrinCommonGemsArray);
  visit(EnumItemType::RIDER_TRUE_GEM, items.RiderTrueGemsArray);
  visit(EnumItemType::RIDER_TRUE_COMMON_GEM, items.RiderTrueCommonGemsArray);
  visit(EnumItemType::TAVRIN_TRUE_GEM, items.TavrinTrueGemsArray);
  visit(EnumItemType::TAVRIN_TRUE_COMMON_GEM, items.TavrinTrueCommonGemsArray);
  visit(EnumItemType::RIDER_SCALE, items.RiderScalesArray);
  visit(EnumItemType::RIDER_COMMON_SCALE, items.RiderCommonScalesArray);
  visit(EnumItemType::TRUST_GIFT, items.TrustGiftsArray);
  visit(EnumItemType::COMMON_TRUST_GIFT, items.CommonTrustGiftsArray);
  visit(EnumItemType::RIDER_SECRET_GEM, items.RiderSecretGemsArray);
  visit(EnumItemType::RIDER_SECRET_COMMON_GEM, items.RiderSecretCommonGemsArray);
  visit(EnumItemType::RIDER_PHANTOM_GEM, items.RiderPhantomGemsArray);
  visit(EnumItemType::RIDER_PHANTOM_COMMON_GEM, items.RiderPhantomCommonGemsArray);
  visit(EnumItemType::GACHA_TICKET, items.GachaTicketsArray);
  visit(EnumItemType::QUEST_TICKET, items.QuestTicketsArray);
  visit(EnumItemType::STAMINA, items.StaminaItemsArray);
  visit(EnumItemType::TOWER_STAMINA, items.TowerStaminaItemsArray);
  visit(EnumItemType::RAID_STAMINA, items.RaidStaminaItemsArray);
  visit(EnumItemType::TOWER_BLESS, items.TowerBlessItemsArray);
  visit(EnumItemType::TOWER_REGULAR_TAG_UP, items.TowerRegularTagUpItemsArray);
  visit(EnumItemType::MISC, items.MiscItemsArray);
  visit(EnumItemType::ACCESSORY_LEVEL_UP_ITEM, items.AccessoryLevelUpItemsArray);
  visit(EnumItemType::ACCESSORY_PASSIVE_CHANGE, items.AccessoryPassiveChangeItemsArray);
  visit(EnumItemType::BUILDUP_ADD_ITEM, items.BuildupAddItemsArray);
  visit(EnumItemType::ACCESSORY_POUCH_EXPANSION, items.AccessoryPouchExpansionItemsArray);
  visit(EnumItemType::SUBJUGATION_REQUEST, items.SubjugationRequestItemsArray);
  visit(EnumItemType::GEM_MEDAL, items.GemMedalsArray);
  visit(EnumItemType::MEMORY_STONE, items.MemoryStonesArray);
}

}  // namespace velden
