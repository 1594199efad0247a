// A screen that shows what the servers answer. Its content is out of sight until then, and without an answer the whole
// screen goes again.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

struct RequestTask;

class AnswerScreen : public VeldenBaseController {
 protected:
  TaskOf<bool> Ask(Ref<RequestTask> request);  // false: the screen is gone, and the player knows why

 private:
  Layout<GameObject> _safeAreaPanel{this, "_safeAreaPanel"};
};

}  // namespace velden
