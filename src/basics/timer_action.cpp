#include "basics/timer_action.h"

#include "engine/objects/world.h"

namespace velden {

void TimerAction::Init(const SetupParam& param) {
  invokeTime = param.invokeTime;
  isLoop = param.isLoop;
  action = param.action;
}

void TimerAction::UpdateTime() { Update(World::Current().deltaTime); }
void TimerAction::UpdateUnscaledTime() { Update(World::Current().unscaledDeltaTime); }

void TimerAction::SetTime(float settingTime) {
  time = settingTime;
  Update(0);
}

void TimerAction::Update(float addTime) {
  if (!action) return Log::Warning("アクションを設定してください");
  if (!isLoop && invokeCount >= 1) return;
  time += addTime;
  if (time < invokeTime) return;
  action();
  time = 0;
  ++invokeCount;
}

}  // namespace velden
