// The scrolling grid of eggs. It shows them in the order given; its owner sorts and filters.
//
//   "_eggList": {"template": "UI/Thumbnail/Prefab/EggThumbnailList", "with": {"empty": "タマゴがありません"}}
#pragma once
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/sort_texts.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/thumbnails/thumbnail_presses.h"
#include "state/roster/roster.h"

namespace velden {

// SetFocus and ScrollTo are the grid's.
class EggThumbnailList : public ThumbnailGrid, public ThumbnailPresses {
 public:
  // ---- set before a fill, and kept for the later ones
  Action<std::int32_t> OnProfileOpening;
  Action<std::int32_t> OnProfileTurned;  // the profile has paged to this index
  List<String> AllTagSkills;             // marks the eggs that share one of these; null for no marks
  TagPartner Partner;                    // for the profile
  bool OpensOwnedProfiles = false;
  String TowerId = "";  // for a tower, shows the stats as rated there
  // The key whose value stands under each thumbnail. The tag's order and rider matter for SORT_TAG_POWER only.
  void SetSortInfo(std::uint32_t order, const Ref<RiderInfo>& riderInfo, SortType sortType);

  void SetEggDetailList(const List<Ref<EggStack>>& eggDetailList);  // clears the focus
  void RefreshEventMarks() const;

 private:
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;

  List<Ref<EggStack>> _shownEggs;
  TagSortInfo _sortInfo;
};

}  // namespace velden
