#include "engine/motion/animator.h"

#include <algorithm>

#include "engine/assets/shipped.h"
#include "engine/motion/pose_mixer.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(Animator)

static float TimeInPass(double time, float length, bool isLoop) {
  return static_cast<float>(isLoop && length > 0 ? std::fmod(time, length) : time);
}

float Animator::Passes(const Layer& current) {
  return current.length > 0 ? static_cast<float>(current.time / current.length) : 1;
}

int Animator::LayerIndex(std::string_view name) {
  LayerAt(0);
  if (!_animation) return -1;
  auto found = std::ranges::find(_animation->layers, name, [](const MotionLayer& layer) { return layer.name.view(); });
  return found == _animation->layers.end() ? -1 : static_cast<int>(found - _animation->layers.begin());
}

AnimatorState Animator::CurrentState(int layer) {
  const Layer& current = LayerAt(layer);
  const MotionState& state = *current.state;
  return {state.name, state.fullPathHash, Passes(current), current.length, state.isLoop};
}

bool Animator::IsIn(std::string_view state, int layer) { return LayerAt(layer).state->name.view() == state; }

bool Animator::IsInTransition(int layer) {
  const Layer& current = LayerAt(layer);
  return current.time < current.blend;
}

void Animator::Play(const String& state, int layer, float normalizedTime) {
  LayerAt(layer);
  if (!Enter(layer, state, normalizedTime, 0))
    Log::Warning(Format("{0}: its animation has no state \"{1}\"", gameObject().name, state));
}

void Animator::ResetTriggers() {
  for (MotionParameter& parameter : _parameters)
    if (parameter.kind == ParameterKind::TRIGGER) parameter.value = 0;
}

float Animator::Parameter(std::string_view name) {
  LayerAt(0);
  const MotionParameter* parameter = Find(name);
  return parameter ? parameter->value : 0;
}

MotionParameter* Animator::Find(std::string_view name) {
  for (MotionParameter& parameter : _parameters)
    if (parameter.name.view() == name) return &parameter;
  return nullptr;
}

void Animator::Set(const String& name, ParameterKind kind, float value) {
  LayerAt(0);
  _haveParametersChanged = true;
  MotionParameter* parameter = Find(name.view());
  if (!parameter) parameter = &_parameters.emplace_back(MotionParameter{name});
  parameter->kind = kind;
  parameter->value = value;
}

void Animator::SetAnimation(Ref<const Animation> next) {
  animation = nullptr;
  _animation = std::move(next);
  _hasBegun = false;
  if (IsActive()) Enabled();
}

void Animator::Enabled() {
  LayerAt(0);
  for (std::size_t i = 0; i < _layers.size(); ++i) WriteValues(static_cast<int>(i));
}

void Animator::Disabled() {
  _hasBegun = false;
  for (Layer& layer : _layers) layer.poses.clear();
}

void Animator::Animate() {
  const World& world = gameObject().world();
  Advance((isUnscaledTime ? world.unscaledDeltaTime : world.deltaTime) * speed);
}

void Animator::Advance(float seconds) {
  LayerAt(0);
  bool haveParametersChanged = std::exchange(_haveParametersChanged, false);
  for (std::size_t i = 0; i < _layers.size(); ++i) {
    AdvancePoses(_layers[i], seconds);
    if (_layers[i].isStill && !haveParametersChanged)
      _layers[i].time += seconds;
    else
      Step(static_cast<int>(i), seconds);
  }
  for (const String& trigger : std::exchange(_usedTriggers, {})) ResetTrigger(trigger);
}

void Animator::Begin() {
  _hasBegun = true;
  if (!_animation && !animation->IsNullOrEmpty()) _animation = Shipped::Load<const Animation>(animation);
  _layers.assign(_animation ? _animation->layers.size() : 1, {});
  if (_animation) _parameters = _animation->parameters;
  for (std::size_t i = 0; i < _layers.size(); ++i)
    Enter(static_cast<int>(i), _animation ? _animation->layers[i].start : "Wait", 0, 0);
}

Animator::Layer& Animator::LayerAt(int layer) {
  if (!_hasBegun) Begin();
  if (static_cast<std::size_t>(layer) >= _layers.size()) {
    if (_animation || layer < 0) ThrowIndex();
    while (static_cast<std::size_t>(layer) >= _layers.size()) {
      _layers.emplace_back();
      Enter(static_cast<int>(_layers.size()) - 1, "Wait", 0, 0);
    }
  }
  return _layers[layer];
}

Ref<const MotionState> Animator::FindState(int layer, const String& name) const {
  if (_animation) return {_animation->layers[layer].Find(name.view()), _animation.block()};
  auto state = New<MotionState>("Base Layer", name);
  if (name == "In") state->transitions.push_back({.to = "Stay", .after = 1});
  if (name == "Out") state->transitions.push_back({.to = "Wait", .after = 1});
  return state;
}

bool Animator::Enter(int layer, const String& name, float normalizedTime, float blend) {
  Ref<const MotionState> state = FindState(layer, name);
  if (!state) return false;
  Layer& current = _layers[layer];
  current.state = state;
  Ref<const MotionClip> clip = state->clip.IsNull() ? nullptr : MotionClip::Load(state->clip);
  current.length = state->length == 0 && clip ? clip->length : state->length;
  current.time = normalizedTime * current.length;
  current.blend = blend;
  current.isFresh = true;
  current.isStill = false;
  Bind(current);
  current.hasClip = bool(clip);
  if (clip)
    current.poses.push_back(
        {PoseMixer::AddLayer(gameObject(), clip, layer), clip->length, state->isLoop, current.time, blend});
  AdvancePoses(current, 0);
  return true;
}

// The clips of earlier states keep playing below the current state's clip until it has blended in. If the current state
// has no clip, they fade out.
void Animator::AdvancePoses(Layer& layer, float seconds) {
  if (layer.poses.empty()) return;
  auto blendedPart = [](double time, float blend) { return time < blend ? static_cast<float>(time) / blend : 1; };
  float remaining = layer.hasClip ? 1 : 1 - blendedPart(layer.time + seconds, layer.blend);
  std::size_t lowest = remaining > 0 ? 0 : layer.poses.size();
  for (std::size_t i = 0; i < layer.poses.size(); ++i) {
    Pose& pose = layer.poses[i];
    pose.time += seconds;
    pose.shown->time = TimeInPass(pose.time, pose.length, pose.isLoop);
    pose.shown->weight = blendedPart(pose.time, pose.blend) * remaining * layer.weight;
    if (pose.time >= pose.blend) lowest = std::max(lowest, i);
  }
  layer.poses.erase(layer.poses.begin(), layer.poses.begin() + static_cast<std::ptrdiff_t>(lowest));
}

// Objects may have come and gone since the state before.
void Animator::Bind(Layer& layer) {
  layer.bindings.clear();
  for (const MotionTrack& track : layer.state->tracks) {
    GameObject* object = track.path.IsNullOrEmpty() ? &gameObject() : gameObject().Find(track.path.view());
    std::size_t target = 0;
    while (object && target < _targets.size() && !_targets[target].Is(*object, track.property)) ++target;
    if (object && target == _targets.size()) _targets.emplace_back(*object, track.property);
    if (!object || !_targets[target].IsFound()) {
      Log::Warning(Format("{0}: its animation moves \"{1}\" of \"{2}\", which is not there", gameObject().name,
                          track.property, track.path));
      continue;
    }
    layer.bindings.push_back(
        {static_cast<int>(target), &track, layer.blend > 0 ? _targets[target].Read() : MotionValue()});
  }
}

void Animator::Step(int layer, float seconds) {
  Ref<const MotionState> state = _layers[layer].state;
  double from = _layers[layer].time, to = from + seconds;
  float length = _layers[layer].length;
  bool isAtStart = _layers[layer].isFresh && from == 0;
  _layers[layer].time = to;
  WriteValues(
      layer);  // even if the state ends below: what the next one doesn't move stays where this one has brought it
  CallEvents(state, length, isAtStart ? -1 : from, to);
  if (!HasLayer(layer) || _layers[layer].state != state) return;  // a listener had it play something else

  if (_animation ? Follow(layer, _animation->layers[layer].transitions, /*isFromAny=*/true) ||
                       Follow(layer, state->transitions, /*isFromAny=*/false)
                 : FollowAnyTrigger(layer) || Follow(layer, state->transitions, /*isFromAny=*/false)) {
    _layers[layer].isFresh = false;
    Ref<const MotionState> next = _layers[layer].state;
    length = _layers[layer].length;
    WriteValues(layer);
    return CallEvents(next, length, -1, 0);
  }
  Layer& current = _layers[layer];
  current.isStill = !current.isFresh && !state->isLoop && current.time > std::max(current.length, current.blend);
  current.isFresh = false;
}

// Time ends a state only after a frame has seen it.
bool Animator::Follow(int layer, const std::vector<MotionTransition>& transitions, bool isFromAny) {
  const Layer& current = _layers[layer];
  float passes = current.isFresh ? 0 : Passes(current);
  for (const MotionTransition& transition : transitions) {
    if (passes < transition.after || !Holds(transition)) continue;
    std::size_t before = _usedTriggers.size();
    for (const MotionCondition& condition : transition.conditions)
      if (Find(condition.parameter.view())->kind == ParameterKind::TRIGGER)
        _usedTriggers.push_back(condition.parameter);
    if (isFromAny && _usedTriggers.size() == before && transition.to == current.state->name)
      continue;  // it is there already
    return Enter(layer, transition.to, 0, transition.blend);
  }
  return false;
}

bool Animator::Holds(const MotionTransition& transition) {
  for (const MotionCondition& condition : transition.conditions) {
    float value = Find(condition.parameter.view())->value;
    bool holds = condition.comparison == '='   ? value == condition.value
                 : condition.comparison == '!' ? value != condition.value
                 : condition.comparison == '<' ? value < condition.value
                                               : value > condition.value;
    if (!holds) return false;
  }
  return true;
}

bool Animator::FollowAnyTrigger(int layer) {
  if (layer > 0) return false;
  for (const MotionParameter& parameter : _parameters) {
    if (parameter.kind != ParameterKind::TRIGGER || parameter.value == 0) continue;
    _usedTriggers.push_back(parameter.name);
    return Enter(layer, parameter.name, 0, 0);
  }
  return false;
}

void Animator::CallEvents(Ref<const MotionState> state, float length, double from, double to) const {
  for (const MotionEvent& event : state->events) {
    bool isDue = event.time > from && event.time <= to;
    if (state->isLoop && length > 0 && event.time <= to)
      isDue = std::floor((to - event.time) / length) > std::floor((from - event.time) / length);
    if (isDue) onEvent.Invoke(event.name);
  }
}

// Writing a value may switch objects off and on, even this one, and so restart the animator.
void Animator::WriteValues(int layer) {
  for (std::size_t i = 0; HasLayer(layer) && i < _layers[layer].bindings.size(); ++i) {
    const Layer& current = _layers[layer];
    const Binding& binding = current.bindings[i];
    if (_targets[binding.target].IsGone()) continue;
    MotionValue value = binding.track->curve.At(TimeInPass(current.time, current.length, current.state->isLoop));
    if (current.time < current.blend)
      value = Mix(binding.from, value, static_cast<float>(current.time) / current.blend);
    _targets[binding.target].Write(value);
  }
}

}  // namespace velden
