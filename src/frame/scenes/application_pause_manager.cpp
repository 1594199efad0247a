#include "frame/scenes/application_pause_manager.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/scenes/day_change.h"
#include "frame/scenes/scene_opening.h"
#include "state/home/likes_of_today.h"

namespace velden {

VELDEN_COMPONENT(ApplicationPauseManager)

void ApplicationPauseManager::Paused(bool isPaused) { isPaused ? Leave() : Return(); }

void ApplicationPauseManager::Leave() {
  Log::Debug("アプリが一時停止しました。");
  _leftAt = DateTime::Now();
  _unlocking.Stop();
  _lock.Release();
  _lock = InputLock(InputLockReason::APP_PAUSE);
  Log::Debug("タッチ無効 ApplicationPauseManager");
}

void ApplicationPauseManager::Return() {
  Log::Debug("アプリが再開しました。");
  StartTask(TellOnNewDay(_leftAt));
  LikesOfToday::DeleteStrayCopy();
  _unlocking = StartTask(Utility::CallAfter(0.5f, Guard(this, [this] { _lock.Release(); })));
}

// If the app was left during a change of scene, the popup goes with the old scene, and is opened again in the new one.
Task ApplicationPauseManager::TellOnNewDay(DateTime leftAt) {
  while (Utility::HasNewDayBegun(World::Current().activeScene().name, leftAt))
    co_await OpenDayChangePopup(FadeInOut_FADE_TIME::SUPER_SHORT);
}

}  // namespace velden
