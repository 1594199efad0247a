// What has become of calls that were sent together.
#pragma once
#include "engine/values/enums.h"

namespace velden {

// What follows an error: mostly what the player has chosen in its popup. None: it has gone unanswered, with its scene.
VELDEN_ENUM(AfterError, NONE, GIVE_UP, RETRY, GO_ON, TITLE,
            NEW_TERMS,       // the servers want the terms of service agreed to again
            TUTORIAL_BATTLE  // it was lost on the way, and begins anew
)

struct RunOutcome {
  bool isDone = false;        // no error has ended it; a call that was rejected with GO_ON has no answer
  bool leadsToTitle = false;  // the player has chosen so in the error's popup: this screen is over
  AfterError after = AfterError::NONE;
  std::int32_t errorCode = 0;  // of the call that has failed: the servers', or a ClientError
  operator bool() const { return isDone; }
};

}  // namespace velden
