// The materials of a build-up: what the player holds of each, and what the chosen step would consume. Nothing is taken
// from the player here.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct BuildupItem {
  EnumItemType ItemType{};
  String ItemId;  // a rider's or tavrin's own gems and scales have its master id

  bool IsSet() const;
  bool operator==(const BuildupItem&) const = default;
};

struct BuildupMaterial {
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount = 0;  // held
  std::uint32_t ConsumeAmount = 0;
  std::uint32_t SortNumber = 0;
  bool IsCommon = false;  // it makes up for a shortage of another
};
using BuildupMaterialList = std::vector<BuildupMaterial>;

class BuildupMaterials {
 public:
  // Does nothing if the item is not set, or already there.
  void AddIfNew(const BuildupItem& item, std::uint32_t sortNumber, bool isCommon = false);
  void ReadHeldAmounts();  // from what the player holds now; resets what is consumed
  void ClearConsumed();

  // Counts `own` items as consumed, then `common` ones for the rest, if there are any. False if the player holds too
  // few.
  bool Consume(const BuildupItem& own, std::uint32_t amount, const BuildupItem& common = {});

  const BuildupMaterial* Find(const BuildupItem& item) const;  // null if this build-up doesn't need it
  BuildupMaterialList ConsumedItems() const;                   // by sort number, then as they were added

 private:
  BuildupMaterialList _items;
};

}  // namespace velden
