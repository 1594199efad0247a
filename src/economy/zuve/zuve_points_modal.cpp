#include "economy/zuve/zuve_points_modal.h"

#include "api/mission/game_mission_request.h"
#include "economy/shop/shop_common.h"
#include "economy/zuve/zuve_point_expiry_modals.h"
#include "frame/menu/game_header.h"
#include "frame/menu/menu_doors.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "master/loading.h"
#include "master/missions/player_conditions.h"
#include "net/web_request_manager.h"
#include "state/economy/zuve_points.h"

namespace velden {

VELDEN_COMPONENT(ZuvePointsModal, "ZuvePointMainModalController")

void ZuvePointsModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_confirmButton, &ZuvePointsModal::OnExchangeButtonClicked);
  OnClick(_expiringPointsButton, &ZuvePointsModal::OnExpiringPointsButtonClicked);
  OnClick(_helpButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::ZUVE_POINT);
  });
}

Task ZuvePointsModal::Open(Ptr<GameObject> parent, bool offersExchange) {
  SubScreen<ZuvePointsModal> overview(PREFAB, {.parent = parent});
  overview->StartTask(overview->LoadAndOpen(offersExchange));
  co_await overview.Closed();
}

Task ZuvePointsModal::LoadAndOpen(bool offersExchange) {
  TouchBlock block;
  _confirmButton->gameObject().SetActive(offersExchange);
  if (!co_await ListMissions()) co_return;
  OpenWith(Se::SND_SYSTEM_INFOMENU);
  HelpPages::ShowOnce(EnumTutorialFirstViewScene::ZUVE_POINT);
}

// After a failure, of which the player has been told, the last known missions are listed.
TaskOf<bool> ZuvePointsModal::ListMissions() {
  LoadingHold loading;
  // Loaded for each fill, because a second overview, opened from a shop above this one, releases the tables when it
  // closes.
  co_await MasterLoading::LoadTables(
      this,
      MasterLoading::LoadTasksOf<MasterGameMissionConditionShopBuyName, MasterGameMissionConditionShopCategory>());
  RunOutcome list = co_await WebRequestManager::RunInOrder({GameMissionRequest::ZuveMissions()});
  if (list.leadsToTitle) co_return false;
  if (GameHeader::Exists()) GameHeader::Instance()->ShowZuvePoints();
  ShowPoints();
  for (auto& row : std::exchange(_missionRows, {})) row->gameObject().Destroy();
  for (auto& mission : ZuvePointCommon::GetZuvePointMissionList()) {
    auto& row = *_missionRows.emplace_back(_rowTemplate.Create(_content.get()));
    row.OnClickShopButton = Guard(this, [this] { StartTask(OnClickedShopButton()); });
    row.Set(*mission);
  }
  _alertBlock->SetActive(_missionRows.empty());
  co_return true;
}

void ZuvePointsModal::ShowPoints() const {
  Ref<ZuvePointAmountInfo> points = ZuvePointCommon::GetZuvePointAmountInfo();
  if (!points) points = New<ZuvePointAmountInfo>();  // a bonus can be earned before the first point
  _sumText->text = ZuvePointCommon::CappedAmountText(points->TotalAmount);
  _normalText->text = ZuvePointCommon::CappedAmountText(points->OrdinaryAmount);
  _limitedText->text = ZuvePointCommon::CappedAmountText(points->LimitedAmount);
  std::uint32_t rate = ZuvePointCommon::BonusPercent();
  _totalRateNumText->text = Format("{0}%", rate);
  _totalRateMini->SetActive(rate != 0);
  _expiringPointsButton->gameObject().SetActive(points->LimitedAmount != 0);
}

Task ZuvePointsModal::OnExchangeButtonClicked() {
  co_await OpenZuveExchange();
  ShowPoints();
}

void ZuvePointsModal::OnExpiringPointsButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _expiringPointsModal.Create()->Open();
}

Task ZuvePointsModal::OnClickedShopButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await ShopCommon::OpenShop(ShopMode::LUXURY);
  co_await ListMissions().IgnoringResult();
}

void ZuvePointsModal::OnModalCloseAction() {
  MasterGameMissionConditionShopBuyName::Instance().Release();
  MasterGameMissionConditionShopCategory::Instance().Release();
  ShopModal::OnModalCloseAction();
}

const DoorWay zuvePoints(OpenZuvePoints,
                         [](Ptr<GameObject> parent) { return ZuvePointsModal::Open(parent, /*offersExchange=*/true); });

}  // namespace velden
