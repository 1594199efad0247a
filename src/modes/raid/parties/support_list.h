// Chooses which of the parties that others have lent goes into the next raid, or none.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_view.h"
#include "frame/screens/controller.h"

namespace velden {

struct CommonRaidRentalPartyInfo;

struct SupportPartyChoice {
  Ref<CommonRaidRentalPartyInfo> party;     // null: no support
  bool isMarked = false, isChosen = false;  // the one to be chosen; the one that is
  Action<> onClick, onDetails, onDelete;    // the last two: only for parties
};

// Formerly RaidFriendPartyVerticalViewController.
class SupportPartyChoiceList : public VerticalViewController<SupportPartyChoice> {
 public:
  void Set(const List<SupportPartyChoice>& parties, int shownIndex);
  void MarkParty(int index);

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;
};

// Formerly UICanvasRaidFriendPartySelectController.
class SupportPartySelect : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidSupportPartySelect";
  void Open();
  void Initialize() override;

 private:
  void Show(const Ref<CommonRaidRentalPartyInfo>& marked);  // null: no support, as the next
  int IndexOf(const Ref<CommonRaidRentalPartyInfo>& party) const;
  void OnPartyClicked(int index);
  void OnDecideClicked();
  Task OpenDetail(Ref<CommonRaidRentalPartyInfo> party);
  Task AskAndDelete(String userId);

  Layout<SupportPartyChoiceList> _verticalViewController{this, "_verticalViewController"};
  Layout<Button> _decideButton{this, "_decideButton"}, _howToButton{this, "_howToButton"};
  Layout<GameObject> _nobodyNotice{this, "_nobodyNotice"};
  Layout<TextElement> _limitText{this, "_limitText"};
  List<Ref<CommonRaidRentalPartyInfo>> _parties = List<Ref<CommonRaidRentalPartyInfo>>::Empty();  // the last is null
  int _markedIndex = 0, _chosenIndex = 0;
};

}  // namespace velden
