// Follows one track of a model's timeline: what its clips say holds from their start until the next one begins.
#pragma once
#include "engine/motion/timeline_player.h"
#include "models/timeline/timeline_define.h"

namespace velden {

struct FollowedClip {
  VELDEN_ENUM_IN(State, NONE = -1, BEFORE_START, START, ONGOING, END, COUNT)
  double startTime = 0, endTime = 0;  // seconds
  State state = State::BEFORE_START;
};

VELDEN_ENUM(TrackUpdate, NORMAL, LATE, COUNT)

template <class T>
class TrackFollower : public Component {
 public:
  String TimelineName = TimelineDefine::MotionTimelineName;  // of the object with the timeline: this one, or its child

  virtual String FollowedTrackName() const = 0;
  virtual Ref<T> ReadClip(const TimelineClip& clip) const = 0;     // null: nothing to follow
  virtual void FollowClip(const T& data, double currentTime) = 0;  // each frame, with the last clip that began
  virtual TrackUpdate GetUpdateType() const { return TrackUpdate::NORMAL; }

  void FirstFrame() override {
    GameObject* object = gameObject().name == TimelineName ? &gameObject() : gameObject().Find(TimelineName.view());
    _timelinePlayer = object ? object->Get<TimelinePlayer>() : nullptr;
    if (!_timelinePlayer || !_timelinePlayer->asset()) return;
    for (const TimelineTrack& track : _timelinePlayer->asset()->tracks)
      if (track.name == FollowedTrackName())
        for (const TimelineClip& clip : track.clips) AddClip(clip);
  }
  void Update() override {
    if (GetUpdateType() == TrackUpdate::NORMAL) Follow();
  }
  void LateUpdate() override {
    if (GetUpdateType() == TrackUpdate::LATE) Follow();
  }

 private:
  void AddClip(const TimelineClip& clip) {
    Ref<T> data = ReadClip(clip);
    if (!data) return;
    data->startTime = _timelinePlayer->StartOf(clip);
    data->endTime = data->startTime + clip.duration;
    _clips.push_back(data);
  }

  void Follow() {
    using State = FollowedClip::State;
    if (!_timelinePlayer) return;
    double time = _timelinePlayer->time;
    for (auto& data : _clips) {
      if (time <= data->startTime) data->state = State::BEFORE_START;
      if (time < data->startTime) continue;
      data->state = data->state == State::BEFORE_START ? State::START : State::ONGOING;
      _currentClip = data;
    }
    if (_currentClip) FollowClip(*_currentClip, time);
  }

  Ptr<TimelinePlayer> _timelinePlayer;
  std::vector<Ref<T>> _clips;
  Ref<T> _currentClip;
};

}  // namespace velden
