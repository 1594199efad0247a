// A screen that shows an answer from the servers. Its content is hidden until the answer arrives. If the call fails,
// the screen closes by itself.
#pragma once
#include "frame/popups/loading_holds.h"
#include "frame/screens/screen_controller.h"
#include "net/call.h"

namespace velden {

class AnswerScreen : public ScreenController {
 protected:
  template <class Output>
  TaskOf<CallOutcome<Output>> SendOrClose(Call<Output> call) {  // the player has been told of a failure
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
