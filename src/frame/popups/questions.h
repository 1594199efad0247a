// Popups in a line. Each has closed when its task goes on, and closes with its task.
//
//   if (!co_await AskYesNo("確認", "売却してよろしいですか？")) co_return;
//   Tell("確認", "IDをコピーしました。");
#pragma once
#include "frame/popups/popup.h"

namespace velden {

// False also where the scene has gone before an answer came. A task that outlives the scene, and does something after a
// no, must tell the two apart: co_await AnswerTo(Popup::YesNo(title, message)) == PopupAnswer::NO
TaskOf<bool> AskYesNo(String title, String message, PopupOptions options = {});
TaskOf<PopupAnswer> AnswerTo(Popup popup);

// After a report that failed, such as of "進行状況". What a no gives up can't be had again, so the back key doesn't say
// it.
TaskOf<PopupAnswer> AskToSendAgain(String report, String noText, String consequence = "");

// With a picture.
TaskOf<bool> AskWithPicture(String title, String message, String bannerPath, PopupOptions options = {});

// One button, which plays the sound `closeSe`.
Task TellAndWait(String title, String message, std::int32_t closeSe, PopupOptions options = {.okText = "閉じる"});
// Its button leads away, and it stays over the old scene until that has gone.
Task TellAndLeave(String title, String message, Action<> leave, PopupOptions options = {.okText = "タイトル"});
void Tell(String title, String message, PopupOptions options = {});  // nobody waits: its button closes it

}  // namespace velden
