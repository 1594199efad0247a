// The arena's sounds and jingles. Animations ask for them by their events: "SCORE_ACHIEVEMENT", "RESULT_LEAGUE".
#pragma once
#include "engine/motion/animator.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"

namespace velden {

class ArenaSounds : public Component {
 public:
  Task Load();
  // Plays what the animation's events ask for. `isHeard` may leave some of them out.
  void Follow(Ptr<Animator> animator, Func<bool, const String&> isHeard = {});

 private:
  void Request(const String& event) const;
  Part<SoundPlayer> _effects{this, "_effects"};
  Part<StreamPlayer> _jingles{this, "_jingles"};
};

}  // namespace velden
