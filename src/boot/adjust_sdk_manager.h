// Tells the attribution service how far the player comes and what he spends. Which event is which token is data.
#pragma once
#include "engine/objects/fields.h"
#include "frame/singleton.h"

namespace velden {

class AdjustSDKManager : public SingletonSceneComponent<AdjustSDKManager> {
 public:
  void SendAdjustEvent_ConsumePaidOrb(std::uint32_t amount);

  // Before the player is asked to be tracked, one story quest has to be cleared. This platform has nothing to ask.
  virtual bool IsTrackingTarget() const { return false; }
  String GetTrackingTargetQuestId() const { return _trackingTargetQuestId; }

  Setting<String> _consumePaidOrbToken{this, "_consumePaidOrbToken", ""};
  Setting<String> _trackingTargetQuestId{this, "_trackingTargetQuestId", ""};
};

}  // namespace velden
