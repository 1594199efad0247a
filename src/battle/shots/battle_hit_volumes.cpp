// The hit volumes of the units, the target groups that hold them, and the spread of a party by its units' sizes.
#include "battle/shots/battle_unit_positions.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/motion/virtual_camera.h"
#include "models/assembly/model_camera_placer.h"
#include "models/assembly/monster_settings.h"
#include "models/character/model_fade.h"

namespace velden {

static TargetGroup* FindAndEmptyGroup(const Ptr<GameObject>& parent, std::string_view name) {
  GameObject* object = parent ? parent->Find(name) : nullptr;
  auto* group = object ? object->Get<TargetGroup>() : nullptr;
  if (group) group->targets.clear();
  return group;
}

void BattleUnitPositions::CopyVolume(GameObject* target, const GameObject* source) {
  if (!target || !source) return;
  ModelCameraPlacer::TransformValues::Of(*source).ApplyTo(target->transform);
  for (const auto& point : target->children())
    if (const GameObject* namesake = source->Find(point->name.view()))
      ModelCameraPlacer::TransformValues::Of(*namesake).ApplyTo(point->transform);
}

void BattleUnitPositions::ResetVolumes() {
  for (const Ptr<GameObject>& holder : _unitHolders.all)
    if (holder) CopyVolume(holder->Find(HitVolumeName), _usualVolume.get());
}

void BattleUnitPositions::FitVolume(GameObject& volume, const GameObject& monster) {
  auto* settings = monster.Get<MonsterSettings>();
  MONSTER_SIZE_TYPE type = settings ? settings->monsterSizeType() : MONSTER_SIZE_TYPE::NORMAL;
  if (type != MONSTER_SIZE_TYPE::MANUAL) {
    float width = VolumeWidths.at(static_cast<std::size_t>(type));
    volume.transform.scale = {width, 1, width};
    return;
  }
  Vector3 size = settings->HitSize();
  volume.transform.scale = {size.x, 1, size.z};
  for (const auto& point : volume.children()) {
    Vector3 place = point->transform.WorldPosition();
    if (point->name.Contains("Top")) point->transform.SetWorldPosition({place.x, size.y, place.z});
  }
}

// The volume of an empty slot is switched off, so that the rig's own groups, which contain it, ignore it.
void BattleUnitPositions::AddToTargetGroup(TargetGroup* group, int slot) {
  const UnitModels& unit = *_unitModels[slot];
  GameObject* volume = PartOfPosition(HomeOfSlot(slot), HitVolumeName);
  if (!volume) return;
  volume->SetActive(bool(unit.monsterModel));
  if (!unit.monsterModel) return;

  CopyVolume(volume, _usualVolume.get());  // the last wave's monster may have raised its top
  if (unit.riderModel && unit.monsterSizeType != MONSTER_SIZE_TYPE::MANUAL)
    volume->transform.scale = {TagVolumeWidth, 1, TagVolumeWidth};
  else
    FitVolume(*volume, *unit.monsterModel);
  if (!group) return;
  for (const auto& point : volume->children()) group->AddMember(point.get(), 1, 1);
}

void BattleUnitPositions::FillTargetGroupOfAll() {
  TargetGroup* group = FindAndEmptyGroup(_rig, "TargetGroupAll");
  for (int slot = 0; slot < UnitSlotCount; ++slot) AddToTargetGroup(group, slot);
}

static bool IsGone(const BaseBattleUnit& unit, const GameObject& monster) {
  using enum ModelFade::State;
  if (!unit.IsDead() || BattleUnits::WillReturn(unit)) return unit.HasVanished();
  auto* fade = monster.Get<ModelFade>();
  return fade && (fade->state() == FADING_OUT || fade->state() == TRANSPARENT);
}

// Drops enemies that are gone from the groups that cameras frame. Only a cut may do so: a blend would jump.
void BattleUnitPositions::DropGoneFromGroupViews(bool isCut) {
  const BattleUnits* units = BattleCommon::Battle ? &BattleCommon::Battle->units : nullptr;
  for (int slot = SlotsPerParty; slot < 2 * SlotsPerParty; ++slot) {
    const BaseBattleUnit* unit = units ? units->UnitAt(slot) : nullptr;
    const Ptr<GameObject>& monster = _unitModels[slot]->monsterModel;
    GameObject* volume = unit && monster ? PartOfPosition(HomeOfSlot(slot), HitVolumeName) : nullptr;
    if (volume && (isCut || !volume->activeSelf())) volume->SetActive(!IsGone(*unit, *monster));
  }
}

int BattleUnitPositions::ArrangeParty(PartySide party) {
  FillTargetGroupOfAll();
  TargetGroup* group = FindAndEmptyGroup(_partyPositions[static_cast<PARTY_POSITION_TYPE>(party)], "TargetGroup");
  int first = static_cast<int>(party) * SlotsPerParty, count = 0;
  for (int slot = first; slot < first + SlotsPerParty; ++slot) {
    AddToTargetGroup(group, slot);
    if (_unitModels[slot]->monsterModel) ++count;
  }
  if (count < 2) return count;

  auto arcOf = [&](int place) {
    float arc = ArcDegrees.at(static_cast<std::size_t>(_unitModels[first + place]->monsterSizeType));
    return party == PartySide::ENEMY ? -arc : arc;
  };
  float middle = count == SlotsPerParty ? arcOf(1) : 0;
  TurnPivot(first, arcOf(0) + middle);
  if (count == SlotsPerParty) TurnPivot(first + 1, 0);
  TurnPivot(first + 2, -(middle + arcOf(2)));
  return count;
}

void BattleUnitPositions::TurnPivot(int slot, float degrees) {
  if (auto& pivot = _unitPivots[HomeOfSlot(slot)]) pivot->transform.rotation = Quaternion::FromEuler({0, degrees, 0});
}

}  // namespace velden
