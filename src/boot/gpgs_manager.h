// The platform's game services: its sign-in and its achievements.
#pragma once
#include "engine/values/containers.h"
#include "frame/singleton.h"
#include "storage/local_records.h"

namespace velden {

class GPGSManager : public SingletonSceneComponent<GPGSManager> {
 public:
  Task ShowAchievementsUI();  // signs in where needed, and syncs first
  Task SyncAchievements();    // unlocks there what the game's servers list, tells them, and shows the achievements
  Array<String> SyncList = Array<String>::Empty();  // still to be unlocked

  void CallbackFunc(bool success) { _isProcEnd = true, _isProcSuccess = success; }
  class EndWaitFunc : public WaitCondition {  // until the platform has answered
   public:
    bool IsOver() override;
  };
  void Init() override;

 private:
  void Refuse(bool refusal);  // remembered: later starts don't try again
  bool _isProcEnd = false, _isProcSuccess = false;
  GPGSLocalData _gpgsLocalData;
};

}  // namespace velden
