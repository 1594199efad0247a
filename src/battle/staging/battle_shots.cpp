#include "battle/staging/battle_shots.h"

#include "basics/kept_objects.h"
#include "basics/scene_names.h"
#include "battle/flow/battle_conductor.h"
#include "battle/shots/shot_director.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/motion/eased.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/image.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/render_textures.h"
#include "models/render/screen_shot_camera.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void BattleShots::Init() { _director = gameObject().Add<ShotDirector>(); }

void BattleShots::On(const cue::Shot& shot) {
  _latest = shot;
  _isPassedOver = LeadsToAction(shot);
  _framesHeld = IsSoonCutOff(shot) ? FramesToAction : 0;
  if (_framesHeld == 0) Begin();
}

void BattleShots::Begin() {
  ++_begunCount;
  _director->StartShot(_latest.type, _latest.subject, _latest.isForced);
}

void BattleShots::On(const cue::Moment& moment) {
  if (moment.kind == cue::Moment::RAID_SMOKE) _director->PlayRaidSmoke();
  if (moment.kind == cue::Moment::RAID_SMOKE_STAYS) _director->KeepRaidSmoke();
  if (moment.kind == cue::Moment::WIN_SCREENSHOT) TakeWinScreenshot();
  if (moment.kind == cue::Moment::FAILED_RESULT) StartTask(SinkBelowHints());
}

// The message tells who acts even before such a shot has arrived, unless the player is asked first.
bool BattleShots::LeadsToAction(const cue::Shot& shot) {
  const BattleConductor& conductor = *BattleCommon::BattleConductor;
  if (shot.type == SHOT_TYPE::SKILL_ACTIVATE) return IsEnemySlot(shot.subject);
  return shot.type == SHOT_TYPE::ATTACK &&
         (conductor.Phase() != BATTLE_PHASE::BEFORE_ACTION || conductor.settings().AutoType != AUTO_TYPE::NONE);
}

// In automatic play the action begins in the next frame, mostly with a cut.
bool BattleShots::IsSoonCutOff(const cue::Shot& shot) const {
  BATTLE_PHASE phase = BattleCommon::BattleConductor->Phase();
  return _isPassedOver && shot.type == SHOT_TYPE::ATTACK && HasShot() &&
         (phase == BATTLE_PHASE::BEFORE_ACTION || phase == BATTLE_PHASE::AUTO_CHOICE);
}

bool BattleShots::HasShot() const { return _director->ShotType() != SHOT_TYPE::NONE; }

bool BattleShots::IsYetToBegin() const {
  return _framesHeld > 0 || _director->State() == ShotDirector::STATE::TO_BEGIN;
}

void BattleShots::LateUpdate() {  // a shot that becomes ready in this frame also begins in it
  if (_framesHeld > 0 && --_framesHeld == 0) Begin();
  if (HasShot() && _director->State() == ShotDirector::STATE::READY) _director->Play();
}

// A damage shot is a cut, and is already in this frame's picture.
bool BattleShots::IsBusy(Lane lane) const {
  bool isMoving = HasShot() && _latest.type != SHOT_TYPE::DAMAGE;
  if (lane == Lane::CAMERA) return isMoving && !_director->IsReady() && !_isPassedOver;
  if (lane == Lane::SHOT) return isMoving && !_director->HasEnded();
  return lane == Lane::BANNER && !_director->IsRaidSmokeStill();
}

// The result's hints would hide the lost party, so the picture moves down until the party is below them.
Task BattleShots::SinkBelowHints() const {
  constexpr float Depth = 0.19f, Seconds = 0.4f;  // a share of the picture's height
  Ptr<Camera> camera = _director->MainCamera() ? _director->MainCamera()->Get<Camera>() : nullptr;
  if (!camera) co_return;
  float before = camera->lensShift->y;
  for (float part = 0; part < 1;) {
    co_await NextFrame();
    part = std::min(part + World::Current().unscaledDeltaTime / Seconds, 1.0f);
    camera->lensShift->y = before + Depth * Eased(part);
  }
}

// The result's scene finds both objects by their names.
void BattleShots::TakeWinScreenshot() {
  auto kept = KeptObjects::Instance();
  auto shown = std::ranges::find_if(Camera::All(), [](const Camera* camera) {
    return !camera->targetTexture && !camera->isOrthographic && !camera->isOverInterface;
  });
  if (shown == Camera::All().end() || kept->gameObject().Find("ScreenShotCamera")) return;

  auto option = RenderTextures::TextureOptions::OfLength(static_cast<int>(TextureOption::COUNT));
  option[static_cast<int>(TextureOption::EXTERNAL)] = true;
  auto eco = EcoPerformanceManager::Instance();
  auto texture = RenderTextures::CreateRenderTexture("BattleResultScreenShot", eco->ScreenResolutionWidth(),
                                                     eco->ScreenResolutionHeight(), /*depth=*/24, option);
  ScreenShotCamera& camera = ScreenShotCamera::CreateLike(**shown);
  camera.RequestScreenShot(texture, /*isRepeated=*/false);

  auto background = ResourceLoading::LoadNow<TemplateFile>("UI/Battle/Prefab/BattleResultBg");
  const List<String> resultScenes{SceneName::QuestResult, SceneName::BattleArenaResult, SceneName::RaidBattleResult};
  kept->KeepIn(camera.gameObject(), resultScenes);
  if (!background) return;
  GameObject* picture = Templates::Create(*background);
  picture->name = "BattleResultBg";
  picture->Find("ScreenShotBg")->Get<RawImage>()->texture = texture;
  kept->KeepIn(*picture, resultScenes);
}

}  // namespace velden
