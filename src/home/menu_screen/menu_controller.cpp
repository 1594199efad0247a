#include "home/menu_screen/menu_controller.h"

#include "basics/utility.h"
#include "economy/stamina/orb_total_modal.h"
#include "engine/platform/platform.h"
#include "frame/platform/achievements.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "home/account/data_migrate_controller.h"
#include "home/serial_codes/serial_code_list.h"
#include "master/system/constants.h"
#include "modes/arena/rankings/past_rankings.h"
#include "net/log_request.h"
#include "net/menu_transitions.h"
#include "net/web_request_manager.h"
#include "players/emblems/emblem_list.h"
#include "players/friends/friend_main.h"
#include "players/profile/favorite_tag.h"
#include "players/profile/user_profile.h"
#include "players/ranking/power_ranking_modal.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(MenuController)

namespace {

bool HasArenaTopRankingBegun() {
  std::uint32_t start = ConstantOf(EnumConfig::BATTLE_ARENA_RANKING_TOP_START);
  return start != 0 && Utility::GetServerTimeNow() >= start;
}

}  // namespace

void MenuController::LogTransition(MENU_TRANSITION transition) {
  WebRequestManager::SendLogs({LogRequest::KpiTransition(LogRequest::HOME_TRANSITION{}, transition)});
}

void MenuController::Setup() {
  BindPages();
  BindLinks();
  _battleArenaTopRankingButton->gameObject().SetActive(HasArenaTopRankingBegun());
  _serialCampaignButton->gameObject().SetActive(SerialCodeCommon::HasCampaigns());
  _googlePlayAchievementButton->gameObject().SetActive(Platform::Current().gameServices.isOffered);
  OpenRequestedPage();
}

void MenuController::BindPages() {
  using enum MENU_TRANSITION;
  OnClick(_userProfileButton, &MenuController::OpenProfile);
  BindPage(_friendListButton, FRIENDS, &MenuController::OpenFriendList);
  BindPage(_powerRankingButton, COMBAT_RANKING, &MenuController::OpenPowerRanking);
  BindPage(_battleArenaTopRankingButton, BATTLE_ARENA_TOP_RANKING, &MenuController::OpenArenaTopRanking);
  BindPage(_favoriteTagButton, HOME_TAG, &MenuController::OpenFavoriteTag);
  BindPage(_billingHistoryButton, ORB_DETAIL, &MenuController::OpenOrbTotals);
  BindPage(_dataMigrateButton, MIGRATE, &MenuController::OpenDataMigrate);
  BindPage(_serialCampaignButton, SERIAL_DETAIL, &MenuController::OpenSerialCampaign);
  BindPage(_googlePlayAchievementButton, GOOGLE_PLAY, &MenuController::OpenAchievements);
  BindScene(_boxButton, ITEM_BOX, SceneName::Box);
  BindScene(_pictureBookButton, BOOK, SceneName::PictureBook);
  BindScene(_optionSettingButton, OPTION, SceneName::OptionSetting);
  BindScene(_termsOfServiceButton, RULES, SceneName::TermsOfService);
  OnClick(_titleReturnButton, &MenuController::ReturnToTitle);
}

void MenuController::BindLinks() {
  using enum MENU_TRANSITION;
  BindWebView(_helpButton, HELP, URLType::URL_HELP);
  BindWebView(_creditButton, CREDIT, URLType::URL_CREDIT);
  BindBrowser(_officialWebsiteButton, OFFICIAL_SITE, URLType::URL_OFFICIAL_TOP);
  BindBrowser(_twitterButton, OFFICIAL_TWITTER, URLType::URL_TWITTER);
  BindBrowser(_gameGuideWebsiteButton, GAME_GUIDE, URLType::URL_GAME_GUIDE);
  BindBrowser(_contactButton, SUPPORT, URLType::URL_SUPPORT);
  BindBrowser(_streamWatchButton, LIVE_STREAM_WATCH, URLType::URL_SORVANE_WATCH);
  BindBrowser(_streamBroadcastButton, LIVE_STREAM_BROADCAST, URLType::URL_SORVANE_BROADCAST);
}

void MenuController::BindPage(const Entry& button, MENU_TRANSITION transition, Task (MenuController::*open)()) {
  OnClick(button, [this, transition, open] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    LogTransition(transition);
    return (this->*open)();
  });
}

void MenuController::BindScene(const Entry& button, MENU_TRANSITION transition, const char* sceneName) {
  OnClick(button, [this, transition, sceneName] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    LoadScene(this, sceneName, {.isInHistory = true});
    LogTransition(transition);
  });
}

void MenuController::BindWebView(const Entry& button, MENU_TRANSITION transition, URLType urlType) {
  OnClick(button, [transition, urlType] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    WebViewManager::Instance()->ShowPage(urlType);
    LogTransition(transition);
  });
}

void MenuController::BindBrowser(const Entry& button, MENU_TRANSITION transition, URLType urlType) {
  OnClick(button, [transition, urlType] {
    WebViewManager::Instance()->ShowInBrowser(urlType);
    LogTransition(transition);
  });
}

void MenuController::OpenRequestedPage() {
  ScenePage page = TakeOpening().page;
  if (page == ScenePage::MENU_FRIEND) StartTask(OpenFriendList());
  if (page == ScenePage::MENU_EMBLEMS) StartTask(OpenEmblems());
  if (page == ScenePage::MENU_GROUP_RANKING) StartTask(OpenGroupRanking());
}

void MenuController::ReturnToTitle() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  LoadScene(this, SceneName::MaintenanceCheck);
  LogTransition(MENU_TRANSITION::TITLE);
}

// ---- the pages

Task MenuController::OpenProfile() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LogTransition(MENU_TRANSITION::PROFILE);
  SubScreen<UserProfileController> profile(UserProfileController::PREFAB, InPlaceOfMenu());
  co_await profile.Closed();
}

// If the emblems can't be fetched, the player stays on the menu.
Task MenuController::OpenEmblems() {
  SubScreen<EmblemListController> list(EmblemListController::PREFAB);
  list->OpenOwn(/*leavesScene=*/true);
  co_await list.Closed();
}

Task MenuController::OpenFriendList() {
  SubScreen<FriendMainController> friends(FriendMainController::PREFAB, InPlaceOfMenu());
  friends->Open();
  co_await friends.Closed();
}

Task MenuController::OpenPowerRanking() {
  SubScreen<PowerRankingModalController> ranking(PowerRankingModalController::PREFAB, InPlaceOfMenu());
  ranking->Open();
  co_await ranking.Closed();
}

Task MenuController::OpenGroupRanking() {
  SubScreen<PowerRankingModalController> ranking(PowerRankingModalController::PREFAB, InPlaceOfMenu());
  ranking->OpenGroup();
  co_await ranking.Closed();
}

Task MenuController::OpenArenaTopRanking() {
  SubScreen<PastTournamentsScreen> ranking(PastTournamentsScreen::PREFAB, InPlaceOfMenu());
  co_await ranking.Closed();
}

Task MenuController::OpenFavoriteTag() { return PickFavoriteTag(&gameObject()); }

Task MenuController::OpenOrbTotals() {
  SubScreen<OrbTotalCountModalController> modal(OrbTotalCountModalController::PREFAB);
  modal->Open();
  co_await modal.Closed();
}

Task MenuController::OpenDataMigrate() {
  SubScreen<DataMigrateController> modal(DataMigrateController::PREFAB);
  co_await modal.Closed();
}

Task MenuController::OpenSerialCampaign() {
  SubScreenOptions underHeader = InPlaceOfMenu();
  underHeader.hidesHeader = false;
  SubScreen<SerialCodeMainController> campaigns(SerialCodeMainController::PREFAB, underHeader);
  co_await campaigns.Closed();
}

Task MenuController::OpenAchievements() {
  LoadingHold loading;
  co_await Achievements::Instance()->ShowAchievementsUI();
}

}  // namespace velden
