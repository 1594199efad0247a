// More jobs that continue after the screen that started them has gone (basics/helper_behaviors.h).
#pragma once
#include "engine/objects/component.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

// Calls back in each frame for a number of seconds of real time.
class Utility_ContinueCallbackBehavior : public Component {
 public:
  void Run(String name, float delayTime, Action<> callback);
  void Update() override;

 private:
  float _timer = 0;
  bool _isRun = false;
  Action<> _callback;
};

// Calls back once every Hold has been released.
class Utility_HoldOnCallbackBehavior : public Component {
 public:
  VELDEN_ENUM_IN(State, NONE = -1, IDLE = 0, RUN = 1, FINISHED = 2, COUNT = 3)
  void Run(String name, Action<> callback);
  void AddCallback(Action<> callback) { _callback.Add(std::move(callback)); }
  void Hold(String holderName) { _holderList.push_back(std::move(holderName)); }
  void Release(const String& holderName);
  void Update() override;

 private:
  Event<> _callback;
  std::vector<String> _holderList;
  State _state = State::IDLE;
};

}  // namespace velden
