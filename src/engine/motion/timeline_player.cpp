#include "engine/motion/timeline_player.h"

#include <algorithm>

#include "engine/assets/shipped.h"
#include "engine/motion/clip_behaviour.h"
#include "engine/motion/eased.h"
#include "engine/motion/pose_mixer.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(TimelinePlayer)

constexpr double SameTimelineTime = 1e-6;  // seconds

struct TimelinePlayer::RunningClip {
  const TimelineTrack* track;
  const TimelineClip* clip;
  Ref<std::unique_ptr<ClipBehaviour>> behaviour;  // null: muted, or it has none
  bool isInside = false;
};

// Anything that a clip calls may stop the player or start another run. So callers hold their run, and check whether it
// is over.
struct TimelinePlayer::Run {
  Ref<const TimelineAsset> asset;
  std::vector<RunningClip> clips;
  double passedTo = -1;  // where the last frame ended; negative: there was none
  bool isOver = false;
};

bool ReadSetting(const Json& from, TimelineSource& to) {
  String path;
  if (!ReadSetting(from, path)) return ReadSetting(from, to.asset);
  to.asset = path.IsNullOrEmpty() ? nullptr : Shipped::Load<const TimelineAsset>(path);
  return true;
}

TimelinePlayer::TimelinePlayer() = default;
TimelinePlayer::~TimelinePlayer() = default;

void TimelinePlayer::SetAsset(Ref<const TimelineAsset> next) {
  EndRun();
  _changes.clear();
  _timeline->asset = std::move(next);
  time = 0;
  if (_isPlaying) BeginRun();
}

void TimelinePlayer::Enabled() {
  if (playsWhenEnabled) Play();
}

void TimelinePlayer::Play() {
  if (std::exchange(_isPlaying, true)) return;
  if (time >= Duration()) {
    EndRun();
    time = 0;
  }
  if (!_run) BeginRun();
}

void TimelinePlayer::Pause() { _isPlaying = false; }

void TimelinePlayer::Stop() {
  time = 0;
  _loops = 0;
  _isHeld = false;
  bool wasPlaying = std::exchange(_isPlaying, false);
  EndRun();
  if (wasPlaying) onStopped.Invoke();
}

void TimelinePlayer::Evaluate() {
  if (!_run) BeginRun();
  time = std::clamp(time, 0.0, Duration());
  if (Pass(time, time, 0)) ShowAll();
  WritePoses();
}

void TimelinePlayer::Animate() {
  bool isHeld = std::exchange(_isHeld, false);
  if (!_isPlaying || _controller) return;
  const World& world = gameObject().world();
  float deltaTime =
      isHeld ? 0 : (isUnscaledTime ? world.unscaledDeltaTime : world.deltaTime) * std::max<float>(speed, 0);
  double duration = Duration(), from = std::clamp(time, 0.0, duration), to = from + deltaTime;
  time = std::min(to, duration);
  bool comesRound = to > duration && wrap == TimelineWrap::LOOP && duration > 0;
  if (!Pass(from, time, comesRound ? static_cast<float>(time - from) : deltaTime)) return;
  if (comesRound) {
    time = std::fmod(to, duration);
    ++_loops;
    LeaveAll();
    if (!Pass(0, time, static_cast<float>(time))) return;
  }
  ShowAll();
  if (to < duration || wrap != TimelineWrap::NONE || !_isPlaying) return;
  WritePoses();
  _isPlaying = false;
  EndRun();
  onStopped.Invoke();
}

void TimelinePlayer::AdvanceTo(double next, float deltaTime) {
  if (!_run) BeginRun();
  if (!_run) return;
  time = std::clamp(next, 0.0, Duration());
  if (time < _run->passedTo - SameTimelineTime) LeaveAll();
  if (_run && Pass(std::max({_run->passedTo, next - deltaTime, 0.0}), time, deltaTime)) ShowAll();
}

// False: a clip has stopped the player.
bool TimelinePlayer::Pass(double from, double to, float deltaTime) {
  Ref<Run> run = _run;
  if (!run) return false;
  // The moment where the last frame ended has already been played.
  bool goesOn = std::abs(from - run->passedTo) < SameTimelineTime;
  double after = goesOn ? run->passedTo : from - SameTimelineTime;
  run->passedTo = goesOn ? std::max(to, after) : to;
  for (RunningClip& running : run->clips) {
    auto held = running.behaviour;
    if (!held) continue;
    ClipBehaviour& behaviour = **held;
    double start = StartOf(*running.clip);
    bool isCovered = Covers(*running.clip, to);
    if (!running.isInside && (isCovered || (start > after && start <= to))) {
      running.isInside = true;
      behaviour.Enter();
      if (run->isOver) return false;
    }
    if (running.isInside && to >= start) behaviour.Frame(std::min(to - start, running.clip->duration), deltaTime);
    if (!isCovered && std::exchange(running.isInside, false)) behaviour.Leave();
    if (run->isOver) return false;
  }
  return true;
}

void TimelinePlayer::LeaveAll() {
  Ref<Run> run = _run;
  if (!run) return;
  run->passedTo = -1;
  for (RunningClip& running : run->clips)
    if (auto held = running.behaviour; std::exchange(running.isInside, false)) (*held)->Leave();
}

void TimelinePlayer::ShowAll() {
  Ref<Run> run = _run;
  if (!run) return;
  for (RunningClip& running : run->clips)
    if (auto held = running.behaviour) (*held)->Show(time);
}

void TimelinePlayer::WritePoses() const {
  if (!asset()) return;
  for (const TimelineTrack& track : asset()->tracks)
    if (GameObject* model = BindingOf(track))
      if (auto* mixer = model->Get<PoseMixer>()) mixer->WritePose();
}

// Shows the timeline at once, since a picture may be drawn before the player's first frame.
void TimelinePlayer::BeginRun() {
  Ref<Run> run = _run = New<Run>();
  run->asset = asset();
  if (!asset()) return;
  for (const TimelineTrack& track : asset()->tracks)
    for (const TimelineClip& clip : track.clips) run->clips.push_back({&track, &clip, nullptr});
  for (RunningClip& running : run->clips)
    if (!run->isOver) StartClip(running);
  ShowAll();
}

void TimelinePlayer::EndRun() {
  Ref<Run> run = std::exchange(_run, nullptr);
  if (!run) return;
  run->isOver = true;
  for (RunningClip& running : run->clips) StopClip(running);
}

void TimelinePlayer::StartClip(RunningClip& running) {
  if (!running.clip->asset || IsMuted(*running.track)) return;
  std::unique_ptr<ClipBehaviour> behaviour = running.clip->asset->CreateBehaviour();
  if (!behaviour) return;
  behaviour->_player = this;
  behaviour->_track = running.track;
  behaviour->_clip = running.clip;
  auto held = running.behaviour = New<std::unique_ptr<ClipBehaviour>>(std::move(behaviour));
  (*held)->Start();
}

void TimelinePlayer::StopClip(RunningClip& running) {
  auto held = std::exchange(running.behaviour, nullptr);
  if (std::exchange(running.isInside, false)) (*held)->Leave();
  if (held) (*held)->Stop();
}

// Restarts one clip, or all clips of a track, after something about them has changed.
void TimelinePlayer::RestartClipsOf(const void* subject) {
  Ref<Run> run = _run;
  if (!run) return;
  for (RunningClip& running : run->clips) {
    if (running.track != subject && running.clip != subject) continue;
    StopClip(running);
    if (!run->isOver) StartClip(running);
  }
  ShowAll();
}

const TimelinePlayer::Change* TimelinePlayer::FindChange(const void* subject) const {
  auto found = std::ranges::find(_changes, subject, &Change::subject);
  return found == _changes.end() ? nullptr : &*found;
}

TimelinePlayer::Change& TimelinePlayer::FindOrAddChange(const void* subject) {
  auto found = std::ranges::find(_changes, subject, &Change::subject);
  return found == _changes.end() ? _changes.emplace_back(Change{.subject = subject}) : *found;
}

void TimelinePlayer::Bind(const void* subject, Ptr<GameObject> object) {
  Change& change = FindOrAddChange(subject);
  change.object = std::move(object);
  change.isBound = true;
  RestartClipsOf(subject);
}

GameObject* TimelinePlayer::BindingOf(const void* subject, const String& path) const {
  if (const Change* change = FindChange(subject); change && change->isBound) return change->object.get();
  if (path.IsNull()) return nullptr;
  GameObject* object = &gameObject();
  std::string_view rest = path.view();
  for (; object && rest.starts_with(".."); rest.remove_prefix(std::min<std::size_t>(3, rest.size())))
    object = object->parent();
  return !object || rest.empty() || rest == "." ? object : object->Find(rest);
}

void TimelinePlayer::Mute(const TimelineTrack& track, bool isMuted) {
  if (std::exchange(FindOrAddChange(&track).isMuted, isMuted) != isMuted) RestartClipsOf(&track);
}

bool TimelinePlayer::IsMuted(const TimelineTrack& track) const {
  const Change* change = FindChange(&track);
  return change && change->isMuted;
}

void TimelinePlayer::MoveStart(const TimelineClip& clip, double start) {
  FindOrAddChange(&clip).start = std::max(start, 0.0);
}

double TimelinePlayer::StartOf(const TimelineClip& clip) const {
  const Change* change = FindChange(&clip);
  return change && change->start >= 0 ? change->start : clip.start;
}

bool TimelinePlayer::Covers(const TimelineClip& clip, double at) const {
  double start = StartOf(clip), end = start + clip.duration;
  return at >= start && (at < end || end >= Duration() - SameTimelineTime);
}

void TimelinePlayer::SetCallback(const TimelineClip& clip, Action<> callback) {
  FindOrAddChange(&clip).callback = std::move(callback);
}

Action<> TimelinePlayer::CallbackOf(const TimelineClip& clip) const {
  const Change* change = FindChange(&clip);
  return change ? change->callback : nullptr;
}

GameObject* ClipBehaviour::BoundObject() const {
  GameObject* own = _player->BindingOf(*_clip);
  return own ? own : _player->BindingOf(*_track);
}

float ClipBehaviour::WeightAt(double time) const {
  auto eased = [](double passed, double length) { return length > 0 ? Eased(passed / length) : 1; };
  double clipTime = time - _player->StartOf(*_clip);
  if (clipTime < 0) return 0;
  return static_cast<float>(eased(clipTime, _clip->easeIn) * eased(_clip->duration - clipTime, _clip->easeOut) *
                            eased(time, _player->blendIn) * eased(_player->Duration() - time, _player->blendOut));
}

}  // namespace velden
