// A screen that shows an answer of the servers. Its content is hidden until the answer has come; without one the screen
// closes by itself.
#pragma once
#include "frame/popups/loading_holds.h"
#include "frame/screens/screen_controller.h"
#include "net/call.h"

namespace velden {

class AnswerScreen : public ScreenController {
 protected:
  template <class Output>
  TaskOf<CallOutcome<Output>> SendOrClose(Call<Output> call) {  // a failure has been shown to the player
    _safeAreaPanel->SetActive(false);
    LoadingHold loading;
    auto answered = co_await Send(call);
    answered ? _safeAreaPanel->SetActive(true) : gameObject().Destroy();
    co_return answered;
  }

 private:
  Part<GameObject> _safeAreaPanel{this, "_safeAreaPanel"};
};

}  // namespace velden
