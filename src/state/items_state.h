// What the player owns in numbers: VeldenManager::state->items->amountsByType. `Holdings` (holdings.h) tells the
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

  Dictionary<EnumItemType, Dictionary<String, std::uint32_t>> amountsByType =
      Empty;  // owned amounts by type and master id
  List<Ref<CommonEventPointTotal>> eventPointTotalList = Empty;
  bool hasNewEventPoints = false;  // some came after the list above; they may open a quest
};

}  // namespace velden
