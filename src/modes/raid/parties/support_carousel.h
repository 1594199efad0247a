// The parties that others lend, one a page, with a button that chooses the one shown.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "modes/raid/parties/support_detail.h"

namespace velden {

// Formerly UICanvasRaidFriendPartyController.
class SupportPartyCarousel : public SupportPartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/SupportPartyCarousel";
  void Open();
  void Initialize() override;

 private:
  Task Load();
  void ShowPage(int index);
  void ShowNextPage() override;
  bool IsChosen(int index) const;
  void OnSelectClicked();

  Layout<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Layout<GameObject> _alertObj{this, "_alertObj"};  // nobody lends any
  Layout<Button> _selectButton{this, "_selectButton"}, _howToButton{this, "_howToButton"};
  List<Ref<CommonRaidRentalPartyInfo>> _partyList = List<Ref<CommonRaidRentalPartyInfo>>::Empty();
  std::vector<Ptr<SupportPartyPanel>> _panels;  // a page each, and their copies
  int _currentIndex = 0;
};

}  // namespace velden
