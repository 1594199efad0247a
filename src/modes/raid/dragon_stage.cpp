#include "modes/raid/dragon_stage.h"

#include "api/tower/raid_groups.h"
#include "battle/shots/battle_unit_positions.h"
#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "master/raid/guardian_dragons.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/stage_model_factory.h"
#include "models/sound/audio_timeline_player.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/staged_action.h"
#include "sound/audio.h"
#include "state/modes/tower_floors.h"
#include "storage/assets/life_span.h"

namespace velden {

VELDEN_COMPONENT(DragonStage)

using Motion = MonsterMotionPlayer::MONSTER_MOTION_ID;

Task DragonStage::Load(Ref<CommonRaidBossInfo> boss, String stageName) {
  StartedTask stage = StartTask(LoadStage(stageName));
  co_await LoadDragon(boss);
  co_await stage;
}

Task DragonStage::LoadStage(String stageName) {
  auto stage = StageModelFactory::CreateModel({StageModelKind::HOME, stageName, LifeSpan::FOREVER});
  while (!stage->IsCompleted()) co_await NextFrame();
  _stage = stage->Model();
}

Task DragonStage::LoadDragon(Ref<CommonRaidBossInfo> boss) {
  using enum MonsterModelKind;
  auto row = boss && !boss->MasterRaidBossId.IsNullOrEmpty()
                 ? TowerFloors::DragonAtLevel(boss->MasterRaidBossId, boss->RaidBossLevel)
                 : nullptr;
  auto species =
      row && !row->TavrinCategory.IsNullOrEmpty() ? MasterTavrinCategory::Instance().Get(row->TavrinCategory) : nullptr;
  if (!species) co_return;
  auto model = MonsterModelFactory::CreateModel(
      MonsterModelFactory::MonsterModelSetupParameter::Of(*species, MONSTER_TYPE::RAID, BATTLE, LifeSpan::FOREVER));
  while (!model->IsCompleted()) co_await NextFrame();
  Ptr<GameObject> dragon = model->Model();
  if (!dragon) co_return;
  dragon->SetParent(_tavrinAnchor.get());
  if (auto* groups = dragon->Get<AudioBattleUnitMixerGroup>())
    groups->SoundGroup = Audio::GetAudioMixerManager()->GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME::ENEMY1_MONSTER);

  co_await dragon->Get<MonsterMotionPlayer>()->LoadMotions(/*isOnPlayersSide=*/false, LifeSpan::IN_BATTLES);
  _dragon = dragon;
  AimCameraAtDragon();
}

void DragonStage::AimCameraAtDragon() const {
  BattleUnitPositions::FitVolume(*_dragonBounds, *_dragon);
  _targetGroup->targets.clear();
  for (auto& point : _dragonBounds->children()) _targetGroup->AddMember(point.get(), 1, 1);
}

void DragonStage::Roar(bool isSilent) {
  if (!_dragon) return;
  Ptr<MonsterMotionPlayer> motions = _dragon->Get<MonsterMotionPlayer>();
  _roar = motions->PlayMotion(Motion::WIN, [motions] { motions->PlayMotion(Motion::WAIT); }, isSilent);
}

void DragonStage::FadeOutRoar() const {
  if (!_roar)
    return Log::Error("モンスターのタイムラインが見つからなかったので咆哮のボイスをフェードアウトできませんでした。");
  _roar->TimelineOf(StagedAction::TIMELINE_TYPE::SOUND).object->Get<AudioTimelinePlayer>()->FadeOutAllTracks();
}

void DragonStage::LateUpdate() {
  bool isSeen = OpenList::IsShown(&OpenEntry::stage, /*inScene=*/true);
  if (!isSeen && !_flatBackground) {
    _flatBackground = Templates::Create("UI/Tower/Prefab/TowerBg");
    UseUICamera(*_flatBackground);
  }
  if (_flatBackground) _flatBackground->SetActive(!isSeen);
  if (_stage) _stage->SetActive(isSeen);
}

void DragonStage::Destroyed() {
  if (_stage) _stage->Destroy();
}

}  // namespace velden
