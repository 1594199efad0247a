// What the lists write under a thumbnail: the value of the key that they are sorted by.
#pragma once
#include <optional>

#include "engine/values/ref.h"
#include "state/sort_types.h"

namespace velden {

struct CommonBoxAccessory;
struct RiderInfo;
struct TavrinInfo;
struct TavrinProficiencyInfo;

// How a list of tavrins or eggs is sorted, and whom they would pair with.
struct TagSortInfo {
  std::uint32_t order = 0;   // of the tag
  Ref<RiderInfo> riderInfo;  // only SORT_TAG_POWER needs it
  SortType sortType{};
};

// Each returns nothing for a key that has no text. With a `towerId`, stats are rated as in that tower.
struct SortTexts {
  static std::optional<String> OfRider(const RiderInfo& rider, SortType sortType, const String& towerId);
  static std::optional<String> OfTavrin(const Ref<TavrinInfo>& tavrin, const TagSortInfo& sort, const String& towerId);
  static std::optional<String> OfProficiency(const TavrinProficiencyInfo& proficiency, SortType sortType);
  static std::optional<String> OfAccessory(const CommonBoxAccessory& accessory, SortType sortType);
};

}  // namespace velden
