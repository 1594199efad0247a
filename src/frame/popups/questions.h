// Popups in one line. The caller goes on when the popup has closed, and the popup closes if the calling task ends.
//
//   if (!co_await AskYesNo("確認", "売却してよろしいですか？")) co_return;
//   Tell("確認", "IDをコピーしました。");
#pragma once
#include "frame/popups/popup.h"

namespace velden {

// Also false if the scene ended before an answer. A task that outlives the scene, and does something after a no, must
// tell the two apart: co_await AnswerTo(Popup::YesNo(title, message)) == PopupAnswer::NO
TaskOf<bool> AskYesNo(String title, String message, PopupOptions options = {});
TaskOf<PopupAnswer> AnswerTo(Popup popup);

// For a report that failed, such as "進行状況". A no gives it up for good, so the back key doesn't count as one.
TaskOf<PopupAnswer> AskToSendAgain(String report, String noText, String consequence = "");

TaskOf<bool> AskWithPicture(String title, String message, String bannerPath, PopupOptions options = {});

// One button, which plays the sound `closeSe`.
Task TellAndWait(String title, String message, std::int32_t closeSe, PopupOptions options = {.okText = "閉じる"});
// Its button calls `leave`. The popup stays over the old scene until that is gone.
Task TellAndLeave(String title, String message, Action<> leave, PopupOptions options = {.okText = "タイトル"});
void Tell(String title, String message, PopupOptions options = {});  // nobody waits: its button closes it

}  // namespace velden
