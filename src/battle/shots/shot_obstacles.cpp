#include "battle/shots/shot_obstacles.h"

#include "battle/shots/battle_camera_rig.h"
#include "engine/motion/eased.h"
#include "engine/motion/virtual_camera.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/model_fade.h"

namespace velden {

void ShotObstacles::Add(const GameObject* model) {
  if (!model || !model->activeInHierarchy()) return;
  using enum ModelFade::State;
  auto* fade = model->Get<ModelFade>();
  if (fade && (fade->state() == TRANSPARENT || fade->state() == FADING_OUT)) return;
  if (Bounds body = BodyOf(*model); !body.IsEmpty()) Add(body);
}

Bounds ShotObstacles::BodyOf(const GameObject& model) {
  Bounds body;
  for (SkinnedMeshRenderer* mesh : model.GetInChildren<SkinnedMeshRenderer>()) body.Add(mesh->WorldBounds());
  return body;
}

// Where a line enters a box, as a part of its length; 0 if it starts inside, 1 if it misses.
static float PartBefore(const Bounds& box, Vector3 from, Vector3 way) {
  float in = 0, out = 1;
  for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
    float low = (box.min.*axis - from.*axis) / (way.*axis), high = (box.max.*axis - from.*axis) / (way.*axis);
    in = std::max(in, std::min(low, high));
    out = std::min(out, std::max(low, high));
  }
  return in < out ? in : 1;
}

// For arms and wings that move, and the tails of long beasts, which sweep.
static float RoomAside(const Bounds& body) {
  return std::max({0.6f, 0.6f * body.Extents().x, 0.6f * body.Extents().z});
}

static Bounds WithRoom(const Bounds& body) {
  Vector3 room{RoomAside(body), 0.3f, RoomAside(body)};
  return {body.min - room, body.max + room};
}

bool ShotObstacles::HasRoomAt(Vector3 eye) const {
  return std::ranges::none_of(_bodies, [eye](const Bounds& body) { return WithRoom(body).Contains(eye); });
}

float ShotObstacles::FreePart(Vector3 seen, Vector3 eye) const {
  Vector3 way = eye - seen;
  float free = 1;
  for (const Bounds& body : _bodies)
    if (float part = PartBefore(body, seen, way); part > 0) free = std::min(free, part);
  for (const Bounds& body : _bodies) {
    Bounds around = WithRoom(body);
    if (!around.Contains(seen + way * free)) continue;
    if (float part = PartBefore(around, seen, way); part > 0) free = std::min(free, part);
  }
  return free;
}

float ShotObstacles::HeightAbove(Vector3 eye) const {
  constexpr float Clearance = 0.35f;
  float height = eye.y;
  for (const Bounds& body : _bodies) {
    float aside = std::max({body.min.x - eye.x, eye.x - body.max.x, 0.f}),
          ahead = std::max({body.min.z - eye.z, eye.z - body.max.z, 0.f});
    float part = (RoomAside(body) + 0.5f - std::hypot(aside, ahead)) / 0.8f, top = body.max.y + Clearance;
    if (top > eye.y) height = std::max(height, std::lerp(eye.y, top, Eased(part)));
  }
  return height;
}

void BattleCameraFlight::LateUpdate() {
  Vector3 eye = transform().WorldPosition();
  if (!start) start = eye;
  eye.y = std::lerp(eye.y, figures.HeightAbove(eye), std::min((eye - *start).Length(), 1.f));
  transform().SetWorldPosition(eye);
}

void BattleCameraRig::PrepareFlight(bool overHeads) const {
  if (!_mainCamera) return;
  ShotObstacles& figures = _mainCamera->GetOrAdd<BattleCameraFlight>()
                               ->figures;  // added after the CameraBrain, so that it moves the camera last
  figures = {};
  _mainCamera->Get<BattleCameraFlight>()->start.reset();
  if (!overHeads) return;
  for (const Ref<UnitModels>& unit : _unitModels) {
    figures.Add(unit->monsterModel.get());
    figures.Add(unit->riderModel.get());
  }
}

static const GameObject* HomeOf(const GameObject& figure) {
  return figure.parent() ? figure.parent()->parent() : nullptr;
}

// A target group holds the points of hit volumes, which lie beside their unit's models.
static bool IsAbout(const TargetGroup& group, const GameObject& figure) {
  return std::ranges::any_of(group.targets, [home = HomeOf(figure)](const TargetGroup::Target& target) {
    return target.object && HomeOf(*target.object) == home;
  });
}

// The camera moves past whoever is in the way. If it looks at one enemy, it also moves past the party's heads at the
// picture's lower edge.
void BattleCameraRig::KeepClear(GameObject& cameraObject) const {
  constexpr float Nearest = 0.5f;  // part of its distance
  auto* camera = cameraObject.Get<VirtualCamera>();
  auto* brain = _mainCamera ? _mainCamera->Get<CameraBrain>() : nullptr;
  if (!camera || !brain) return;
  camera->distanceLimit = INFINITY;
  auto* group = camera->lookAt ? camera->lookAt->Get<TargetGroup>() : nullptr;
  if (!group) return;
  ShotObstacles others, party;
  bool isOfOneEnemy = false;
  for (int slot = 0; slot < UnitSlotCount; ++slot) {
    const UnitModels& unit = *_unitModels[slot];
    if (!unit.monsterModel) continue;
    if (IsAbout(*group, *unit.monsterModel)) {
      isOfOneEnemy |= IsEnemySlot(slot) && HomeOf(*unit.monsterModel) == cameraObject.parent();
      continue;
    }
    for (const Ptr<GameObject>& model : {unit.monsterModel, unit.riderModel}) {
      others.Add(model.get());
      if (!IsEnemySlot(slot)) party.Add(model.get());
    }
  }
  CameraPose pose = brain->PoseOf(*camera);
  Vector3 seen = pose.position + pose.rotation.Rotate({0, 0, pose.orbitDistance});
  auto freePart = [&](const ShotObstacles& obstacles, float x, float y) {
    return obstacles.FreePart(pose.position + pose.rotation.Rotate({x, y, 1}) * pose.orbitDistance, pose.position);
  };
  float part = freePart(others, 0, 0), low = -std::tan(ToRadians(pose.fieldOfView / 2));
  if (isOfOneEnemy)
    for (float x : {low / 2, 0.f, -low / 2}) part = std::min(part, freePart(party, x, low));
  for (float share : {std::max(part, Nearest), 1.f, 0.85f, 0.7f, 0.6f, Nearest, 0.4f}) {
    if (!others.HasRoomAt(Lerp(seen, pose.position, share * 0.999f))) continue;
    if (share < 1) camera->distanceLimit = share * pose.orbitDistance;
    break;
  }
}

}  // namespace velden
