#include "battle/shots/shot_director.h"

#include "battle/staging/battle_sounds.h"
#include "engine/motion/animator.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "sound/audio.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ShotDirector, "BattleFlowController")

namespace {

constinit Global<Ptr<ShotDirector>> currentDirector;

GameObject* Instantiate(const Ref<TemplateFile>& file, bool isShown) {
  if (!file || !file->root) return nullptr;
  GameObject* object = Templates::Create(*file);
  object->SetActive(isShown);
  return object;
}

}  // namespace

ShotDirector::ShotDirector() {
  for (Ref<UnitModels>& unit : _unitModels) unit = New<UnitModels>();
}

void ShotDirector::Init(bool isRaidBattle, Action<> onLoaded) {
  *currentDirector = this;
  _state = STATE::TO_BEGIN;
  _isLoading = true;
  StartTask(Load(isRaidBattle, std::move(onLoaded)));
}

ShotDirector* ShotDirector::Current() { return currentDirector->get(); }

Task ShotDirector::Load(bool isRaidBattle, Action<> onLoaded) {
  List<String> paths{"ModelSetting/Battle/BattleCameraParent", "ModelSetting/Battle/AtariMaster"};
  if (isRaidBattle)
    paths.AddRange(List<String>{"ModelSetting/Battle/RaidBattleCameraParent", "Effect/ef_bl/bl040/ef_bl040_000",
                                "UI/Battle/Prefab/TowerBattleFade"});
  auto files = co_await ResourceLoading::LoadAll<TemplateFile>(this, paths);
  for (int i = 0; i < files.Length(); ++i)
    if (!files[i]) Log::Debug(Format("うまく読み込めていません\n{0}", paths[i]));

  if (GameObject* rig = Instantiate(files[0], /*isShown=*/true)) BindRig(*rig);
  if (isRaidBattle) {
    if (GameObject* rig = Instantiate(files[2], /*isShown=*/true)) BindRaidRig(*rig);
    _raidFailSmokeEffect = Instantiate(files[3], /*isShown=*/false);
    _raidTowerBattleFade = Instantiate(files[4], /*isShown=*/false);
  }
  _usualVolume = Instantiate(files[1], /*isShown=*/false);
  FindPositions(isRaidBattle);
  _isLoading = false;
  _state = STATE::READY;
  if (onLoaded) onLoaded();
  ResetVolumes();
  FillTargetGroupOfAll();
  if (_raidFailSmokeEffect) _raidFailSmokeEffect->SetParent(_mainCamera.get());
}

void ShotDirector::StartShot(SHOT_TYPE type, int subject, bool isForced) {
  if (IsShowing(type, subject) && !isForced) return;
  if (_shotType == SHOT_TYPE::COMMAND_SELECT) SetTagViewShown(false);
  if (_movedSlot != -1) PutUnitAt(HomeOfSlot(_movedSlot), *_unitModels[_movedSlot]);
  ShowAllModels(/*exceptEnemies=*/type == SHOT_TYPE::WIN);
  _previousShotType = std::exchange(_shotType, type);
  _subject = subject;
  _cutNo = 0;
  _state = STATE::TO_BEGIN;
  PlaceUnitsForShot(type);
  _fader.FadeForShot(type, subject);
}

// Most shots have ended once they are ready; two only begin then.
bool ShotDirector::Play() {
  if (_state == STATE::READY) {
    bool movesWhilePlaying = _shotType == SHOT_TYPE::BATTLE_START || _shotType == SHOT_TYPE::RAID_BATTLE_START;
    _state = movesWhilePlaying ? STATE::TO_PLAY : STATE::END;
    return true;
  }
  if (_state != STATE::PLAYS && _state != STATE::END)
    Log::Warning(Format("まだカメラの準備ができていません。{0}\n{1}", NameOf(_state), ShotName()));
  return false;
}

void ShotDirector::Update() {
  if (_isLoading) return;
  switch (_state) {
    case STATE::TO_BEGIN:
      BeginCameraWork();
      break;
    case STATE::CAMERA_MOVES:
      AwaitCamera();
      break;
    case STATE::TO_PLAY:
      BeginTimeline(STATE::PLAYS);
      break;
    case STATE::PLAYS:
      if (HasTimelineEnded()) _state = STATE::END;
      break;
    default:
      break;
  }
  _fader.FadeAroundCamera(_mainCamera.get(), _shotType != SHOT_TYPE::NONE && _shotType != SHOT_TYPE::RAID_WIN);
}

void ShotDirector::LateUpdate() {
  if (_shotType == SHOT_TYPE::WIN) FitCameraHeight();
}

void ShotDirector::PlayRaidSmoke() {
  if (_raidFailSmokeEffect) _raidFailSmokeEffect->SetActive(true);
  if (_raidTowerBattleFade) _raidTowerBattleFade->SetActive(true);
  BattleSounds::PlayUiSound(UiSounds::TOWER, SoundNumbers::SndBtlTowerUi::SND_BTL_UI_TOWER_RAID_UNSUSTAINABLE_FOG);
}

bool ShotDirector::IsRaidSmokeStill() const {
  auto* animator = _raidTowerBattleFade ? _raidTowerBattleFade->Get<Animator>() : nullptr;
  if (!animator || !animator->IsActive()) return true;
  AnimatorState state = animator->CurrentState();
  return !state.IsNamed("Default") || state.normalizedTime >= 1;
}

void ShotDirector::KeepRaidSmoke() {
  if (_raidFailSmokeEffect) _raidFailSmokeEffect->SetParent(nullptr, /*staysInPlace=*/true);
}

}  // namespace velden
