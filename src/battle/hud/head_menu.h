// The three buttons at the top of the battle: automatic play, speed and the menu, with a hint below them. Its template
// is UI/Battle/Prefab/HeadMenu.
#pragma once
#include "battle/hud/unscaled_animations.h"
#include "combat/core/flow_cues.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class RefusingButton : public Button {
 public:
  Event<> onRefused;  // touched while it can't be used
  void OnPointerClick(PointerEvent& eventData) override {
    Button::OnPointerClick(eventData);
    if (!IsInteractable()) onRefused.Invoke();
  }
};

class HeadMenu : public SteadyPaceComponent {
 public:
  void Init();  // in a tutorial battle it disables the menu button, and the others until the guides are over
  void ShowControls(const cue::Controls& controls);
  void Show();  // the back key then does what the menu button does
  void Hide() const;
  void Update() override;

 private:
  void ShowHint(const char* text);  // for a moment; null hides it
  void UpdateAutoButton(AUTO_TYPE type) const;
  void UpdateSpeedButton(SPEED_TYPE type) const;
  void OnMenuButtonClicked() const;

  Part<RefusingButton> _menuButton{this, "_menuBtn"}, _autoButton{this, "_autoBtn"}, _speedButton{this, "_speedBtn"};
  Part<AtlasImage> _autoTextImage{this, "_autoTextImage"}, _speedTextImage{this, "_speedTextImage"};
  Part<Animator> _autoAnimator{this, "_autoAnimator"};  // the light of automatic play
  Part<GameObject> _attackAutoMark{this, "_attackAutoObj"}, _skillAutoMark{this, "_skillAutoObj"};
  Part<GameObject> _manualMark{this, "_manualObj"}, _hint{this, "_hint"};
  Part<TextElement> _hintText{this, "_hint"};

  float _hintSeconds = 0;  // until the hint goes
};

}  // namespace velden
