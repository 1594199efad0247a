#include "battle/shots/battle_model_transparent_manager.h"

#include "models/character/model_transparent.h"

namespace velden {
namespace {

constexpr int RaidBossSlot = 4, EnemySideSubject = 1;

// Whether a scene fades the player's and the friend's units.
bool FadesPlayerSide(SCENE_TYPE scene, int subject) {
  bool isOfOneUnit = IsUnitSlot(subject) && (!IsEnemySlot(subject) || subject == RaidBossSlot);
  switch (scene) {
    case SCENE_TYPE::STATE_CHANGE:
    case SCENE_TYPE::COMMAND_SELECT:
    case SCENE_TYPE::ATTACK:
    case SCENE_TYPE::SKILL_ACTIVATE:
      return isOfOneUnit;
    case SCENE_TYPE::DAMAGE:
      return isOfOneUnit || subject == static_cast<int>(DAMAGE_CAM_NO::ENEMY_ALL);
    case SCENE_TYPE::TARGET_SELECT:
      return subject == EnemySideSubject;
    default:
      return false;
  }
}

}  // namespace

void BattleModelTransparentManager::ModelTransparentPair::FindFades() {
  if (fades[1]) return;
  fades = {riderObj ? riderObj->Get<ModelTransparent>() : nullptr,
           monsterObj ? monsterObj->Get<ModelTransparent>() : nullptr};
}

void BattleModelTransparentManager::ModelTransparentPair::Request(const String& requestName,
                                                                  void (ModelTransparent::*request)(const String&)) {
  FindFades();
  for (const Ptr<ModelTransparent>& fade : fades)
    if (fade) (fade.get()->*request)(requestName);
}

bool BattleModelTransparentManager::ModelTransparentPair::IsCollisionCamera(Vector3 cameraPosition) const {
  float margin = hasCameraInside ? 0.5f : 0;
  return std::ranges::any_of(fades, [&](auto& fade) { return fade && fade->Contains(cameraPosition, margin); });
}

void BattleModelTransparentManager::Setup(bool isEnable) {
  isEnableTransparent = isEnable;
  RequestOpaqueAllUnit(_cameraTypeRequestName);
}

void BattleModelTransparentManager::AddBattleUnitInfo(const UnitModels& battleUnitObject, int index) {
  ModelTransparentPair& pair = _modelTransparentPairs.at(index);
  pair = {battleUnitObject.riderObj, battleUnitObject.monsterObj, {}};
  pair.FindFades();
}

void BattleModelTransparentManager::RequestTransparentTag(int targetIndex, const String& requestName) {
  if (IsUnitSlot(targetIndex))
    _modelTransparentPairs[targetIndex].Request(requestName, &ModelTransparent::RequestTransparent);
}

void BattleModelTransparentManager::RequestOpaqueTag(int targetIndex, const String& requestName) {
  if (IsUnitSlot(targetIndex)) _modelTransparentPairs[targetIndex].Request(requestName, &ModelTransparent::Withdraw);
}

void BattleModelTransparentManager::RequestOpaqueAllUnit(const String& requestName) {
  for (int slot = 0; slot < UnitSlotCount; ++slot) RequestOpaqueTag(slot, requestName);
}

void BattleModelTransparentManager::FadeForScene(SCENE_TYPE sceneType, int subject) {
  if (!isEnableTransparent) return;
  if (!FadesPlayerSide(sceneType, subject)) {
    RequestOpaqueAllUnit(_cameraTypeRequestName);
    return;
  }
  int shownSlot = sceneType == SCENE_TYPE::TARGET_SELECT ? -1 : subject;
  for (int slot = 0; slot < UnitSlotCount; ++slot)
    if (!IsEnemySlot(slot) && slot != shownSlot) RequestTransparentTag(slot, _cameraTypeRequestName);
  RequestOpaqueTag(shownSlot, _cameraTypeRequestName);
}

void BattleModelTransparentManager::EndAppearing() const {
  for (const ModelTransparentPair& pair : _modelTransparentPairs)
    for (const Ptr<ModelTransparent>& fade : pair.fades)
      if (fade && fade->state() == ModelTransparent::State::FADING_IN) fade->EndFade();
}

void BattleModelTransparentManager::FadeAroundCamera(const GameObject* camera, bool isEnable) {
  if (!isEnableTransparent || !camera) return;
  Vector3 position = camera->transform.WorldPosition();
  for (int slot = 0; slot < UnitSlotCount; ++slot) {
    ModelTransparentPair& pair = _modelTransparentPairs[slot];
    pair.hasCameraInside = isEnable && pair.IsCollisionCamera(position);
    if (pair.hasCameraInside)
      RequestTransparentTag(slot, _cameraCollisionRequestName);
    else
      RequestOpaqueTag(slot, _cameraCollisionRequestName);
  }
}

}  // namespace velden
