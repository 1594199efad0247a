#include "frame/scenes/day_change.h"

#include "frame/popups/popup.h"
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

}  // namespace velden
