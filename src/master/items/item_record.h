#pragma once
#include "master/link.h"

namespace velden {

struct MasterItemCategory;

// The columns of items that need no others.
struct ItemRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};

}  // namespace velden
