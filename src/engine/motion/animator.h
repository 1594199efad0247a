// Moves an object, and what lies below it, through the states of an animation.
#pragma once
#include "engine/motion/animation.h"
#include "engine/motion/motion_target.h"

namespace velden {

struct PoseLayer;

struct AnimatorState {
  String name;
  std::int32_t fullPathHash = 0;  // tells states of the same name on two layers apart
  float normalizedTime = 0;       // how often it has played: 1 is one full pass
  float length = 0;               // seconds
  bool isLoop = false;
  bool IsNamed(std::string_view other) const { return name.view() == other; }
};

// When a frame enters a state, the next frame's updates see that state, however short it is. An animator without an
// animation accepts every state and trigger: a trigger enters the state of the same name, "In" leads on to "Stay" and
// "Out" to "Wait", which is also the first state. When it is switched off and on, an animator starts over.
class Animator : public Component {
 public:
  Setting<String> animation{this, "animation"};  // "animations/popup"
  Setting<float> speed{this, "speed", 1};
  Setting<bool> isUnscaledTime{this, "isUnscaledTime", false};
  Event<const String&> onEvent;  // called with the states' events, at their times

  int LayerIndex(std::string_view name);  // "Eye Layer"; -1: there is none
  AnimatorState CurrentState(int layer = 0);
  bool IsIn(std::string_view state, int layer = 0);
  bool IsInTransition(int layer = 0);  // while old values are still giving way to new ones
  // Enters the state at once, at `normalizedTime`. An unknown state is ignored with a warning.
  void Play(const String& state, int layer = 0, float normalizedTime = 0);

  void SetTrigger(const String& name) { Set(name, ParameterKind::TRIGGER, 1); }
  void ResetTrigger(const String& name) { Set(name, ParameterKind::TRIGGER, 0); }
  void ResetTriggers();
  void SetBool(const String& name, bool value) { Set(name, ParameterKind::BOOL, value); }
  void SetInteger(const String& name, std::int32_t value) {
    Set(name, ParameterKind::INTEGER, static_cast<float>(value));
  }
  void SetFloat(const String& name, float value) { Set(name, ParameterKind::FLOAT, value); }
  float Parameter(std::string_view name);  // 0 or 1 for a truth value; 0 if there is none

  void SetAnimation(Ref<const Animation> next);  // starts over; null: no animation
  void Advance(float seconds);                   // moves it on by hand, outside the frames
  void Enabled() override;
  void Disabled() override;
  void Animate() override;

 private:
  struct Binding {
    int target;
    const MotionTrack* track;
    MotionValue from;
  };
  struct Pose {  // for a state with a clip
    Ref<PoseLayer> shown;
    float length;  // the clip's
    bool isLoop;
    double time;  // like the layer's `time`, but goes on after the state is left
    float blend;
  };
  struct Layer {
    Ref<const MotionState> state;
    std::vector<Binding> bindings;
    std::vector<Pose> poses;  // the last is the current state's; those before it are still giving way
    bool hasClip = false;
    float weight = 1;
    float length = 0;      // seconds
    double time = 0;       // seconds in the state, which may be days
    float blend = 0;       // seconds in which the old values give way
    bool isFresh = false;  // entered since the last step
    bool isStill = false;  // nothing moves until a parameter changes
  };
  static float Passes(const Layer& current);  // how often the state has played
  void Begin();
  Layer& LayerAt(int layer);  // begins the animation first, if that hasn't happened
  bool HasLayer(int layer) const { return static_cast<std::size_t>(layer) < _layers.size(); }
  Ref<const MotionState> FindState(int layer, const String& name) const;
  bool Enter(int layer, const String& state, float normalizedTime, float blend);
  void Bind(Layer& layer);
  void AdvancePoses(Layer& layer, float seconds);
  MotionParameter* Find(std::string_view name);
  void Set(const String& name, ParameterKind kind, float value);
  void Step(int layer, float seconds);
  bool Follow(int layer, const std::vector<MotionTransition>& transitions, bool isFromAny);
  bool Holds(const MotionTransition& transition);
  bool FollowAnyTrigger(int layer);
  void WriteValues(int layer);
  void CallEvents(Ref<const MotionState> state, float length, double from, double to) const;

  Ref<const Animation> _animation;
  std::vector<Layer> _layers;
  std::vector<MotionParameter> _parameters;
  std::vector<MotionTarget> _targets;
  std::vector<String> _usedTriggers;
  bool _hasBegun = false;
  bool _haveParametersChanged = false;  // a parameter has changed since the last step
};

}  // namespace velden
