// What the screens share that show one rider's ten tavrin slots: the grid, the way to eggs and stable for an empty
// slot, and the mode in which tavrins are sent to the stable. Their templates begin as UI/Party/Prefab/TavrinSlots.
//
// A screen calls BeginSetup, awaits OpenSlots, sets its way back and calls EndSetup. It binds `_okButton` itself.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "roster/party/party_screen.h"
#include "roster/roster.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tavrin_thumbnail_map.h"
#include "ui_parts/party/tag_card.h"

namespace velden {

class TavrinSlotsScreen : public PartyScreen {
 public:
  enum class MODE { TAG, STABLE };  // one is chosen; several are picked for the stable
  static constexpr int TAVRIN_SLOT_MAX = 10;

  // Before its first frame.
  std::uint32_t PartySetNo = 0, TagOrder = 0;
  String TowerId = "";  // of a raid party

 protected:
  struct Options {
    String guide;                  // while one is chosen
    bool offersStable = true;      // the two buttons
    bool fillsBlanks = true;       // an empty slot has its plus mark
    bool marksPartyUse = true;     // those in a party have their badge
    bool graysObservers = false;   // also while one is chosen
    Ref<TavrinInfo> current = {};  // in the tag now; it can't be sent away
  };
  struct StorageVisit {
    bool update = false, isHatchEgg = false;
  };

  Task OpenSlots(Ref<RiderInfo> rider, Options options);  // ends when the rider's picture has come
  void GenerateTavrinList();                              // from the caches; the selection stays
  void RefreshSlots();     // the same, shows rider and slots as they are now, and selects nothing
  void Select(int index);  // moves the focus; -1: none
  bool IsLoading() const;
  static bool IsBlank(const TavrinInfo& entry) { return entry.MasterTavrinCategoryId == "なし"; }
  bool IsObserving(const TavrinInfo& entry) const { return _observationTavrinIdList.Contains(entry.Tavrin); }
  // Opens eggs and stable for an empty slot. The slots have been refreshed where one was filled.
  TaskOf<StorageVisit> GenerateTavrinStable(std::uint32_t slotNo);

  virtual void OnTagThumbnailClicked(int index) = 0;  // of a slot, while one is chosen
  virtual void OnModeChanged() = 0;                   // nothing is selected now

  MODE _mode = MODE::TAG;
  Ref<RiderInfo> _riderInfo;
  List<Ref<TavrinInfo>> _tavrinList = List<Ref<TavrinInfo>>::Empty();  // one for each slot
  int _selectIndex = -1;

  Layout<Button> _okButton{this, "_okButton"};
  Layout<RiderThumbnailController> _riderThumbnailController{this, "_riderThumbnailController"};
  Layout<TavrinThumbnailMapController> _tavrinThumbnailMapController{this, "_tavrinThumbnailMapController"};
  Layout<Package011Controller> _tavrinInfoController{this, "_tavrinInfoController"};

 private:
  void FindTavrinsInUse();
  void ShowRider() const;
  void ShowSlots() const;
  void ChangeButton(bool disp) const;
  void ChangeMode(MODE mode);
  void OnThumbnailClicked(int index);
  void OnThumbnailClickedForDetail(int index);
  void OnBtn083Clicked();
  void OnBtn084Clicked() { _tavrinThumbnailMapController->FirstBlankThumbnailClicked(); }
  void OnStableThumbnailClicked(int index);
  Task OnMoveToStableOkButtonClicked();
  Task MoveToStable(List<Ref<TavrinInfo>> tavrins);

  Options _options;
  List<int> _selectIndexList = List<int>::Empty();  // for the stable, in the order of picking
  String _favoriteTavrinId = "";
  List<String> _observationTavrinIdList, _partySettingTavrinIdList;

  Layout<GameObject> _blockRider{this, "_blockRider"}, _blockStable{this, "_blockStable"};
  Layout<Image> _riderImage{this, "_riderImage"};
  Layout<TextElement> _riderNameText{this, "_riderNameText"}, _guidText{this, "_guidText"};
  Layout<GameObject> _aleartNoSelectionObj{this, "_aleartNoSelectionObj"};
  Layout<Button> _sendButton{this, "_sendButton"};
  Layout<Button> _btn083{this, "_btn083"}, _btn084{this, "_btn084"};  // to the stable; into a free slot
  Layout<GameObject> _btn083Eft{this, "_btn083Eft"};
  Layout<GameObject> _btn084ImgPickup{this, "_btn084ImgPickup"}, _btn084ImgMax{this, "_btn084ImgMax"};
};

}  // namespace velden
