// Turns a pose into the placements of a model's bones. The README says what each channel means.
#include "motion.h"

namespace figures {
namespace {

// A paired channel is written as for the left side.
vec3 OfSide(const Pose& pose, const std::string& channel, float side) {
  return Channel(pose, channel) + Channel(pose, channel + (side > 0 ? ".l" : ".r"));
}
quat TurnOfSide(vec3 degrees, float side) { return Turned(degrees * vec3(1, side, side)); }

class Rig {
 public:
  Rig(const Model& model, const std::function<Pose(float)>& past)
      : _model(model), _past(past), _pose(past(0)), _frame(model.Rest()), _spin(Turned(Get("spin"))) {
    PlaceHips();
    for (const Joint& joint : model.joints) Turn(joint);
    int head = model.Find("_j004");
    _frame[head].turn =
        inverse(TurnOf(model.bones[head].parent)) * _spin * Turned(Get("head") + Up * Get("turn").y * .2f);
    for (const Reach& reach : model.reaches) Extend(reach);
    SetFace();
  }
  const Frame& Bones() const { return _frame; }

 private:
  vec3 Get(const std::string& channel) const { return Channel(_pose, channel); }
  quat TurnOf(int bone) const {
    return bone < 0 ? quat(1, 0, 0, 0) : TurnOf(_model.bones[bone].parent) * _frame[bone].turn;
  }
  vec3 PlaceOf(int bone) const {
    int parent = _model.bones[bone].parent;
    return parent < 0 ? _frame[bone].at : PlaceOf(parent) + TurnOf(parent) * _frame[bone].at;
  }
  // Where a place at rest is after "root" and "spin", which carry the whole figure.
  vec3 Carried(vec3 place) const {
    vec3 pivot = _model.bones[0].at;
    return pivot + Get("root") * _model.size + _spin * (place - pivot);
  }

  void PlaceHips() {
    vec3 shift = Get("hips") - Up * Get("crouch").x * _model.clearance;
    float squash = max(1 - Get("squash").x, .1f);
    _frame[0] = {Carried(_model.bones[0].at + shift * _model.size), _spin * Turned(Get("turn")),
                 vec3(1 / sqrt(squash), squash, 1 / sqrt(squash))};
  }

  void Turn(const Joint& joint) {
    constexpr float Span = .14f;
    Pose then = _past(joint.lag);
    vec3 degrees = OfSide(then, joint.channel, joint.side);
    if (joint.drag != 0) {
      auto body = [](const Pose& pose) { return Channel(pose, "root") + Channel(pose, "hips"); };
      vec3 speed = (body(_past(joint.lag - Span / 2)) - body(_past(joint.lag + Span / 2))) / Span;
      degrees.x += joint.drag * clamp(speed.z - speed.y, -1.5f, 3.5f);
    }
    _frame[joint.bone].turn = TurnOfSide(degrees, joint.side);
  }

  vec3 Target(const Reach& reach, quat& endTurn) const {
    int end = reach.upper + 2, parent = _model.bones[reach.upper].parent;
    vec3 offset = OfSide(_pose, reach.channel, reach.side) * vec3(reach.side, 1, 1) * _model.size;
    quat own = TurnOfSide(OfSide(_pose, reach.turnChannel, reach.side), reach.side);
    endTurn = _spin * own;
    if (reach.isArm) {
      vec3 target = PlaceOf(reach.upper) + TurnOf(parent) * offset, grip = Get("grip");
      if (reach.side < 0) return target;
      int weapon = _model.Find("_j100");
      return mix(target, PlaceOf(weapon) + TurnOf(weapon) * Ahead * grip.y, grip.x);
    }
    // "free" lets go of the ground: x for the forelegs, y for the hind legs.
    float free = Get("free")[parent == 0];
    vec3 rest = _model.bones[end].at;
    endTurn = slerp(endTurn, TurnOf(parent) * own, free);
    return mix(Carried(rest + offset), PlaceOf(parent) + TurnOf(parent) * (rest + offset - _model.bones[parent].at),
               free);
  }

  void Extend(const Reach& reach) {
    int upper = reach.upper, lower = upper + 1, end = upper + 2;
    quat endTurn, parent = TurnOf(_model.bones[upper].parent);
    vec3 from = PlaceOf(upper), way = Target(reach, endTurn) - from + vec3(0, -1e-5f, 0);
    float first = length(_frame[lower].at), second = length(_frame[end].at);
    float span = clamp(length(way), abs(first - second) + (first + second) * .2f, (first + second) * .999f);
    way = normalize(way);
    vec3 bend = parent * reach.bendsTowards;
    bend = normalize(bend - way * dot(bend, way));
    float along = (first * first - second * second + span * span) / (2 * span);
    vec3 joint = way * along + bend * sqrt(max(first * first - along * along, 0.f));
    auto towards = [](vec3 rest, vec3 wanted) { return normalize(quat(normalize(rest), normalize(wanted))); };
    _frame[upper].turn = towards(_frame[lower].at, inverse(parent) * joint);
    _frame[lower].turn = towards(_frame[end].at, inverse(TurnOf(upper)) * (way * span - joint));
    _frame[end].turn = normalize(inverse(TurnOf(lower)) * endTurn);
  }

  void SetFace() {
    if (int jaw = _model.Find("_j005"); jaw >= 0) _frame[jaw].scale = vec3(clamp(Get("jaw").x, .001f, 1.f));
    if (int beak = _model.Find("_j008"); beak >= 0) _frame[beak].turn = Turned(Across * 38.f * max(Get("jaw").x, 0.f));
    if (int face = _model.Find("_j200"); face >= 0) {
      // The game mirrors x as it reads a model. A scale of 1 still rounds to the first cell.
      _frame[face].at = Get("eyes") * vec3(2.5f, -1.25f, 0);
      _frame[face].scale = max(Get("mouth") * vec3(25, 12.5f, 0), 1.f);
    }
  }

  const Model& _model;
  const std::function<Pose(float)>& _past;
  Pose _pose;
  Frame _frame;
  quat _spin;
};

}  // namespace

Frame Solve(const Model& model, const std::function<Pose(float)>& pose) { return Rig(model, pose).Bones(); }

}  // namespace figures
