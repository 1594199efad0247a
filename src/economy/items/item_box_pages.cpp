#include "economy/items/item_box_pages.h"

#include "basics/id.h"
#include "master/cities/cities.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/item_kinds.h"
#include "master/items/materials.h"
#include "master/items/memory_stones.h"
#include "master/items/tickets.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/economy/item_rarity.h"
#include "state/items_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr std::string_view PageTitles[] = {"アイテム", "強化・覚醒",   "ライダー宝珠", "タヴリン宝珠",
                                           "信頼度",   "ライダー花鱗", "記憶石"};
constexpr std::string_view NamesOfGrades[] = {"花鱗", "宝珠", "真宝珠", "秘宝珠", "幻宝珠"};  // by Grade

struct ItemPlace {
  std::uint32_t sortNumber = 0;
  String categoryId = NoId;
};

template <class Items>
ItemPlace PlaceByRow(const String& id) {
  auto row = Items::Instance().Find(id);
  if (!row) return {};
  if constexpr (requires { row->SortNo; })
    return {row->SortNo, row->MasterItemCategoryId};
  else
    return {row->SortNumber, row->MasterItemCategoryId};
}
ItemPlace PlaceByPerson(const String& id) {
  auto person = MasterRiderCategory::Instance().Find(id);
  return {person ? person->SortNumber : 0};
}
ItemPlace PlaceByRider(const String& id) {
  auto rider = MasterRider::Instance().Find(id);
  return rider ? PlaceByPerson(rider->MasterRiderCategoryId) : ItemPlace{};
}
ItemPlace PlaceByTavrin(const String& id) {
  auto tavrin = MasterTavrin::Instance().Find(id);
  auto species = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
  return {species ? species->SortNumber : 0};
}
ItemPlace PlaceByCity(const String& id) {
  auto city = MasterCity::Instance().FirstWhere([&](auto& city) { return city.MasterCityBlessItemId == id; });
  return {city ? city->SortNumber : 0};
}
ItemPlace WithoutPlace(const String&) { return {}; }

struct BoxedKind {
  EnumItemType type;
  ItemPlace (*placeOf)(const String& id);
  const char* categoryId = nullptr;  // null: its row's
  std::uint32_t grade = 0;
};

// Other kinds never appear in the box.
constexpr BoxedKind BoxedKinds[] = {
    {EnumItemType::RIDER_GEM, PlaceByRider, "ライダー宝珠", 1},
    {EnumItemType::TAVRIN_GEM, PlaceByTavrin, "タヴリン宝珠", 1},
    {EnumItemType::RIDER_COMMON_GEM, WithoutPlace, "ライダー汎用宝珠", 1},
    {EnumItemType::TAVRIN_COMMON_GEM, WithoutPlace, "タヴリン汎用宝珠", 1},
    {EnumItemType::MEMORY_STONE, PlaceByRow<MasterItemMemoryStone>},
    {EnumItemType::CITY_BLESS, PlaceByCity, "加護アイテム"},
    {EnumItemType::CURRENCY, PlaceByRow<MasterItemCurrency>},
    {EnumItemType::MISC, PlaceByRow<MasterItemMisc>},
    {EnumItemType::GACHA_TICKET, PlaceByRow<MasterItemGachaTicket>},
    {EnumItemType::QUEST_TICKET, PlaceByRow<MasterItemQuestTicket>},
    {EnumItemType::STAMINA, PlaceByRow<MasterItemStamina>},
    {EnumItemType::ACCESSORY_LEVEL_UP_ITEM, PlaceByRow<MasterItemAccessoryLevelUp>},
    {EnumItemType::ACCESSORY_PASSIVE_CHANGE, PlaceByRow<MasterItemAccessoryPassiveChange>},
    {EnumItemType::BUILDUP_ADD_ITEM, PlaceByRow<MasterItemBuildupAdd>},
    {EnumItemType::GEM_MEDAL, PlaceByRow<MasterItemGemMedal>},
    {EnumItemType::ACCESSORY_POUCH_EXPANSION, PlaceByRow<MasterItemAccessoryPouchExpansion>},
    {EnumItemType::RIDER_TRUE_GEM, PlaceByRider, "ライダー真宝珠", 2},
    {EnumItemType::RIDER_TRUE_COMMON_GEM, WithoutPlace, "ライダー汎用真宝珠", 2},
    {EnumItemType::TAVRIN_TRUE_GEM, PlaceByTavrin, "タヴリン真宝珠", 2},
    {EnumItemType::TAVRIN_TRUE_COMMON_GEM, WithoutPlace, "タヴリン汎用真宝珠", 2},
    {EnumItemType::RIDER_SCALE, PlaceByRider, "ライダー花鱗"},
    {EnumItemType::RIDER_COMMON_SCALE, WithoutPlace, "ライダー汎用花鱗"},
    {EnumItemType::TOWER_STAMINA, PlaceByRow<MasterItemTowerStamina>, "スタミナ回復薬"},
    {EnumItemType::RAID_STAMINA, PlaceByRow<MasterItemRaidStamina>, "スタミナ回復薬"},
    {EnumItemType::TRUST_GIFT, PlaceByPerson, "ライダーへの想い"},
    {EnumItemType::COMMON_TRUST_GIFT, WithoutPlace, "汎用ライダーへの想い"},
    {EnumItemType::RIDER_SECRET_GEM, PlaceByRider, "ライダー秘宝珠", 3},
    {EnumItemType::RIDER_SECRET_COMMON_GEM, WithoutPlace, "ライダー汎用秘宝珠", 3},
    {EnumItemType::RIDER_PHANTOM_GEM, PlaceByRider, "ライダー幻宝珠", 4},
    {EnumItemType::RIDER_PHANTOM_COMMON_GEM, WithoutPlace, "ライダー汎用幻宝珠", 4},
};

void AddToItsSection(ItemBoxPages& pages, const BoxedKind& kind, const String& id, std::uint32_t amount) {
  ItemPlace place = kind.placeOf(id);
  auto category = MasterItemCategory::Instance().Get(kind.categoryId ? kind.categoryId : place.categoryId);
  if (!category || !IsId(category->Id)) return;
  auto* title = std::ranges::find(PageTitles, category->Page.view());
  if (title == std::end(PageTitles)) {
    Log::Error(Format("Category Not Found Page Error=[{0}]", category->Page));
    return;
  }
  auto& sections = pages[title - PageTitles];
  auto section = std::ranges::find(sections, category->Id, &ItemBoxSection::categoryId);
  if (section == sections.end()) section = sections.insert(section, {category->Id, category->SortNo});
  // Only kinds with their own category can be filtered by rarity: gems, gifts and scales.
  std::uint32_t rarity = kind.categoryId ? RarityOfItem(kind.type, id).id : 0;
  section->list.Add({kind.type, id, amount, place.sortNumber, kind.grade, rarity, section->SortNumber});
}

auto SortKeyOf(const HeldItem& item, SortType type) {
  std::int64_t first = type == SortType::SORT_RARITY       ? Descending(item.Rarity)
                       : type == SortType::SORT_ITEM_COUNT ? Descending(item.Amount)
                                                           : 0;
  return std::tuple(item.GroupNumber, first, item.SortNumber, Descending(item.Rarity), item.Grade);
}

}  // namespace

ItemBoxPages HeldItemPages() {
  ItemBoxPages pages;
  pages[static_cast<int>(ItemBoxPage::MEMORY_STONES)].push_back({"記憶石"});
  for (const BoxedKind& kind : BoxedKinds) {
    auto* amounts = VeldenManager::state->items->amountsByType.Find(kind.type);
    if (!amounts) continue;
    for (auto& [id, amount] : *amounts)
      if (amount > 0) AddToItsSection(pages, kind, id, amount);
  }
  for (auto& sections : pages) {
    for (auto& section : sections) section.list.Sort([](auto& a, auto& b) { return a.SortNumber < b.SortNumber; });
    std::ranges::stable_sort(sections, {}, &ItemBoxSection::SortNumber);
  }
  return pages;
}

void OfferItemSorts(SortedItems& items, std::initializer_list<SortType> types) {
  for (SortType type : types) items.SortBy(type, [type](auto& item) { return SortKeyOf(item, type); });
}

void OfferRarityFilters(SortedItems& items, std::initializer_list<const char*> keys) {
  for (String key : keys)
    items.FilterBy(key, [key](auto& item) { return key == Format("★{0}{1}", item.Rarity, NamesOfGrades[item.Grade]); });
}

}  // namespace velden
