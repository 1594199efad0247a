// A script's two kinds of waits. The player treats them differently from other tags.
#pragma once
#include "talk/player/talk_tag.h"

namespace velden {

struct TalkWaitArgs {
  static constexpr auto Form = "<wait, 0.2>";
  float WaitTime = 0;  // seconds, which auto mode doesn't shorten
};

class TalkTagWait : public TalkTag<TalkWaitArgs> {
 protected:
  void UpdateHolding() override;
  float _timer = 0;
};

// Replaces a touch in auto mode. It lets a voice finish, and then waits for less time than after a text without a
// voice.
class TalkTagAutoWait : public TalkTagWait {
  void UpdateHolding() override;
  void StopAuto() override;  // from now on the script waits for a touch
};

class TalkTagTouchWait : public BaseTalkTag {
  void Start() override { _view->SetArrowAnimParam("TouchWait", true); }
  void ReleaseScript() override;
};

}  // namespace velden
