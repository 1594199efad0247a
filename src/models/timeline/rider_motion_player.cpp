#include "models/timeline/rider_motion_player.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "models/assembly/rider_traits.h"
#include "models/character/rider_weapons.h"
#include "models/motion_paths.h"

namespace velden {

VELDEN_COMPONENT(RiderMotionPlayer)

void RiderMotionPlayer::FirstFrame() {
  _blenders.emplace_back(MotionBlendFile::PathForWeaponOf(&gameObject()));
  _blenders.emplace_back(MotionBlendFile::PathForRider(&gameObject()));
}

Until RiderMotionPlayer::LoadMotions(bool isOnPlayersSide, std::uint64_t lifeSpan) {
  using Common::MotionPaths;
  _isOnPlayersSide = isOnPlayersSide;
  auto* weapons = gameObject().GetOrAdd<RiderWeapons>();
  auto* rider = gameObject().GetOrAdd<RiderTraits>();
  std::vector<String> paths{MotionPaths::BattleWaitPath(weapons),
                            MotionPaths::CommandWaitPath(weapons),
                            MotionPaths::RiderDeadPath,
                            MotionPaths::DamagePath(rider, weapons->weaponType),
                            MotionPaths::AttackPath(weapons),
                            MotionPaths::AnomalyWaitStartPath,
                            MotionPaths::AnomalyWaitLoopPath,
                            MotionPaths::AnomalyEndPath(weapons->weaponType),
                            MotionPaths::AnomalyDamagePath,
                            MotionPaths::AnomalyDiePath,
                            MotionPaths::WinPath(rider->RiderGender, rider->RiderPersonality),
                            MotionPaths::RideStartPath(rider->RiderHeightType),
                            MotionPaths::RideLoopPath(rider->RiderHeightType)};
  auto onArrival = [this, paths](std::int32_t index, bool isThere) {
    auto id = static_cast<RIDER_MOTION_ID>(index);
    if (!isThere)
      Log::Error(
          Format("モーションが見つかりませんでした。モーションタイプ = {0}, Path = {1}", NameOf(id), paths[index]));
    if (id != RIDER_MOTION_ID::WAIT) return;
    PlayMotion(id);
    DrawStartTime();
  };
  return LoadTimelines(paths, lifeSpan, onArrival);
}

Ptr<StagedAction> RiderMotionPlayer::PlayMotion(RIDER_MOTION_ID id, Action<> whenFinished, bool isMute) {
  using enum RIDER_MOTION_ID;
  bool isLoop = id == WAIT || id == COMMAND_WAIT || id == ANOMALY_WAIT_LOOP || id == RIDE_WAIT;
  CreateTimeline(static_cast<std::int32_t>(id), isLoop, isMute, std::move(whenFinished));
  return CurrentTimeline();
}

}  // namespace velden
