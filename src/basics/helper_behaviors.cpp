#include "basics/helper_behaviors.h"

#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "engine/web/http_request.h"

namespace velden {
namespace {

void NameAndKeep(const Component& job, const char* kind, const String& name) {
  job.gameObject().name = Format("{0}({1})", kind, name);
  job.gameObject().KeepAcrossScenes();
}

}  // namespace

void Utility_DelayedCall::Run(String name, float delayTime, Action<> callback) {
  NameAndKeep(*this, "DelayCallbackBehavior", name);
  _timer = delayTime;
  _callback = std::move(callback);
  _isRunning = true;
}

void Utility_DelayedCall::Update() {
  if (!_isRunning || (_timer -= World::Current().unscaledDeltaTime) > 0) return;
  _isRunning = false;
  gameObject().Destroy();
  if (_callback) _callback();
}

void RequestWithAdvertisingId::Send(Ref<HttpRequest> webRequest, String name) {
  _webRequest = std::move(webRequest);
  NameAndKeep(*this, "WaitSendWebRequest", name);
  StartTask(SendWithId());
}

Task RequestWithAdvertisingId::SendWithId() {
  constexpr double LongestWait = 10;
  struct Answer {
    String id = "";
    bool hasAnswered = false;
  };
  auto answer = New<Answer>();
  double end = World::Current().unscaledTime + LongestWait;
  if (!Platform::Current().RequestAdvertisingId([answer](const String& id) { *answer = {id, true}; }))
    answer->hasAnswered = true;
  while (!answer->hasAnswered && World::Current().unscaledTime <= end) co_await NextFrame();
  if (answer->hasAnswered) {
    _webRequest->SetHeader("IDFA", answer->id);
    _webRequest->timeLimit = 60;
    co_await _webRequest;
  }
  gameObject().Destroy();
}

}  // namespace velden
