// The arena's sounds and jingles. Animations ask for them by their events: "SCORE_ACHIEVEMENT", "RESULT_LEAGUE".
#pragma once
#include "engine/motion/animator.h"
#include "sound/players/audio_request.h"
#include "sound/players/audio_stream_request.h"

namespace velden {

class ArenaSounds : public Component {
 public:
  Task Load();
  // Plays what the animation's events ask for. `isHeard` may leave some of them out.
  void Follow(Ptr<Animator> animator, Func<bool, const String&> isHeard = {});

 private:
  void Request(const String& event) const;
  Part<AudioRequest> _effects{this, "_effects"};
  Part<AudioStreamRequest> _jingles{this, "_jingles"};
};

}  // namespace velden
