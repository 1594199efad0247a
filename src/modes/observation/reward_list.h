// What a trip brings, as thumbnails in rows.
#pragma once
#include "frame/lists/vertical_list.h"
#include "master/enums/items.h"

namespace velden {

struct ObservationReward {
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount = 0;  // 0: no amount is shown
  bool IsReceived = false;   // one that is still to come is shown fully grown
};

class ObservationRewardList : public VerticalListOf<ObservationReward> {
 public:
  static constexpr float ThumbnailSize = 180;
  // Adds an item for limit breaks, if its row says that observation brings it.
  void AddBreakItem(EnumItemType itemType, const String& itemId);
  const List<ObservationReward>& Rewards() const { return _itemDataList; }
  int LineCount() const { return (_itemDataList.Count() + _Column - 1) / _Column; }

 protected:
  void PrepareCell(GameObject& cell) override;
  float CellHeightAtIndex(std::int32_t) override { return ThumbnailSize; }
  float CellWidthAtIndex(std::int32_t) override { return ThumbnailSize; }
};

class ObservationRewardCell : public ListCellOf<ObservationReward> {
 public:
  void ShowItem(const ObservationReward& item) override;
};

}  // namespace velden
