// Sounds on a screen's timeline, played by the AudioRequest, else the AudioStreamRequest, on the timeline's object:
//
//   {"start": 0.5, "sound": [{"reqNo": 42}]}
#pragma once
#include "engine/motion/timeline_player.h"

namespace velden {

// A clip is heard once in each play of its timeline, when the timeline enters it.
struct ScreenSoundClip : ClipAsset {
  struct RequestedSound {
    std::int32_t soundNumber = -1;
    bool isMute = false;
  };
  std::vector<RequestedSound> sounds;

  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
  void Play(const GameObject& timelineObject) const;
};
bool ReadSetting(const Json& from, ScreenSoundClip& to);

// Beside a timeline whose time is set by hand, or that loops: its clips are heard by their times instead.
class TimelineSoundSettings : public Component {
 public:
  Setting<bool> hearsClipsByTime{this, "hearsClipsByTime", false};
};

// Plays the clips of such a timeline by their times. The clips add it by themselves.
class ScreenSoundClipPlayer : public Component {
 public:
  void AddClip(const TimelineTrack& track, const TimelineClip& clip);  // if it is there already, it can be heard again
  void Update() override;

 private:
  struct ClipInfo {
    const TimelineTrack* track;
    const TimelineClip* clip;
    bool isPlayed = false;
  };
  std::vector<ClipInfo> _clips;
  Ptr<TimelinePlayer> _timelinePlayer;
  Ref<const TimelineAsset> _timeline;  // holds the clips
  double _lastTime = 0;
};

// Keeps one timeline at the time of another.
class TimelineTimeFollower : public Component {
 public:
  OptionalPart<TimelinePlayer> leader{this, "leader"}, follower{this, "follower"};
  void LateUpdate() override;
};

}  // namespace velden
