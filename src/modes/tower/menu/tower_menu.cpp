#include "modes/tower/menu/tower_menu.h"

#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "basics/time_window.h"
#include "economy/shop/shop_common.h"
#include "frame/menu/event_missions.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "master/missions/campaign_missions.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "models/render/light_manager.h"
#include "modes/raid/raid_screen_base.h"
#include "modes/tower/menu/defeat_point_goals.h"
#include "modes/tower/rankings/fastest_ranking.h"
#include "modes/tower/results/floor_clear.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/gacha_banners.h"
#include "state/modes/tower_common.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(TowerMenuButton, "TowerMenuButtonController")
VELDEN_COMPONENT(TowerMenuPanel, "TowerMenuController")

// ---- a button

void TowerMenuButton::Created() {
  OnClick(_button, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    if (OnClickAction) OnClickAction();
  });
}

void TowerMenuButton::ShowNews(bool isNew, std::uint32_t count) const {
  _infoBlock->SetActive(isNew || count > 0);
  _newsBadge->Set(isNew, count);
}

// ---- the menu

void TowerMenuPanel::CreateOnce() {
  auto kept = KeptObjects::Instance();
  if (kept->Get<TowerMenuPanel>()) return;
  auto* menu = Templates::Create<TowerMenuPanel>(PREFAB);
  menu->gameObject().name = "TowerMenu";
  UseUICamera(menu->gameObject());
  kept->KeepHereAndIn(menu->gameObject(), Array<String>{SceneName::Tower, SceneName::Raid, SceneName::TowerLog});
}

namespace {

Ref<MasterGameMissionLimitedTermRecord> CurrentMissionTerm() {
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  auto term = tower ? RowOf<MasterGameMissionLimitedTerm>(tower->DestinationMissionLimitedTermId) : nullptr;
  return term && TimeWindow{term->Start, term->End}.IsOpen() ? term : nullptr;
}

struct RaidLightOff {  // switches off the dragon's light while a window lies over its screen
  RaidLightOff() { SwitchTo(false); }
  RaidLightOff(const RaidLightOff&) = delete;
  ~RaidLightOff() { SwitchTo(true); }

 private:
  static void SwitchTo(bool isOn) {
    if (World::Current().FindOne<RaidScreenBase>() && LightManager::Exists())
      LightManager::Instance()->SetStageLightActive(isOn, LightSide::HOME);
  }
};

}  // namespace

TaskOf<std::uint32_t> TowerMenuPanel::CountTowerMissionRewards(Ptr<Component> owner) {
  auto term = CurrentMissionTerm();
  co_return term ? co_await CountMissionRewards(owner, term->Id) : 0;
}

Task TowerMenuPanel::ShowBadge(Ptr<Component> screen, Ptr<CountBadge> badge) {
  bool areWaiting = co_await CountTowerMissionRewards(screen) > 0;
  badge->gameObject().SetActive(areWaiting);
  badge->Set(/*isNew=*/true, 0);
}

void TowerMenuPanel::Created() {
  OnClick(_closeButton, &TowerMenuPanel::OpenOrClose);
  OnClick(_backgroundButton, &TowerMenuPanel::OpenOrClose);
  _friendButton->OnClickAction = [this] {
    Close();
    GoTo(SceneName::TowerLog);
  };
  _rankingButton->OnClickAction = [this] { GoTo(SceneName::TowerRanking); };
  _defeatPointMissionButton->OnClickAction = [this] { StartTask(OpenDefeatPointGoals()); };
  _floorRewardButton->OnClickAction = [this] { StartTask(OpenFloorRewards()); };
  _gachaButton->OnClickAction = [this] { OpenGacha(); };
  _shopButton->OnClickAction = [this] { OpenShop(); };
  _missionButton->OnClickAction = [this] { OpenMissions(); };
  _topClimberRankingButton->OnClickAction = [this] { StartTask(OpenTopClimberRanking()); };
  HideClosedButtons();
  _backgroundButton->gameObject().SetActive(false);
  _menuBlock->SetActive(false);
}

// A button once hidden stays so as long as the menu lives.
void TowerMenuPanel::HideClosedButtons() {
  auto hide = [](const TowerMenuButton& button) { button.gameObject().SetActive(false); };
  hide(*_shopButton);
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (!tower || !IsId(tower->MasterDefeatPointMissionId)) hide(*_defeatPointMissionButton);
  if (!tower || !GachaBanners::IsOpen(tower->GachaId)) hide(*_gachaButton);
  if (!CurrentMissionTerm()) hide(*_missionButton);
  StartTask(ShowMissionCount());
}

Task TowerMenuPanel::ShowMissionCount() {
  _missionButton->ShowNews(/*isNew=*/false, co_await CountTowerMissionRewards(this));
}

void TowerMenuPanel::Open() {
  if (!_menuAnimator->IsIn("off")) return;
  HideClosedButtons();
  _menuAnimator->Play("on");
  _backgroundButton->gameObject().SetActive(true);
  _menuBlock->SetActive(true);
  OpenList::AddOnTop(*_menuBlock).back = [this] { OpenOrClose(); };
}

void TowerMenuPanel::Close() {
  if (!_menuAnimator->IsIn("on")) return;
  _menuAnimator->Play("off");
  _backgroundButton->gameObject().SetActive(false);
  _menuBlock->SetActive(false);
}

void TowerMenuPanel::OpenOrClose() {
  bool isClosed = _menuAnimator->IsIn("off");
  PlaySe(isClosed ? Se::SND_SYSTEM_UNDERCURSOR : Se::SND_SYSTEM_CANCEL);
  isClosed ? Open() : Close();
}

// ---- where its buttons lead

void TowerMenuPanel::GoTo(const char* scene, SceneOpening opening) {
  opening.isInHistory = true;
  if (World::Current().activeScene().name != scene) LoadScene(this, scene, std::move(opening));
}

void TowerMenuPanel::OpenGacha() {
  Close();
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  GoTo(SceneName::Gacha, {.gachaId = tower ? tower->GachaId : ""});
}

void TowerMenuPanel::OpenMissions() {
  Close();
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  GoTo(SceneName::GameMission, {.selected = tower ? tower->DestinationMissionLimitedTermId : ""});
}

// Its button is always hidden.
void TowerMenuPanel::OpenShop() {
  Close();
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (!tower) return;
  StartTask(ShopCommon::OpenShop(
      ShopMode::EXCHANGE,
      {.shopCategoryId = static_cast<EnumShopCategory>(tower->ShopCategoryId), .shopId = tower->ShopId}));
}

// After a failed call it opens with the points last heard of.
Task TowerMenuPanel::OpenDefeatPointGoals() {
  Close();
  String tower = TowerCommon::CurrentTowerId();
  LoadingHold loading;
  auto mine = co_await Send(RaidRequest::DefeatRank(tower));
  loading.Release();
  if (mine.leadsToTitle) co_return;
  SubScreen<DefeatPointGoalsModal> missions(DefeatPointGoalsModal::PREFAB);
  missions->Open(tower, mine ? mine->Score : TowerCommon::state->OwnDefeatRanking->Score);
  RaidLightOff light;
  co_await missions.Closed();
}

Task TowerMenuPanel::OpenFloorRewards() {
  Close();
  SubScreen<AllFloorRewardsModal> rewards("UI/Tower/Prefab/FloorRewards");
  rewards->Open();
  RaidLightOff light;
  co_await rewards.Closed();
}

Task TowerMenuPanel::OpenTopClimberRanking() {
  Close();
  SubScreen<FastestRankingModal> ranking(FastestRankingModal::PREFAB);
  ranking->Open();
  co_await ranking.Closed();
}

}  // namespace velden
