#pragma once
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/fields.h"

namespace velden {

class TimelinePhase;
class RenderAtlas;

VELDEN_ENUM(BuildupType, LEVELUP, LIMIT_BREAK, TRUE_LIMIT_BREAK, POTENTIAL, TRUST, PROFICIENCY_LIMIT_BREAK)
VELDEN_ENUM(LevelUpMotion, NONE, NORMAL, SHAKE)

// Shows somebody growing.
class GrowingFigure : public Component {
 public:
  void Play(const Ref<Sprite>& sprite, LevelUpMotion motion);  // SHAKE adds a copy that grows and fades
  bool IsOver() const;                                         // also true if it has no timeline
  void Close();                                                // once it is over, or earlier

 private:
  Ptr<TimelinePhase> _phase;
  Part<RenderAtlas> _renderAtlas{this, "_renderAtlas"};
  Part<TimelinePhase> _phaseControllerSound{this, "_phaseControllerSound"};
};

}  // namespace velden
