// The scrolling grid of riders. It shows them in the order given; its owner sorts and filters.
//
//   "_riderList": {"template": "UI/Thumbnail/Prefab/RiderThumbnailList", "with": {"empty":
//   "該当するライダーがいません"}}
//
//   _riderList->OnThumbnailClick = Guard(this, [this](int index) { Choose(index); });
//   _riderList->SetSortInfo(_riders.GetSortType());
//   _riderList->SetRiderList(_riders.Shown(), selectedIndex);
#pragma once
#include <optional>

#include "basics/id.h"
#include "frame/popups/loading_holds.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/thumbnails/thumbnail_presses.h"
#include "state/roster/roster.h"
#include "state/sort_types.h"

namespace velden {

class RiderThumbnail;

// SetFocus, ScrollTo and the like are the grid's.
class RiderThumbnailList : public ThumbnailGrid, public ThumbnailPresses {
 public:
  enum class PotentialMark { NONE, BY_OWN_SCALES, BY_ALL_SCALES };

  // ---- set before a fill, and kept for the later ones
  Action<std::int32_t> OnProfileOpening;
  Action<std::int32_t> OnProfileTurned;  // the profile has paged to this index
  PotentialMark PotentialMarks = PotentialMark::NONE;
  String TowerId = "";                                           // for a tower, shows the stats as rated there
  void SetSortInfo(SortType sortType) { _sortType = sortType; }  // its value is shown under each thumbnail
  // Riders that are in use: gray, with this text, or with the edit badge for "編成中".
  void SetRidersInUse(const List<String>& ridersInUse, const String& label);
  // Rider ids, or category ids for SetCategoryRiderList.
  void SetGrayRiders(const List<String>& riders) { _grayRiders = riders; }
  void SetMarksPartyMembers(bool isShown) { _marksPartyMembers = isShown; }

  // ---- the fills. The grid is hidden until the pictures in view have loaded.
  // `currentRiderId` stands in the slot that is being edited, and is marked "はずす".
  void SetRiderList(const List<Ref<RiderInfo>>& riderList, std::int32_t focusIndex = -1,
                    const String& currentRiderId = NoId, bool isForPotential = false);
  // Without rarities and profiles, scrolled to the focus. Touches are blocked until it is shown.
  void SetCategoryRiderList(const List<Ref<RiderInfo>>& riderList, std::int32_t focusIndex = -1);
  bool IsDone = false;  // the last fill is shown

  void ShowAtOnce();                            // without waiting for the pictures
  void ShowPotentialMarks(PotentialMark type);  // for a list that SetRiderList has filled
  void RefreshEventMarks() const;
  void Clear();

  void Update() override;
  void Disabled() override { _loadingHold.reset(); }

 private:
  void Fill(const List<Ref<RiderInfo>>& riderList, std::int32_t focusIndex);
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;
  void ShowRider(RiderThumbnail& thumbnail, std::int32_t index);
  void ShowCategory(RiderThumbnail& thumbnail, std::int32_t index) const;
  void ShowPotential(const RiderThumbnail& thumbnail, std::int32_t index) const;
  void SetOpacity(float opacity);

  List<Ref<RiderInfo>> _riderList;  // null before the first fill
  List<String> _ridersInUse, _grayRiders;
  List<String> _idsInParties;  // who stands in a party: riders, or their categories
  String _inUseLabel = "", _currentRiderId;
  SortType _sortType{};
  bool _marksPartyMembers = false, _isCategory = false, _isForPotential = false, _showsPotentialMarks = false;
  std::optional<LoadingHold> _loadingHold;
};

}  // namespace velden
