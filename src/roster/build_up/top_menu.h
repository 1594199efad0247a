// The top menu of the scene "Buildup": nine entries, each of which opens its screen in the menu's place. Another scene
// asks for one at once with the page of its SceneOpening.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/input/long_press.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/controller.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/build_up/growing_figure.h"

namespace velden {

class BuildupTopController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupTop";
  bool IsSetup = false;  // also the entry that was asked for is open

  void Setup() override;

 private:
  struct Entry {
    String path;
    String name;                     // told where it can't be loaded
    Action<GameObject&> start = {};  // gets the screen as soon as it is made
  };
  Task OpenRequestedEntry();
  Task OpenPage(SceneOpening opening);

  // Each ends when its screen has gone. Without a page, its button was pressed; else another scene has asked for it.
  Task OpenBuildup(BuildupType type, SceneOpening asked);
  Task OpenObservation(SceneOpening asked);
  Task OpenTransfer(SceneOpening asked);
  Task OpenProficiency();
  Task OpenAccessories(SceneOpening asked);
  Task OpenPartySkills(SceneOpening asked);
  Task Open(Entry entry, SceneOpening asked);

  void BindButtons();
  void ShowLocks() const;
  Task ExplainLock(Ptr<Button> entry, String contentReleaseId);
  void ShowFavoriteTag();
  void UpdateObservationNewMark() const;
  void UpdatePartySkillNewMark() const;
  void StartTutorial() const;

  Layout<Button> _levelBuildupButton{this, "_levelBuildupButton"};
  Layout<Button> _trueLimitBreakButton{this, "_trueLimitBreakButton"};
  Layout<Button> _riderPotentialButton{this, "_riderPotentialButton"};
  Layout<Button> _trustBuildupButton{this, "_trustBuildupButton"};
  Layout<Button> _observationButton{this, "_observationButton"};
  Layout<Button> _tavrinTransferButton{this, "_tavrinTransferButton"};
  Layout<Button> _tavrinProficiencyButton{this, "_tavrinProficiencyButton"};
  Layout<Button> _accessoryButton{this, "_accessoryButton"}, _partySkillButton{this, "_partySkillButton"};
  Layout<Button> _observationLockButton{this, "_observationLockButton"};
  Layout<Button> _tavrinTransferLockButton{this, "_tavrinTransferLockButton"};
  Layout<LongPressScroll> _longPressScroll{this, "_longPressScroll"};
  Layout<AtlasImage> _riderImage{this, "_riderImage"}, _tavrinImage{this, "_tavrinImage"};
  LatestSprite _riderSprite, _tavrinSprite;
};

}  // namespace velden
