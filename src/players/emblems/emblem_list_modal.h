// A player's collection of emblems, with a filter by rarity. In his own, the player chooses the one that he wears.
//
//   SubScreen<EmblemListModal> list(EmblemListModal::PREFAB);
//   list->OpenOwn();
//   co_await list.Closed();
#pragma once
#include "frame/menu/emblem_plate.h"
#include "frame/screens/modal.h"
#include "players/emblems/emblem_list.h"
#include "roster/views/sorting/sorted_list.h"

namespace velden {

class EmblemListModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Emblem/Prefab/HonorificListModal";

  // Both fetch the collection and open the modal. If that fails, the modal goes without having been seen.
  void OpenOwn(bool leavesScene = false);  // with `leavesScene` its way back leads to the previous scene
  void OpenOther(const String& userId, const String& currentEmblemId);

 private:
  Task Load(String targetUserId);
  void ShowEmblems(const List<Ref<CommonBoxEmblem>>& emblems);
  void OfferFilters();
  void ShowRows();
  void OnClickedEmblem(std::int32_t index, const String& id);
  Task ChangeEmblem();

  Part<TextElement> _totalAmountText{this, "_totalAmountTxt"};
  Part<SortBar> _sortBar{this, "_sortBar"};
  Part<EmblemPlate> _wornEmblem{this, "_equipEmblemCtrl"};
  Part<Button> _changeButton{this, "_changeBtn"};
  Part<EmblemList> _list{this, "_verticalController"};

  SortedList<EmblemEntry> _emblems{{.type = KeptSorting::SELECT_EMBLEM}};
  bool _isOwn = false, _leavesScene = false;
  String _wornId, _pickedId;
  std::int32_t _pickedIndex = -1;
};

}  // namespace velden
