#include "engine/motion/timeline_player.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(TimelinePlayer)

namespace {

struct AskedTimelines {
  List<String> names = List<String>::Empty();
};
constinit Global<AskedTimelines> askedTimelines;

}  // namespace

const List<String>& TimelinePlayer::Asked() { return askedTimelines->names; }

void TimelinePlayer::Enabled() {
  if (playsWhenEnabled) Play();
}

void TimelinePlayer::Play() {
  if (_isPlaying) return;
  askedTimelines->names.Add(timeline->IsNullOrEmpty() ? gameObject().name : timeline);
  if (time >= duration) time = 0;
  _isPlaying = _isFresh = true;
}

void TimelinePlayer::Pause() { _isPlaying = false; }

void TimelinePlayer::Stop() {
  time = 0;
  if (std::exchange(_isPlaying, false)) onStopped.Invoke();
}

void TimelinePlayer::Animate() {
  if (!_isPlaying) return;
  const World& world = gameObject().world();
  double from = time, to = from + (isUnscaledTime ? world.unscaledDeltaTime : world.deltaTime);
  bool isOver = to >= duration;
  time = !isOver ? to : wrap == TimelineWrap::LOOP && duration > 0 ? std::fmod(to, duration.value) : duration;
  CallSignals(std::exchange(_isFresh, false) ? std::nextafter(from, -1) : from, std::min<double>(to, duration));
  if (isOver && wrap == TimelineWrap::LOOP) CallSignals(-1, time);
  if (!isOver || wrap != TimelineWrap::NONE || !_isPlaying) return;
  _isPlaying = false;
  onStopped.Invoke();
}

void TimelinePlayer::CallSignals(double from, double to) const {
  for (std::size_t i = 0; i < signals.size(); ++i)
    if (signals[i].time > from && signals[i].time <= to) onSignal.Invoke(String(signals[i].name));
}

}  // namespace velden
