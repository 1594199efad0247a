// Follows the timeline on its object, and tells how far it has played; rewinds it, holds it, and binds its tracks by
// name.
#pragma once
#include <optional>

#include "engine/objects/component.h"
#include "engine/values/callback.h"

namespace velden {

class AudioTimelinePlayer;
class TimelinePlayer;
struct TimelineTrack;

class TimelinePhase : public Component {
 public:
  static constexpr float MotionEndTimeOffset = 0.016666668f;  // seconds

  void Init();  // takes the timeline that lies beside it now

  // When the phase counts as ended.
  void EndWithMotion();                           // just before the end of the first track
  void EndFramesEarlier(double framesBeforeEnd);  // sixtieths of a second before the end of the whole timeline
  void EndWithTimeline();
  void SetMotionBlendOutTime(float seconds);

  bool IsPaused = false;
  bool HasReachedEnd = false;  // stays true until it is rewound; a loop has no end
  bool HasPlayedOnce() const { return _hasPlayedOnce; }
  bool IsLoopMotion() const;
  bool IsPastEnd() const;
  bool EndsWithin(double offset) const;  // fewer than `offset` seconds are left

  void PauseThisFrame();
  void Restart();
  void StopAtBeginning();
  void SetUnscaledTime(bool isUnscaledTime);

  bool HasTrack(std::string_view trackName) const { return GetTrack(trackName); }
  const TimelineTrack* GetTrack(std::string_view trackName) const;  // null: none
  void SetBinding(std::string_view name, Ptr<GameObject> obj);
  void SetBinding(int index, Ptr<GameObject> obj);
  std::optional<std::vector<Ptr<GameObject>>> GetBindingList() const;  // by track; nothing without a timeline

  // Calls `action` when the event clip of that name begins, or at once if there is no event track. It holds only for
  // this play of the timeline. Wrap it in Guard if its owner may go first.
  void CallAtEvent(std::string_view eventName, Action<> action);

  void Update() override;

 private:
  TimelinePlayer* PlayerWithAsset() const;  // if null, the log says what is missing
  void Rewind();

  Ptr<TimelinePlayer> _timelinePlayer;
  Ptr<AudioTimelinePlayer> _audioTimelinePlayer;
  double _nowTime = 0, _endTime = 0;
  float _motionBlendOutTime = -1;
  bool _isInitialized = false, _hasPlayedOnce = false;
};

}  // namespace velden
