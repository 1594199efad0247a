#include "models/timeline/rider_timeline_controller.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "models/assembly/rider_model_setting_controller.h"
#include "models/character/rider_weapon_manager.h"
#include "models/motion_define.h"

namespace velden {

VELDEN_COMPONENT(RiderTimelineController)

void RiderTimelineController::FirstFrame() {
  _motionBlendList.emplace_back(MotionBlendFileHandle::CreateRiderWeaponFilePathFromRiderObj(&gameObject()));
  _motionBlendList.emplace_back(MotionBlendFileHandle::CreateRiderCommonFilePathFromRiderObj(&gameObject()));
}

Until RiderTimelineController::LoadTimelineAsset(bool isPlayer, std::uint64_t resLifeSpanFlag) {
  using Common::MotionDefine;
  _IsPlayer = isPlayer;
  auto* weapons = gameObject().GetOrAdd<RiderWeaponManager>();
  auto* rider = gameObject().GetOrAdd<RiderModelSettingController>();
  std::vector<String> paths{MotionDefine::GetBattleWaitMotionId(weapons),
                            MotionDefine::GetCommandWaitMotionId(weapons),
                            MotionDefine::RIDER_DEAD_MOTION_ID,
                            MotionDefine::GetDamageMotionId(rider, weapons->weaponType),
                            MotionDefine::GetAttackMotionId(weapons),
                            MotionDefine::ANOMALY_WAIT_START_MOTION_ID,
                            MotionDefine::ANOMALY_WAIT_LOOP_MOTION_ID,
                            MotionDefine::GetBattleAnomalyEndMotionId(weapons->weaponType),
                            MotionDefine::ANOMALY_DAMAGE_MOTION_ID,
                            MotionDefine::ANOMALY_DIE_MOTION_ID,
                            MotionDefine::GetRiderWinMotion(rider->RiderGender, rider->RiderPersonality),
                            MotionDefine::GetRiderRideStartMotionId(rider->RiderHeightType),
                            MotionDefine::GetRiderRideLoopMotionId(rider->RiderHeightType)};
  auto onArrival = [this, paths](std::int32_t index, bool isThere) {
    auto id = static_cast<RIDER_MOTION_ID>(index);
    if (!isThere)
      Log::Error(
          Format("モーションが見つかりませんでした。モーションタイプ = {0}, Path = {1}", NameOf(id), paths[index]));
    if (id != RIDER_MOTION_ID::WAIT) return;
    SetMotion(id);
    DrawStartTime();
  };
  return LoadTimelines(paths, resLifeSpanFlag, onArrival);
}

Ptr<TimelineCreateInfo> RiderTimelineController::SetMotion(RIDER_MOTION_ID id, Action<> finishAction, bool isMute) {
  using enum RIDER_MOTION_ID;
  bool isLoop = id == WAIT || id == COMMAND_WAIT || id == ANOMALY_WAIT_LOOP || id == RIDE_WAIT;
  CreateTimeline(static_cast<std::int32_t>(id), isLoop, isMute, std::move(finishAction));
  return CurrentTimeline();
}

}  // namespace velden
