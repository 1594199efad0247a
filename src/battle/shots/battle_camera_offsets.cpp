#include "battle/shots/battle_camera_offsets.h"

#include "battle/shots/unit_models.h"
#include "engine/motion/virtual_camera.h"
#include "engine/objects/log.h"
#include "models/render/camera_offset.h"

namespace velden {

VELDEN_COMPONENT(BattleVirtualCameraOffset)
VELDEN_COMPONENT(WinCameraOffset, "BattleResultCameraOffset")
VELDEN_COMPONENT(TagViewTavrinOffset, "BattleCommandSelectCharaOffset")

// Like ModelNameOf, but it copies no text, as it runs in every frame. Empty without a monster.
static std::string_view MonsterNameOf(const Ref<UnitModels>& unit) {
  std::string_view name = unit && unit->monsterModel ? unit->monsterModel->name.view() : "";
  return name.substr(0, name.find("(Clone)"));
}

void BattleVirtualCameraOffset::FitTo(const Ref<UnitModels>& unit, std::span<const Ref<UnitModels>, 3> enemies) {
  if (!unit) return;
  if (!Get<VirtualCamera>()) {
    Log::Error(gameObject().name + ": a BattleVirtualCameraOffset needs a VirtualCamera beside it");
    return;
  }
  _unit = unit;
  std::ranges::copy(enemies, _enemies.begin());
  Apply();
}

void BattleVirtualCameraOffset::Apply() const {
  if (!_unit) return;
  std::string_view size = MembersOf(MONSTER_SIZE_TYPE{})[static_cast<std::size_t>(_unit->monsterSizeType)].name;
  for (std::string_view name : {MonsterNameOf(_unit), size, std::string_view(AnyName)})
    if (ApplyOffsetsOf(name, /*heedsEnemies=*/true)) return;
  ApplyOffsetsOf(AnyName, /*heedsEnemies=*/false);
}

bool BattleVirtualCameraOffset::NamesAnEnemy(const String& text) const {
  return std::ranges::any_of(_enemies, [&](const Ref<UnitModels>& enemy) {
    std::string_view name = MonsterNameOf(enemy);
    return !name.empty() && text.view().find(name) != name.npos;
  });
}

bool BattleVirtualCameraOffset::ApplyOffsetsOf(std::string_view name, bool heedsEnemies) const {
  auto* table = Get<CameraOffsetTable>();
  if (!table) return false;
  auto found = std::ranges::find_if(table->AssetList.value, [&](const CameraOffsetRow& row) {
    return row.EnemyName.view() == AnyName ? row.Name.view() == name : !heedsEnemies || NamesAnEnemy(row.EnemyName);
  });
  if (found == table->AssetList->end()) return false;
  Get<VirtualCamera>()->followOffset = found->Position;
  Get<VirtualCamera>()->lookOffset = found->Target;
  return true;
}

bool ReadSetting(const Json& from, WinCameraOffsetRow& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_positionList", to.Position)
      .Read("_rotation", to.Rotation)
      .Done();
}

CameraOffset& WinCameraOffset::Offset() const { return *gameObject().GetOrAdd<CameraOffset>(); }

void WinCameraOffset::FitTo(const GameObject* tavrin, WinCameraOffsetRow::Side side) {
  if (!tavrin) {
    Log::Error("WinCameraOffset.FitTo() : フォーカスするオブジェクトがnullです。");
    return;
  }
  auto pick = [index = static_cast<std::size_t>(side)](const std::vector<Vector3>& list) {
    return index < list.size() ? list[index] : Vector3{};
  };
  const WinCameraOffsetRow* row = RowOfModel(OffsetData.value, ModelNameOf(tavrin->name));
  _shift = row ? pick(row->Position) : Vector3{};
  _turn = row ? pick(row->Rotation) : Vector3{};
  Offset().ResetOffset();
}

void WinCameraOffset::MoveAsideAtOnce() { Offset().SetOffset(_shift, _turn); }

void WinCameraOffset::MoveAside(float seconds) {
  Offset().StartOffsetAnimation({}, {}, _shift, _turn, std::max(seconds, 0.f));
}

void TagViewTavrinOffset::FitTo(GameObject* tavrin) const {
  if (!tavrin) {
    Log::Error("フォーカスするオブジェクトがnullです。");
    return;
  }
  const ModelPlacement* row = RowOfModel(OffsetData.value, ModelNameOf(tavrin->name));
  tavrin->transform.SetPosition(row ? row->Position : Vector3{});
  tavrin->transform.rotation = Quaternion::FromEuler(row ? row->Rotation : Vector3{});
}

}  // namespace velden
