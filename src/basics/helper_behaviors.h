// Small jobs that continue after the screen that started them has gone. Each lives on its own object, and destroys it
// at the end:
//
//   World::Current().Create<Utility::DelayedCall>("")->Run("greeting", 2, [] { ... });
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

class HttpRequest;

class Utility_DelayedCall : public Component {
 public:
  void Run(String name, float delayTime, Action<> callback);  // seconds of real time
  void Update() override;

 private:
  float _timer = 0;
  bool _isRunning = false;
  Action<> _callback;
};

// Sends a request once the device has told its advertising id, or without one if it has none. If the id doesn't come
// within ten seconds, the request is dropped.
class RequestWithAdvertisingId : public Component {
 public:
  void Send(Ref<HttpRequest> webRequest, String name);

 private:
  Task SendWithId();
  Ref<HttpRequest> _webRequest;
};

}  // namespace velden
