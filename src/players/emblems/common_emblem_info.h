// One row of a list of emblems.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxEmblem;

struct CommonEmblemInfo {
  Ref<CommonBoxEmblem> CommonBoxEmblemInfo;
  Action<std::int32_t, const String&> ClickedCallBack;  // gets the row's index and the emblem's id
  bool IsEquip{};
  bool IsNew{};
  std::int32_t Index{};
  bool IsSelected{};
  std::uint32_t Rarity{};
};

}  // namespace velden
