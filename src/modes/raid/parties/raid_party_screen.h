// The two parties that fight a guardian dragon: the player's own, and the one that supports it.
#pragma once
#include "frame/screens/screen_controller.h"
#include "modes/tower/parts/team_cards.h"

namespace velden {

class RaidPartyScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidParty";
  void ShowParties();

  void Initialize() override;

 private:
  void EditParty();
  Task ChangeSupportParty();
  Task OpenSupportParty();

  Part<TeamBonus> _teamBonus{this, "_infoController"};
  Part<RaidPartyPlate> _myParty{this, "_myPartyController"};
  Part<RaidPartyPlate> _supportParty{this, "_supportPartyController"};
  Part<Button> _raidPartyEditButton{this, "_raidPartyEditButton"};
  Part<Button> _supportPartyChangeButton{this, "_supportPartyChangeButton"};
  Part<Button> _howToButton{this, "_howToButton"};
};

}  // namespace velden
