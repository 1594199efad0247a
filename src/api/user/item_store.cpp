#include "api/user/item_store.h"

#include "api/user/item_arrays.h"
#include "net/answer_check.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/velden_manager.h"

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

void NoteNewEventPoints(const ItemHoldings& holdings) {
  auto* points = holdings.Find(EnumItemType::EVENT_POINT);
  if (!points) return;
  for (auto& [id, amount] : *points)
    VeldenManager::state->items->hasNewEventPoints |= amount > Holdings::GetItemAmount(EnumItemType::EVENT_POINT, id);
}

}  // namespace

ItemHoldings CheckedHoldings(const CommonResourceItems& items) {
  auto holdings = ItemHoldings::Empty();
  ForEachItemArray(items, [&](EnumItemType type, auto& some) { holdings.Add(type, AmountsOf(some)); });
  return holdings;
}

void ReplaceItems(const ItemHoldings& holdings) {
  std::uint32_t free = Holdings::FreeOrbs(), paid = Holdings::PaidOrbs();
  NoteNewEventPoints(holdings);
  auto& store = VeldenManager::state->items->amountsByType;
  store.Clear();
  for (auto& [type, amounts] : holdings) store.Add(type, amounts);
  Holdings::ReportSpentOrbs(free, paid);
}

void ReplaceSomeItems(const ItemHoldings& holdings) {
  std::uint32_t free = Holdings::FreeOrbs(), paid = Holdings::PaidOrbs();
  NoteNewEventPoints(holdings);
  for (auto& [type, amounts] : holdings)
    if (amounts.Count()) VeldenManager::state->items->amountsByType[type] = amounts;
  Holdings::ReportSpentOrbs(free, paid);
}

void NoteItemChange(EnumItemType type, const String& id, std::int64_t change, std::int64_t most) {
  auto* items = VeldenManager::state->items->amountsByType.Find(type);
  if (std::uint32_t* held = items ? items->Find(id) : nullptr)
    *held = static_cast<std::uint32_t>(std::clamp<std::int64_t>(*held + change, 0, most));
}

}  // namespace velden
