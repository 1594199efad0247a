// How much the player owns of everything: VeldenManager::state->items->amountsByType. `Holdings` (holdings.h) tells the
// amount of one item.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/empty.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonEventPointTotal;

struct ItemsState {
  ItemsState();

  // By type and master id.
  Dictionary<EnumItemType, Dictionary<String, std::uint32_t>> amountsByType = Empty;
  List<Ref<CommonEventPointTotal>> eventPointTotalList = Empty;
  bool hasNewEventPoints = false;  // some came after the list above, and may open a quest
};

}  // namespace velden
