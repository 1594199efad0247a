// A seasoned player goes through the menu: its links, the options and the terms.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/platform/platform.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "net/codec/codec.h"
#include "net/log_records.h"
#include "net/menu_transitions.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "state/home/notification_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

class MenuRoad : public Road {
 protected:
  MenuRoad() {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
  }
  void Back(const char* to = "_userProfileButton") {
    Touch("_backButton");
    WaitFor(to);
  }
  template <class Input>
  Input Logged(int count) {  // the last of `count`
    std::string path = std::string("api/") + Input::Endpoint;
    WaitUntil([&] { return CountCalls(path) == count; });
    auto& calls = app->server.calls;
    return *Decode<Input>(
        std::find_if(calls.rbegin(), calls.rend(), [&](auto& call) { return call.path == path; })->body);
  }
  static auto MutedKinds() { return std::ranges::count(Audio::GetAudioManager()->MuteFlags(), true); }
  static bool IsHeaderShown() { return GameHeader::Instance()->IsShown(); }
};

TEST_F(MenuRoad, ItsEntriesLeadAwayAndBack) {
  OpenMenu();
  Look("menu");
  int logs = CountCalls("api/kpi/transition");

  Touch("_helpButton");
  EXPECT_EQ(Logged<InputKpiTransition>(logs + 1).MenuTransition, WayFromMenu::HELP);
  WaitUntil([] { return !IsHeaderShown(); });
  Touch("閉じる");
  Touch("_officialWebsiteButton");
  WaitUntil([] { return Platform::Current().openedUrls.size() == 1; });
  EXPECT_TRUE(IsHeaderShown());

  for (const char* page : {"_billingHistoryButton", "_friendListButton", "_btnRanking", "_favoriteTagButton"}) {
    Touch(page);
    app->stage.Wait(1);
    EXPECT_FALSE(IsTouchable("_helpButton")) << page;
    app->stage.PressBack();
    WaitFor("_helpButton");
    app->stage.Step(3);
    EXPECT_TRUE(IsHeaderShown()) << page;
    EXPECT_EQ(OpenList::Names(), "") << page;
  }

  Touch("_termsOfServiceButton");
  WaitFor("_policyButton");
  Look("terms_of_service");
  EXPECT_FALSE(app->stage.IsShown("_fundSettlementButton"));
  Touch("_specifiedCommercialButton");
  WaitUntil([&] { return CountCalls("web/documents/tradelaw_policy") > 0; });
  Touch("閉じる");
  Back();

  Touch("_titleReturnButton");
  WaitFor("画面をタッチしてスタート");
}

TEST_F(MenuRoad, OpensThePageThatIsAskedForEvenWithoutItsCampaigns) {
  BreakCall("game_mission/serial_list");
  LoadScene(nullptr, "Menu", {.page = ScenePage::MENU_GROUP_RANKING, .isInHistory = true});
  Touch("OK");
  Touch("参加");
  WaitFor("_profileButton");
  EXPECT_FALSE(IsHeaderShown());
  Touch("_backButton");
  WaitForScene("Home");
  Touch("_menuButton");
  Touch("OK");
  WaitFor("_userProfileButton");
  EXPECT_FALSE(app->stage.IsShown("_serialCampaignButton"));
}

TEST_F(MenuRoad, OptionsAreSavedResetOrTakenBack) {
  auto openOptions = [&] {
    Touch("_optionSettingButton");
    WaitFor("_soundMuteSettingToggle0");
  };
  OpenMenu();
  EXPECT_FALSE(IsTouchable("_googlePlayAchievementButton")) << "the desktop has none";
  openOptions();
  EXPECT_FALSE(IsTouchable("_pushRemoteToggle"));
  Touch("_backButton");
  WaitFor("_optionSettingButton");
  Platform::Current().push.isOffered = true;
  openOptions();
  Look("options");
  EXPECT_FALSE(IsTouchable("_saveButton"));
  EXPECT_FALSE(IsTouchable("_changeDefaultButton"));

  Touch("_pushRemoteToggle");
  WaitFor("_saveButton");
  Touch("_pushRemoteToggle");
  app->stage.Step(2);
  EXPECT_FALSE(IsTouchable("_saveButton")) << "it is as it was";

  Touch("_pushRemoteToggle");
  EXPECT_EQ(app->stage.TextOf("_pushRemoteToggle/_dispText"), "OFF");
  Touch("_soundMuteSettingToggle0");
  std::filesystem::path draft = (LocalSaveManager::SavePath() + "/option.dat.new").str();
  std::filesystem::create_directories(draft / "in the way");  // as on a full disk, nothing can be written
  Touch("_saveButton");
  WaitFor("OK");
  Look("options_not_saved");
  Touch("OK");
  EXPECT_FALSE(LoadLocal<OptionLocalData>()->IsMuteBGM);
  std::filesystem::remove_all(draft);
  Touch("_saveButton");
  EXPECT_EQ(Logged<InputKpiPushCall>(1).Info, 1u);
  EXPECT_FALSE(NotificationManager::Instance()->WantsOperatorsNotices());
  EXPECT_TRUE(LoadLocal<OptionLocalData>()->IsMuteBGM);

  Touch("_pushStaminaToggle");
  Touch("_soundMuteSettingToggle0");
  EXPECT_EQ(MutedKinds(), 0);
  app->stage.PressBack();
  WaitFor("保存しない");
  Look("options_leaving");
  app->stage.PressBack();
  WaitFor("_saveButton");
  Touch("_backButton");
  Touch("保存しない");
  WaitFor("_userProfileButton");
  EXPECT_EQ(MutedKinds(), 1);
  EXPECT_TRUE(NotificationManager::Instance()->WantsStaminaNotices());
  EXPECT_TRUE(LoadLocal<OptionLocalData>()->IsMuteBGM);

  openOptions();
  Touch("_changeDefaultButton");
  auto report = Logged<InputKpiPushCall>(2);
  EXPECT_THAT((std::array{report.StaminaFull, report.Info}), testing::ElementsAre(0, 2));
  EXPECT_TRUE(NotificationManager::Instance()->WantsOperatorsNotices());
  EXPECT_FALSE(LoadLocal<OptionLocalData>()->IsMuteBGM);
  EXPECT_FALSE(IsTouchable("_changeDefaultButton"));

  Touch("_soundMuteSettingToggle0");
  Touch("_demoCutToggle");
  Stop();  // with changes that were not saved
  Start();
  EXPECT_FALSE(LoadLocal<OptionLocalData>()->IsMuteBGM);

  ArriveAtHome();
  OpenMenu();
  openOptions();
  Touch("_soundMuteSettingToggle0");
  Touch("_backButton");
  Touch("保存する");
  WaitFor("_userProfileButton");
  EXPECT_TRUE(LoadLocal<OptionLocalData>()->IsMuteBGM);
}

}  // namespace
}  // namespace velden
