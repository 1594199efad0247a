// The second screen of a transfer: the choice of the tavrin, from the giver's stock and stable.
#pragma once
#include <optional>

#include "roster/cards/tag_card.h"
#include "roster/thumbnails/tavrin_thumbnail_list.h"
#include "roster/transfer/transfer_screen.h"

namespace velden {

class TransferTavrinScreen : public TavrinTransferScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/TavrinTransferTavrinList";
  // Takes the place of `opener` until it has closed.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<RiderInfo> giver);

 private:
  void Init(const Ref<RiderInfo>& giver);
  String ObstacleOf(const TavrinInfo& tavrin) const;
  Task FetchStable();
  List<Ref<TavrinInfo>> StockAndStable(const List<Ref<TavrinInfo>>& stable) const;
  void ShowTavrins(const List<Ref<TavrinInfo>>& tavrins);
  void ApplySortAndFilter();
  void OnThumbnailClicked(std::int32_t index);
  void Select(std::int32_t index);  // -1 for none
  Task OnDecideButtonClicked() override;

  Part<TagCard> _tagPanel{this, "_tagInfoController"};
  Part<TavrinThumbnailList> _tavrinThumbnailList{this, "_tavrinThumbnailList"};

  Ref<RiderInfo> _giver;
  std::optional<SortedList<Ref<TavrinInfo>>> _tavrins;
  List<Ref<TavrinInfo>> _tavrinList = List<Ref<TavrinInfo>>::Empty();  // as shown
  Ref<TavrinInfo> _selectedTavrin;
};

}  // namespace velden
