#include <gmock/gmock.h>

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "engine/assets/content.h"
#include "engine/testing/fake_server.h"
#include "frame/platform/web_page_view.h"
#include "frame/popups/popup.h"
#include "frame/testing/button_below.h"
#include "frame/testing/game_stage.h"
#include "net/connection.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class WebPagesTest : public testing::Test {
 protected:
  WebPagesTest() {
    manager->gameObject().KeepAcrossScenes();
    Connection::state->webHost = server.Url("web/");
    server.OnOthers([](const FakeCall& call) { return FakeAnswer{.body = "<h1>" + call.path}; });
  }
  void AwaitPage(const char* text) {
    stage.WaitUntil([&] { return stage.IsShown(text); });
  }
  void Close() {
    stage.Tap("閉じる");
    stage.Wait(0.5);
  }

  GameStage stage{"Title"};
  FakeServer server;
  VeldenState& state = *VeldenManager::state;
  Platform& platform = Platform::Current();
  Ptr<WebViewManager> manager = WebViewManager::Instance();
};

TEST_F(WebPagesTest, EachKindHasItsAddress) {
  Connection::state->webHost = "http://web.example/";
  platform.appId = "app.id";
  struct {
    WebPageKind type;
    const char *parameter, *address;
  } cases[] = {
      {WebPageKind::URL_ANNOUNCEMENT, "abc", "http://web.example/offer/abc/index.html?user_id=u1"},
      {WebPageKind::URL_HOW_TO_PLAY_QUEST, "tower/1?page=2",
       "http://web.example/howto/tower/1/index.html?page=2&user_id=u1"},
      {WebPageKind::URL_HOW_TO_PLAY_QUEST, "闘", "http://web.example/howto/%E9%97%98/index.html?user_id=u1"},
      {WebPageKind::URL_OPEN_WEBVIEW, "x/y.html?a=1", "http://web.example/x/y.html?a=1&user_id=u1"},
      {WebPageKind::URL_REVIEW, "", "market://details?id=app.id"},
      {WebPageKind::URL_TWITTER, "", "twitter://user?screen_name=Varnholt"},
      {WebPageKind::URL_SUPPORT, "", "http://web.example/varnholt-r-inquiry/?id=G1&name=a%26id%3D%E9%A2%A8"},
  };
  platform.installedApps = {"com.twitter.android"};
  EXPECT_EQ(WebViewManager::AddressOf(WebPageKind::URL_HELP), "http://web.example/help/index.html")
      << "nobody is known yet";
  EXPECT_EQ(WebViewManager::AddressOf(WebPageKind::URL_SUPPORT), "http://web.example/varnholt-r-inquiry/");
  SaveAccount(New<StoredAccount>("u1", "secret"));
  state.gameId = "G1";
  state._playerName = "a&id=風";  // no name can give another id
  for (auto& c : cases) EXPECT_EQ(WebViewManager::AddressOf(c.type, c.parameter).str(), c.address);
}

TEST_F(WebPagesTest, TheMenusLinksLeadToPagesThatAreThere) {
  constexpr std::string_view Root = "http://content/";
  Connection::state->webHost = "http://content/web/";
  for (WebPageKind type : {WebPageKind::URL_HELP, WebPageKind::URL_CREDIT, WebPageKind::URL_OFFICIAL_TOP,
                           WebPageKind::URL_TWITTER, WebPageKind::URL_GAME_GUIDE, WebPageKind::URL_SUPPORT,
                           WebPageKind::URL_SORVANE_WATCH, WebPageKind::URL_SORVANE_BROADCAST}) {
    std::string page = WebViewManager::AddressOf(type).str().substr(Root.size());
    EXPECT_TRUE(Content::Read(page.ends_with('/') ? page + "index.html" : page)) << page;
  }
}

TEST_F(WebPagesTest, TheGuideToBattlesIsReadable) {
  server.OnOthers([](const FakeCall&) { return FakeAnswer{.body = *Content::Read("web/help/battle.html")}; });
  manager->ShowPage(WebPageKind::URL_HELP);
  AwaitPage("バトルのしかた");
  stage.Look("help_battle");
}

TEST_F(WebPagesTest, AGuideLeadsBackToTheHelpWhichHasNoBackButton) {
  server.OnOthers([](const FakeCall&) { return FakeAnswer{.body = *Content::Read("web/help/tavrin.html")}; });
  manager->ShowPage(WebPageKind::URL_HELP);
  AwaitPage("ヘルプに戻る");
  Vector2 link = stage.MiddleOf("ヘルプに戻る");
  stage.PressAt({link.x - 400, link.y});
  stage.Release();
  stage.WaitUntil([&] { return server.calls.size() == 2; });
  EXPECT_EQ(server.calls[1].path, "web/help/index.html");
}

TEST_F(WebPagesTest, OnePageIsOpenAtATime) {
  ShownWebPage page = manager->ShowPage(WebPageKind::URL_NOTICE_LOGIN);
  EXPECT_TRUE(manager->ShowPage(WebPageKind::URL_HELP).IsOver()) << "who waits for it goes on";
  EXPECT_TRUE(manager->ShowPageInPopup(WebPageKind::URL_HELP, "").IsOver());
  EXPECT_FALSE(page.IsOver());
  AwaitPage("web/posts/index.html");
  EXPECT_EQ(server.calls.size(), 1u);
  EXPECT_EQ(server.calls[0].Header("Cache-Control"), "no-cache, no-store, must-revalidate");

  stage.Tap("_checkBox");
  stage.PressBack();  // there is no page before this one
  stage.Wait(0.1);
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 9", "SeSystemRequest 10", "SeSystemRequest 2"));
  EXPECT_TRUE(page.IsOver() && *page.isTicked);
  EXPECT_FALSE(manager->IsPageOpen());
  EXPECT_FALSE(stage.IsShown("web/posts/index.html"));

  page = manager->ShowPage(WebPageKind::URL_HELP);
  EXPECT_FALSE(page.IsOver() || *page.isTicked);
  stage.world.LoadScene("Home");
  stage.Step(2);
  EXPECT_FALSE(manager->IsPageOpen()) << "a page goes with its scene";
}

TEST_F(WebPagesTest, TheBackKeyTurnsPagesBackFirst) {
  server.On("web/posts/index.html", {.body = "<p><a href='next'>next page</a>"});
  manager->ShowPage(WebPageKind::URL_NOTICE_HOME);
  AwaitPage("next page");
  stage.PressAt({stage.MiddleOf("next page").x - 400, stage.MiddleOf("next page").y});
  stage.Release();
  AwaitPage("web/posts/next");
  stage.PressBack();
  AwaitPage("next page");
  stage.PressBack();
  stage.Step(2);
  EXPECT_FALSE(manager->IsPageOpen());
}

TEST_F(WebPagesTest, APopupOffersAWayOnAndClosesWithItsAnimation) {
  int jumps = 0;
  ShownWebPage page = manager->ShowPageInPopup(WebPageKind::URL_HELP_AUTO_RESTART, "遊び方",
                                               {.jumpText = "クエストへ", .onJump = [&] { ++jumps; }});
  AwaitPage("web/documents/howto/quest_auto/index.html");
  EXPECT_TRUE(stage.IsShown("遊び方"));
  stage.Tap("クエストへ");
  EXPECT_EQ(jumps, 1);
  EXPECT_TRUE(manager->IsPageOpen()) << "whoever jumps decides";
  stage.TakeSounds();
  stage.Tap("閉じる");
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 2"));
  EXPECT_FALSE(page.IsOver());
  stage.Wait(0.5);
  EXPECT_TRUE(page.IsOver());

  page = manager->ShowPageInPopup(WebPageKind::URL_MAINTENANCE, "お知らせ");
  AwaitPage("web/maintenance/info/index.html");
  EXPECT_FALSE(stage.IsShown("_jumpButton"));
  stage.PressBack();
  stage.Wait(0.5);
  EXPECT_TRUE(manager->IsPageOpen()) << "there is no way out of the maintenance";
  manager->EnableCloseButton();
  Close();
  EXPECT_TRUE(page.IsOver());
}

TEST_F(WebPagesTest, WhoWaitsForAPageGoesOnBeforeWhatLiesBelowIsClicked) {
  ButtonBelow below(stage);
  for (bool isPopup : {false, true}) {
    SCOPED_TRACE(isPopup);
    below.Await(isPopup ? manager->ShowPageInPopup(WebPageKind::URL_HELP, "題")
                        : manager->ShowPage(WebPageKind::URL_HELP));
    EXPECT_TRUE(below.IsCovered()) << "from the start";
    AwaitPage("web/help/index.html");
    stage.Wait(0.5);
    stage.Tap("閉じる");
    below.ExpectItsClickComesLater();
  }
}

TEST_F(WebPagesTest, SaysWhenAPageCanNotBeReached) {
  server.Refuse();
  manager->ShowPage(WebPageKind::URL_PRIVACY);
  AwaitPage("読み込みエラー");
  stage.Wait(0.5);
  EXPECT_FALSE(stage.IsShown("WebView/Page")) << "errors lie above pages";
  stage.Tap("OK");
  stage.Wait(0.5);
  EXPECT_TRUE(stage.IsShown("WebView/Page"));
  Close();
  EXPECT_FALSE(manager->IsPageOpen());
}

TEST_F(WebPagesTest, SaysWhenAPageNeverAnswers) {
  server.OnOthers([](const FakeCall&) { return FakeAnswer{.fault = FakeAnswer::SILENT}; });
  manager->ShowPage(WebPageKind::URL_NOTICE_HOME);
  stage.Wait(WebView::LongestSilenceSeconds / 2);
  EXPECT_FALSE(stage.IsShown("読み込みエラー"));
  stage.Wait(WebView::LongestSilenceSeconds);
  EXPECT_TRUE(stage.IsShown("読み込みエラー"));
  stage.Tap("OK");
  stage.Wait(0.5);
  Close();
  EXPECT_FALSE(manager->IsPageOpen());
}

TEST_F(WebPagesTest, PagesOpenOnlyPagesElsewhere) {
  manager->ShowPage(WebPageKind::URL_HELP);
  auto& view = *stage.world.FindOne<WebPageView>();
  for (const char* message :
       {"jumpto:https://a.example/%E9%A2%A8?b=1", "jumpto:file:///etc/passwd?http://", "hello", "https://b.example"})
    view.OnPageMessage(message);
  EXPECT_THAT(platform.openedUrls, ElementsAre("https://a.example/%E9%A2%A8?b=1"));
}

TEST_F(WebPagesTest, SaysWhereAPageIsThatNoBrowserOpens) {
  platform.onUnopenedPage.Invoke("https://web.example/varnholt-r-inquiry/?id=G1&name=%E9%A2%A8%E3%81%AE%E8%B0%B7");
  stage.Wait(0.5);
  stage.Look("no_browser");
  EXPECT_TRUE(stage.IsShown("ページを開けません"));
  stage.Tap("OK");
}

TEST_F(WebPagesTest, APageWithoutItsTemplateClosesAtOnce) {
  manager->pageTemplate = "UI/WebView/Prefab/Nothing";
  manager->popupTemplate = "UI/Kit/Panel";
  EXPECT_TRUE(manager->ShowPage(WebPageKind::URL_HELP).IsOver());
  EXPECT_TRUE(manager->ShowPageInPopup(WebPageKind::URL_HELP, "題").IsOver());
  stage.Step();
  EXPECT_FALSE(manager->IsPageOpen());
  EXPECT_FALSE(stage.world.Find("Nothing") || stage.world.Find("Panel"));
}

}  // namespace
}  // namespace velden
