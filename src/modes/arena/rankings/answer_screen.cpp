#include "modes/arena/rankings/answer_screen.h"

#include "frame/popups/loading_disp.h"
#include "net/web_request_manager.h"

namespace velden {

TaskOf<bool> AnswerScreen::Ask(Ref<RequestTask> request) {
  _safeAreaPanel->SetActive(false);
  LoadingHold loading;
  bool isAnswered = co_await WebRequestManager::OrderExecute(this, {request});
  isAnswered ? _safeAreaPanel->SetActive(true) : gameObject().Destroy();
  co_return isAnswered;
}

}  // namespace velden
