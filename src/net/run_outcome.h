// What became of calls that were sent together.
#pragma once
#include "engine/values/enums.h"

namespace velden {

// What follows an error, mostly the player's choice in its popup. NONE: its scene ended before he chose.
VELDEN_ENUM(AfterError, NONE, GIVE_UP, RETRY, GO_ON, TITLE,
            NEW_TERMS,       // the servers want the terms of service agreed to again
            TUTORIAL_BATTLE  // it was interrupted, and begins anew
)

struct RunOutcome {
  bool isDone = false;        // no error has ended it; a call that was rejected with GO_ON has no answer
  bool leadsToTitle = false;  // the player has chosen so in the error's popup: this screen is over
  AfterError after = AfterError::NONE;
  std::int32_t errorCode = 0;  // of the call that has failed: the servers', or a ClientError
  operator bool() const { return isDone; }
};

}  // namespace velden
