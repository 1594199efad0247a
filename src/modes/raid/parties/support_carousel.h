// The parties that others lend, one a page, with a button that chooses the one shown.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "modes/raid/parties/support_detail.h"

namespace velden {

class SupportPartyCarouselScreen : public SupportPartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/SupportPartyCarousel";
  void Open();
  void Initialize() override;

 private:
  Task CreatePanels();
  void ShowPage(int index);
  void ShowNextPage() override;
  bool IsChosen(int index) const;
  void OnSelectClicked();

  Part<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Part<GameObject> _nobodyNote{this, "_alertObj"};  // nobody lends any
  Part<Button> _selectButton{this, "_selectButton"}, _howToButton{this, "_howToButton"};
  List<Ref<CommonRaidSupportParty>> _partyList = List<Ref<CommonRaidSupportParty>>::Empty();
  std::vector<Ptr<SupportPartyPanel>> _panels;  // a page each, and their copies
  int _currentIndex = 0;
};

}  // namespace velden
