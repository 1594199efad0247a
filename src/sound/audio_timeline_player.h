// Plays the sounds of the timeline on its object.
#pragma once
#include "engine/objects/component.h"

namespace velden {

enum class EnumSkillAttributeChange : std::int32_t;

class AudioTimelinePlayer : public Component {
 public:
  // TODO: list the timeline's sound clips, each armed unless muted; keep attribute and level.
  void Init(bool /*isMute*/, EnumSkillAttributeChange /*attr*/, std::int32_t /*lv*/) {}
  // TODO: load the attribute-change request tables of the monster, else of the rider.
  void LoadAttributeChangeAsset(Ptr<GameObject> /*riderObj*/, Ptr<GameObject> /*monsterObj*/) {}
  // TODO: arm again the clips that start after this time.
  void ResetPlayFlag(double /*currentTime*/) {}
};

}  // namespace velden
