#include "state/economy/rewards.h"

#include <algorithm>

namespace velden {

void Rewards::Add(EnumItemType type, const String& id, std::uint32_t amount) {
  if (type == EnumItemType::NONE || amount == 0) return;
  auto number = static_cast<std::uint32_t>(type);
  auto same = std::ranges::find_if(_items, [&](auto& item) { return item.ItemType == number && item.ItemId == id; });
  if (same == _items.end())
    _items.push_back({number, id, amount});
  else
    same->Amount += std::min(amount, UINT32_MAX - same->Amount);
}

List<Ref<CommonAllItem>> Rewards::Items() const {
  auto items = List<Ref<CommonAllItem>>::Empty();
  for (const CommonAllItem& item : _items) items.Add(New<CommonAllItem>(item));
  return items;
}

}  // namespace velden
