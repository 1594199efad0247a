// From the title through "Loading" to the home screen, and what every screen there shows.
#include <gmock/gmock.h>

#include "api/shared/content_release.h"
#include "client/testing/road.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/popup.h"
#include "frame/tutorial/content_release_popups.h"
#include "master/loading.h"
#include "master/riders/riders.h"
#include "master/system/home.h"
#include "master/system/tutorial.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/rule.h"
#include "sound/audio.h"
#include "state/holdings.h"
#include "state/home_state.h"
#include "state/quest/quest_manager.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class LoadingRoad : public Road {
 protected:
  static constexpr auto TitlePrompt = "画面をタッチしてスタート";
  String TextOf(const char* element) const { return app->stage.TextOf(element); }
  String SceneName() const { return app->stage.world.activeScene().name; }

  // The server refuses the call while `isDown`, with an error that the pipeline only reports.
  void BreakCall(const std::string& path) {
    app->server.On(path, [this](const FakeCall& call) {
      return isDown ? FakeAnswer{.status = 400,
                                 .body = R"({"code": 1, "title": "障害", "message": "休止中", "action": 3})"}
                    : app->server.Answer(call);
    });
  }
  bool isDown = true;
};

TEST_F(LoadingRoad, ASeasonedPlayerComesHomeAndLeavesByTheBackKey) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  Look("home_frame");
  const SandboxPlayer& onServer = app->server.game.player;
  VeldenState& state = *VeldenManager::state;
  EXPECT_EQ(TextOf("_degreeText"), "Lv.30");
  EXPECT_EQ(TextOf("_staminaValueText"), Format("{0}/{0}", onServer.stamina));
  EXPECT_EQ(TextOf("_kurelValueText"), ToText(onServer.AmountOf(EnumItemType::CURRENCY, "クレル")));
  EXPECT_EQ(TextOf("_orbValueText"), ToText(Holdings::AllOrbs()));
  EXPECT_EQ(TextOf("_emblemText"), "駆け出しの旅人");
  EXPECT_EQ(state.roster->riderList.Count(), onServer.riders.Count());
  EXPECT_GT(state.roster->partyList.Count(), 0);
  EXPECT_EQ(state.home->homeBanners[0]->Id, "banner_gacha");
  EXPECT_EQ(MasterHomeBannerNotice::Instance().Count(), 0);
  EXPECT_TRUE(Audio::HasMenuMusicPlayer());
  EXPECT_FALSE(LoadingIndicators::IsTipsLoadingShown());
  EXPECT_EQ(CountCalls("api/offer_wall/list"), 1);

  app->stage.PressBack();
  Touch("いいえ");
  WaitFor("_partyButton");
  EXPECT_EQ(SceneName(), "Home");
  app->stage.Wait(0.5);
  app->stage.PressBack();
  Touch("はい");
  WaitFor(TitlePrompt);
  EXPECT_FALSE(FooterMenu::Exists());

  ArriveAtHome();  // the title has released the tables, so they are loaded again
  EXPECT_EQ(TextOf("_degreeText"), "Lv.30");
  EXPECT_GT(MasterRider::Instance().Count(), 0);
}

TEST_F(LoadingRoad, AFailedRequestIsSentAgainOrLeadsToTheTitle) {
  StartAs(SeasonedPlayer);
  BreakCall("api/party/list");
  Touch(TitlePrompt);
  Touch("OK");
  WaitFor("リトライ");
  Look("loading_failed");
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown()) << "while he is asked";
  Touch("タイトル");
  Touch(TitlePrompt);
  Touch("OK");
  WaitFor("リトライ");
  EXPECT_EQ(SceneName(), "Loading");
  isDown = false;
  Touch("リトライ");
  WaitForScene("Home");
  EXPECT_GT(VeldenManager::state->roster->partyList.Count(), 0);
}

TEST_F(LoadingRoad, AQuestThatIsNeitherFoughtNorWonIsDropped) {
  StartAs(SeasonedPlayer);
  Touch(TitlePrompt);
  WaitForScene("Loading");
  QuestManager::Create();
  Touch("OK");
  WaitForScene("Home");
}

TEST_F(LoadingRoad, ADayThatTurnsMeanwhileLeadsBackToTheTitleWhereTheKeyIsHeard) {
  StartAs(SeasonedPlayer);
  Touch(TitlePrompt);
  WaitForScene("Loading");
  app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000;
  Touch("タイトル");
  WaitFor(TitlePrompt);
  app->stage.PressBack();
  Touch("いいえ");
}

TEST_F(LoadingRoad, ADamagedTableLeadsBackToTheTitle) {
  expectsMasterError = true;
  StartAs(SeasonedPlayer);
  WaitFor(TitlePrompt);
  std::filesystem::resize_file(TableFolders::DownloadedTablesPath().str() + "master_shop.pack", 3);
  Touch(TitlePrompt);
  WaitFor("タイトル");
  Look("loading_damaged_data");
  EXPECT_EQ(SceneName(), "Loading");
  Touch("タイトル");
  WaitFor(TitlePrompt);
}

TEST_F(LoadingRoad, TheTutorialGetsOnlyWhatItsStepNeeds) {
  for (std::uint32_t step : {1200u, 1300u}) {
    StartAs([step] { return PlayerAtTutorialStep(step); });
    Touch(TitlePrompt);
    WaitUntil([] {
      return Audio::HasMenuMusicPlayer() && !LoadingIndicators::IsTipsLoadingShown() &&
             MasterTavrin::Instance().Count() > 0;
    });
    EXPECT_EQ(CountCalls("api/party/list"), step == 1300);
    EXPECT_EQ(MasterTutorialIntroductionParty::Instance().Count() > 0, step == 1200);
    EXPECT_EQ(CountCalls("api/login_bonus") + CountCalls("api/offer_wall"), 0);
  }
  WaitForScene("Home");
}

TEST_F(LoadingRoad, AReleaseIsAnnouncedAndExplainedOnce) {
  StartAs(SeasonedPlayer);
  app->server.game.player.contentViews.RemoveAll([](auto& view) { return view->ContentReleaseId == "加護"; });
  EnterHome();
  WaitFor("いいえ");
  Look("release_announcement");
  Touch("いいえ");
  WaitFor("_partyButton");
  EXPECT_FALSE(AnnouncingScreen::IsReleaseDue());

  auto* details = app->stage.world.Create<ContentReleaseDetails>("Screen");
  int reports = CountCalls("api/content/view");
  ASSERT_TRUE(details->Explain("加護", /*inAnyCase=*/false));
  Touch("_btnNextPage");
  Look("release_explanation");
  app->stage.PressBack();
  WaitUntil([&] { return CountCalls("api/content/view") > reports; });
  app->stage.Wait(0.3);
  EXPECT_FALSE(details->Explain("加護", /*inAnyCase=*/false));

  Start();
  ArriveAtHome();
  EXPECT_EQ(VeldenManager::state->contentRelease["加護"], 2);
}

}  // namespace
}  // namespace velden
