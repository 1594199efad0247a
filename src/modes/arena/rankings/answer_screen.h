// A screen that shows what the servers answer. Its content is out of sight until then, and without an answer the whole
// screen goes again.
#pragma once
#include "frame/popups/loading_disp.h"
#include "frame/screens/controller.h"
#include "net/call.h"

namespace velden {

class AnswerScreen : public VeldenBaseController {
 protected:
  template <class Output>
  TaskOf<Answered<Output>> Ask(Call<Output> call) {  // without an answer, the player knows why
    _safeAreaPanel->SetActive(false);
    LoadingHold loading;
    auto answered = co_await Send(call);
    answered ? _safeAreaPanel->SetActive(true) : gameObject().Destroy();
    co_return answered;
  }

 private:
  Layout<GameObject> _safeAreaPanel{this, "_safeAreaPanel"};
};

}  // namespace velden
