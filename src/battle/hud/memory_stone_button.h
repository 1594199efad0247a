// The memory stone's button with its charge, and the window that explains the stone while the button is held.
#pragma once
#include "battle/hud/long_press_button.h"
#include "battle/hud/unscaled_animations.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

class BattleMemoryStone;

// Its template is UI/Battle/Prefab/BtnMemoryStone.
class MemoryStoneButton : public UnscaledAnimations {
 public:
  static constexpr float SecondsBetweenTaps = 0.8f;  // seconds of real time in which no second tap counts

  void Init();
  void ShowStone(BattleMemoryStone* stone);
  void ToggleArmed();                // only a full stone is armed
  void SetLift(float height) const;  // above its place, to make room below

 private:
  void ShowArming() const;

  Layout<Animator> _UseAnimator{this, "_UseAnimator"};
  Layout<BattleLongPressButton> _StoneButton{this, "_StoneButton"};
  Layout<Image> _ImgGauge{this, "_ImgGauge"};  // covers what is not charged
  Layout<GameObject> _FullGaugeInEffect{this, "_FullGaugeInEffect"};
  Layout<GameObject> _FullGaugeLoopEffect{this, "_FullGaugeLoopEffect"}, _ActivateEffect{this, "_ActivateEffect"};
  Layout<TextElement> _captionText{this, "_captionText"};
  BattleMemoryStone* _stone = nullptr;
  double _nextTapTime = 0;
  bool _isReadySoundDue = true;  // the sound of a full charge is yet to be played
};

// Its template is UI/Battle/Prefab/MemoryStoneInfoWindow.
class MemoryStoneDetail : public Component {
 public:
  void Open(const BattleMemoryStone& stone) const;
  void Close() const;

 private:
  Layout<TextElement> _stoneNameTxt{this, "_stoneNameTxt"}, _stoneInfoText{this, "_stoneInfoText"};
};

}  // namespace velden
