// The exploration team: the tags that the servers have chosen from the player's roster to climb the tower.
#pragma once
#include "frame/lists/vertical_list.h"
#include "frame/screens/screen_controller.h"
#include "modes/tower/parts/team_cards.h"

namespace velden {

class ExplorationTeamList : public VerticalListOf<TeamTag> {
 public:
  using VerticalList::ShowFromIndex;

 private:
  void PrepareCell(GameObject& cell) override;
};

class ExplorationTeamScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerTag";
  void Open(const String& raisedRiderId = "");  // the player comes back from raising him, and sees him at once
  void Initialize() override;

 private:
  void ShowTeam();
  void ListTeam();
  void ShowFloor() const;
  Task OnClickedBuildupButton(Ref<CommonPartyTag> tag);
  void OnClickedHowToButton();

  Part<TextElement> _tagNumText{this, "_tagNumText"}, _specialTagNumText{this, "_specialTagNumText"};
  Part<TeamBonus> _teamBonus{this, "_infoController"};
  Part<ExplorationTeamList> _tagList{this, "_tagListController"};
  Part<Button> _howToButton{this, "_howToButton"};
  Part<GameObject> _lowPowerNote{this, "_blockRecommendedPowerLow"}, _highPowerNote{this, "_blockRecommendedPowerHigh"};
  Part<TextElement> _recommendedPowerText{this, "_recommendedPowerText"}, _floorNumText{this, "_floorNumText"};
  Part<TextElement> _progressPerStepText{this, "_progressPerStepText"};
  List<TeamTag> _tags = List<TeamTag>::Empty();
};

}  // namespace velden
