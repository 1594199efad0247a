// The track that switches the look of a rider, a monster or a weapon, and puts it back once the model is hidden.
#pragma once
#include <array>

#include "engine/motion/timeline_player.h"

namespace velden {

class ModelStates;

struct StateChangeSequence {
  String beforeStateName = "", afterStateName = "";
};

// The clip "stateChange". If it names no state, it switches to the state that was requested with the motion.
struct TimelineStateChangeAsset : ClipAsset {
  VELDEN_ENUM_IN(TargetType, RIDER, MONSTER, WEAPON, COUNT)
  String stateName = "";
  bool namesState = false;  // by stateName
  TargetType targetType = TargetType::RIDER;
  bool hasMultiStateChangeSequence = false;
  std::vector<StateChangeSequence> stateChangeSequenceList;
};

class StateChangeFollower : public Component {
 public:
  using TargetType = TimelineStateChangeAsset::TargetType;

  void Init(Ptr<GameObject> riderModel, Ptr<GameObject> monsterModel);
  void SetRestoreIndex(TargetType type, std::int32_t index);
  void RestoreStates() const;
  void Update() override { ApplyStateChanges(); }

 private:
  struct Target {
    Ptr<ModelStates> states;
    std::int32_t restoreIndex = -1;  // not recorded yet
  };
  using Targets = std::array<Target, static_cast<std::size_t>(TargetType::COUNT)>;
  struct StateChangeClip {
    Ref<const TimelineStateChangeAsset> clip;
    double time;            // seconds
    bool hasFired = false;  // it has fired in this pass
  };
  Target& TargetOf(TargetType type) const { return _targets->at(static_cast<std::size_t>(type)); }
  void ApplyStateChanges();
  static void ApplyState(const Target& target, const TimelineStateChangeAsset& clip);
  void RestoreWhenHidden() const;

  Ptr<TimelinePlayer> timelinePlayer;
  Ref<Targets> _targets = New<Targets>();  // shared with the restores, which outlive the timeline
  std::vector<StateChangeClip> _clips;
  double _prevTime = 0;
};

}  // namespace velden
