// What the loading scene asks the servers, and what it prepares from their answers for the home screen.
#include "api/box/tavrin_request.h"
#include "api/event/event_requests.h"
#include "api/gacha/gacha_request.h"
#include "api/home/home_requests.h"
#include "api/mission/game_mission_request.h"
#include "api/observation/observation_requests.h"
#include "api/order/quest_order_request.h"
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/party/party_skill_request.h"
#include "api/quest/quest_request.h"
#include "api/shop/shop_request.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "api/user/parts_changed_by_rewards.h"
#include "api/user/user_request.h"
#include "basics/game_day.h"
#include "boot/loading_screen.h"
#include "economy/shop/shop_common.h"
#include "economy/shop/shop_news.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_holds.h"
#include "master/enums/shops.h"
#include "master/system/home.h"
#include "net/web_request_manager.h"
#include "sound/audio.h"
#include "state/adjust_sdk_manager.h"
#include "state/economy/released_offers.h"
#include "state/home/notification_manager.h"
#include "state/home_state.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_schedule.h"
#include "state/shops_state.h"
#include "state/story_notices.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Calls = List<Ref<AnyCall>>;

Calls LoginBonusCalls() { return {LoginBonusRequest::Receive()}; }

// Each answer may use what earlier ones have stored.
Calls StateCalls() {
  Calls calls{UserRequest::Resources(PartsChangedByRewards),
              PartySkillRequest::Skills(),
              QuestRequest::Lists(),
              PartyRequest::Parties(EnumPartyType::QUEST),
              UserRequest::FavoriteTag(),
              ShopRequest::Shops(0),
              ShopRequest::Detail(static_cast<std::uint32_t>(EnumShopCategory::TAVRIN), "タヴリン交換所"),
              ShopRequest::LevelUpPacks(),
              EventRequest::Events(),
              ObservationRequest::Teams(),
              GameMissionRequest::ZuveMissions(),
              HomeRequest::BackgroundSchedule(),
              CampaignRequest::Campaigns(),
              GachaRequest::Banners(),
              TowerRequest::Towers(),
              QuestRequest::EventPointTotals(),
              QuestRequest::SkipsLeft(),
              SpecialPassRequest::Passes()};
  if (!IsInTutorial()) {
    calls.Add(AnnouncementRequest::Announcements());
    calls.Add(TavrinRequest::FetchProficiencyCapRise());
  }
  calls.Add(QuestOrderRequest::Orders());
  return calls;
}

bool IsClimbingATower() {
  using enum TowerSchedule::EventState;
  if (!TowerSchedule::IsTowerOpen(/*alsoForResults=*/true)) return false;
  auto event = TowerSchedule::CurrentTowerEventState();
  return (event == OPEN || event == OPEN_WITH_RANKING) && !TowerSchedule::IsTowerOpeningUnseen();
}

Calls TowerCalls() {
  String tower = TowerCommon::CurrentTowerId();
  return {
      TowerRequest::TowerResources({.MasterTowerId = tower, .Stamina = true}),
      RaidRequest::RaidResources({.MasterTowerId = tower, .Stamina = true, .RaidBoss = true, .SoloRaidBoss = true})};
}

}  // namespace

TaskOf<bool> LoadingScreen::PreparePlayerState() {
  if (!co_await FetchPlayerState()) co_return false;
  co_await NextFrame();
  FooterMenu::Instance()->Hide();
  AdjustSDKManager::Instance()->ReadPurchaseTokens();
  ShopCommon::RequestProductPrices();
  RefreshHomeBanners();
  StoryNotices::RefreshTrackedQuest();
  co_await AdjustSDKManager::Instance()->ReportTrackingAtLogin();
  co_return true;
}

TaskOf<bool> LoadingScreen::FetchPlayerState() {
  VeldenState& state = *VeldenManager::state;
  bool isPastTutorial = !IsInTutorial();
  state.shops->shopNews->Initialize();
  state.shops->releasedOffers->Initialize();
  if (isPastTutorial && !co_await Send(Sending::IN_ORDER, LoginBonusCalls)) co_return false;
  if (!co_await Send(Sending::AT_ONCE, StateCalls)) co_return false;
  if (IsClimbingATower() && !co_await Send(Sending::IN_ORDER, TowerCalls)) co_return false;

  if (isPastTutorial) {
    state.shops->shopNews->NoteFirstExchanges();
    NotificationManager::Instance()->ScheduleReminders(/*savesNow=*/true);
  }
  co_return true;
}

// Every screen needs these answers. If the pipeline's own popup led nowhere, the player is asked again.
TaskOf<bool> LoadingScreen::Send(Sending sending, Func<Calls> makeCalls) {
  while (true) {
    auto run = sending == Sending::IN_ORDER ? WebRequestManager::RunInOrder(makeCalls())
                                            : WebRequestManager::RunTogether(this, makeCalls());
    RunOutcome outcome = co_await run;
    if (outcome) co_return true;
    if (outcome.leadsToTitle || _hasToldOfDamagedData) co_return false;  // a popup already leads on
    if (!co_await AskToRetry("データを読み込めませんでした。\nもう一度お試しください。")) co_return false;
  }
}

// All banners of this day, because some begin while the player is at home.
void LoadingScreen::RefreshHomeBanners() {
  GameDay today = GameDay::Today();
  auto& banners = VeldenManager::state->home->homeBanners;
  banners.Clear();
  banners.AddRange(MasterHomeBannerNotice::Instance().AllWhere([&](const MasterHomeBannerNoticeRecord& banner) {
    return !banner.Id.IsNullOrEmpty() && banner.SortNo != 0 && !banner.LinkTo.IsNullOrEmpty() &&
           !banner.ResourcePath.IsNullOrEmpty() && today.Overlaps({banner.StartDate, banner.EndDate});
  }));
  MasterHomeBannerNotice::Instance().Release();
  banners.Sort([](auto& one, auto& other) { return one->SortNo > other->SortNo; });
}

}  // namespace velden
