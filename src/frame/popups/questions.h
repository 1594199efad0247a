// Popups that a task waits for. They play their buttons' usual sounds, and are over once they have closed.
//
//   if (!co_await AskYesNo("確認", "売却してよろしいですか？")) co_return;
#pragma once
#include "engine/objects/task.h"
#include "frame/popups/popup.h"

namespace velden {

TaskOf<bool> AskYesNo(String title, String message, PopupOptions options = {},
                      std::int32_t yesSe = 1);  // SND_SYSTEM_KETTEI
// With a picture.
TaskOf<bool> AskAboutPicture(String title, String message, String bannerPath, PopupOptions options = {});
// One button, which plays the sound `closeSe`.
Task TellAndWait(String title, String message, std::int32_t closeSe, PopupOptions options = {.okText = "閉じる"});

}  // namespace velden
