// The scrolling list of emblems, in the collection and in the window of those newly gained.
#pragma once
#include "frame/lists/vertical_list.h"
#include "players/emblems/emblem_entry.h"

namespace velden {

class EmblemList : public VerticalListOf<EmblemEntry> {
 public:
  static constexpr float ThumbWidth = 360, ThumbHeight = 162;

  static EmblemEntry RowOf(const Ref<CommonBoxEmblem>& emblem);
  void Set(std::vector<EmblemEntry> rows);                // shown from the top: the new ones first, then by rarity
  void SetSelected(std::int32_t index, bool isSelected);  // a selected row is no longer new
  float HeightOfRows() { return LinesSize(); }

 private:
  float CellHeightAtIndex(std::int32_t) override { return ThumbHeight; }
  float CellWidthAtIndex(std::int32_t) override { return ThumbWidth; }
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
