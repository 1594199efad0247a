// What the motion players of riders and monsters share: one motion at a time, blended in over the one before it.
#pragma once
#include <vector>

#include "engine/objects/component.h"
#include "engine/values/callback.h"
#include "models/timeline/motion_blend.h"

namespace velden {

class TimelinePhase;
class StagedAction;
struct StagedActionAsset;

class MotionPlayer : public Component {
 public:
  static constexpr std::int32_t NoMotion = -1;

  const Ptr<StagedAction>& CurrentTimeline() const { return _currentMotion; }  // null: none
  template <class Id>
  bool IsInMotion(Id motionId) const {
    return static_cast<std::int32_t>(motionId) == _motionIndex;
  }
  double GetCurrentTime() const;
  void DrawStartTime();
  void DestroyTimelineObject();  // the model stays

  bool HasLoaded() const { return !_motions.empty(); }
  const std::vector<String>& TimelinePaths() const { return _paths; }  // in the order in which they were loaded
  const std::vector<MotionBlender>& Blenders() const { return _blenders; }

  void Update() override;
  void Destroyed() override { DestroyTimelineObject(); }

 protected:
  // Begins to load the motion of each index. `onArrival` gets the index, and whether the motion exists.
  Until LoadTimelines(const std::vector<String>& paths, std::uint64_t lifeSpan, Action<std::int32_t, bool> onArrival);
  // `whenFinished` is called when the motion has played through once, unless another one is requested first. If there
  // is no such motion, it is called at once.
  void CreateTimeline(std::int32_t index, bool isLoop, bool isMute, Action<> whenFinished);

  std::vector<MotionBlender> _blenders;  // the first with a rule that fits counts
  bool _isOnPlayersSide = true;

 private:
  struct LoadedMotion {
    Ref<StagedActionAsset> asset;  // null: it could not be loaded
    std::int32_t index;
  };
  void BlendFromPrevious();
  static Task CallAfterFirstPass(Ptr<TimelinePhase> phase, Action<> action);

  Ptr<StagedAction> _currentMotion, _previousMotion;
  std::int32_t _motionIndex = NoMotion;
  std::vector<LoadedMotion> _motions;
  std::vector<String> _paths;
  StartedTask _untilFinished;
  bool _isBlending = false;
  bool _isRepeated = false;  // the previous motion is the same one, and goes when the blend is over
};

}  // namespace velden
