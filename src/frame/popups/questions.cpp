#include "frame/popups/questions.h"

#include "frame/input/input_locks.h"
#include "sound/se.h"

namespace velden {

TaskOf<PopupAnswer> AnswerTo(Popup popup) {
  PopupAnswer answer = co_await popup.Answer();
  TouchBlock block;  // a closing popup lets touches through, which could change what was agreed to
  co_await popup.CloseAndWait();
  co_return answer;
}

TaskOf<bool> AskYesNo(String title, String message, PopupOptions options) {
  co_return co_await AnswerTo(Popup::YesNo(title, message, options)) == PopupAnswer::YES;
}

TaskOf<PopupAnswer> AskToSendAgain(String report, String noText, String consequence) {
  return AnswerTo(
      Popup::YesNo("確認", report + "を記録できませんでした。\nもう一度送信しますか？" + consequence,
                   {.yesText = "リトライ", .noText = noText, .onBackKey = [] { PlaySe(Se::SND_SYSTEM_NG); }}));
}

TaskOf<bool> AskWithPicture(String title, String message, String bannerPath, PopupOptions options) {
  auto popup = Popup::WithPicture(title, message, bannerPath, /*asksYesNo=*/true, options);
  co_return co_await AnswerTo(std::move(popup)) == PopupAnswer::YES;
}

Task TellAndWait(String title, String message, std::int32_t closeSe, PopupOptions options) {
  options.yesSe = closeSe;
  co_await AnswerTo(Popup::Ok(title, message, options)).IgnoringResult();
}

Task TellAndLeave(String title, String message, Action<> leave, PopupOptions options) {
  Popup popup = Popup::Ok(title, message, options);
  while (co_await popup.Answer() == PopupAnswer::YES) leave();
}

void Tell(String title, String message, PopupOptions options) {
  Popup::Ok(title, message, options).CloseWhenAnswered();
}

}  // namespace velden
