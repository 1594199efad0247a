// The scene "Raid": the group's guardian dragon on its stage, and the screen before its battle.
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "master/tower/tower_rewards.h"
#include "modes/raid/dragon_stage.h"
#include "modes/raid/top/raid_top.h"
#include "modes/tower/menu/tower_menu.h"
#include "modes/tower/tower_flow.h"
#include "net/web_request_manager.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_raid_manager.h"

namespace velden {

class RaidSceneController : public VeldenBaseController {
 public:
  void Setup() override;
  void UpdateLoading() override {}  // the end of ExecuteRaidApi ends it
  void Kill() override;

 private:
  Task ExecuteRaidApi();
  Task AskServers();
};
VELDEN_COMPONENT(RaidSceneController)

void RaidSceneController::Setup() {
  GlobalMenuController::Instance()->Close();
  HeaderController::Instance()->Off();
  if (TowerCommon::TowerNodeId().IsNullOrEmpty()) return ExSceneManager::LoadBackScene(this);  // none is open
  FadeInOut::Instance()->ForceOut(0, 0, 0);
  auto clock = TowerRaidManager::Keep();
  clock->SetRaidStaminaRecoverInterval();
  clock->SetTowerStaminaRecoverInterval();
  TowerCommon::InitInBattleFlag();
  TowerFlow::RegisterAdditionalBGMToRaid();
  StartTask(ExecuteRaidApi());
}

void RaidSceneController::Kill() {
  MasterGameMissionLimitedTerm::Instance().Release();
  MasterTowerTopClimber::Instance().Release();
}

// What fails has been told; the screen then shows what was last known.
Task RaidSceneController::AskServers() {
  co_await MasterLoading::ParallelMasterLoad(
      this, MasterLoading::MstDataLoads<MasterGameMissionLimitedTerm, MasterTowerTopClimber>());
  String tower = TowerCommon::TowerNodeId();
  List<Ref<RequestTask>> calls{
      RaidRequest::RaidResourceRequest(
          {.MasterTowerId = tower, .Stamina = true, .RaidBoss = true, .SoloRaidBoss = true, .Group = true}),
      PartyRequest().PartyListRequest(EnumPartyType::TOWER),
      TowerRequest::TowerResourceRequest({.MasterTowerId = tower, .Floor = true, .RentalParty = true})};
  if (!co_await WebRequestManager::OrderExecute(this, calls)) co_return;
  co_await WebRequestManager::OrderExecute(this, {TowerRequest::GetUserLogListRequest(tower)}).IgnoringResult();
  co_await TowerFlow::RefreshLikes();
}

Task RaidSceneController::ExecuteRaidApi() {
  LoadingHold loading;
  co_await AskServers();
  Ptr<DragonStage> dragon = Templates::Create<DragonStage>(DragonStage::PREFAB);
  co_await dragon->Load(TowerFloors::GetRaidBossInfo(/*isSolo=*/false),
                        TowerFloors::GetBackgroundResourceName(TowerCommon::TowerNodeId(), /*isRaid=*/true));
  TowerMenuController::Keep();
  auto* top = Templates::Create<UICanvasRaidTopController>(UICanvasRaidTopController::PREFAB);
  DrawWithUICamera(top->gameObject());
  top->Set(dragon);
  loading.Release();
  State = CONTROLLER_STATE::IDLE;
  FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  dragon->Roar();
}

}  // namespace velden
