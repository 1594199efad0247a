#include "frame/scenes/day_change.h"

#include "basics/utility.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/open_list.h"
#include "state/home/likes_of_today.h"

namespace velden {

static constinit Global<StartedTask> dayChangePopup;

StartedTask OpenDayChangePopup(FadeInOut_FADE_TIME fadeTime) {
  StartedTask& shown = *dayChangePopup;
  if (!shown.IsOver()) return shown;
  auto toTitle = [fadeTime] {
    LoadScene(nullptr, SceneName::MaintenanceCheck, {.fadeTime = fadeTime});
    LikesOfToday::DeleteStrayCopy();
  };
  shown = OpenList::Instance()->StartTask(TellAndLeave("日付変更", "日付が変わりました。\nタイトルに戻ります。",
                                                       toTitle, {.okText = "タイトル", .isError = true}));
  return shown;
}

bool HasNewDayBegun() { return Utility::HasNewDayBegun(SceneName::Home, SceneHistory::state->changedAt); }

bool TellIfNewDay() {
  if (!HasNewDayBegun()) return false;
  OpenDayChangePopup(FadeInOut::FADE_TIME::SUPER_SHORT);
  return true;
}

}  // namespace velden
