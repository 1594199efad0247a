// The first and the last screen of a transfer: the choice of the rider who gives, and of the one who receives.
#pragma once
#include <optional>

#include "roster/cards/rider_detail_panel.h"
#include "roster/thumbnails/rider_thumbnail_list.h"
#include "roster/transfer/transfer_screen.h"
#include "roster/views/sorting/rider_sorts.h"
#include "roster/views/sorting/tavrin_filter_bar.h"

namespace velden {

struct OutputBoxRiderTavrinStable;

class TransferRiderScreen : public TavrinTransferScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/TavrinTransferRiderList";

  // Lets the player choose who receives this tavrin. Takes the place of `opener` until it has closed.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<TavrinInfo> gift);
  void Init(const Ref<TavrinInfo>& gift = nullptr);  // null to choose who gives one

 private:
  bool ChoosesGiver() const { return !_gift; }
  String ObstacleOf(const RiderInfo& rider) const;
  void ShowRiders();
  void ApplySortAndFilter();
  void OnThumbnailClicked(std::int32_t index);
  void Select(std::int32_t index);  // -1 for nobody
  Task OnDecideButtonClicked() override;
  Task ChooseTavrin();

  // transfer_request.cpp
  Task AskAndTransfer();
  Task Transfer(Ref<TavrinInfo> returned);  // null if nothing comes in exchange
  bool IsTransferred(std::uint32_t ticketsBefore, const Ref<OutputBoxRiderTavrinStable>& stable) const;

  Part<RiderDetailPanel> _riderPanel{this, "_riderInfoController"};
  Part<RiderThumbnailList> _riderThumbnailList{this, "_riderThumbnailList"};
  Part<TavrinFilterBar> _tavrinFilterBar{this, "_tavrinFilterBar"};
  Part<TextElement> _guideText{this, "_guidText"};
  Part<Button> _helpButton{this, "_helpButton"};
  Part<CanvasGroup> _alertNoSelection{this, "_alertNoSelection"};  // the notice of an empty list

  Ref<TavrinInfo> _gift;
  Ref<RiderInfo> _selectedRider;
  std::optional<SortedRiders> _riders;
  List<Ref<RiderInfo>> _riderList = List<Ref<RiderInfo>>::Empty();  // as shown
};

}  // namespace velden
