// The screen of proficiency: every kind of tavrin with its level, and the cap that holds for all of them.
#pragma once
#include "roster/build_up/parts/proficiency_panels.h"
#include "roster/party/party_screen.h"
#include "roster/thumbnails/tavrin_thumbnail_list.h"
#include "roster/views/sorting/sorted_list.h"
#include "state/roster/roster.h"

namespace velden {

SortedList<Ref<TavrinProficiencyInfo>> SortedProficiencies();  // entries are selected by category

class ProficiencyScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/TavrinProficiency";
  void Init();

 private:
  void ListKinds();
  void ApplySortAndFilter();
  void ShowSelection() const;
  void ShowCap() const;
  void OnThumbnailClicked(std::int32_t index);
  Task OnDecideButtonClicked();

  Part<ProficiencyDetail> _proficiencyPanel{this, "_tavrinProficiencyInfoController"};
  Part<TavrinThumbnailList> _thumbnailList{this, "_thumbnailListController"};
  Part<SortBar> _sortBar{this, "_sortBar"};
  Part<Button> _decideButton{this, "_decideButton"}, _helpButton{this, "_helpButton"};
  Part<GameObject> _levelLimitBlock{this, "_limitLevelObject"};
  Part<TextElement> _limitLevelText{this, "_limitLevelText"};
  Part<TextElement> _releaseLimitLevelConditionText{this, "_releaseLimitLevelConditionText"};
  Part<TextElement> _limitBreakLimitLevelText{this, "_limitBreakLimitLevelText"};

  SortedList<Ref<TavrinProficiencyInfo>> _kinds = SortedProficiencies();
  List<Ref<TavrinProficiencyInfo>> _tavrinProficiencyList;  // as the grid shows them
  std::int32_t _selectedIndex = -1;
};

}  // namespace velden
