// Asks for how many laps the current quest shall be repeated.
// TODO: the help page and the window. Until then every question is canceled.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class AutoLapModalController : public VeldenModalBaseController {
 public:
  void OnCancelButtonClickedBackKey() { CloseWithSound(); }
};

struct LapQuestion {
  String buttonLabel = "バトル開始";
  std::int32_t order = 300;  // of its canvas
  Action<> ok = {}, cancel = {}, closed = {};
  Action<Ptr<AutoLapModalController>> opened = {};
};

inline void AskForLaps(Ptr<Component>, const LapQuestion& question) { question.cancel(); }

}  // namespace velden
