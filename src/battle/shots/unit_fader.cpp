#include "battle/shots/unit_fader.h"

#include "models/character/model_fade.h"

namespace velden {
namespace {

constexpr int RaidBossSlot = 4, EnemySideSubject = 1;

// Whether a shot fades the player's and the friend's units.
bool FadesPlayerSide(SHOT_TYPE shot, int subject) {
  bool isOfOneUnit = IsUnitSlot(subject) && (!IsEnemySlot(subject) || subject == RaidBossSlot);
  switch (shot) {
    case SHOT_TYPE::STATE_CHANGE:
    case SHOT_TYPE::COMMAND_SELECT:
    case SHOT_TYPE::ATTACK:
    case SHOT_TYPE::SKILL_ACTIVATE:
      return isOfOneUnit;
    case SHOT_TYPE::DAMAGE:
      return isOfOneUnit || subject == static_cast<int>(DAMAGE_CAMERA::ENEMY_ALL);
    case SHOT_TYPE::TARGET_SELECT:
      return subject == EnemySideSubject;
    default:
      return false;
  }
}

}  // namespace

void UnitFader::UnitFades::FindFades() {
  if (fades[1]) return;
  fades = {riderModel ? riderModel->Get<ModelFade>() : nullptr,
           monsterModel ? monsterModel->Get<ModelFade>() : nullptr};
}

void UnitFader::UnitFades::Request(const String& requestName, void (ModelFade::*request)(const String&)) {
  FindFades();
  for (const Ptr<ModelFade>& fade : fades)
    if (fade) (fade.get()->*request)(requestName);
}

bool UnitFader::UnitFades::Contains(Vector3 cameraPosition) const {
  float margin = hasCameraInside ? 0.5f : 0;
  return std::ranges::any_of(fades, [&](auto& fade) { return fade && fade->Contains(cameraPosition, margin); });
}

void UnitFader::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  WithdrawAllFades(_shotRequest);
}

void UnitFader::SetModels(const UnitModels& models, int slot) {
  UnitFades& unit = _units.at(slot);
  unit = {models.riderModel, models.monsterModel, {}};
  unit.FindFades();
}

void UnitFader::FadeOut(int slot, const String& requestName) {
  if (IsUnitSlot(slot)) _units[slot].Request(requestName, &ModelFade::RequestTransparent);
}

void UnitFader::WithdrawFade(int slot, const String& requestName) {
  if (IsUnitSlot(slot)) _units[slot].Request(requestName, &ModelFade::Withdraw);
}

void UnitFader::WithdrawAllFades(const String& requestName) {
  for (int slot = 0; slot < UnitSlotCount; ++slot) WithdrawFade(slot, requestName);
}

void UnitFader::FadeForShot(SHOT_TYPE shotType, int subject) {
  if (!_isEnabled) return;
  if (!FadesPlayerSide(shotType, subject)) {
    WithdrawAllFades(_shotRequest);
    return;
  }
  int shownSlot = shotType == SHOT_TYPE::TARGET_SELECT ? -1 : subject;
  for (int slot = 0; slot < UnitSlotCount; ++slot)
    if (!IsEnemySlot(slot) && slot != shownSlot) FadeOut(slot, _shotRequest);
  WithdrawFade(shownSlot, _shotRequest);
}

void UnitFader::FinishFadeIns() const {
  for (const UnitFades& unit : _units)
    for (const Ptr<ModelFade>& fade : unit.fades)
      if (fade && fade->state() == ModelFade::State::FADING_IN) fade->EndFade();
}

void UnitFader::FadeAroundCamera(const GameObject* camera, bool isEnabled) {
  if (!_isEnabled || !camera) return;
  Vector3 position = camera->transform.WorldPosition();
  for (int slot = 0; slot < UnitSlotCount; ++slot) {
    UnitFades& unit = _units[slot];
    unit.hasCameraInside = isEnabled && unit.Contains(position);
    if (unit.hasCameraInside)
      FadeOut(slot, _collisionRequest);
    else
      WithdrawFade(slot, _collisionRequest);
  }
}

}  // namespace velden
