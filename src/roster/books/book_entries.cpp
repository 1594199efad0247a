#include "roster/books/book_entries.h"

#include "api/box/eggs.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "master/items/memory_stones.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/economy/item_info.h"
#include "state/holdings.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class Table, class Column>
auto ReleasedRows(Column sortNumber) {
  std::uint64_t now = Utility::GetServerTimeNow();
  auto rows = Table::Instance().AllWhere([now](auto& row) { return IsId(row.Id) && now >= row.DictionaryStartDate; });
  std::vector sorted(rows.begin(), rows.end());
  std::ranges::stable_sort(sorted, {}, sortNumber);
  return sorted;
}

// The id of a category's first row; null if it has none.
template <class Table, class Column>
String FirstIdOf(Column categoryColumn, const String& categoryId) {
  for (auto& row : Table::Instance().Records())
    if (row.*categoryColumn == categoryId) return row.Id;
  return {};
}

Ref<RiderInfo> RarestOwnedRider(const String& categoryId) {
  Ref<RiderInfo> rarest;
  for (auto& rider : VeldenManager::state->roster->riderList)
    if (rider->MasterRiderCategoryId == categoryId && (!rarest || rider->Rarity > rarest->Rarity)) rarest = rider;
  return rarest;
}

std::uint32_t HighestEggRarity(const String& categoryId) {
  std::uint32_t rarity = 0;
  for (auto& nest : VeldenManager::state->roster->eggList)
    if (nest->MasterTavrinCategoryId == categoryId)
      for (auto& egg : nest->EggsArray) rarity = std::max(rarity, egg->Rarity);
  return rarity;
}

}  // namespace

List<Ref<RiderInfo>> BookEntries::ListRiders() {
  auto entries = List<Ref<RiderInfo>>::Empty();
  for (auto& category : ReleasedRows<MasterRiderCategory>(&MasterRiderCategoryRecord::SortNumber)) {
    if (auto owned = RarestOwnedRider(category->Id)) {
      entries.Add(owned);
      continue;
    }
    String id = FirstIdOf<MasterRider>(&MasterRiderRecord::MasterRiderCategoryId, category->Id);
    if (!id.IsNull()) entries.Add(New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = category->Id, .Rider = id}));
  }
  return entries;
}

List<Ref<TavrinInfo>> BookEntries::ListTavrins() {
  auto entries = List<Ref<TavrinInfo>>::Empty();
  for (auto& category : ReleasedRows<MasterTavrinCategory>(&MasterTavrinCategoryRecord::SortNumber)) {
    String id = FirstIdOf<MasterTavrin>(&MasterTavrinRecord::MasterTavrinCategoryId, category->Id);
    if (id.IsNull()) continue;
    entries.Add(New<TavrinInfo>(
        TavrinInfo{.MasterTavrinCategoryId = category->Id, .Rarity = HighestEggRarity(category->Id), .Tavrin = id}));
  }
  return entries;
}

List<Ref<ItemInfo>> BookEntries::ListMemoryStones() {
  constexpr auto Type = EnumItemType::MEMORY_STONE;
  auto entries = List<Ref<ItemInfo>>::Empty();
  for (auto& stone : ReleasedRows<MasterItemMemoryStone>(&MasterItemMemoryStoneRecord::SortNo)) {
    if (IsId(stone->IllustPath)) entries.Add(New<ItemInfo>(Type, stone->Id, Holdings::GetItemAmount(Type, stone->Id)));
  }
  return entries;
}

}  // namespace velden
