// The top menu of the scene "Buildup": nine entries, each of which opens its screen in the menu's place. To have an
// entry open at once, another scene names its page in the SceneOpening.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/input/long_press.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/screen_controller.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/build_up/growing_figure.h"

namespace velden {

class BuildupMenuScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupTop";
  bool IsReady = false;  // the menu is filled, and the entry that another scene has asked for is open

  void Setup() override;

 private:
  struct Entry {
    String path;
    String name;                     // for the message that it can't be loaded
    Action<GameObject&> start = {};  // called with the new screen
  };
  Task OpenRequestedEntry();
  Task OpenPage(SceneOpening opening);

  // Each ends when its screen is gone. `opening` has a page only if another scene has asked for the entry; it is empty
  // if the player pressed the entry's button.
  Task OpenBuildup(BuildupType type, SceneOpening opening);
  Task OpenObservation(SceneOpening opening);
  Task OpenTransfer(SceneOpening opening);
  Task OpenProficiency();
  Task OpenAccessories(SceneOpening opening);
  Task OpenPartySkills(SceneOpening opening);
  Task Open(Entry entry, SceneOpening opening);

  void BindButtons();
  void ShowLocks() const;
  Task ExplainLock(Ptr<Button> entry, String contentReleaseId);
  void ShowFavoriteTag();
  void UpdateObservationNewMark() const;
  void UpdatePartySkillNewMark() const;
  void StartTutorial() const;

  Part<Button> _levelBuildupButton{this, "_breedBuildupButton"};
  Part<Button> _trueLimitBreakButton{this, "_trueLimitBreakButton"};
  Part<Button> _riderPotentialButton{this, "_riderPotentialButton"};
  Part<Button> _trustBuildupButton{this, "_trustBuildupButton"};
  Part<Button> _observationButton{this, "_observationButton"};
  Part<Button> _tavrinTransferButton{this, "_tavrinTransferButton"};
  Part<Button> _tavrinProficiencyButton{this, "_tavrinProficiencyButton"};
  Part<Button> _accessoryButton{this, "_accessoryButton"}, _partySkillButton{this, "_partySkillButton"};
  Part<Button> _observationLockButton{this, "_observationLockButton"};
  Part<Button> _tavrinTransferLockButton{this, "_tavrinTransferLockButton"};
  Part<LongPressScroll> _longPressScroll{this, "_longPressScroll"};
  Part<AtlasImage> _riderImage{this, "_riderImage"}, _tavrinImage{this, "_tavrinImage"};
  LatestSprite _riderSprite, _tavrinSprite;
  Listening _onNotices;
};

}  // namespace velden
