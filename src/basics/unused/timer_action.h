// Calls an action after a while, once or again and again. Its owner updates it each frame.
#pragma once
#include <cstdint>

#include "engine/values/callback.h"

namespace velden {

struct TimerAction_SetupParam {
  bool isLoop = false;
  Action<> action;
  float invokeTime = 0;  // seconds
};

class TimerAction {
 public:
  using SetupParam = TimerAction_SetupParam;
  void Init(const SetupParam& param);
  void UpdateTime();          // by game time
  void UpdateUnscaledTime();  // by real time
  void SetTime(float settingTime);

  float time = 0;  // since the last call; any excess over `invokeTime` is dropped
  std::int32_t invokeCount = 0;
  bool isLoop = false;
  Action<> action;
  float invokeTime = 0;

 private:
  void Update(float addTime);
};

}  // namespace velden
