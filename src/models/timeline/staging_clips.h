// Clips that act while a staged action plays: events, camera shakes and the action's own light.
//
//   "event": {}                                   calls the action that TimelinePhase::CallAtEvent set for its name
//   "impulse": {"impulseSourceName": "Shake"}     the ImpulseSource at that path below the player
//   "light": {"fType": "IN", "col": "#ffd0a0"}    IN takes over from the stage's light, OUT gives the scene back to it
//   "lightRotate": {"rotate": [150, 30, 0]}
#pragma once
#include "engine/motion/timeline.h"

namespace velden {

struct TimelineEventAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct TimelineImpulseAsset : ClipAsset {
  String impulseSourceName = "";
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct TimelineLightSettingAsset : ClipAsset {
  VELDEN_ENUM_IN(FADE_TYPE, IN, OUT)
  FADE_TYPE fadeType = FADE_TYPE::IN;
  Color color;
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct TimelineLightRotateSettingAsset : ClipAsset {
  Vector3 rotate;  // degrees
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

}  // namespace velden
