// Chooses one of the parties that others lend for the next raid, or none.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_list.h"
#include "frame/screens/screen_controller.h"

namespace velden {

struct CommonRaidSupportParty;

struct SupportPartyChoice {
  Ref<CommonRaidSupportParty> party;        // null: no support
  bool isMarked = false, isChosen = false;  // marked by a touch; chosen at present
  Action<> onClick, onDetails, onDelete;    // the last two: only for parties
};

class SupportPartyChoiceList : public VerticalListOf<SupportPartyChoice> {
 public:
  void Set(const List<SupportPartyChoice>& parties, int shownIndex);
  void MarkParty(int index);

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;
};

class SupportPartySelectScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidSupportPartySelect";
  void Open();
  void Initialize() override;

 private:
  void Show(const Ref<CommonRaidSupportParty>& marked);  // null: no support
  int IndexOf(const Ref<CommonRaidSupportParty>& party) const;
  void OnPartyClicked(int index);
  void OnDecideClicked();
  Task OpenDetail(Ref<CommonRaidSupportParty> party);
  Task AskAndDelete(String userId);

  Part<SupportPartyChoiceList> _list{this, "_verticalViewController"};
  Part<Button> _decideButton{this, "_decideButton"}, _howToButton{this, "_howToButton"};
  Part<GameObject> _nobodyNotice{this, "_nobodyNotice"};
  Part<TextElement> _limitText{this, "_limitText"};
  List<Ref<CommonRaidSupportParty>> _parties = List<Ref<CommonRaidSupportParty>>::Empty();  // the last is null
  int _markedIndex = 0, _chosenIndex = 0;
};

}  // namespace velden
