// Plays a monster's battle motions.
#pragma once
#include "engine/values/enums.h"
#include "models/timeline/motion_player.h"
#include "storage/assets/life_span.h"

namespace velden {

class MonsterBlinking;

class MonsterMotionPlayer : public MotionPlayer {
 public:
  VELDEN_ENUM_IN(MONSTER_MOTION_ID, WAIT, ATTACK, DAMAGE_S, DAMAGE_L, DIE, DEAD, REFRESH, WIN, ANOMALY_WAIT,
                 ANOMALY_PARALYSIS_START, ANOMALY_PARALYSIS_LOOP, ANOMALY_PARALYSIS_END, ANOMALY_SLEEP_START,
                 ANOMALY_SLEEP_LOOP, ANOMALY_SLEEP_END, WINCE_START, WINCE_LOOP, WINCE_END, ST_CHANGE_ON, ST_CHANGE_END,
                 ST_CHANGE_DIE, MAX)
  static constexpr float TimelineBaseFrameRate = 60, AttackEventFrame = 60;

  String monsterId = "";  // "0001"

  // Like RiderMotionPlayer::LoadMotions.
  Until LoadMotions(bool isOnPlayersSide, std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);
  Ptr<StagedAction> PlayMotion(MONSTER_MOTION_ID id, Action<> whenFinished = nullptr, bool isMute = false);
  // `stateIndex` is the state that the motion's state-change track leads to. The monster keeps it when it is hidden.
  Ptr<StagedAction> PlayMotion(MONSTER_MOTION_ID id, std::int32_t stateIndex, Action<> whenFinished);
  bool HasAttackLanded() const { return GetCurrentTime() > AttackEventFrame / TimelineBaseFrameRate; }
  void FirstFrame() override;

 private:
  Ptr<MonsterBlinking> blinking;
};

}  // namespace velden
