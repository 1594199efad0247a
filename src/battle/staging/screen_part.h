// One part of the battle's screen. All parts lie on one object, so each finds the others with Get<T>(). Each gets every
// cue, and handles those for which it has a public `On`.
//
//   class BattleGauges : public ScreenPart<BattleGauges> {
//    public:
//     void On(const cue::Hit& hit);
//     bool IsBusy(Lane lane) const override { return lane == Lane::GAUGE && IsMoving(); }
//   };
#pragma once
#include "combat/core/cue.h"
#include "engine/objects/world.h"

namespace velden {

inline bool IsTopSpeed(const cue::Controls& controls) {
  return controls.isAutoLap || controls.speed == SPEED_TYPE::SPEED_MAX;
}

// Calls `then` after seconds of game time, which follows the battle's speed and stands still in its pause.
inline Task Later(float seconds, Action<> then) {
  co_await Seconds(seconds);
  then();
}

// Whether a wait ends with this frame. It ends in the frame nearest to its time, so that a battle hardly takes longer
// at 30 frames a second than at 60.
inline bool EndsThisFrame(float secondsLeft) { return secondsLeft <= World::Current().deltaTime / 2; }

class BattleScreenPart : public Component {
 public:
  // Called when all parts, the tables and the conductor are there. The units come later, with the cues.
  virtual void Init() {}
  virtual void Show(const Cue& shown) = 0;
  // A lane is busy while any part says so. The battle begins once nobody is LOADING.
  virtual bool IsBusy(Lane) const { return false; }
  // Called at the end of each frame, after cameras and figures have moved, to put elements over the units.
  virtual void FollowUnits() {}
};

template <class Self>
class ScreenPart : public BattleScreenPart {
 public:
  void Show(const Cue& shown) override {
    auto take = [self = static_cast<Self*>(this)](const auto& one) {
      if constexpr (requires { self->On(one); }) self->On(one);
    };
    std::visit(take, static_cast<const AnyCue&>(shown));
  }
};

}  // namespace velden
