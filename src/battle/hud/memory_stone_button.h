// The memory stone's button with its charge, and the window that explains the stone while the button is held.
#pragma once
#include "battle/hud/long_press_button.h"
#include "battle/hud/unscaled_animations.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

class BattleMemoryStone;

// Its template is UI/Battle/Prefab/BtnMemoryStone.
class MemoryStoneButton : public SteadyPaceComponent {
 public:
  static constexpr float SecondsBetweenTaps = 0.8f;  // in real time; an earlier second tap doesn't count

  void Init();
  void ShowStone(BattleMemoryStone* stone);
  void ToggleArmed();                // only if the stone is full
  void RaiseBy(float height) const;  // above its usual place, to make room below

 private:
  void ShowArming() const;

  Part<Animator> _useAnimator{this, "_UseAnimator"};
  Part<BattleLongPressButton> _stoneButton{this, "_StoneButton"};
  Part<Image> _gaugeImage{this, "_ImgGauge"};  // covers the part that isn't charged
  Part<GameObject> _fullGaugeInEffect{this, "_FullGaugeInEffect"};
  Part<GameObject> _fullGaugeLoopEffect{this, "_FullGaugeLoopEffect"}, _activationEffect{this, "_ActivateEffect"};
  Part<TextElement> _captionText{this, "_captionText"};
  BattleMemoryStone* _stone = nullptr;
  double _nextTapTime = 0;
  bool _isReadySoundDue = true;  // the sound of a full charge hasn't been played yet
};

// Its template is UI/Battle/Prefab/MemoryStoneInfoWindow.
class MemoryStoneDetail : public Component {
 public:
  void Open(const BattleMemoryStone& stone) const;
  void Close() const;

 private:
  Part<TextElement> _stoneNameText{this, "_stoneNameTxt"}, _stoneInfoText{this, "_stoneInfoText"};
};

}  // namespace velden
