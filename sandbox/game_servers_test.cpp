#include "sandbox/game_servers.h"

#include <gmock/gmock.h>

#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "engine/assets/content.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "frame/state/velden_manager.h"
#include "net/api_registry.h"
#include "net/codec/json.h"
#include "net/endpoint.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"
#include "sandbox/sandbox_server.h"

namespace velden {
namespace {

class GameServersTest : public testing::Test {
 protected:
  GameServersTest() { VeldenManager::state->apiHost = server.Url("api/"); }
  void Run(List<Ref<RequestTask>> calls) {
    Started run =
        screen->StartTask(WebRequestManager::OrderExecute(screen, std::move(calls), {}, false).IgnoringResult());
    stage.WaitUntil([&] { return run.IsOver(); });
  }
  std::string Get(const String& url) {
    std::string bytes;
    Started run =
        screen->StartTask(WebRequestManager::RequestBytes(url, [&](const std::string& all) { bytes = all; }, false));
    stage.WaitUntil([&] { return run.IsOver(); });
    return bytes;
  }
  Stage stage;
  TemporaryHome home;
  SandboxServer server{Content::BuildFolder() / "published"};
  Component* screen = stage.world.Create<Component>("Screen");
  WebRequestState& state = *WebRequestManager::state;
  AccountRequest account;
};

TEST_F(GameServersTest, ANewPlayerRegistersAndComesBack) {
  Run({account.SystemMaintenanceCheckRequest(), account.AccountAuthRegisterRequest()});
  ASSERT_FALSE(state.IsNetworkError);
  for (bool isRestarted : {false, true}) {
    if (isRestarted) server.game.player = {.tutorialStep = 1200, .hasAgreed = false};
    Run({account.AccountAuthLoginRequest()});
    ASSERT_FALSE(state.IsNetworkError);
    EXPECT_EQ(VeldenManager::state->TutorialStep, isRestarted ? 1200u : 0u);
    Run({account.UserTermsOfServiceCheckRequest()});
    EXPECT_EQ(state.IsNetworkErrorCode, isRestarted ? 10014 : 0);
  }
  Run({account.UserTermsOfServiceUpdateRequest(), account.UserTermsOfServiceCheckRequest()});
  EXPECT_FALSE(state.IsNetworkError);

  state.AccessToken = "somebody else's";
  Run({account.UserTermsOfServiceCheckRequest()});
  EXPECT_EQ(state.IsNetworkErrorCode, 401);
  server.game.player.password = "another";
  Run({account.AccountAuthLoginRequest()});
  EXPECT_EQ(state.IsNetworkErrorCode, 10001);
}

TEST_F(GameServersTest, EveryCallHasAnAnswerThatItsRecordCanTake) {
  server.game.player.token = "token";
  int calls = 0;
  for (auto* call : AllApiCalls()) {
    SCOPED_TRACE(call->endpoint);
    Ref<void> question = call->input->make(), answer;
    ServerAnswer given =
        server.game.Post("api/" + std::string(call->endpoint), EncodeValue(*call->input, &question), "token");
    if (call->endpoint == "user/login") server.game.player.token = "token";
    EXPECT_EQ(given.status, 200) << given.body;
    DecodeValue(*call->output, given.body, &answer);
    EXPECT_TRUE(answer);
    if (call->endpoint == "user/register") server.game.player = {.token = "token"};
    ++calls;
  }
  EXPECT_GT(calls, 19);
  EXPECT_EQ(server.game.Post("api/user/login", "\xc1", "").status, 400);
  EXPECT_EQ(server.game.Post("api/no/such", "", "token").status, 400);
}

struct ListInfo {
  String listver;
};

TEST_F(GameServersTest, TheEndpointFileLeadsToWhatIsPublished) {
  auto endpoint = DecodeJson<Endpoint>(Get(server.Url("DLData/Production/10/Endpoint_0_android.json")));
  EXPECT_EQ(endpoint->api + "/", VeldenManager::state->apiHost);
  auto list = DecodeJson<ListInfo>(Get(endpoint->dl + "/Master/DlListInfo.json"));
  EXPECT_FALSE(Get(Format("{0}/Master/{1}/DlFileList.dat", endpoint->dl, list->listver)).empty());
  EXPECT_THAT(Get(endpoint->web + "/documents/terms/index.html?user_id=1"), testing::HasSubstr("利用規約"));
  for (const char* path : {"dl/../packed.json", "dl//etc/passwd", "web/../master/README.md", "dl/Master", "dl", ""})
    EXPECT_EQ(server.game.Get(path, "here").status, 404) << path;
}

}  // namespace
}  // namespace velden
