// What has become of calls that were sent together.
#pragma once

namespace velden {

struct RunOutcome {
  bool isDone = false;        // all were answered, and their answers applied
  bool leadsToTitle = false;  // the player has chosen so in the error's popup: this screen is over
  operator bool() const { return isDone; }
};

}  // namespace velden
