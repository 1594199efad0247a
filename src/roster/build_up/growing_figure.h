#pragma once
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/fields.h"

namespace velden {

class PhaseController;
class RenderAtlas;

VELDEN_ENUM(BuildupType, LEVELUP, LIMIT_BREAK, TRUE_LIMIT_BREAK, POTENTIAL, TRUST, PROFICIENCY_LIMIT_BREAK)
VELDEN_ENUM(LevelUpMotion, NONE, NORMAL, SHAKE)

// Shows somebody growing.
class GrowingFigure : public Component {
 public:
  void Play(const Ref<Sprite>& sprite, LevelUpMotion motion);  // SHAKE moves the picture a second time
  bool IsOver() const;                                         // also where it has no timeline
  void Close();                                                // once it is over, or earlier

 private:
  Ptr<PhaseController> _phaseController;
  Layout<RenderAtlas> _renderAtlas{this, "_renderAtlas"};
  Layout<PhaseController> _phaseControllerSound{this, "_phaseControllerSound"};
};

}  // namespace velden
