// What the player gets, merged by type and id, in the order in which each first came.
//
//   Rewards rewards;
//   for (auto& mission : received) rewards.AddAll(mission->RewardsArray);
//   _rewardList->Set(rewards);       // roster/views/parts/reward_list.h
//   co_await ShowReceived(rewards);  // roster/items/items_received_modal.h
#pragma once
#include <vector>

#include "api/shared/item.h"
#include "engine/values/containers.h"
#include "master/enums/items.h"

namespace velden {

class Rewards {
 public:
  Rewards() = default;
  template <class Row>
  Rewards(const Sequence<Ref<Row>>& rows) {
    AddAll(rows);
  }

  void Add(EnumItemType type, const String& id, std::uint32_t amount);  // ignores the type NONE and an amount of 0
  template <class Row>                                                  // a Row has ItemType, ItemId and Amount
  void AddAll(const Sequence<Ref<Row>>& rows) {
    for (auto& row : rows) Add(static_cast<EnumItemType>(row->ItemType), row->ItemId, row->Amount);
  }

  bool IsEmpty() const { return _items.empty(); }
  List<Ref<CommonAllItem>> Items() const;

 private:
  std::vector<CommonAllItem> _items;
};

}  // namespace velden
