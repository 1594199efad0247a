// The three buttons at the top of the battle: automatic play, speed and the menu. Its template is
// UI/Battle/Prefab/HeadMenu.
#pragma once
#include "battle/hud/unscaled_time.h"
#include "combat/core/flow_cues.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class UIBattleHeadMenuController : public UIBattleUnscaledTimeBehaviour {
 public:
  void Init();  // in a tutorial battle its buttons can't be used
  void SetupDispMenu(const cue::Controls& controls);
  void SetAutoWaits(bool waits) const;  // automatic play takes over only after the choice that is open
  void Enable();                        // the back key then does what the menu button does
  void Disable() const;

 private:
  void UpdateAutoBotton(AUTO_TYPE type) const;
  void UpdateSpeedButton(SPEED_TYPE type) const;
  void OnMenuButtonClicked() const;

  Layout<Button> _menuBtn{this, "_menuBtn"}, _autoBtn{this, "_autoBtn"}, _speedBtn{this, "_speedBtn"};
  Layout<AtlasImage> _autoTextImage{this, "_autoTextImage"}, _speedTextImage{this, "_speedTextImage"};
  Layout<Animator> _autoAnimator{this, "_autoAnimator"};  // the light of automatic play
  Layout<GameObject> _attackAutoObj{this, "_attackAutoObj"}, _skillAutoObj{this, "_skillAutoObj"};
  Layout<GameObject> _manualObj{this, "_manualObj"}, _autoWaitsObj{this, "_autoWaitsObj"};
};

}  // namespace velden
