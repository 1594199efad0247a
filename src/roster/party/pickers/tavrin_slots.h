// What the screens share that show one rider's ten tavrin slots: the grid, the way to eggs and stable for an empty
// slot, and the mode in which tavrins are sent to the stable. Their templates begin as UI/Party/Prefab/TavrinSlots.
//
// A screen calls BeginSetup, awaits OpenSlots, sets its way back and calls EndSetup. It binds `_okButton` itself.
#pragma once
#include "basics/id.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "roster/cards/tag_card.h"
#include "roster/party/party_screen.h"
#include "roster/party/pickers/tag_pick.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tavrin_slot_grid.h"
#include "state/roster/roster.h"

namespace velden {

enum class SlotFilling;

class TavrinSlotsScreen : public PartyScreen {
 public:
  enum class MODE { CHOOSE, STABLE };  // choosing one, or picking several for the stable
  static constexpr int TavrinSlotMax = 10;

 protected:
  struct Options {
    String guide;                           // shown while the player chooses one
    TagPlace place = {};                    // the place that needs a tavrin
    bool offersStable = true;               // shows the two buttons
    bool fillsBlanks = true;                // an empty slot shows its plus mark
    bool marksPartyUse = true;              // tavrins in a party show their badge
    std::optional<TeamPlace> forTeam = {};  // the tavrins in its other places can't be chosen
    Ref<TavrinInfo> current = {};           // in the tag now; it can't be sent away
    Ref<CommonPartyTag> tag = {};           // the profiles compare with it; may be null
  };

  Task OpenSlots(Ref<RiderInfo> rider, Options options);  // ends when the rider's picture has loaded
  void RefillSlots();                                     // from the caches; the selection stays
  void RefreshSlots();                                    // also redraws rider and slots, and selects nothing
  void Select(int index);                                 // moves the focus; -1 for none
  bool IsLoading() const;
  static bool IsBlank(const TavrinInfo& entry) { return TavrinSlotGrid::IsBlank(entry); }
  bool IsObserving(const TavrinInfo& entry) const { return _observingTavrinIds.Contains(entry.Tavrin); }
  // Opens eggs and stable for an empty slot. If the player has filled it, the slots are up to date afterwards.
  TaskOf<SlotFilling> OpenStableFor(std::uint32_t slotNo);

  virtual void OnTagThumbnailClicked(int index) = 0;  // a slot was tapped while the player chooses one
  virtual void OnModeChanged() = 0;                   // nothing is selected now

  MODE _mode = MODE::CHOOSE;
  Ref<RiderInfo> _riderInfo;
  List<Ref<TavrinInfo>> _tavrinList = List<Ref<TavrinInfo>>::Empty();  // one for each slot
  int _selectedIndex = -1;

  Part<Button> _okButton{this, "_okButton"};
  Part<RiderThumbnail> _riderThumbnail{this, "_riderThumbnailController"};
  Part<TavrinSlotGrid> _tavrinSlotGrid{this, "_tavrinThumbnailMapController"};
  Part<TagCard> _tavrinPanel{this, "_tavrinInfoController"};

 private:
  void FindTavrinsInUse();
  void ShowRider() const;
  void ShowSlots() const;
  void ShowStableButtons(bool isOffered) const;
  void ChangeMode(MODE mode);
  void OnThumbnailClicked(int index);
  void OnProfileShown(int index);
  void OnStableClicked();
  void OnWelcomeClicked() { _tavrinSlotGrid->ClickFirstBlank(); }
  void OnStableThumbnailClicked(int index);
  Task OnSendClicked();
  Task MoveToStable(List<Ref<TavrinInfo>> tavrins);

  Options _options;
  List<int> _picked = List<int>::Empty();  // for the stable, in the order of picking
  String _favoriteTavrinId = "";
  List<String> _observingTavrinIds, _partyTavrinIds;

  Part<GameObject> _riderBlock{this, "_blockRider"}, _stableBlock{this, "_blockStable"};
  Part<Image> _riderImage{this, "_riderImage"};
  Part<TextElement> _riderNameText{this, "_riderNameText"}, _guideText{this, "_guidText"};
  Part<GameObject> _noSelectionNote{this, "_alertNoSelectionObj"};
  Part<Button> _sendButton{this, "_sendButton"};
  Part<Button> _stableButton{this, "_stableButton"},
      _welcomeButton{this, "_welcomeButton"};  // to the stable; into a free slot
  Part<GameObject> _stableGlow{this, "_stableGlow"};
  Part<GameObject> _freeSlotTag{this, "_freeSlotTag"}, _fullTag{this, "_fullTag"};
};

}  // namespace velden
