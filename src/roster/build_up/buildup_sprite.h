#pragma once
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/fields.h"

namespace velden {

class PhaseController;
class RenderAtlas;

VELDEN_ENUM(BuildupBreedType, LEVELUP, LIMIT_BREAK, TRUE_LIMIT_BREAK, POTENTIAL, TRUST, PROFICIENCY_LIMIT_BREAK)
VELDEN_ENUM(BuildupLevelUpType, NONE, NORMAL, SHAKE)

// Shows a tavrin growing: SetType, SetSprite, Init; Close once it is over, or earlier.
class UIBuildupSpriteBaseController : public Component {
 public:
  void SetType(BuildupBreedType type, BuildupLevelUpType levelUpType);
  void SetSprite(const Ref<Sprite>& sprite);
  void SetSpriteFromType(const Ref<Sprite>& sprite);  // the second picture that some stagings move
  void Init();
  bool IsOver() const;  // also where it has no timeline
  void Close();

 private:
  Ptr<PhaseController> _phaseController;
  Layout<RenderAtlas> _renderAtlas{this, "_renderAtlas"};
  Layout<PhaseController> _phaseControllerSound{this, "_phaseControllerSound"};
  BuildupBreedType _type = BuildupBreedType::LEVELUP;
  BuildupLevelUpType _levelUpType = BuildupLevelUpType::NONE;
};

}  // namespace velden
