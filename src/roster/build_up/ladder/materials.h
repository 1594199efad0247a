// The materials of a build-up: what the player holds of each, and what the chosen step would consume. Nothing is taken
// from the player here.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct BuildupItem {
  EnumItemType ItemType{};
  String ItemId;  // of a rider's or tavrin's own gems and scales: its master id

  bool IsSet() const;
  bool operator==(const BuildupItem&) const = default;
};

struct BuildupMaterial {
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount = 0;  // held
  std::uint32_t ConsumeAmount = 0;
  std::uint32_t SortNumber = 0;
  bool IsCommon = false;  // it makes up for what is missing of another
};
using BuildupMaterialList = std::vector<BuildupMaterial>;

class BuildupMaterials {
 public:
  // Does nothing where the item is not set, or is there already.
  void AddIfNew(const BuildupItem& item, std::uint32_t sortNumber, bool isCommon = false);
  void ReadHeldAmounts();  // from what the player holds now; nothing is consumed
  void ClearConsumed();

  // Counts as consumed: `own` items first, and for the rest `common` ones, if there are any. False: more than is held.
  bool Consume(const BuildupItem& own, std::uint32_t amount, const BuildupItem& common = {});

  const BuildupMaterial* Find(const BuildupItem& item) const;  // null: no material of this build-up
  BuildupMaterialList ConsumedItems() const;                   // by sort number, then as they were added

 private:
  BuildupMaterialList _items;
};

}  // namespace velden
