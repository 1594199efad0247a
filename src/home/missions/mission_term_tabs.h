// The tabs of the limited missions' terms, four to a page, and the heading of the one that is shown.
#pragma once
#include "engine/ui/input/button.h"
#include "home/missions/term_tab.h"

namespace velden {

// Only open terms have a tab. All indexes of terms are those in LimitedMissionInfo.
class MissionTermTabs : public Component {
 public:
  static constexpr int TabsPerPage = 4;
  Action<int> onSelected;  // the player has touched another term; the owner calls Show

  // Shows the page of that term. Returns the term that is shown: the page's first if that one is closed; -1: none.
  int Show(int termIndex);
  void Created() override;

 private:
  void OnTabTouched(int slot);  // on the page
  void TurnPage(int pages);
  void FindOpenTerms();
  void ShowTabs();
  void ShowHeading() const;

  PartList<TermTab> _termTabs{this, "_termTab", TabsPerPage};
  Part<Button> _limitedToggleLeft{this, "_limitedToggleLeft"}, _limitedToggleRight{this, "_limitedToggleRight"};
  Part<CountBadge> _leftBadge{this, "_leftBadge"}, _rightBadge{this, "_rightBadge"};
  Part<TextElement> _limitedMissionDisplayName{this, "_limitedMissionDisplayName"};
  Part<TextElement> _limitedMissionSpan{this, "_limitedMissionSpan"};

  List<int> _openTerms = List<int>::Empty();
  int _termIndex = -1, _termPage = 0;
};

}  // namespace velden
