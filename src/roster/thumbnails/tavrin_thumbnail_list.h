// The scrolling grid of tavrins, or of their kinds. It shows them in the order given; its owner sorts and filters.
//
//   "_tavrinList": {"template": "UI/Thumbnail/Prefab/TavrinThumbnailList", "with": {"empty": "タヴリンがいません"}}
#pragma once
#include "roster/thumbnails/sort_texts.h"
#include "roster/thumbnails/tavrin_thumbnail_filler.h"
#include "roster/thumbnails/thumbnail_grid.h"

namespace velden {

// SetFocus and ScrollTo are the grid's; the actions, CornerMark and SetMarksPartyMembers are in TavrinThumbnailFiller.
class TavrinThumbnailList : public ThumbnailGrid, public TavrinThumbnailFiller {
 public:
  // ---- set before a fill, and kept for the later ones
  String TowerId = "";  // for a tower, shows the stats as rated there
  // The key whose value stands under each thumbnail. The tag's order and rider matter for SORT_TAG_POWER only.
  void SetSortInfo(std::uint32_t order, const Ref<RiderInfo>& riderInfo, SortType sortType);
  // Tavrin ids for SetTavrinList, else category ids.
  void SetGrayTavrins(const List<String>& tavrins) { _grayTavrins = tavrins; }

  // ---- the fills; each clears the focus
  // With `hasNoDetails` a long press opens NO profile. Without `showsSortValue` nothing stands under the thumbnails.
  void SetTavrinList(const List<Ref<TavrinInfo>>& tavrinList, bool hasNoDetails, bool showsSortValue);
  // These two show kinds, without rarities and profiles.
  void SetCategoryTavrinList(const List<Ref<TavrinInfo>>& tavrinList);
  void SetTavrinProficiencyList(const List<Ref<TavrinProficiencyInfo>>& tavrinProficiencyList);

  void RefreshEventMarks() const;

 private:
  enum class Entries { TAVRINS, CATEGORIES, PROFICIENCIES };
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;
  void ShowCategory(TavrinThumbnail& thumbnail, std::int32_t index, const String& categoryId) const;
  void ShowSortValue(const TavrinThumbnail& thumbnail, const Ref<TavrinInfo>& tavrin) const;

  Entries _entries = Entries::TAVRINS;
  List<Ref<TavrinProficiencyInfo>> _tavrinProficiencyList;
  List<String> _grayTavrins;
  TagSortInfo _sortInfo;
  bool _hasNoDetails = false, _showsSortValue = false;
};

}  // namespace velden
