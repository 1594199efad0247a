// Plays a rider's battle motions.
#pragma once
#include "engine/values/enums.h"
#include "models/timeline/motion_player.h"
#include "storage/assets/life_span.h"

namespace velden {

class RiderMotionPlayer : public MotionPlayer {
 public:
  VELDEN_ENUM_IN(RIDER_MOTION_ID, WAIT, COMMAND_WAIT, DIE, DAMAGE, ATTACK, ANOMALY_WAIT_START, ANOMALY_WAIT_LOOP,
                 ANOMALY_WAIT_END, ANOMALY_DAMAGE, ANOMALY_DIE, WIN, RIDE_START, RIDE_WAIT, MAX)

  // Starts at once, even on a model that is switched off. It is over when all motions have loaded or failed, or the
  // rider is gone. He plays his waiting motion as soon as it has loaded.
  Until LoadMotions(bool isOnPlayersSide, std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);
  Ptr<StagedAction> PlayMotion(RIDER_MOTION_ID id, Action<> whenFinished = nullptr, bool isMute = false);
  void FirstFrame() override;
};

}  // namespace velden
