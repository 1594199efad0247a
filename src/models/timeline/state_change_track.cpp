#include "models/timeline/state_change_track.h"

#include <algorithm>

#include "basics/helper_behaviors.h"
#include "engine/objects/world.h"
#include "models/character/model_states.h"
#include "models/timeline/timeline_define.h"

namespace velden {

static bool ReadSetting(const Json& from, StateChangeSequence& to) {
  return SettingReader(from)
      .Read("beforeStateName", to.beforeStateName)
      .Read("afterStateName", to.afterStateName)
      .Done();
}
static bool ReadSetting(const Json& from, TimelineStateChangeAsset& to) {
  SettingReader(from)
      .Read("stateName", to.stateName)
      .Read("isDesignerSetting", to.namesState)
      .Read("targetType", to.targetType)
      .Read("hasMultiStateChangeSequence", to.hasMultiStateChangeSequence)
      .Read("stateChangeSequenceList", to.stateChangeSequenceList)
      .Done();
  using enum TimelineStateChangeAsset::TargetType;
  return to.targetType >= RIDER && to.targetType < COUNT;
}
VELDEN_TIMELINE_CLIP("stateChange", TimelineStateChangeAsset)

// Also looks into a rider who is switched off as a whole, as those in skills are until they play.
static ModelStates* FindStateChangeBelow(const GameObject& parent) {
  for (auto& child : parent.children()) {
    if (!child->activeSelf()) continue;
    if (auto* own = child->Get<ModelStates>()) return own;
    if (auto* below = FindStateChangeBelow(*child)) return below;
  }
  return nullptr;
}

void StateChangeFollower::Init(Ptr<GameObject> riderModel, Ptr<GameObject> monsterModel) {
  if (monsterModel) TargetOf(TargetType::MONSTER).states = monsterModel->Get<ModelStates>();
  if (riderModel) {
    TargetOf(TargetType::RIDER).states = riderModel->Get<ModelStates>();
    TargetOf(TargetType::WEAPON).states = FindStateChangeBelow(*riderModel);
  }
  GameObject* motion = gameObject().Find(TimelineDefine::MotionTimelineName);
  timelinePlayer = motion ? motion->Get<TimelinePlayer>() : nullptr;
  _clips.clear();
  if (!timelinePlayer || !timelinePlayer->asset()) return;
  for (const TimelineTrack& track : timelinePlayer->asset()->tracks) {
    if (track.name != TimelineDefine::StateChangeTrackName) continue;
    for (const TimelineClip& clip : track.clips)
      if (auto* asset = clip.As<TimelineStateChangeAsset>())
        _clips.push_back({{asset, clip.asset.block()}, timelinePlayer->StartOf(clip)});
  }
}

void StateChangeFollower::SetRestoreIndex(TargetType type, std::int32_t index) { TargetOf(type).restoreIndex = index; }

void StateChangeFollower::ApplyStateChanges() {
  if (!timelinePlayer) return;
  double time = timelinePlayer->time;
  bool isNewPass = time < std::exchange(_prevTime, time), hasChanged = false;
  for (StateChangeClip& data : _clips) {
    if (isNewPass) data.hasFired = false;
    if (data.hasFired || data.time > time) continue;
    data.hasFired = true;
    Target& target = TargetOf(data.clip->targetType);
    if (!target.states) continue;
    if (target.restoreIndex < 0) target.restoreIndex = target.states->StateIndex;
    ApplyState(target, *data.clip);
    hasChanged = true;
  }
  if (hasChanged) RestoreWhenHidden();
}

void StateChangeFollower::ApplyState(const Target& target, const TimelineStateChangeAsset& clip) {
  if (clip.hasMultiStateChangeSequence) {
    std::vector<String> names = target.states->StateNames();
    auto index = static_cast<std::size_t>(target.states->StateIndex);
    String current = index < names.size() ? names[index] : "";
    auto pair = std::ranges::find(clip.stateChangeSequenceList, current, &StateChangeSequence::beforeStateName);
    String next = pair != clip.stateChangeSequenceList.end() ? pair->afterStateName : clip.stateName;
    if (!next.IsNullOrEmpty() && next != StateChangeDefine::LeaveToTables) {
      target.states->ChangeState(next);
      return;
    }
  }
  if (clip.namesState)
    target.states->ChangeState(clip.stateName);
  else
    target.states->ChangeState(target.restoreIndex);
}

// A model can't be changed while it is being hidden, so a timer does it just after. If the model was destroyed, the
// timer does nothing.
void StateChangeFollower::RestoreWhenHidden() const {
  constexpr float Delay = 0.01f;
  for (Target& target : *_targets) {
    if (!target.states) continue;
    target.states->whenHidden = [kept = Ref<Target>(&target, _targets.block())](ModelStates& states) {
      World::Current().Create<Utility_DelayedCall>("")->Run("StateChangeFollower", Delay, [kept] {
        if (kept->states) kept->states->ChangeState(kept->restoreIndex);
      });
      states.whenHidden = nullptr;
    };
  }
}

void StateChangeFollower::RestoreStates() const {
  for (const Target& target : *_targets)
    if (target.states) target.states->ChangeState(target.restoreIndex);
}

}  // namespace velden
