// The two waits of a script, which the player treats apart from other tags.
#pragma once
#include "talk/player/talk_tag.h"

namespace velden {

struct TalkWaitArgs {
  static constexpr auto Form = "<wait, 0.2>";
  float WaitTime = 0;  // real seconds, in auto mode too
};

class TalkTagWait : public TalkTag<TalkWaitArgs> {
 protected:
  void UpdateHolding() override;
  float _timer = 0;
};

// In place of a touch: a voice is heard out, and needs less time after it than a text that has only been read.
class TalkTagAutoWait : public TalkTagWait {
  void UpdateHolding() override;
  void StopAuto() override;  // now a touch is waited for
};

class TalkTagTouchWait : public BaseTalkTag {
  void Start() override { _view->SetArrowAnimParam("TouchWait", true); }
  void ReleaseScript() override;
};

}  // namespace velden
