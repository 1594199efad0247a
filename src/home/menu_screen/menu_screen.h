// The menu's screen: buttons for everything that isn't a main feature.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/platform/web_view_manager.h"
#include "frame/screens/screen_controller.h"
#include "frame/screens/sub_screen.h"

namespace velden {

enum class WayFromMenu : std::int32_t;

class MenuScreen : public ScreenController {
 public:
  static void LogTransition(WayFromMenu transition);

  void Setup() override;

 private:
  using Entry = Part<Button>;

  void BindPages();
  void BindLinks();
  void BindPage(const Entry& button, WayFromMenu transition, Task (MenuScreen::*open)());
  void BindScene(const Entry& button, WayFromMenu transition, const char* sceneName);
  void BindWebView(const Entry& button, WayFromMenu transition, WebPageKind urlType);
  void BindBrowser(const Entry& button, WayFromMenu transition, WebPageKind urlType);
  void OpenRequestedPage();
  void ReturnToTitle();
  SubScreenOptions InPlaceOfMenu() const { return {.opener = &gameObject(), .hidesHeader = true}; }

  Task OpenProfile();
  Task OpenEmblems();
  Task OpenFriendList();
  Task OpenPowerRanking();
  Task OpenGroupRanking();
  Task OpenArenaTopRanking();
  Task OpenFavoriteTag();
  Task OpenOrbTotals();
  Task OpenDataMigrate();
  Task OpenSerialCampaign();
  Task OpenAchievements();

  Entry _userProfileButton{this, "_userProfileButton"}, _friendListButton{this, "_friendListButton"};
  Entry _boxButton{this, "_boxButton"}, _powerRankingButton{this, "_btnRanking"};
  Entry _battleArenaTopRankingButton{this, "_battleArenaTopRankingButton"};
  Entry _favoriteTagButton{this, "_favoriteTagButton"}, _pictureBookButton{this, "_pictureBookButton"};
  Entry _optionSettingButton{this, "_optionSettingButton"}, _serialCampaignButton{this, "_serialCampaignButton"};
  Entry _billingHistoryButton{this, "_billingHistoryButton"}, _dataMigrateButton{this, "_dataMigrateButton"};
  Entry _helpButton{this, "_helpButton"}, _creditButton{this, "_creditButton"};
  Entry _officialWebsiteButton{this, "_officialWebsiteButton"}, _twitterButton{this, "_twitterButton"};
  Entry _gameGuideWebsiteButton{this, "_gameGuideWebsiteButton"}, _contactButton{this, "_contactButton"};
  Entry _streamWatchButton{this, "_streamWatchButton"}, _streamBroadcastButton{this, "_streamBroadcastButton"};
  Entry _termsOfServiceButton{this, "_termsOfServiceButton"}, _titleReturnButton{this, "_titleReturnButton"};
  Entry _googlePlayAchievementButton{this, "_googlePlayAchievementButton"};
};

}  // namespace velden
