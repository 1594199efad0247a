#include "frame/scenes/day_change.h"

#include "basics/utility.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/open_list.h"
#include "state/home/daily_local_save_data.h"

namespace velden {

static constinit Global<Started> dayChangePopup;

Started OpenDayChangePopup(FadeInOut_FADE_TIME fadeTime) {
  Started& shown = *dayChangePopup;
  if (!shown.IsOver()) return shown;
  auto toTitle = [fadeTime] {
    LoadScene(nullptr, SceneName::MaintenanceCheck, {.fadeTime = fadeTime});
    DailyLocalSaveData::Delete();
  };
  shown = OpenList::Instance()->StartTask(TellAndLeave("日付変更", "日付が変わりました。\nタイトルに戻ります。",
                                                       toTitle, {.okText = "タイトル", .isError = true}));
  return shown;
}

bool TellOfNewDay() {
  if (!Utility::HasNewDayBegun(SceneName::Home, SceneHistory::state->changedAt)) return false;
  OpenDayChangePopup(FadeInOut::FADE_TIME::SUPER_SHORT);
  return true;
}

}  // namespace velden
