#include "frame/scenes/day_change.h"

#include "frame/helpers/utility.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "home/friends/daily_local_save_data.h"
#include "sound/se.h"

namespace velden {

void OpenDayChangePopup(Action<> toTitle) {
  Popup::GeneratePopupOk("日付変更", "日付が変わりました。\nタイトルにもどります。",
                         [toTitle] {
                           PlaySe(Se::SND_SYSTEM_KETTEI);
                           toTitle();
                         },
                         {.okText = "タイトル", .isErrorPop = true});
}

bool TellOfNewDay() {
  if (!Utility::CheckDateChange("Home", ExSceneManager::state->_beforeTime)) return false;
  OpenDayChangePopup([] {
    LoadScene(nullptr, "MaintenanceCheck");
    DailyLocalSaveData::Delete();
  });
  return true;
}

}  // namespace velden
