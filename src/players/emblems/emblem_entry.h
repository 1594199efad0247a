// One row of a list of emblems.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxEmblem;

struct EmblemEntry {
  Ref<CommonBoxEmblem> Emblem;
  Action<std::int32_t, const String&> OnClicked;  // gets the row's index and the emblem's id
  bool IsWorn{};
  bool IsNew{};
  std::int32_t Index{};
  bool IsSelected{};
  std::uint32_t Rarity{};
};

}  // namespace velden
