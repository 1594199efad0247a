#include "frame/scenes/day_change.h"

#include "basics/utility.h"
#include "frame/popups/questions.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/open_list.h"
#include "state/home/daily_local_save_data.h"

namespace velden {

static constinit Global<Started> dayChangePopup;

Started OpenDayChangePopup(Action<> toTitle) {
  Started& shown = *dayChangePopup;
  if (shown.IsOver())
    shown =
        OpenList::Instance()->StartTask(TellAndLeave("日付変更", "日付が変わりました。\nタイトルにもどります。",
                                                     std::move(toTitle), {.okText = "タイトル", .isErrorPop = true}));
  return shown;
}

bool TellOfNewDay() {
  if (!Utility::CheckDateChange(SceneName::Home, ExSceneManager::state->_beforeTime)) return false;
  OpenDayChangePopup([] {
    LoadScene(nullptr, SceneName::MaintenanceCheck);
    DailyLocalSaveData::Delete();
  });
  return true;
}

}  // namespace velden
