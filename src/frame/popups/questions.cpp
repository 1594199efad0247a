#include "frame/popups/questions.h"

#include "frame/input/input_locks.h"
#include "sound/se.h"

namespace velden {
namespace {

struct PopupAnswer {
  bool isGiven = false, isYes = false, hasClosed = false;
};

Action<> AnsweringButton(const Ref<PopupAnswer>& answer, bool isYes, std::int32_t se) {
  return [answer, isYes, se] {
    PlaySe(se);
    *answer = {.isGiven = true, .isYes = isYes};
    Popup::DestroyPopup([answer] { answer->hasClosed = true; });
  };
}

// A popup that is taken away unanswered counts as no.
TaskOf<bool> AwaitedAnswer(Ref<PopupAnswer> answer) {
  while (!answer->isGiven && Popup::IsOpenPopup()) co_await NextFrame();
  TouchBlock block;  // a closing popup lets touches through, which could change what was agreed to
  while (!answer->hasClosed && Popup::IsOpenPopup()) co_await NextFrame();
  co_return answer->isYes;
}

}  // namespace

TaskOf<bool> AskYesNo(String title, String message, PopupOptions options, std::int32_t yesSe) {
  auto answer = New<PopupAnswer>();
  Popup::GeneratePopupYesNo(title, message, AnsweringButton(answer, /*isYes=*/true, yesSe),
                            AnsweringButton(answer, /*isYes=*/false, Se::SND_SYSTEM_CANCEL), options);
  co_return co_await AwaitedAnswer(answer);
}

TaskOf<bool> AskAboutPicture(String title, String message, String bannerPath, PopupOptions options) {
  auto answer = New<PopupAnswer>();
  Popup::GeneratePopupContentRelease(title, message, bannerPath,
                                     AnsweringButton(answer, /*isYes=*/true, Se::SND_SYSTEM_KETTEI),
                                     AnsweringButton(answer, /*isYes=*/false, Se::SND_SYSTEM_CANCEL), options);
  co_return co_await AwaitedAnswer(answer);
}

Task TellAndWait(String title, String message, std::int32_t closeSe, PopupOptions options) {
  auto answer = New<PopupAnswer>();
  Popup::GeneratePopupOk(title, message, AnsweringButton(answer, /*isYes=*/true, closeSe), options);
  co_await AwaitedAnswer(answer).IgnoringResult();
}

}  // namespace velden
