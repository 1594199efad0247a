#include "models/timeline/timeline_phase.h"

#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "models/sound/audio_timeline_player.h"
#include "models/timeline/timeline_define.h"

namespace velden {

VELDEN_COMPONENT(TimelinePhase, "PhaseController")

void TimelinePhase::Init() {
  _timelinePlayer = Get<TimelinePlayer>();
  _audioTimelinePlayer = Get<AudioTimelinePlayer>();
  IsPaused = false;
  EndWithMotion();
  _isInitialized = true;
}

void TimelinePhase::EndWithMotion() {
  const TimelineAsset* asset = _timelinePlayer ? _timelinePlayer->asset().get() : nullptr;
  if (gameObject().name.Contains("sn") || gameObject().name.Contains("ef")) {
    if (asset)
      _endTime = asset->duration;
    else
      Log::Debug("Timelineがみつかりません");
    return;
  }
  HasReachedEnd = !asset;
  if (asset && !gameObject().parent()) {
    _endTime = asset->duration;
  } else if (asset && asset->tracks.empty()) {
    _endTime = asset->duration - MotionEndTimeOffset;
  } else if (asset) {
    double end = std::min(asset->tracks.front().Duration(), asset->duration);
    _endTime = end - (_motionBlendOutTime > 0 ? _motionBlendOutTime : MotionEndTimeOffset);
  }
  _endTime = std::max(_endTime, 0.0);
}

void TimelinePhase::EndFramesEarlier(double framesBeforeEnd) {
  TimelinePlayer* player = PlayerWithAsset();
  if (!player) return;
  if (framesBeforeEnd < 0 || framesBeforeEnd / 60 > player->Duration())
    Log::Warning("不適切な値が入っています。値を見直してください。\n" + player->asset()->name);
  _endTime = player->Duration() - framesBeforeEnd / 60;
}

void TimelinePhase::EndWithTimeline() {
  if (_timelinePlayer && _timelinePlayer->asset())
    _endTime = _timelinePlayer->Duration();
  else
    Log::Debug("TimelineAssetがまだ読み込まれていません。Initを呼んでください");
}

void TimelinePhase::SetMotionBlendOutTime(float seconds) {
  if (seconds > 0) _motionBlendOutTime = seconds;
}

bool TimelinePhase::IsLoopMotion() const { return _timelinePlayer && _timelinePlayer->wrap == TimelineWrap::LOOP; }
bool TimelinePhase::IsPastEnd() const { return !_timelinePlayer || _timelinePlayer->time >= _endTime; }
bool TimelinePhase::EndsWithin(double offset) const {
  return !_timelinePlayer || _timelinePlayer->time > _endTime - offset;
}

void TimelinePhase::PauseThisFrame() {
  if (_timelinePlayer) _timelinePlayer->HoldNextFrame();
}

void TimelinePhase::Rewind() {
  IsPaused = HasReachedEnd = _hasPlayedOnce = false;
  if (_timelinePlayer) _timelinePlayer->Stop();
}

void TimelinePhase::Restart() {
  Rewind();
  if (_timelinePlayer) _timelinePlayer->Play();
}

void TimelinePhase::StopAtBeginning() { Rewind(); }

void TimelinePhase::SetUnscaledTime(bool isUnscaledTime) {
  if (_timelinePlayer) _timelinePlayer->isUnscaledTime = isUnscaledTime;
}

TimelinePlayer* TimelinePhase::PlayerWithAsset() const {
  TimelinePlayer* player = _timelinePlayer ? _timelinePlayer.get() : Get<TimelinePlayer>();
  if (player && player->asset()) return player;
  const GameObject* root = &gameObject();
  while (root->parent()) root = root->parent();
  Log::Debug((player ? "asset not found:" : "director not found:") + root->name);
  return nullptr;
}

const TimelineTrack* TimelinePhase::GetTrack(std::string_view trackName) const {
  TimelinePlayer* player = PlayerWithAsset();
  return player ? player->asset()->FindTrack(trackName) : nullptr;
}

void TimelinePhase::SetBinding(std::string_view name, Ptr<GameObject> obj) {
  if (const TimelineTrack* track = GetTrack(name)) PlayerWithAsset()->Bind(*track, std::move(obj));
}

void TimelinePhase::SetBinding(int index, Ptr<GameObject> obj) {
  if (TimelinePlayer* player = PlayerWithAsset()) player->Bind(player->asset()->tracks.at(index), std::move(obj));
}

std::optional<std::vector<Ptr<GameObject>>> TimelinePhase::GetBindingList() const {
  if (!_timelinePlayer || !_timelinePlayer->asset()) return std::nullopt;
  std::vector<Ptr<GameObject>> bound;
  for (const TimelineTrack& track : _timelinePlayer->asset()->tracks)
    bound.emplace_back(_timelinePlayer->BindingOf(track));
  return bound;
}

void TimelinePhase::CallAtEvent(std::string_view eventName, Action<> action) {
  const TimelineTrack* track = GetTrack(TimelineDefine::TimelineEventTrackName);
  if (!track) {
    Log::Warning("イベントトラックがありません。イベントトラックを設定してください");
    if (action) action();
    return;
  }
  for (const TimelineClip& clip : track->clips) {
    if (clip.name.view() != eventName) continue;
    PlayerWithAsset()->SetCallback(clip, std::move(action));
    return;
  }
  Log::Error("指定のイベント名のアセットが見つかりませんでした。名前を確かめてください");
}

void TimelinePhase::Update() {
  if (!_isInitialized) return;
  if (IsPaused) {
    PauseThisFrame();
    return;
  }
  if (_audioTimelinePlayer && _timelinePlayer) {
    double oldTime = std::exchange(_nowTime, _timelinePlayer->time);
    if (_nowTime < oldTime) _audioTimelinePlayer->ArmClipsAfter(_nowTime);
  }
  // Within one frame, a loop may pass its end and begin again.
  if (!IsPastEnd() && !(IsLoopMotion() && _timelinePlayer->LoopCount() > 0)) return;
  if (!IsLoopMotion()) HasReachedEnd = true;
  _hasPlayedOnce = true;
}

}  // namespace velden
