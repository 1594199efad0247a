// A unit's face with its marks, and the icon that counts down to a blast.
#pragma once
#include "battle/hud/unscaled_animations.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class BaseBattleUnit;

// Its template is UI/Battle/Prefab/UnitFace, of any size. An enemy has its letter in a corner.
class UnitFace : public Component {
 public:
  static String FacePathOf(const BaseBattleUnit& unit);
  void ShowWithMarks(const BaseBattleUnit& unit);  // marks it if it is down, stopped or in its changed form
  void ShowFace(const BaseBattleUnit& unit);       // without marks

 private:
  Part<AtlasImage> _plate{this, "_plate"}, _faceImage{this, "_faceImage"}, _enemyNumImage{this, "enemyNumImage"};
  Part<GameObject> _stopImage{this, "stopImage"}, _bossStopImage{this, "bossStopImage"};
  Part<GameObject> _downImage{this, "downImage"}, _stateChangeIcon{this, "stateChangeIcon"};
  const BaseBattleUnit* _unit = nullptr;
  LatestSprite _face;
};

// It beats faster when fewer turns are left.
class BlastCountdown : public SteadyPaceComponent {
 public:
  void ShowTurnsLeft(int turns);
  void Created() override;

 private:
  Part<TextElement> _numText{this, "_numText"};
};

}  // namespace velden
