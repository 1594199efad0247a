// Turns a pose into the placements of a model's bones. The README says what each channel means.
#include "motion.h"

namespace figures {
namespace {

// A paired channel is written for the left side.
vec3 ValueOfSide(const Pose& pose, const std::string& channel, float side) {
  return ValueOf(pose, channel) + ValueOf(pose, channel + (side > 0 ? ".l" : ".r"));
}
quat TurnOfSide(vec3 degrees, float side) { return Turned(degrees * vec3(1, side, side)); }

class Rig {
 public:
  Rig(const Model& model, const std::function<Pose(float)>& poseBefore)
      : _model(model),
        _poseBefore(poseBefore),
        _pose(poseBefore(0)),
        _placements(model.Rest()),
        _spin(Turned(Current("spin"))) {
    PlaceHips();
    for (const Joint& joint : model.joints) Turn(joint);
    int head = model.Find("_j004");
    _placements[head].turn =
        inverse(TurnOf(model.bones[head].parent)) * _spin * Turned(Current("head") + Up * Current("turn").y * .2f);
    for (const ReachingLimb& limb : model.reachingLimbs) BendToTarget(limb);
    SetFace();
  }
  const BonePlacements& Placements() const { return _placements; }

 private:
  vec3 Current(const std::string& channel) const { return ValueOf(_pose, channel); }
  quat TurnOf(int bone) const {
    return bone < 0 ? quat(1, 0, 0, 0) : TurnOf(_model.bones[bone].parent) * _placements[bone].turn;
  }
  vec3 PlaceOf(int bone) const {
    int parent = _model.bones[bone].parent;
    return parent < 0 ? _placements[bone].at : PlaceOf(parent) + TurnOf(parent) * _placements[bone].at;
  }
  // Where a point of the resting figure is after "root" and "spin", which move the whole figure.
  vec3 Carried(vec3 place) const {
    vec3 pivot = _model.bones[0].at;
    return pivot + Current("root") * _model.size + _spin * (place - pivot);
  }

  void PlaceHips() {
    vec3 shift = Current("hips") - Up * Current("crouch").x * _model.clearance;
    float squash = max(1 - Current("squash").x, .1f);
    _placements[0] = {Carried(_model.bones[0].at + shift * _model.size), _spin * Turned(Current("turn")),
                      vec3(1 / sqrt(squash), squash, 1 / sqrt(squash))};
  }

  void Turn(const Joint& joint) {
    constexpr float Span = .14f;
    Pose then = _poseBefore(joint.lag);
    vec3 degrees = ValueOfSide(then, joint.channel, joint.side);
    if (joint.drag != 0) {
      auto body = [](const Pose& pose) { return ValueOf(pose, "root") + ValueOf(pose, "hips"); };
      vec3 speed = (body(_poseBefore(joint.lag - Span / 2)) - body(_poseBefore(joint.lag + Span / 2))) / Span;
      degrees.x += joint.drag * clamp(speed.z - speed.y, -1.5f, 3.5f);
    }
    _placements[joint.bone].turn = TurnOfSide(degrees, joint.side);
  }

  // Where a limb's end is to be. Sets `endTurn` to its rotation there.
  vec3 FindTarget(const ReachingLimb& limb, quat& endTurn) const {
    int end = limb.upper + 2, parent = _model.bones[limb.upper].parent;
    vec3 offset = ValueOfSide(_pose, limb.channel, limb.side) * vec3(limb.side, 1, 1) * _model.size;
    quat own = TurnOfSide(ValueOfSide(_pose, limb.turnChannel, limb.side), limb.side);
    endTurn = _spin * own;
    if (limb.isArm) {
      vec3 target = PlaceOf(limb.upper) + TurnOf(parent) * offset, grip = Current("grip");
      if (limb.side < 0) return target;
      int weapon = _model.Find("_j100");
      return mix(target, PlaceOf(weapon) + TurnOf(weapon) * Ahead * grip.y, grip.x);
    }
    // "free" lets go of the ground: x for the forelegs, y for the hind legs.
    float free = Current("free")[parent == 0];
    vec3 rest = _model.bones[end].at;
    endTurn = slerp(endTurn, TurnOf(parent) * own, free);
    return mix(Carried(rest + offset), PlaceOf(parent) + TurnOf(parent) * (rest + offset - _model.bones[parent].at),
               free);
  }

  // Turns a limb's two long bones so that its end reaches the target. They and the line to the target make a triangle,
  // whose third corner is the elbow or knee: `joint`, seen from the limb's start.
  void BendToTarget(const ReachingLimb& limb) {
    int upper = limb.upper, lower = upper + 1, end = upper + 2;
    quat endTurn, parent = TurnOf(_model.bones[upper].parent);
    vec3 from = PlaceOf(upper), ahead = FindTarget(limb, endTurn) - from + vec3(0, -1e-5f, 0);
    float first = length(_placements[lower].at), second = length(_placements[end].at);
    float span = clamp(length(ahead), abs(first - second) + (first + second) * .2f, (first + second) * .999f);
    ahead = normalize(ahead);
    vec3 bend = parent * limb.bendsTowards;
    bend = normalize(bend - ahead * dot(bend, ahead));
    float along = (first * first - second * second + span * span) / (2 * span);
    vec3 joint = ahead * along + bend * sqrt(max(first * first - along * along, 0.f));
    auto towards = [](vec3 rest, vec3 wanted) { return normalize(quat(normalize(rest), normalize(wanted))); };
    _placements[upper].turn = towards(_placements[lower].at, inverse(parent) * joint);
    _placements[lower].turn = towards(_placements[end].at, inverse(TurnOf(upper)) * (ahead * span - joint));
    _placements[end].turn = normalize(inverse(TurnOf(lower)) * endTurn);
  }

  void SetFace() {
    if (int jaw = _model.Find("_j005"); jaw >= 0) _placements[jaw].scale = vec3(clamp(Current("jaw").x, .001f, 1.f));
    if (int beak = _model.Find("_j008"); beak >= 0)
      _placements[beak].turn = Turned(Across * 38.f * max(Current("jaw").x, 0.f));
    if (int face = _model.Find("_j200"); face >= 0) {
      // The game mirrors x as it reads a model. A scale of 1 still rounds to the first cell.
      _placements[face].at = Current("eyes") * vec3(2.5f, -1.25f, 0);
      _placements[face].scale = max(Current("mouth") * vec3(25, 12.5f, 0), 1.f);
    }
  }

  const Model& _model;
  const std::function<Pose(float)>& _poseBefore;
  Pose _pose;
  BonePlacements _placements;
  quat _spin;
};

}  // namespace

BonePlacements PlaceBones(const Model& model, const std::function<Pose(float)>& poseBefore) {
  return Rig(model, poseBefore).Placements();
}

}  // namespace figures
