#include "frame/platform/in_app_review.h"

#include "basics/scene_names.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "frame/scenes/fade.h"

namespace velden {

VELDEN_COMPONENT(InAppReview)

namespace {

struct ReviewAnswer {
  bool hasCome = false;
  String error;  // null: none
};

Action<const String&> StoreIn(Ref<ReviewAnswer> answer) {
  *answer = {};
  return [answer](const String& error) { *answer = {true, error}; };
}

}  // namespace

void InAppReview::FirstFrame() {
  IsFinished = false;
  _review = StartTask(Review());
}

Task InAppReview::Review() {
  while (World::Current().activeScene().name != SceneName::Home) co_await NextFrame();
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();

  StoreReview& store = Platform::Current().storeReview;
  auto answer = New<ReviewAnswer>();
  store.RequestFlow(StoreIn(answer));
  while (!answer->hasCome) co_await NextFrame();
  if (!answer->error.IsNull()) {
    Log::Error("InAppReview(requestFlowOperation.Error) : " + answer->error);
    co_return;
  }
  store.LaunchFlow(StoreIn(answer));
  while (!answer->hasCome) co_await NextFrame();
  if (!answer->error.IsNull()) {
    Log::Error("InAppReview(launchFlowOperation.Error) : " + answer->error);
    co_return;
  }
  IsFinished = true;
  gameObject().Destroy();
}

void InAppReview::Finish(bool destroysObject) {
  _review.Stop();
  IsFinished = true;
  if (destroysObject) gameObject().Destroy();
}

}  // namespace velden
