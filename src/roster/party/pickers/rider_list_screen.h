// The base of the screens on which the player chooses one rider of many: they sort and filter the list, show the chosen
// one in a panel, and go on from there. A screen says with ShowList what it lists.
#pragma once
#include <optional>

#include "basics/id.h"
#include "roster/cards/rider_detail_panel.h"
#include "roster/party/party_screen.h"
#include "roster/thumbnails/rider_thumbnail_list.h"
#include "roster/views/sorting/rider_sorts.h"
#include "roster/views/sorting/tavrin_filter_bar.h"

namespace velden {

class RiderListScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyRiderList";
  const List<Ref<RiderInfo>>& ShownRiders() const { return _riderList; }
  void Initialize() override { _okButton->interactable = false; }

 protected:
  struct Look {
    SortedRiders::Use use;
    const char *title, *guide;
    bool keepsSorts = true;  // uses the player's choice of sorts, and stores it
  };
  // `towerId` is that of a raid party. With a current rider, the panel compares the chosen one with him.
  void ShowList(const Look& look, const String& towerId = "", const String& currentRiderId = NoId);

  virtual List<Ref<RiderInfo>> RidersToList() const;
  virtual void OnListShown() {}  // the player can choose now
  virtual bool CanChoose(const String& /*riderId*/) const { return true; }
  virtual void ShowRider(const Ref<RiderInfo>& info, const Ref<RiderInfo>& compared) const;  // null if nobody is chosen
  virtual void FillGrid() = 0;
  virtual Task Decide(Ref<RiderInfo> rider) = 0;

  Ref<RiderInfo> SelectedRider() const;  // null if none is selected
  int IndexOfRider(const String& riderId) const;
  void Select(int index, const Ref<RiderInfo>& compared);
  void OnThumbnailClicked(int index);
  void OnOkButtonClicked();
  void ApplySortAndFilter();
  void ShowRiders();
  virtual void OnSortOrFilterChanged();

  std::optional<SortedRiders> _riders;
  List<Ref<RiderInfo>> _riderList = List<Ref<RiderInfo>>::Empty();  // as shown
  int _selectedIndex = -1;

  Part<TextElement> _guideText{this, "_guidText"};
  Part<RiderDetailPanel> _riderPanel{this, "_riderInfoController"};
  Part<RiderThumbnailList> _riderThumbnailList{this, "_riderThumbnailListController"};

 private:
  Task Load();

  Ref<RiderInfo> _comparedRider;
  StartedTask _decision;

  Part<TextElement> _titleText{this, "_titleText"};
  Part<Button> _okButton{this, "_okButton"};
  Part<SortBar> _sortBar{this, "_sortBar"};
  Part<TavrinFilterBar> _tavrinFilterBar{this, "_tavrinFilterBar"};
};

}  // namespace velden
