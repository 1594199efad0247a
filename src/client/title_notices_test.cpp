#include <gmock/gmock.h>

#include "api/account/account.h"
#include "api/ranking/combat_power.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "basics/date_time.h"
#include "boot/title/title_scene.h"
#include "client/testing/road.h"
#include "net/codec/codec.h"

namespace velden {
namespace {

TEST(LoginNoticeTest, IsSkippedUntilTheGamesNextDay) {
  World world;
  struct {
    DateTime ticked, now;
    bool isSkipped;
  } cases[] = {
      {DateTime::At(2026, 5, 1, 4, 30), DateTime::At(2026, 5, 1, 5, 10), false},
      {DateTime::At(2026, 5, 1, 5, 10), DateTime::At(2026, 5, 1, 23), true},
      {DateTime::At(2026, 5, 1, 23), DateTime::At(2026, 5, 2, 4), true},
      {DateTime::At(2026, 5, 1, 4), DateTime::At(2026, 5, 2, 3), false},
      {DateTime::At(2026, 5, 1, 4), DateTime::At(2026, 5, 2, 4), false},
      {DateTime::At(2026, 5, 1, 12), DateTime::At(2026, 5, 1, 11), false},  // the clock was set back
  };
  for (auto& each : cases) {
    world.startedAt = each.now.unixSeconds * 1000;
    EXPECT_EQ(TitleScene::IsNoticeSkipped(std::to_string(each.ticked.unixSeconds)), each.isSkipped)
        << each.ticked.ToString("d HH:mm").str() << " to " << each.now.ToString("d HH:mm").str();
  }
  for (const char* broken : {"", "yesterday", "1e9"}) EXPECT_FALSE(TitleScene::IsNoticeSkipped(broken));
}

class WarningTest : public Road {};

// Also after a login that the player has given up because of a failure.
TEST_F(WarningTest, EachIsShownForAWhileAndThenReportedAsRead) {
  Start();
  app->server.On("api/user/login", [this](const FakeCall& call) {
    FakeAnswer answer = app->server.Answer(call);
    auto login = Decode<OutputUserLogin>(answer.body);
    login->WarningsArray = {New<CommonUserWarning>("m1", "注意", "ひとつめ"),
                            New<CommonUserWarning>("m2", "注意", "ふたつめ")};
    answer.body = Encode(login);
    return answer;
  });
  app->server.On("api/quest/progress", {.status = 400, .body = R"({"code": 1, "name": "エラー", "action": 2})"});
  Touch("画面をタッチしてスタート");
  Touch("同意する");
  Touch("あとで");
  Touch("キャンセル");
  WaitFor("画面をタッチしてスタート");
  app->stage.PressBack();
  Touch("いいえ");
  app->server.On("api/quest/progress", [this](const FakeCall& call) { return app->server.Answer(call); });
  Touch("画面をタッチしてスタート");
  for (const char* text : {"ひとつめ", "ふたつめ"}) {
    WaitFor(text);
    app->stage.Wait(4);
    EXPECT_FALSE(IsTouchable("OK"));
    Touch("OK");
  }
  WaitForScene("Loading");
  auto read = std::ranges::find(app->server.calls, "api/user/message/read", &FakeCall::path);
  ASSERT_NE(read, app->server.calls.end());
  EXPECT_EQ(read->body, "\x91\x92\xA2m1\xA2m2");
}

}  // namespace
}  // namespace velden
