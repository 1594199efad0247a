#pragma once
#include "master/table.h"

namespace velden {

// Its rows name their icons in ThumbnailId.
template <class Self, auto Key>
struct IconTable : Table<Self, Key> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
};

}  // namespace velden
