#include "roster/build_up/ladder/materials.h"

#include <algorithm>

#include "basics/id.h"
#include "master/enums/items.h"
#include "state/holdings.h"

namespace velden {
namespace {

template <class Items>
auto* EntryIn(Items& items, const BuildupItem& item) {
  auto found = std::ranges::find_if(
      items, [&](auto& entry) { return entry.ItemType == item.ItemType && entry.ItemId == item.ItemId; });
  return found == items.end() ? nullptr : &*found;
}

}  // namespace

bool BuildupItem::IsSet() const { return ItemType != EnumItemType::NONE && IsId(ItemId); }

void BuildupMaterials::AddIfNew(const BuildupItem& item, std::uint32_t sortNumber, bool isCommon) {
  if (!item.IsSet() || Find(item)) return;
  _items.push_back({.ItemType = item.ItemType, .ItemId = item.ItemId, .SortNumber = sortNumber, .IsCommon = isCommon});
}

void BuildupMaterials::ReadHeldAmounts() {
  for (auto& entry : _items) entry.Amount = Holdings::GetItemAmount(entry.ItemType, entry.ItemId);
  ClearConsumed();
}

void BuildupMaterials::ClearConsumed() {
  for (auto& entry : _items) entry.ConsumeAmount = 0;
}

bool BuildupMaterials::Consume(const BuildupItem& own, std::uint32_t amount, const BuildupItem& common) {
  auto* entry = EntryIn(_items, own);
  if (!entry) return true;
  entry->ConsumeAmount += amount;
  if (entry->ConsumeAmount <= entry->Amount) return true;
  if (!Find(common)) return false;
  std::uint32_t missing = entry->ConsumeAmount - entry->Amount;
  entry->ConsumeAmount = entry->Amount;
  return Consume(common, missing);
}

const BuildupMaterial* BuildupMaterials::Find(const BuildupItem& item) const { return EntryIn(_items, item); }

BuildupMaterialList BuildupMaterials::ConsumedItems() const {
  BuildupMaterialList consumed = _items;
  std::erase_if(consumed, [](auto& entry) { return entry.ConsumeAmount == 0; });
  std::ranges::stable_sort(consumed, {}, &BuildupMaterial::SortNumber);
  return consumed;
}

}  // namespace velden
