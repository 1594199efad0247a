#include "engine/platform/platform.h"

#include <gmock/gmock.h>

#include <fstream>

#include "engine/draw/picture.h"
#include "engine/objects/world.h"
#include "engine/platform/page_view.h"
#include "engine/platform/web_view.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_folder.h"
#include "engine/testing/temporary_home.h"
#include "engine/ui/image.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PlatformTest : public testing::Test {
 protected:
  World world;
  Platform& platform = Platform::Current();
};

TEST_F(PlatformTest, FoldersFollowTheEnvironment) {
  struct {
    const char *home, *dataHome, *own;
    const char* persistent;
  } cases[] = {
      {"/home/ai", nullptr, nullptr, "/home/ai/.local/share/varnholt-r"},
      {"/home/ai", "/data", nullptr, "/data/varnholt-r"},
      {"/home/ai", "/data", "/tmp/own", "/tmp/own/data"},
      {"/home/ai", "", "", "/home/ai/.local/share/varnholt-r"},
  };
  const char* names[] = {"HOME", "XDG_DATA_HOME", "VELDEN_HOME"};
  std::vector<std::optional<std::string>> before;
  auto set = [](const char* name, const char* value) { value ? setenv(name, value, 1) : unsetenv(name); };
  for (const char* name : names)
    before.push_back(getenv(name) ? std::optional<std::string>(getenv(name)) : std::nullopt);
  for (auto& c : cases) {
    set("HOME", c.home), set("XDG_DATA_HOME", c.dataHome), set("VELDEN_HOME", c.own);
    EXPECT_EQ(AppPaths::Find().persistent, c.persistent);
  }
  for (int i = 0; i < 3; ++i) set(names[i], before[i] ? before[i]->c_str() : nullptr);
}

TEST_F(PlatformTest, TellsTheDeviceApart) {
  const Device& device = platform.device;
  EXPECT_GT(device.memoryMegabytes, 256);
  EXPECT_FALSE(device.model.IsNullOrEmpty());
  EXPECT_FALSE(device.system.IsNullOrEmpty());
  EXPECT_EQ(device.id.Length(), 16);
  EXPECT_EQ(device.id, Device::Find().id);
  TemporaryHome home;
  EXPECT_GT(DiskSpace::At(platform.paths.persistent).Bytes(), 0u);
  EXPECT_EQ(DiskSpace::At("/no/such/folder").Bytes(), 0u);
}

TEST_F(PlatformTest, AnswersComeOnceAndInALaterFrame) {
  std::vector<std::string> said;
  auto say = [&](const char* who) {
    return [&said, who](const auto& answer) { said.push_back(std::string(who) + ToText(answer).str()); };
  };
  platform.gameServices.failingAchievements = {"second"};
  platform.gameServices.SignIn(say("signed in "));
  platform.push.onToken.Add(say("token "));
  platform.push.RequestToken();
  platform.analytics.CheckAvailable(say("missing "));
  EXPECT_TRUE(platform.RequestAdvertisingId(say("id ")));
  EXPECT_THAT(said, IsEmpty());
  world.Frame(0.01);
  EXPECT_THAT(std::exchange(said, {}), ElementsAre("signed in True", "token desktop", "missing ", "id "));

  platform.gameServices.ReportProgress("first", 100, say("first "));
  platform.gameServices.ReportProgress("second", 100, say("second "));
  platform.storeReview.launchError = "7";
  platform.storeReview.LaunchFlow(say("review "));
  platform.tellsAdvertisingId = false;
  EXPECT_FALSE(platform.RequestAdvertisingId(say("id ")));
  world.Frame(0.01);
  world.Frame(0.01);
  EXPECT_THAT(said, ElementsAre("first True", "second False", "review 7"));
  EXPECT_FALSE(platform.gameServices.progress.ContainsKey("second"));
}

TEST_F(PlatformTest, ALongSessionKeepsItsLatestEventsOnly) {
  for (int i = 0; i < 10'000; ++i) {
    platform.analytics.Log({.name = ToText(i)});
    platform.attribution.Track({.token = ToText(i)});
  }
  EXPECT_LT(platform.analytics.events.size(), 1000u);
  EXPECT_LT(platform.attribution.events.size(), 1000u);
  EXPECT_EQ(platform.analytics.events.back().name, "9999");
}

// The game remembers a notice's id after it has ended, and cancels the notice in a later run.
TEST(PlatformRunsTest, AnOldNoticeIdNeverMeetsANewNotice) {
  std::int32_t old;
  {
    World world;
    world.startedAt = 1'700'000'000'000;
    old = Platform::Current().push.Send("stamina", {.text = "full"});
  }
  World world;
  world.startedAt = 1'700'000'060'000;
  PushService& push = Platform::Current().push;
  std::int32_t next = push.Send("others", {.text = "come back"});
  push.Cancel(old);
  EXPECT_EQ(push.notices.size(), 1u);
  push.Cancel(next);
  EXPECT_THAT(push.notices, IsEmpty());
}

TEST_F(PlatformTest, OnlyPagesReachTheDesktop) {
  std::vector<std::string> opened;
  platform.desktop.openPage = [&](const String& page) { opened.push_back(page.str()); };
  for (const char* url : {"https://a.example/?q=1", "file:///etc/passwd", "market://details?id=x", "-h", ""})
    platform.OpenUrl(url);
  EXPECT_THAT(opened, ElementsAre("https://a.example/?q=1"));
  EXPECT_EQ(platform.openedUrls.size(), 5u);
}

TEST_F(PlatformTest, TellsOfAPageThatNoBrowserOpens) {
  std::vector<std::string> unopened;
  platform.onUnopenedPage.Add([&](const String& page) { unopened.push_back(page.str()); });
  std::string path = getenv("PATH");
  TemporaryFolder folder;
  setenv("PATH", folder.path.c_str(), 1);
  OpenInBrowser("no command");
  for (const char* outcome : {"exit 0", "exit 3"}) {
    std::ofstream(folder.path / "xdg-open") << "#!/bin/sh\n" << outcome;
    std::filesystem::permissions(folder.path / "xdg-open", std::filesystem::perms::owner_all);
    OpenInBrowser(outcome);
    for (int i = 0; i < 1000 && world.Find("BrowserStart"); ++i) {
      world.Frame(0.001);
      usleep(1000);
    }
  }
  setenv("PATH", path.c_str(), 1);
  EXPECT_THAT(unopened, ElementsAre("no command", "exit 3"));
}

TEST_F(PlatformTest, AWebViewShowsPagesAndHandsOnJumps) {
  FakeServer server;
  server.On("news", [](const FakeCall& call) { return FakeAnswer{.body = "news, " + call.Header("Cache-Control")}; });
  server.On("terms", {.body = "terms"});
  auto* view = world.Create<WebView>("page");
  std::vector<std::string> said;
  view->onLoaded = [&](const String&) { said.push_back(view->html.str()); };
  view->onHttpError = [&](const String& text) { said.push_back("refused: " + text.str()); };
  view->onError = [&](const String&) { said.push_back("error"); };
  auto settle = [&] {
    for (int i = 0; i < 50 && view->Progress() < 100; ++i) world.Frame(0.01);
    return std::exchange(said, {});
  };
  view->Load(server.Url("news"));
  view->AddHeader("Cache-Control", "no-cache");
  EXPECT_THAT(settle(), ElementsAre("news, no-cache"));
  EXPECT_FALSE(view->CanGoBack());
  view->Follow(server.Url("missing"));
  view->Follow(server.Url("terms"));  // the previous page never arrived
  EXPECT_THAT(settle(), ElementsAre("terms"));
  view->Follow(server.Url("terms"));  // once more
  EXPECT_THAT(settle(), ElementsAre("terms"));
  view->GoBack();
  EXPECT_THAT(settle(), ElementsAre("refused: 404", ""));
  view->GoBack();
  EXPECT_THAT(settle(), ElementsAre("news, no-cache"));

  view->Follow("varnholt-r://quest/event");
  EXPECT_EQ(platform.deepLink, "varnholt-r://quest/event");
  server.Refuse();
  view->Load(server.Url("news"));
  EXPECT_THAT(settle(), ElementsAre("error"));
}

TEST(WebViewTest, ALongPageSaysThatItGoesOnBelow) {
  Stage stage;
  FakeServer server;
  std::string lines;
  for (int i = 0; i < 60; ++i) lines += "<p>line";
  server.On("long", {.body = lines + "<p>end"});
  server.On("short", {.body = "<p>brief"});
  auto* view = stage.canvas->NewChild("web")->Add<WebView>();
  view->isVisible = true;
  view->Load(server.Url("long"));
  stage.WaitUntil([&] { return stage.IsShown("end"); });
  stage.Step();
  EXPECT_TRUE(stage.IsShown("Bar"));
  view->Load(server.Url("short"));
  stage.WaitUntil([&] { return stage.IsShown("brief"); });
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("Bar"));
}

// A line of text can name hundreds of pictures, and a few bytes can claim the largest size allowed.
TEST(WebViewTest, NoPagesPicturesFillTheMemoryOrTakeAllConnections) {
  const std::string largest("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x10\0\0\0\x10\0\x08\x06\0\0\0\0\0\0\0", 33);
  Picture::keepsPixels = false;
  Stage stage;
  FakeServer server;
  std::string page;
  for (int i = 0; i < 100; ++i) page += "<img src='large'>";
  server.On("page", {.body = page});
  server.On("large", {.body = largest});
  auto* view = stage.canvas->NewChild("web")->Add<WebView>();
  view->isVisible = true;
  view->Load(server.Url("page"));
  stage.WaitUntil([&] { return server.calls.size() == 101; });
  stage.Wait(1);
  int shown = 0;
  for (auto* image : view->gameObject().GetInChildren<Image>()) shown += image->sprite && image->sprite->width == 4096;
  EXPECT_EQ(shown, 4);
  EXPECT_LE(server.connectionCount, 8);
  Picture::keepsPixels = true;
}

TEST(WebViewTest, LinksCanBeTouched) {
  Stage stage;
  FakeServer server;
  server.On("a/news",
            {.body = "<p>Go <a href='../b'>there</a><p><a href='#' data-message='jumpto:x'>tell</a><p>plain"});
  server.On("b", {.body = "<h1>There"});
  auto* view = stage.canvas->NewChild("web")->Add<WebView>();
  view->isVisible = true;
  view->margins = {.left = 50, .top = 100, .right = 50, .bottom = 200};
  std::vector<std::string> messages;
  view->onMessage = [&](const String& message) { messages.push_back(message.str()); };
  view->Load(server.Url("a/news"));
  stage.WaitUntil([&] { return stage.IsShown("plain"); });
  EXPECT_EQ(stage.Get<PageView>("Page").transform().Size(), (Vector2{980, 1620}));

  stage.Tap("tell");
  EXPECT_THAT(messages, IsEmpty()) << "the line's middle lies beside the word";
  auto touch = [&](const char* line, float x) {
    Vector2 middle = stage.MiddleOf(line);
    stage.PressAt({x, middle.y});
    stage.Release();
  };
  touch("tell", 115);
  EXPECT_THAT(messages, ElementsAre("jumpto:x"));
  touch("plain", 95);
  view->Load(server.Url("elsewhere/still/loading"));
  touch("Go there", 190);
  stage.WaitUntil([&] { return stage.IsShown("There"); });
  EXPECT_TRUE(view->CanGoBack());
  view->isVisible = false;
  stage.Step();
  EXPECT_FALSE(stage.IsShown("There"));
}

}  // namespace
}  // namespace velden
