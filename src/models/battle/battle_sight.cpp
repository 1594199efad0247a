#include "models/battle/battle_sight.h"

#include "engine/motion/virtual_camera.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/battle/battle_camera_rig.h"
#include "models/character/model_transparent.h"

namespace velden {

void BattleSight::Avoid(const GameObject* model) {
  if (!model || !model->activeInHierarchy()) return;
  using enum ModelTransparent::State;
  auto* fade = model->Get<ModelTransparent>();
  if (fade && (fade->state() == TRANSPARENT || fade->state() == DESCENDING)) return;
  if (Bounds body = BodyOf(*model); !body.IsEmpty()) Avoid(body);
}

Bounds BattleSight::BodyOf(const GameObject& model) {
  Bounds body;
  for (SkinnedMeshRenderer* mesh : model.GetInChildren<SkinnedMeshRenderer>()) body.Add(mesh->WorldBounds());
  return body;
}

// Where a line enters a box, as a part of the way; 0 from within, 1 if it misses.
static float PartBefore(const Bounds& box, Vector3 from, Vector3 way) {
  float in = 0, out = 1;
  for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
    float low = (box.min.*axis - from.*axis) / (way.*axis), high = (box.max.*axis - from.*axis) / (way.*axis);
    in = std::max(in, std::min(low, high));
    out = std::min(out, std::max(low, high));
  }
  return in < out ? in : 1;
}

float BattleSight::FreePart(Vector3 seen, Vector3 eye) const {
  constexpr Vector3 Room{0.6f, 0.3f, 0.6f};  // for arms and wings that move
  Vector3 way = eye - seen;
  float free = 1;
  for (const Bounds& body : _bodies)
    if (float part = PartBefore(body, seen, way); part > 0) free = std::min(free, part);
  for (const Bounds& body : _bodies) {
    Bounds around{body.min - Room, body.max + Room};
    if (!around.Contains(seen + way * free)) continue;
    if (float part = PartBefore(around, seen, way); part > 0) free = std::min(free, part);
  }
  return free;
}

static const GameObject* HomeOf(const GameObject& figure) {
  return figure.parent() ? figure.parent()->parent() : nullptr;
}

// The places of a unit's hit volume are what groups hold.
static bool IsAbout(const TargetGroup& group, const GameObject& figure) {
  return std::ranges::any_of(group.targets, [home = HomeOf(figure)](const TargetGroup::Target& target) {
    return target.object && HomeOf(*target.object) == home;
  });
}

// It steps past who is in the way, and for a look at one enemy also past the party's heads at the picture's lower edge.
void BattleCameraRig::KeepClear(GameObject& cameraObj) const {
  constexpr float Nearest = 0.5f;  // of its distance
  auto* camera = cameraObj.Get<VirtualCamera>();
  auto* brain = mainCam ? mainCam->Get<CameraBrain>() : nullptr;
  if (!camera || !brain) return;
  camera->reach = INFINITY;
  auto* group = camera->lookAt ? camera->lookAt->Get<TargetGroup>() : nullptr;
  if (!group) return;
  BattleSight others, party;
  bool isOfOneEnemy = false;
  for (int slot = 0; slot < UnitSlotCount; ++slot) {
    const BattleUnitObject& unit = *battleUnitObjectList[slot];
    if (!unit.monsterObj) continue;
    if (IsAbout(*group, *unit.monsterObj)) {
      isOfOneEnemy |= IsEnemySlot(slot) && HomeOf(*unit.monsterObj) == cameraObj.parent();
      continue;
    }
    for (const Ptr<GameObject>& model : {unit.monsterObj, unit.riderObj}) {
      others.Avoid(model.get());
      if (!IsEnemySlot(slot)) party.Avoid(model.get());
    }
  }
  CameraPose pose = brain->PoseOf(*camera);
  auto freePart = [&](const BattleSight& sight, float x, float y) {
    return sight.FreePart(pose.position + pose.rotation.Rotate({x, y, 1}) * pose.orbit, pose.position);
  };
  float part = freePart(others, 0, 0), low = -std::tan(ToRadians(pose.fieldOfView / 2));
  if (isOfOneEnemy)
    for (float x : {low / 2, 0.f, -low / 2}) part = std::min(part, freePart(party, x, low));
  if (part < 1) camera->reach = std::max(part, Nearest) * pose.orbit;
}

}  // namespace velden
