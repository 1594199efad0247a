#include "frame/popups/questions.h"

#include <optional>

#include "sound/se.h"

namespace velden {
namespace {

using PopupAnswer = Ref<std::optional<bool>>;

Action<> AnsweringButton(const PopupAnswer& answer, bool isYes, std::int32_t se) {
  return [answer, isYes, se] {
    PlaySe(se);
    Popup::DestroyPopup([answer, isYes] { *answer = isYes; });
  };
}

// A popup that is taken away unanswered counts as no.
TaskOf<bool> AwaitedAnswer(PopupAnswer answer) {
  while (!answer->has_value() && Popup::IsOpenPopup()) co_await NextFrame();
  co_return answer->value_or(false);
}

}  // namespace

TaskOf<bool> AskYesNo(String title, String message, PopupOptions options) {
  auto answer = New<std::optional<bool>>();
  Popup::GeneratePopupYesNo(title, message, AnsweringButton(answer, /*isYes=*/true, Se::SND_SYSTEM_KETTEI),
                            AnsweringButton(answer, /*isYes=*/false, Se::SND_SYSTEM_CANCEL), options);
  co_return co_await AwaitedAnswer(answer);
}

Task TellAndWait(String title, String message, std::int32_t closeSe, PopupOptions options) {
  auto answer = New<std::optional<bool>>();
  Popup::GeneratePopupOk(title, message, AnsweringButton(answer, /*isYes=*/true, closeSe), options);
  co_await AwaitedAnswer(answer).IgnoringResult();
}

}  // namespace velden
