#include "basics/unused/callback_behaviors.h"

#include <algorithm>

#include "engine/objects/world.h"

namespace velden {

void Utility_ContinueCallbackBehavior::Run(String name, float delayTime, Action<> callback) {
  gameObject().name = Format("ContinueCallbackBehavior({0})", name);
  gameObject().KeepAcrossScenes();
  _timer = delayTime;
  _callback = std::move(callback);
  _isRun = true;
}

void Utility_ContinueCallbackBehavior::Update() {
  if (!_isRun) return;
  _timer -= World::Current().unscaledDeltaTime;
  if (_timer <= 0) {
    _isRun = false;
    gameObject().Destroy();
  }
  if (_callback) _callback();
}

void Utility_HoldOnCallbackBehavior::Run(String name, Action<> callback) {
  gameObject().name = Format("HoldOnCallbackBehavior({0})", name);
  gameObject().KeepAcrossScenes();
  _callback.Clear();
  if (callback) _callback.Add(std::move(callback));
  _state = State::RUN;
}

void Utility_HoldOnCallbackBehavior::Release(const String& holderName) {
  if (auto held = std::find(_holderList.begin(), _holderList.end(), holderName); held != _holderList.end())
    _holderList.erase(held);
  if (!_holderList.empty()) return;
  _callback.Invoke();
  _state = State::FINISHED;
}

void Utility_HoldOnCallbackBehavior::Update() {
  if (_state == State::FINISHED) gameObject().Destroy();
}

}  // namespace velden
