// What the handlers of effects have to show.
#pragma once

namespace velden {

class BaseBattleUnit;

namespace cue {

// A broken rock stands again: its motion becomes WAIT.
struct RockRestored {
  const BaseBattleUnit* unit;
};

}  // namespace cue
}  // namespace velden
