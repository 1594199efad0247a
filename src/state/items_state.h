// What the player owns in numbers: VeldenManager::state->items->itemDict. `Stock` (belongings.h) answers for one of it.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/empty.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonEventPointTotal;
struct ItemInfo;

struct ItemsState {
  ItemsState();

  Dictionary<EnumItemType, Dictionary<String, std::uint32_t>> itemDict = Empty;  // owned amounts by type and master id
  List<Ref<ItemInfo>> memoryStoneListBook = Empty;
  List<Ref<CommonEventPointTotal>> eventPointTotalList = Empty;
  std::uint32_t _orbFree = 0;  // what was there before a request that may spend orbs
  std::uint32_t _orbPay = 0;
  bool IsOrbCheck = false;  // such a request is on its way
};

}  // namespace velden
