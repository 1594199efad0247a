// The face of a rider who talks at home or in his profile: eyes, mouth and parts as the talk tables give them.
#pragma once
#include <vector>

#include "engine/objects/game_object.h"

namespace velden {

class RiderFace;
class ModelStates;

// Without a model it does nothing.
class RiderTalkFace {
 public:
  RiderTalkFace() = default;
  explicit RiderTalkFace(GameObject& rider);

  // `face` is a row of MasterRiderTalkMotion or MasterRiderTalkInitFace; null changes nothing.
  template <class Row>
  void SetFace(const Ref<Row>& face) const {
    if (face) SetFace(face->MotionEye, face->MotionParts, face->MotionMouth, face->MotionEyeDirection);
  }
  void SetLipSyncing(bool movesLips) const;

 private:
  void SetFace(std::uint32_t eye, const String& modelStateId, std::uint32_t mouth, std::uint32_t eyeDirection) const;

  std::vector<Ptr<RiderFace>> _faces;
  Ptr<ModelStates> _states;
};

}  // namespace velden
