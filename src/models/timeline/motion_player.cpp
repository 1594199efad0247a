#include "models/timeline/motion_player.h"

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/space/model_asset.h"
#include "models/character/rider_weapons.h"
#include "models/timeline/action_loading.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "models/timeline/timeline_phase.h"

namespace velden {
namespace {

TimelinePlayer* TimelinePlayerOf(const Ptr<StagedAction>& timeline) {
  return timeline ? timeline->TimelineOf(TimelineDefine::TIMELINE_TYPE::MOTION).timelinePlayer.get() : nullptr;
}

void DropTimeline(Ptr<StagedAction>& timeline) {
  if (timeline) timeline->DestroyTimeline(false);
  timeline = nullptr;
}

// A small box over a figure, for as long as the motion that it should play is missing.
void ShowMotionPlaceholder(GameObject& figure, bool isShown) {
  GameObject* mark = figure.Find("MissingMotion");
  if (!mark && isShown) {
    mark = figure.NewChild("MissingMotion");
    mark->transform.SetPosition({0, 2, 0});
    mark->transform.scale = {0.3f, 0.3f, 0.3f};
    AddPlaceholderBox(*mark);
  }
  if (mark) mark->SetActive(isShown);
}

}  // namespace

Until MotionPlayer::LoadTimelines(const std::vector<String>& paths, std::uint64_t lifeSpan,
                                  Action<std::int32_t, bool> onArrival) {
  _paths.clear();
  auto remaining = New<std::size_t>(paths.size());
  for (std::int32_t index = 0; index < std::ssize(paths); ++index) {
    auto arrive = [=, this, path = paths[index]](Ref<StagedActionAsset> asset) {
      _paths.push_back(path);
      _motions.push_back({asset, index});
      try {
        onArrival(index, bool(asset));
      } catch (...) {
        LogCaught("motion");
      }
      --*remaining;
    };
    LoadAction(paths[index], lifeSpan, Guard(this, arrive));
  }
  return Until([remaining, player = Ptr(this)] { return *remaining == 0 || !player; });
}

void MotionPlayer::CreateTimeline(std::int32_t index, bool isLoop, bool isMute, Action<> whenFinished) {
  _untilFinished.Stop();
  auto entry = std::ranges::find(_motions, index, &LoadedMotion::index);
  ShowMotionPlaceholder(gameObject(), entry != _motions.end() && !entry->asset);
  if (entry == _motions.end() || !entry->asset) {
    Log::Debug(Format("index {0}タイムラインが見つかりません", index));
    if (whenFinished) whenFinished();
    return;
  }
  Ref<StagedActionAsset> asset = entry->asset;
  _isRepeated = std::exchange(_motionIndex, index) == index;
  DropTimeline(_previousMotion);
  _previousMotion = _currentMotion;
  if (_previousMotion) _previousMotion->DestroyCreated();

  using enum PartySide;
  TimelineCast cast{.side = _isOnPlayersSide ? PLAYER : ENEMY,
                    .isMute = isMute,
                    .wrapMode = isLoop ? TimelineWrap::LOOP : TimelineWrap::HOLD};
  if (asset->name.Contains("mo")) {
    cast.monster = &gameObject();
  } else {
    if (auto* weapons = Get<RiderWeapons>()) weapons->PutWeaponsInHands();
    cast.rider = &gameObject();
  }
  _currentMotion = StagedActions::CreateAction(asset, cast);
  BlendFromPrevious();
  _currentMotion->Play();
  if (whenFinished)
    _untilFinished =
        StartTask(CallAfterFirstPass(TimelinePlayerOf(_currentMotion)->Get<TimelinePhase>(), whenFinished));
}

void MotionPlayer::BlendFromPrevious() {
  TimelinePlayer *previous = TimelinePlayerOf(_previousMotion), *current = TimelinePlayerOf(_currentMotion);
  _isBlending = false;
  if (!previous) return;
  MotionBlender::ResetBlendTime(previous);  // nothing lies below it any more
  for (const MotionBlender& rules : _blenders) {
    _isBlending = rules.Blend(previous, current);
    current->Get<TimelinePhase>()->SetMotionBlendOutTime(MotionBlender::GetBlendOutTime(current));
    if (_isBlending) return;
  }
  if (_isRepeated) DropTimeline(_previousMotion);
}

void MotionPlayer::Update() {
  TimelinePlayer* timelinePlayer = _isBlending ? TimelinePlayerOf(_currentMotion) : nullptr;
  if (!timelinePlayer || (MotionBlender::IsBlendingIn(*timelinePlayer) && timelinePlayer->LoopCount() == 0)) return;
  MotionBlender::ResetBlendTime(timelinePlayer);
  _isBlending = false;
  if (_isRepeated) DropTimeline(_previousMotion);
}

Task MotionPlayer::CallAfterFirstPass(Ptr<TimelinePhase> phase, Action<> action) {
  while (phase && !phase->HasPlayedOnce()) co_await NextFrame();
  if (phase) action();
}

void MotionPlayer::DestroyTimelineObject() {
  _untilFinished.Stop();
  DropTimeline(_currentMotion);
  DropTimeline(_previousMotion);
  _motionIndex = NoMotion;
}

void MotionPlayer::DrawStartTime() {
  TimelinePlayer* timelinePlayer = TimelinePlayerOf(_currentMotion);
  if (!timelinePlayer || !timelinePlayer->asset() || timelinePlayer->asset()->tracks.empty()) return;
  const std::vector<TimelineClip>& clips = timelinePlayer->asset()->tracks.front().clips;
  if (!clips.empty())
    timelinePlayer->time = gameObject().world().random.Range(0.0f, static_cast<float>(clips.front().End()));
}

double MotionPlayer::GetCurrentTime() const {
  TimelinePlayer* timelinePlayer = TimelinePlayerOf(_currentMotion);
  return timelinePlayer ? timelinePlayer->time : 0;
}

}  // namespace velden
