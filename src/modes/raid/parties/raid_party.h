// The two parties that fight a guardian dragon: the player's own, and the one that supports it.
#pragma once
#include "frame/screens/controller.h"
#include "modes/tower/parts/team_cards.h"

namespace velden {

class UICanvasRaidPartyController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidParty";
  void ShowParties();

  void Initialize() override;

 private:
  void EditParty();
  Task ChangeSupportParty();
  Task OpenSupportParty();

  Layout<TeamBonus> _infoController{this, "_infoController"};
  Layout<RaidPartyPlate> _myPartyController{this, "_myPartyController"};
  Layout<RaidPartyPlate> _supportPartyController{this, "_supportPartyController"};
  Layout<Button> _raidPartyEditButton{this, "_raidPartyEditButton"};
  Layout<Button> _supportPartyChangeButton{this, "_supportPartyChangeButton"};
  Layout<Button> _howToButton{this, "_howToButton"};
};

}  // namespace velden
