// Plays a timeline: a staged piece that is known by its name and lasts a while.
#pragma once
#include "engine/assets/asset.h"
#include "engine/objects/fields.h"

namespace velden {

// Settings that hold for a while. Who follows the timeline reads them from the track of its name.
struct TimelineClip {
  double start = 0, duration = 0;
  Asset asset;
};
struct TimelineTrack {
  String name;
  std::vector<TimelineClip> clips;
};

// At its end: HOLD stays there and goes on playing, LOOP begins again, NONE stops.
VELDEN_ENUM(TimelineWrap, HOLD, LOOP, NONE)

class TimelinePlayer : public Component {
 public:
  Setting<String> timeline{this, "timeline"};
  Setting<float> duration{this, "duration", 0};  // seconds
  Setting<TimelineWrap> wrap{this, "wrap", TimelineWrap::NONE};
  Setting<bool> playsWhenEnabled{this, "playsWhenEnabled", true};
  Setting<bool> isUnscaledTime{this, "isUnscaledTime", false};
  double time = 0;
  Event<> onStopped;
  // Names that the timeline calls out in passing.
  struct Signal {
    double time;
    String name;
  };
  std::vector<Signal> signals;
  Event<const String&> onSignal;
  std::vector<TimelineTrack> tracks;

  void Play();   // from `time` on; from the beginning where it has ended
  void Pause();  // stays where it is
  void Stop();   // back to the beginning
  bool IsPlaying() const { return _isPlaying; }

  // The names of all that were asked to play, in order: nothing of a timeline is to be seen yet.
  static const List<String>& Asked();

  void Enabled() override;
  void Disabled() override { Stop(); }
  void Animate() override;

 private:
  void CallSignals(double from, double to) const;
  bool _isPlaying = false;
  bool _isFresh = false;  // a signal at the very time where it begins is still to be called
};

}  // namespace velden
