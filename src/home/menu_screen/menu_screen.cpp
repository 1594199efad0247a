#include "home/menu_screen/menu_screen.h"

#include "basics/utility.h"
#include "economy/stamina/orb_total_modal.h"
#include "engine/platform/platform.h"
#include "frame/platform/achievements.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "home/account/account_transfer_modal.h"
#include "home/serial_codes/serial_code_screen.h"
#include "master/system/constants.h"
#include "modes/arena/rankings/past_tournaments.h"
#include "net/log_request.h"
#include "net/menu_transitions.h"
#include "net/web_request_manager.h"
#include "players/emblems/emblem_list_modal.h"
#include "players/friends/friend_screen.h"
#include "players/profile/favorite_tag.h"
#include "players/profile/user_profile_screen.h"
#include "players/ranking/power_ranking_screen.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(MenuScreen, "MenuController")

namespace {

bool HasArenaTopRankingBegun() {
  std::uint32_t start = ConstantOf(EnumConfig::BATTLE_ARENA_RANKING_TOP_START);
  return start != 0 && Utility::GetServerTimeNow() >= start;
}

}  // namespace

void MenuScreen::LogTransition(MENU_TRANSITION transition) {
  WebRequestManager::SendLogs({LogRequest::KpiTransition(LogRequest::HOME_TRANSITION{}, transition)});
}

void MenuScreen::Setup() {
  BindPages();
  BindLinks();
  _battleArenaTopRankingButton->gameObject().SetActive(HasArenaTopRankingBegun());
  _serialCampaignButton->gameObject().SetActive(SerialCodeCommon::HasCampaigns());
  _googlePlayAchievementButton->gameObject().SetActive(Platform::Current().gameServices.isOffered);
  OpenRequestedPage();
}

void MenuScreen::BindPages() {
  using enum MENU_TRANSITION;
  OnClick(_userProfileButton, &MenuScreen::OpenProfile);
  BindPage(_friendListButton, FRIENDS, &MenuScreen::OpenFriendList);
  BindPage(_powerRankingButton, COMBAT_RANKING, &MenuScreen::OpenPowerRanking);
  BindPage(_battleArenaTopRankingButton, BATTLE_ARENA_TOP_RANKING, &MenuScreen::OpenArenaTopRanking);
  BindPage(_favoriteTagButton, HOME_TAG, &MenuScreen::OpenFavoriteTag);
  BindPage(_billingHistoryButton, ORB_DETAIL, &MenuScreen::OpenOrbTotals);
  BindPage(_dataMigrateButton, MIGRATE, &MenuScreen::OpenDataMigrate);
  BindPage(_serialCampaignButton, SERIAL_DETAIL, &MenuScreen::OpenSerialCampaign);
  BindPage(_googlePlayAchievementButton, GOOGLE_PLAY, &MenuScreen::OpenAchievements);
  BindScene(_boxButton, ITEM_BOX, SceneName::Box);
  BindScene(_pictureBookButton, BOOK, SceneName::PictureBook);
  BindScene(_optionSettingButton, OPTION, SceneName::OptionSetting);
  BindScene(_termsOfServiceButton, RULES, SceneName::TermsOfService);
  OnClick(_titleReturnButton, &MenuScreen::ReturnToTitle);
}

void MenuScreen::BindLinks() {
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

void MenuScreen::BindPage(const Entry& button, MENU_TRANSITION transition, Task (MenuScreen::*open)()) {
  OnClick(button, [this, transition, open] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    LogTransition(transition);
    return (this->*open)();
  });
}

void MenuScreen::BindScene(const Entry& button, MENU_TRANSITION transition, const char* sceneName) {
  OnClick(button, [this, transition, sceneName] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    LoadScene(this, sceneName, {.isInHistory = true});
    LogTransition(transition);
  });
}

void MenuScreen::BindWebView(const Entry& button, MENU_TRANSITION transition, URLType urlType) {
  OnClick(button, [transition, urlType] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    WebViewManager::Instance()->ShowPage(urlType);
    LogTransition(transition);
  });
}

void MenuScreen::BindBrowser(const Entry& button, MENU_TRANSITION transition, URLType urlType) {
  OnClick(button, [transition, urlType] {
    WebViewManager::Instance()->ShowInBrowser(urlType);
    LogTransition(transition);
  });
}

void MenuScreen::OpenRequestedPage() {
  ScenePage page = TakeOpening().page;
  if (page == ScenePage::MENU_FRIEND) StartTask(OpenFriendList());
  if (page == ScenePage::MENU_EMBLEMS) StartTask(OpenEmblems());
  if (page == ScenePage::MENU_GROUP_RANKING) StartTask(OpenGroupRanking());
}

void MenuScreen::ReturnToTitle() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  LoadScene(this, SceneName::MaintenanceCheck);
  LogTransition(MENU_TRANSITION::TITLE);
}

// ---- the pages

Task MenuScreen::OpenProfile() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LogTransition(MENU_TRANSITION::PROFILE);
  SubScreen<UserProfileScreen> profile(UserProfileScreen::PREFAB, InPlaceOfMenu());
  co_await profile.Closed();
}

// If the emblems can't be fetched, the player stays on the menu.
Task MenuScreen::OpenEmblems() {
  SubScreen<EmblemListModal> list(EmblemListModal::PREFAB);
  list->OpenOwn(/*leavesScene=*/true);
  co_await list.Closed();
}

Task MenuScreen::OpenFriendList() {
  SubScreen<FriendScreen> friends(FriendScreen::PREFAB, InPlaceOfMenu());
  friends->Open();
  co_await friends.Closed();
}

Task MenuScreen::OpenPowerRanking() {
  SubScreen<PowerRankingScreen> ranking(PowerRankingScreen::PREFAB, InPlaceOfMenu());
  ranking->Open();
  co_await ranking.Closed();
}

Task MenuScreen::OpenGroupRanking() {
  SubScreen<PowerRankingScreen> ranking(PowerRankingScreen::PREFAB, InPlaceOfMenu());
  ranking->OpenGroup();
  co_await ranking.Closed();
}

Task MenuScreen::OpenArenaTopRanking() {
  SubScreen<PastTournamentsScreen> ranking(PastTournamentsScreen::PREFAB, InPlaceOfMenu());
  co_await ranking.Closed();
}

Task MenuScreen::OpenFavoriteTag() { return PickFavoriteTag(&gameObject()); }

Task MenuScreen::OpenOrbTotals() {
  SubScreen<OrbTotalModal> modal(OrbTotalModal::PREFAB);
  modal->Open();
  co_await modal.Closed();
}

Task MenuScreen::OpenDataMigrate() {
  SubScreen<AccountTransferModal> modal(AccountTransferModal::PREFAB);
  co_await modal.Closed();
}

Task MenuScreen::OpenSerialCampaign() {
  SubScreenOptions underHeader = InPlaceOfMenu();
  underHeader.hidesHeader = false;
  SubScreen<SerialCodeScreen> campaigns(SerialCodeScreen::PREFAB, underHeader);
  co_await campaigns.Closed();
}

Task MenuScreen::OpenAchievements() {
  LoadingHold loading;
  co_await Achievements::Instance()->ShowAchievementsUI();
}

}  // namespace velden
