#include "engine/motion/virtual_camera.h"

#include <algorithm>
#include <numbers>
#include <optional>

#include "engine/motion/camera.h"
#include "engine/motion/eased.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/geometry.h"

namespace velden {

VELDEN_COMPONENT(TargetGroup)
VELDEN_COMPONENT(VirtualCamera)
VELDEN_COMPONENT(CameraBrain)
VELDEN_COMPONENT(ImpulseSource)

namespace {

constexpr float HalfTurn = std::numbers::pi_v<float>, WidestLens = 74;

struct CameraImpulse {
  double start;
  float amplitude, duration, frequency;
};
struct VirtualCameras {
  std::vector<VirtualCamera*> running;  // in the order in which they were switched on
  std::vector<CameraImpulse> impulses;
};
constinit Global<VirtualCameras> virtualCameras;

// Blends the three angles separately, so that the horizon stays level.
CameraPose MixCameraPoses(const CameraPose& from, const CameraPose& to, float part) {
  if (part >= 1) return to;
  Vector3 angles = from.rotation.ToEuler(), turn = to.rotation.ToEuler() - angles;
  turn = {std::remainder(turn.x, 360.0f), std::remainder(turn.y, 360.0f), std::remainder(turn.z, 360.0f)};
  auto ahead = [](const CameraPose& pose) { return pose.rotation.Rotate({0, 0, pose.orbitDistance}); };
  CameraPose mixed{{},
                   Quaternion::FromEuler(angles + turn * part),
                   std::lerp(from.fieldOfView, to.fieldOfView, part),
                   std::lerp(from.orbitDistance, to.orbitDistance, part)};
  mixed.position = Lerp(from.position + ahead(from), to.position + ahead(to), part) - ahead(mixed);
  return mixed;
}

// Sideways and up and down, as the camera sees it.
Vector3 ShakeAt(double time) {
  Vector3 shake;
  for (const CameraImpulse& impulse : virtualCameras->impulses) {
    auto age = static_cast<float>(time - impulse.start);
    if (age >= impulse.duration) continue;
    float remaining = 1 - age / impulse.duration, phase = 2 * HalfTurn * impulse.frequency * age;
    shake += Vector3{0.6f * std::sin(phase * 0.77f), -std::cos(phase), 0} * (impulse.amplitude * remaining * remaining);
  }
  return shake;
}

Vector3 AimPointOf(const GameObject& object, Vector3 offset) {
  auto* group = object.Get<TargetGroup>();
  return (group ? group->Center() : object.transform.WorldPosition()) + object.transform.WorldRotation().Rotate(offset);
}

}  // namespace

Quaternion RotationTowards(Vector3 direction) {
  float pitch = std::atan2(-direction.y, std::hypot(direction.x, direction.z)),
        yaw = std::atan2(direction.x, direction.z);
  return Quaternion::FromEuler({ToDegrees(pitch), ToDegrees(yaw), 0});
}

void TargetGroup::Created() {
  for (const Ptr<GameObject>& member : _members) AddMember(member, 1, _radius);
}

void TargetGroup::AddMember(Ptr<GameObject> object, float weight, float radius) {
  targets.push_back({std::move(object), weight, radius});
}

template <class Visit>
void TargetGroup::VisitSpheres(Visit visit) const {
  auto counts = [](const Target& target) {
    return target.weight > 0 && target.object && target.object->activeInHierarchy();
  };
  Vector3 sum;
  float weights = 0;
  for (const Target& target : targets) {
    if (!counts(target)) continue;
    sum += target.object->transform.WorldPosition() * target.weight;
    weights += target.weight;
  }
  for (const Target& target : targets) {
    if (!counts(target)) continue;
    Vector3 mean = sum * (1 / weights);
    float part = std::min(target.weight, 1.0f);
    visit(mean + (target.object->transform.WorldPosition() - mean) * part, target.radius * part);
  }
}

Vector3 TargetGroup::Center() const {
  Vector3 low{INFINITY, INFINITY, INFINITY}, high = low * -1;
  VisitSpheres([&](Vector3 place, float radius) {
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
      low.*axis = std::min(low.*axis, place.*axis - radius);
      high.*axis = std::max(high.*axis, place.*axis + radius);
    }
  });
  return low.x > high.x ? transform().WorldPosition() : (low + high) * 0.5f;
}

float TargetGroup::DistanceToHold(Quaternion rotation, Vector2 slopes) const {
  Vector3 center = Center();
  float distance = 0;
  VisitSpheres([&](Vector3 place, float radius) {
    Vector3 seen = rotation.Inverse().Rotate(place - center);
    auto needed = [&](float aside, float slope) {
      return (std::abs(aside) + radius * std::hypot(1.0f, slope)) / slope;
    };
    distance = std::max(distance, std::max(needed(seen.x, slopes.x), needed(seen.y, slopes.y)) - seen.z);
  });
  return distance;
}

CameraPose VirtualCamera::PoseFor(float aspect) const {
  CameraPose pose{follow ? AimPointOf(*follow, followOffset) : transform().WorldPosition(), transform().WorldRotation(),
                  fieldOfView};
  if (lookAt) {
    Vector3 aim = AimPointOf(*lookAt, lookOffset);
    if (aim != pose.position) pose.rotation = RotationTowards(aim - pose.position);
    auto* group = lookAt->Get<TargetGroup>();
    float slope = std::tan(fieldOfView * HalfTurn / 360) * framingSize;
    float distance = group && slope > 0 ? group->DistanceToHold(pose.rotation, {slope * aspect, slope}) : 0;
    if (distance > 0) {
      distance = std::min<float>(std::max<float>(distance, minDistance), maxDistance);
      pose.position = aim - pose.rotation.Rotate({0, 0, distance});
    }
    if (float away = (aim - pose.position).Length(); away > distanceLimit) {
      pose.position = aim - pose.rotation.Rotate({0, 0, distanceLimit});
      float widened = ToDegrees(2 * std::atan(std::tan(fieldOfView * HalfTurn / 360) * away / distanceLimit));
      pose.fieldOfView = std::max(fieldOfView.value, std::min(widened, WidestLens));
    }
    if (orbits) pose.orbitDistance = (aim - pose.position).Length();
  }
  pose.rotation = pose.rotation * Quaternion::FromEuler({0, 0, roll});
  return pose;
}

void VirtualCamera::Enabled() { virtualCameras->running.push_back(this); }
void VirtualCamera::Disabled() { std::erase(virtualCameras->running, this); }

VirtualCamera* CameraBrain::Foremost() const {
  auto* camera = Get<Camera>();
  auto mask = static_cast<std::uint32_t>(camera ? camera->cullingMask.value : -1);
  VirtualCamera* foremost = nullptr;
  for (VirtualCamera* other : virtualCameras->running)
    if (mask >> (other->gameObject().layer & 31) & 1 && (!foremost || other->priority >= foremost->priority))
      foremost = other;
  return foremost;
}

Ref<CameraShot> CameraBrain::AddShot(Ptr<VirtualCamera> camera, int rank) {
  std::erase_if(_shots, [](const Ref<CameraShot>& shot) { return shot.block()->count == 1; });
  auto place = std::ranges::upper_bound(_shots, rank, {}, [](const Ref<CameraShot>& shot) { return shot->rank; });
  return *_shots.insert(place, New<CameraShot>(CameraShot{std::move(camera), rank}));
}

CameraPose CameraBrain::PoseOf(const VirtualCamera& camera) const {
  auto* real = Get<Camera>();
  if (!real) return camera.PoseFor(1);
  bool keepsWidth = real->usePhysicalProperties && real->gateFit == GateFit::HORIZONTAL;
  Vector2 gate = keepsWidth ? real->sensorSize.value : real->SizeInPixels();
  return camera.PoseFor(gate.x / gate.y);
}

void CameraBrain::LateUpdate() {
  auto* camera = Get<Camera>();
  if (!camera) return;
  const World& world = gameObject().world();
  VirtualCamera* foremost = Foremost();
  if (_shown != foremost) {
    _blendSeconds = _shown ? 0 : blendTime.value;
    _blendFrom = _lastPose;
    _shown = foremost;
  }
  _blendSeconds += world.deltaTime;
  std::optional<CameraPose> pose;
  float part = _blendSeconds < blendTime ? _blendSeconds / blendTime : 1;
  if (foremost) pose = MixCameraPoses(_blendFrom, PoseOf(*foremost), Eased(part));
  for (const Ref<CameraShot>& shot : _shots) {
    if (shot.block()->count == 1 || shot->weight <= 0 || !shot->camera) continue;
    CameraPose own = PoseOf(*shot->camera);
    pose = pose ? MixCameraPoses(*pose, own, shot->weight) : own;
  }
  if (!pose) return;

  _lastPose = *pose;
  transform().SetWorldPosition(pose->position + pose->rotation.Rotate(ShakeAt(world.time)));
  transform().SetWorldRotation(pose->rotation);
  camera->fieldOfView = pose->fieldOfView;
}

void ImpulseSource::GenerateImpulse() const {
  double now = gameObject().world().time;
  std::erase_if(virtualCameras->impulses, [&](auto& impulse) { return now >= impulse.start + impulse.duration; });
  virtualCameras->impulses.push_back({now, amplitude, duration, frequency});
}

}  // namespace velden
