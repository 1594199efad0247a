// The screen that fills one slot of a rider's stock: with an egg that hatches, or with a tavrin from the stable.
#pragma once
#include <optional>

#include "frame/kit/tab_bar.h"
#include "roster/cards/tag_card.h"
#include "roster/party/party_screen.h"
#include "roster/thumbnails/egg_thumbnail_list.h"
#include "roster/thumbnails/tavrin_thumbnail_list.h"
#include "roster/views/sorting/tavrin_sorts.h"

namespace velden {

enum class SlotFilling { NONE, BY_EGG, FROM_STABLE };

class SlotFillingScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyEggTavrinStorage";

  Ref<SlotFilling> result = New<SlotFilling>();  // in place of the base's

  // Takes the place of `opener` until it has closed. The tavrin is for this tag; the profiles compare it with
  // `presentTag`, which may be null.
  static TaskOf<SlotFilling> Open(Ptr<GameObject> opener, std::uint32_t slotNo, TagToBe tag,
                                  Ref<CommonPartyTag> presentTag);

 private:
  enum class MODE { EGG, STABLE };  // in the order of the tabs

  void Init(std::uint32_t slotNo, const TagToBe& tag, const Ref<CommonPartyTag>& presentTag);
  Task FetchStable();
  void ShowLists(const List<Ref<TavrinInfo>>& stable);
  void SetUpEggList();
  void SetUpTavrinList();

  void ShowTab(MODE mode);
  void ShowSortedEggs();
  void ShowSortedStable();
  void OnEggClicked(std::int32_t index);
  void OnTavrinThumbnailClicked(std::int32_t index);
  void Choose(std::int32_t index, const Ref<TavrinInfo>& tavrin);
  void Select(std::int32_t index);  // in the open tab; -1 for none
  void NameOkButton() const;

  Task OnOkButtonClicked();
  Task TakeOutOfStable(Ref<TavrinInfo> tavrin);
  Task AskToHatch(Ref<EggStack> egg);
  Task Hatch(Ref<EggStack> egg);
  void Finish(SlotFilling filling);

  Part<TagCard> _tagPanel{this, "_tagInfoController"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<GameObject> _eggBlock{this, "_blockEgg"}, _stableBlock{this, "_blockStable"};
  Part<SortBar> _eggSortBar{this, "_eggSortBar"}, _stableSortBar{this, "_stableSortBar"};
  Part<EggThumbnailList> _eggThumbnailList{this, "_eggThumbnailDataListController"};
  Part<TavrinThumbnailList> _tavrinThumbnailList{this, "_tavrinThumbnailListController"};
  Part<TextElement> _guideText{this, "_guidText"};
  Part<Button> _okButton{this, "_okButton"};

  TagToBe _tag;
  std::uint32_t _slotNo = 0;
  Ref<CommonPartyTag> _presentTag;
  MODE _mode = MODE::EGG;
  std::optional<SortedList<Ref<EggStack>>> _eggs;
  std::optional<SortedList<Ref<TavrinInfo>>> _stable;
  List<Ref<EggStack>> _shownEggs = List<Ref<EggStack>>::Empty();  // as shown, like the next list
  List<Ref<TavrinInfo>> _shownStable = List<Ref<TavrinInfo>>::Empty();
  bool _isStableListReady = false;
  std::int32_t _selectedIndex = -1;
  Ref<CommonPartyTag> _riderAlone;
};

}  // namespace velden
