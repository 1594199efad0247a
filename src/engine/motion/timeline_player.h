// Plays a timeline: keeps its time, knows the objects of its tracks, and lets its clips act.
#pragma once
#include "engine/motion/timeline.h"

namespace velden {

// At its end: HOLD stays there and goes on playing, LOOP begins again, NONE stops.
VELDEN_ENUM(TimelineWrap, HOLD, LOOP, NONE)

// In a template: the path of a timeline, or the timeline itself.
struct TimelineSource {
  Ref<const TimelineAsset> asset;
};
bool ReadSetting(const Json& from, TimelineSource& to);

// Without a timeline it plays one of length 0. Tracks and clips passed to it must be those of asset().
class TimelinePlayer : public Component {
 public:
  TimelinePlayer();
  ~TimelinePlayer() override;

  Setting<TimelineWrap> wrap{this, "wrap", TimelineWrap::NONE};
  Setting<bool> playsWhenEnabled{this, "playsWhenEnabled", true};
  Setting<bool> isUnscaledTime{this, "isUnscaledTime", false};
  Setting<float> speed{this, "speed", 1};
  double time = 0;                  // seconds; may be set
  float blendIn = 0, blendOut = 0;  // seconds at the start and the end in which its poses blend with those below
  Event<> onStopped;
  Event<const String&> onSignal;  // called with the name of each "signal" clip as it passes

  const Ref<const TimelineAsset>& asset() const { return _timeline->asset; }
  void SetAsset(Ref<const TimelineAsset> next);  // drops bindings and other changes; if it is playing, it starts over
  double Duration() const { return asset() ? asset()->duration : 0; }

  void Play();                              // from `time`, or from the start if it has ended
  void Pause();                             // stays where it is, and keeps its poses
  void Stop();                              // back to the beginning
  void HoldNextFrame() { _isHeld = true; }  // goes on playing, but the next frame adds no time
  void Evaluate();                          // shows `time` now, playing or not
  bool IsPlaying() const { return _isPlaying; }
  int LoopCount() const { return _loops; }  // completed loops since it was last stopped

  void Bind(const TimelineTrack& track, Ptr<GameObject> object) { Bind(&track, std::move(object)); }
  void Bind(const TimelineClip& clip, Ptr<GameObject> object) { Bind(&clip, std::move(object)); }  // a shot's camera
  GameObject* BindingOf(const TimelineTrack& track) const { return BindingOf(&track, track.object); }
  GameObject* BindingOf(const TimelineClip& clip) const { return BindingOf(&clip, clip.object); }  // not its track's
  void Mute(const TimelineTrack& track, bool isMuted);
  bool IsMuted(const TimelineTrack& track) const;
  void MoveStart(const TimelineClip& clip, double start);
  double StartOf(const TimelineClip& clip) const;
  bool Covers(const TimelineClip& clip, double at) const;  // a clip that lasts to the timeline's end includes that end
  void SetCallback(const TimelineClip& clip, Action<> callback);  // for the clip's behaviour to call
  Action<> CallbackOf(const TimelineClip& clip) const;

  // A timeline with a controller has no clock of its own. Null: it has its own clock again.
  void SetController(Ptr<TimelinePlayer> controller) { _controller = std::move(controller); }
  void AdvanceTo(double next, float deltaTime);  // plays the clips that lie in the `deltaTime` before `next`

  void Enabled() override;
  void Disabled() override { Stop(); }
  void Animate() override;

 private:
  struct Change {  // what this player has changed about a track or a clip
    const void* subject;
    Ptr<GameObject> object;
    Action<> callback;
    double start = -1;
    bool isBound = false, isMuted = false;
  };
  struct Run;
  struct RunningClip;
  Change& FindOrAddChange(const void* subject);
  const Change* FindChange(const void* subject) const;
  void Bind(const void* subject, Ptr<GameObject> object);
  GameObject* BindingOf(const void* subject, const String& path) const;
  void BeginRun();
  void EndRun();
  void RestartClipsOf(const void* subject);
  void StartClip(RunningClip& running);
  static void StopClip(RunningClip& running);
  bool Pass(double from, double to, float deltaTime);
  void LeaveAll();
  void ShowAll();
  void WritePoses() const;

  Setting<TimelineSource> _timeline{this, "timeline"};
  std::vector<Change> _changes;
  Ref<Run> _run;  // from Play or Evaluate to Stop
  Ptr<TimelinePlayer> _controller;
  int _loops = 0;
  bool _isPlaying = false, _isHeld = false;
};

}  // namespace velden
