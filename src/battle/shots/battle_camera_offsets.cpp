#include "battle/shots/battle_camera_offsets.h"

#include "battle/shots/unit_models.h"
#include "engine/motion/virtual_camera.h"
#include "engine/objects/log.h"
#include "models/render/camera_offset.h"

namespace velden {

VELDEN_COMPONENT(BattleVirtualCameraOffset)
VELDEN_COMPONENT(BattleResultCameraOffset)
VELDEN_COMPONENT(BattleCommandSelectCharaOffset)

// As ModelNameOf, for what runs in every frame; empty without a monster.
static std::string_view MonsterNameOf(const Ref<UnitModels>& unit) {
  std::string_view name = unit && unit->monsterObj ? unit->monsterObj->name.view() : "";
  return name.substr(0, name.find("(Clone)"));
}

void BattleVirtualCameraOffset::FitTo(const Ref<UnitModels>& unitObject,
                                      std::span<const Ref<UnitModels>, 3> enemyUnitObjects) {
  if (!unitObject) return;
  if (!Get<VirtualCamera>()) {
    Log::Error(gameObject().name + ": a BattleVirtualCameraOffset needs a VirtualCamera beside it");
    return;
  }
  _unitObject = unitObject;
  std::ranges::copy(enemyUnitObjects, _enemyUnitObjects.begin());
  Apply();
}

void BattleVirtualCameraOffset::Apply() const {
  if (!_unitObject) return;
  std::string_view size = MembersOf(MONSTER_SIZE_TYPE{})[static_cast<std::size_t>(_unitObject->monsterSizeType)].name;
  for (std::string_view name : {MonsterNameOf(_unitObject), size, std::string_view(DefaultTypeText)})
    if (ApplyPosition(name, true)) return;
  ApplyPosition(DefaultTypeText, false);
}

bool BattleVirtualCameraOffset::NamesAnEnemy(const String& text) const {
  return std::ranges::any_of(_enemyUnitObjects, [&](const Ref<UnitModels>& enemy) {
    std::string_view name = MonsterNameOf(enemy);
    return !name.empty() && text.view().find(name) != name.npos;
  });
}

bool BattleVirtualCameraOffset::ApplyPosition(std::string_view name, bool heedsEnemies) const {
  auto* table = Get<CameraOffsetTable>();
  if (!table) return false;
  auto found = std::ranges::find_if(table->AssetList.value, [&](const CameraOffsetRow& row) {
    return row.EnemyName.view() == DefaultTypeText ? row.Name.view() == name
                                                   : !heedsEnemies || NamesAnEnemy(row.EnemyName);
  });
  if (found == table->AssetList->end()) return false;
  Get<VirtualCamera>()->followOffset = found->Position;
  Get<VirtualCamera>()->lookOffset = found->Target;
  return true;
}

bool ReadSetting(const Json& from, BattleResultCameraInfo& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_positionList", to.Position)
      .Read("_rotation", to.Rotation)
      .Done();
}

CameraOffset& BattleResultCameraOffset::Offset() const { return *gameObject().GetOrAdd<CameraOffset>(); }

void BattleResultCameraOffset::FitTo(const GameObject* focusObj, BattleResultCameraInfo::PositionType posType) {
  if (!focusObj) {
    Log::Error("BattleResultCameraOffset.FitTo() : フォーカスするオブジェクトがnullです。");
    return;
  }
  auto pick = [index = static_cast<std::size_t>(posType)](const std::vector<Vector3>& list) {
    return index < list.size() ? list[index] : Vector3{};
  };
  const BattleResultCameraInfo* row = RowOfModel(OffsetData.value, ModelNameOf(focusObj->name));
  _focusTranslate = row ? pick(row->Position) : Vector3{};
  _focusRotation = row ? pick(row->Rotation) : Vector3{};
  Offset().ResetOffset();
}

void BattleResultCameraOffset::MoveAsideAtOnce() { Offset().SetOffset(_focusTranslate, _focusRotation); }

void BattleResultCameraOffset::MoveAside(float interpolateTime) {
  Offset().StartOffsetAnimation({}, {}, _focusTranslate, _focusRotation, std::max(interpolateTime, 0.f));
}

void BattleCommandSelectCharaOffset::FitTo(GameObject* focusObj) const {
  if (!focusObj) {
    Log::Error("フォーカスするオブジェクトがnullです。");
    return;
  }
  const ModelOffsetRow* row = RowOfModel(OffsetData.value, ModelNameOf(focusObj->name));
  focusObj->transform.SetPosition(row ? row->Position : Vector3{});
  focusObj->transform.rotation = Quaternion::FromEuler(row ? row->Rotation : Vector3{});
}

}  // namespace velden
