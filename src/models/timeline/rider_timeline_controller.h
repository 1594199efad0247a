// Plays a rider's battle motions.
#pragma once
#include "engine/values/enums.h"
#include "models/timeline/timeline_controller_base.h"

namespace velden {

VELDEN_ENUM(RiderTimelineController_RIDER_MOTION_ID, WAIT, COMMNAD_WAIT, DIE, DAMAGE, ATTACK, ANOMARY_WAIT_START,
            ANOMARY_WAIT_LOOP, ANOMARY_WAIT_END, ANOMARY_DAMAGE, ANOMARY_DIE, WIN, RIDE_START, RIDE_WAIT, MAX)

class RiderTimelineController : public TimelineControllerBase {
 public:
  using RIDER_MOTION_ID = RiderTimelineController_RIDER_MOTION_ID;

  // The rider waits as soon as that motion is there. The callback comes when all have come or failed.
  void LoadTimelineAsset(bool isPlayer, Action<> loadFinishCallback, std::uint64_t resLifeSpanFlag = 1);
  Ptr<TimelineCreateInfo> SetMotion(RIDER_MOTION_ID id, Action<> finishAction = nullptr, bool isMute = false);
  void FirstFrame() override;
};

}  // namespace velden
