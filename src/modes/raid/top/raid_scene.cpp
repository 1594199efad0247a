// The scene "Raid": the group's guardian dragon on its stage, and the screen before its battle.
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "engine/objects/templates.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_history.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_camera.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "master/tower/tower_rewards.h"
#include "modes/raid/dragon_stage.h"
#include "modes/raid/top/raid_screen.h"
#include "modes/tower/menu/tower_menu.h"
#include "modes/tower/tower_music.h"
#include "net/web_request_manager.h"
#include "sound/audio.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stamina_clock.h"

namespace velden {

class RaidScene : public CoveredScene {
 public:
  RaidScene() : CoveredScene({}) {}
  void CleanUp() override;

 private:
  Task Load() override;
  Task FetchState();
};
VELDEN_COMPONENT(RaidScene, "RaidSceneController")

void RaidScene::CleanUp() {
  MasterGameMissionLimitedTerm::Instance().Release();
  MasterTowerTopClimber::Instance().Release();
}

// Failures have been shown; the screen then shows what was last known.
Task RaidScene::FetchState() {
  co_await MasterLoading::LoadTables(this,
                                     MasterLoading::LoadTasksOf<MasterGameMissionLimitedTerm, MasterTowerTopClimber>());
  String tower = TowerCommon::CurrentTowerId();
  List<Ref<AnyCall>> calls{RaidRequest::AllResources(tower), PartyRequest::Parties(EnumPartyType::TOWER),
                           TowerRequest::TowerResources(
                               {.MasterTowerId = tower, .Floor = true, .SupportParties = true, .RegularTag = true})};
  if (!co_await WebRequestManager::RunInOrder(calls)) co_return;
  co_await WebRequestManager::RunInOrder({TowerRequest::FetchUserLogs(tower)}).IgnoringResult();
}

Task RaidScene::Load() {
  if (TowerCommon::CurrentTowerId().IsNullOrEmpty()) {  // no tower is open
    StayCovered();
    co_return SceneHistory::LoadPreviousScene(this);
  }
  auto clock = TowerStaminaClock::FindOrCreate();
  clock->ReadRaidPace();
  clock->ReadTowerPace();
  TowerMusic::SetForRaid();
  // After a restart in a raid's battle, the scene changed before its music was set.
  Audio::GetAudioManager()->PlaySceneMusic("", SceneName::Raid);
  co_await Audio::LoadTowerSoundPlayer();
  co_await FetchState();
  Ptr<DragonStage> dragon = Templates::Create<DragonStage>(DragonStage::PREFAB);
  co_await dragon->Load(TowerFloors::GetRaidBossInfo(/*isSolo=*/false),
                        TowerFloors::StageOfDragon(TowerCommon::CurrentTowerId(), /*isRaid=*/true));
  TowerMenuPanel::CreateOnce();
  auto* top = Templates::Create<RaidScreen>(RaidScreen::PREFAB);
  UseUICamera(top->gameObject());
  bool isBackFromParty = TakeOpening().page == ScenePage::RAID_PARTY;
  top->Set(dragon, /*opensParty=*/isBackFromParty);
  Uncover();
  dragon->Roar(/*isSilent=*/isBackFromParty);
}

}  // namespace velden
