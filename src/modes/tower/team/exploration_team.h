// The exploration team: the tags that the servers have chosen from the player's roster to climb the tower.
#pragma once
#include "frame/lists/vertical_view.h"
#include "frame/screens/controller.h"
#include "modes/tower/parts/team_cards.h"

namespace velden {

struct CommonTowerRegularTag;

class TowerTagVerticalViewController : public VerticalViewController<TowerTagControllData> {
 public:
  void SetInfoList(const List<TowerTagControllData>& infoList);  // from the top
  void SetScrollPosition(std::int32_t index) { ShowFromIndex(index); }

 private:
  void ComponentCheck(GameObject& cell) override;
};

class UICanvasTowerTagController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerTag";
  void Set();
  void Initialize() override;

 private:
  void SetValue();
  void GenerateTowerTagInfo();
  void SetupTowerText() const;
  Task OnClickedBuildupButton(Ref<CommonPartyTag> tag);
  void OnClickedHowToButton();

  Layout<TextElement> _tagNumText{this, "_tagNumText"};
  Layout<TeamBonus> _infoController{this, "_infoController"};
  Layout<TowerTagVerticalViewController> _tagListController{this, "_tagListController"};
  Layout<Button> _howToButton{this, "_howToButton"};
  Layout<GameObject> _blockRecomPowerLow{this, "_blockRecomPowerLow"},
      _blockRecomPowerHigh{this, "_blockRecomPowerHigh"};
  Layout<TextElement> _recomPowerText{this, "_recomPowerText"}, _floorNumText{this, "_floorNumText"};
  Layout<TextElement> _progressPerStepText{this, "_progressPerStepText"};
  List<TowerTagControllData> _towerTagInfoList = List<TowerTagControllData>::Empty();
};

}  // namespace velden
