#include "models/sound/screen_sounds.h"

#include "engine/motion/clip_behaviour.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "sound/audio.h"

namespace velden {

bool ReadSetting(const Json& from, ScreenSoundClip::RequestedSound& to) {
  return SettingReader(from).Read("reqNo", to.soundNumber).Read("isMute", to.isMute).Done();
}
bool ReadSetting(const Json& from, ScreenSoundClip& to) { return ReadSetting(from, to.sounds); }
VELDEN_TIMELINE_CLIP("sound", ScreenSoundClip)
VELDEN_COMPONENT(TimelineSoundSettings, "AudioPlayableHandler")
VELDEN_COMPONENT(TimelineTimeFollower, "AudioTimelineTimeChaser")

namespace {

class ScreenSoundBehaviour : public ClipBehaviour {
  void Start() override {
    auto* handler = player().Get<TimelineSoundSettings>();
    _playsAtEnter = !handler || !handler->hearsClipsByTime;
    if (!_playsAtEnter) player().gameObject().GetOrAdd<ScreenSoundClipPlayer>()->AddClip(track(), clip());
  }
  void Enter() override {
    if (std::exchange(_playsAtEnter, false)) clip().As<ScreenSoundClip>()->Play(player().gameObject());
  }
  bool _playsAtEnter = true;
};

}  // namespace

std::unique_ptr<ClipBehaviour> ScreenSoundClip::CreateBehaviour() const {
  return std::make_unique<ScreenSoundBehaviour>();
}

void ScreenSoundClip::Play(const GameObject& timelineObject) const {
  for (const RequestedSound& param : sounds) {
    if (param.isMute)
      SoundLog::Info("ミュート設定が有効のため再生しません");
    else if (auto* effects = timelineObject.Get<SoundPlayer>())
      effects->Request(param.soundNumber);
    else if (auto* streams = timelineObject.Get<StreamPlayer>())
      streams->Request(param.soundNumber);
    else
      SoundLog::Warning("AudioRequest、AudioStreamRequestが設定されていません");
  }
}

void ScreenSoundClipPlayer::AddClip(const TimelineTrack& track, const TimelineClip& clip) {
  _timelinePlayer = Get<TimelinePlayer>();
  if (std::exchange(_timeline, _timelinePlayer->asset()) != _timelinePlayer->asset()) _clips.clear();
  std::erase_if(_clips, [&](const ClipInfo& info) { return info.clip == &clip; });
  _clips.push_back({&track, &clip});
}

void ScreenSoundClipPlayer::Update() {
  constexpr double LongestStep = 0.051;  // the clips of a longer step come a frame later
  if (!_timelinePlayer) return;
  double time = _timelinePlayer->time, before = std::exchange(_lastTime, time);
  if (time == before) return;
  double clipTime = std::min(time, before + LongestStep);
  if (clipTime < time)
    Log::Warning(
        Format("ScreenSoundClipPlayer : current time was clamped.\nRealTime = {0}\nClampedTime = {1}", time, clipTime));
  bool hasLooped = time < before && before - time >= _timelinePlayer->Duration() / 2;
  for (ClipInfo& info : _clips) {
    if (hasLooped) info.isPlayed = false;
    if (info.isPlayed || clipTime < info.clip->start || _timelinePlayer->IsMuted(*info.track)) continue;
    info.isPlayed = true;
    info.clip->As<ScreenSoundClip>()->Play(gameObject());
  }
}

void TimelineTimeFollower::LateUpdate() {
  if (leader && follower) follower->time = leader->time;
}

}  // namespace velden
