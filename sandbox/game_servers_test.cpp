#include "sandbox/game_servers.h"

#include <gmock/gmock.h>

#include <set>

#include "api/account/account.h"
#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "api/box/tavrin_request.h"
#include "api/event/event_requests.h"
#include "api/gacha/gacha_request.h"
#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "api/home/title_banner_request.h"
#include "api/mission/game_mission_request.h"
#include "api/observation/observation_requests.h"
#include "api/order/quest_order_request.h"
#include "api/party/party_skill_request.h"
#include "api/shop/shop_request.h"
#include "api/tower/tower_request.h"
#include "api/user/profile.h"
#include "basics/utility.h"
#include "engine/assets/content.h"
#include "engine/platform/files.h"
#include "engine/testing/task_result.h"
#include "master/loading.h"
#include "master/system/constants.h"
#include "net/api_registry.h"
#include "net/codec/json.h"
#include "net/connection.h"
#include "net/network_error.h"
#include "net/server_addresses.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/holdings.h"
#include "state/roster_state.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class GameServersTest : public SandboxTest {
 protected:
  std::string Get(const String& url) {
    TaskResult<FileAnswer> file(screen, WebRequestManager::FetchFile(url));
    stage.WaitUntil([&] { return file.IsOver(); });
    return file->bytes;
  }
  AccountRequest account;
};

TEST_F(GameServersTest, ANewPlayerRegistersAndIsKeptBetweenTwoStarts) {
  String file = (home.folder() / "player.json").string();
  server.game.KeepPlayerIn(file);
  ASSERT_TRUE(Send({AccountRequest::AskAboutMaintenance(), account.Register()}));
  ASSERT_TRUE(Send({AccountRequest::LogInAs(LoadAccount()), UserRequest::Rename("ハル")}));
  EXPECT_EQ(state.tutorialStep, 100u);

  server.game = GameServers("");
  server.game.KeepPlayerIn(file);
  VeldenManager::Clear();
  ASSERT_TRUE(Send({AccountRequest::LogInAs(LoadAccount())}));
  EXPECT_EQ(VeldenManager::playerName(), "ハル");
  EXPECT_EQ(player.riders.Count(), 2);

  EXPECT_THROW(GameServers("").KeepPlayerIn(file), PlayerInUse);
}

TEST_F(GameServersTest, ADamagedPlayersLastGoodCopyIsTaken) {
  String file = (home.folder() / "player.json").string(), copy = file + ".before";
  auto keep = [&] {
    server.game = GameServers("");
    return server.game.KeepPlayerIn(file);
  };
  server.game.KeepPlayerIn(file);
  LogIn(SeasonedPlayer());
  for (const char* name : {"ハル", "ソラ"}) ASSERT_TRUE(Send({UserRequest::Rename(name)}));
  std::string whole = ReadFile(file).value();
  EXPECT_THAT(keep(), IsEmpty());
  EXPECT_EQ(player.name, "ソラ");
  for (const std::string& damaged : {std::string("{"), whole.substr(0, whole.size() / 2), std::string()}) {
    ReplaceFile(file, damaged);
    EXPECT_THAT(keep(), ElementsAre(file));
    EXPECT_EQ(player.name, "ハル") << "before his last step";
    EXPECT_THAT(keep(), IsEmpty()) << "it has been repaired";
    EXPECT_EQ(player.name, "ハル");
    server.game.Change([](SandboxPlayer& who) { who.name = "ソラ"; });
  }
  EXPECT_EQ(ReadFile(file + ".damaged"), "{") << "somebody may still read it";

  for (int i = 0; i < 2; ++i) server.game.Change([](SandboxPlayer& who) { who = NewPlayer(); });
  ReplaceFile(file + ".aside", "{");
  EXPECT_THAT(keep(), ElementsAre(file + ".aside")) << "not his own";

  for (auto& either : {file, copy}) ReplaceFile(either, "{");
  EXPECT_THAT(
      keep, testing::ThrowsMessage<std::exception>((file + " can't be read. Move it away to start without it.").str()));
  EXPECT_EQ(ReadFile(file), "{") << "who can't be read isn't replaced";
}

TEST_F(GameServersTest, WhoDeletesHisFileBeginsAnew) {
  String file = (home.folder() / "player.json").string();
  server.game.KeepPlayerIn(file);
  server.game.Change([](SandboxPlayer& who) { who = SeasonedPlayer(); });
  for (const char* name : {"ハル", "ソラ"}) server.game.Change([&](SandboxPlayer& who) { who.name = name; });
  server.game = GameServers("");
  std::filesystem::remove(file.str());
  server.game.KeepPlayerIn(file);
  EXPECT_TRUE(player.id.IsNullOrEmpty());

  server.game.Change([](SandboxPlayer& who) { who = NewPlayer(); });
  server.game = GameServers("");
  ReplaceFile(file, "{");
  EXPECT_THROW(server.game.KeepPlayerIn(file), std::exception) << "the old player's copy is no copy of the new one";
}

TEST_F(GameServersTest, AFullDiskIsNamed) {
  String file = (home.folder() / "player.json").string();
  server.game.KeepPlayerIn(file);
  LogIn(SeasonedPlayer());
  const ServerCall buy{"api/user/stamina_buy", Encode(New<InputUserStaminaBuy>(1u)), player.token.str(), "first"};
  std::uint32_t orbs = player.AmountOf(EnumItemType::ORB, "1");
  for (const String& full : {file + ".new", file + ".before"}) {  // neither the file can be written nor its copy
    std::filesystem::remove(full.str());
    std::filesystem::create_directories((full + "/in_the_way").str());
    ServerAnswer answer = server.game.Post(buy);
    EXPECT_EQ(answer.status, 400);
    EXPECT_EQ(DecodeJson<ErrorRecord>(answer.body)->message, SaveFailure::Text) << full.view();
    EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "1"), orbs);
    std::filesystem::remove_all(full.str());
  }
  EXPECT_EQ(server.game.Post(buy).status, 200);
}

TEST_F(GameServersTest, APlayerWhoCannotBeReadIsNotReplaced) {
  for (const char* name : {"player.json", "player.json.aside"}) {
    std::filesystem::create_directories(home.folder() / name);  // stops even the system's administrator
    EXPECT_THROW(GameServers("").KeepPlayerIn((home.folder() / "player.json").string()), std::exception) << name;
    std::filesystem::remove_all(home.folder() / name);
  }
}

TEST_F(GameServersTest, WhosePlaceAnotherTakesComesBackWithHisAccountOrHisCode) {
  String file = (home.folder() / "player.json").string();
  server.game.KeepPlayerIn(file);
  server.game.Change([](SandboxPlayer& who) {
    who = SeasonedPlayer();
    who.transferCode = "CODE";
    who.transferPassword = "secret";
  });
  String id = player.id, password = player.password;
  auto comes = [&]<class Input>(const Input& input) {
    return server.game.Post({.path = "api/" + std::string(Input::Endpoint), .body = Encode(New<Input>(input))}).status;
  };
  ASSERT_EQ(comes(InputUserRegister{}), 200);
  EXPECT_EQ(player.tutorialStep, NewPlayer().tutorialStep);
  EXPECT_EQ(comes(InputUserLogin{.UserId = id, .Password = "guessed"}), 400);
  server.game = GameServers("");
  server.game.KeepPlayerIn(file);
  ASSERT_EQ(comes(InputUserLogin{.UserId = id, .Password = password}), 200);
  EXPECT_EQ(player.riders.Count(), SeasonedPlayer().riders.Count());

  const InputUserMigrationExecute transfer{.Password = "secret", .MigrationCode = "code"};  // as a phone types
  ASSERT_EQ(comes(InputUserRegister{}), 200);
  ASSERT_EQ(comes(transfer), 200);
  EXPECT_EQ(player.id, id);
  EXPECT_EQ(comes(InputUserLogin{.UserId = id, .Password = password}), 400) << "the old device is locked out";
  password = player.password;

  // The answer may have been lost. Until somebody has come with the new password, the code gives it again.
  ASSERT_EQ(comes(InputUserRegister{}), 200);
  EXPECT_EQ(comes(InputUserMigrationExecute{.Password = "guessed", .MigrationCode = "CODE"}), 400);
  EXPECT_EQ(comes(InputUserMigrationExecute{.Password = "secret", .MigrationCode = "GUESSED"}), 400);
  EXPECT_EQ(comes(InputUserMigrationExecute{}), 400);
  ASSERT_EQ(comes(transfer), 200);
  EXPECT_EQ(player.password, password);
  ASSERT_EQ(comes(InputUserLogin{.UserId = id, .Password = password}), 200);
  EXPECT_EQ(comes(transfer), 400);
  ASSERT_EQ(comes(InputUserRegister{}), 200);
  EXPECT_EQ(comes(transfer), 400);
}

TEST_F(GameServersTest, ChecksTermsTokenAndPassword) {
  LogIn(NewPlayer());
  player.hasAgreed = false;
  EXPECT_EQ(RefusalOf(account.AskAboutTerms()), 10014);
  EXPECT_TRUE(Send({account.AgreeToTerms(), account.AskAboutTerms()}));
  WebRequestManager::state->accessToken = "somebody else's";
  EXPECT_EQ(RefusalOf(account.AskAboutTerms()), 401);
  player.password = "another";
  EXPECT_EQ(RefusalOf(AccountRequest::LogInAs(LoadAccount())), 10001);
}

TEST_F(GameServersTest, EveryCallWithoutItsArgumentsIsAnsweredOrRefusedWithoutAChange) {
  SandboxPlayer seasoned = SeasonedPlayer();
  seasoned.token = "token";
  for (auto* call : AllApiCalls()) {
    SCOPED_TRACE(call->endpoint);
    player = sandbox::CopyOf(seasoned);
    ServerAnswer given = server.game.Post({.path = "api/" + std::string(call->endpoint), .token = "token"});
    Ref<void> answer;
    if (given.status == 200)
      EXPECT_GT(DecodeValue(*call->output, given.body, &answer), 0u);
    else
      EXPECT_TRUE(sandbox::ToJson(player) == sandbox::ToJson(seasoned));
  }
  EXPECT_EQ(server.game.Post({"api/user/login", "\xc1"}).status, 400);
  EXPECT_EQ(server.game.Post({"api/no/such", "", "token"}).status, 400);
}

TEST_F(GameServersTest, TheClientTakesWhatTheLoadingSceneAsksFor) {
  LogIn(SeasonedPlayer());
  const Ref<AnyCall> calls[] = {LoginBonusRequest::Receive(),
                                PartySkillRequest::Skills(),
                                UserRequest::FavoriteTag(),
                                ShopRequest::Shops({}),
                                ShopRequest::Detail({}, "タヴリン交換所"),
                                ShopRequest::LevelUpPacks(),
                                EventRequest::Events(),
                                ObservationRequest::Teams(),
                                GameMissionRequest::ZuveMissions(),
                                HomeRequest::BackgroundSchedule(),
                                CampaignRequest::Campaigns(),
                                GachaRequest::Banners(),
                                QuestRequest::EventPointTotals(),
                                QuestRequest::SkipsLeft(),
                                SpecialPassRequest::Passes(),
                                AnnouncementRequest::Announcements(),
                                TavrinRequest::FetchProficiencyCapRise(),
                                QuestOrderRequest::Orders(),
                                TowerRequest::Towers()};
  for (auto& call : calls) EXPECT_EQ(RefusalOf(call), 0) << call->endpoint.str();
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(GameServersTest, WhatHasNoRuleIsRefused) {
  LogIn(NewPlayer());
  auto given = server.game.Post({.path = "api/box/debug/add", .token = player.token.str()});
  EXPECT_EQ(DecodeJson<ErrorRecord>(given.body)->code, 501);
}

TEST_F(GameServersTest, ACallWhoseAnswerWasLostChangesNothingTwice) {
  LogIn(SeasonedPlayer());
  std::uint32_t orbs = Holdings::AllOrbs();
  bool isLost = true;
  server.On("api/user/stamina_buy", [&](const FakeCall& call) {
    FakeAnswer answer = server.Answer(call);
    if (isLost) answer.fault = FakeAnswer::DROPPED;
    return answer;
  });
  StartedTask run =
      screen->StartTask(WebRequestManager::RunInOrder({UserRequest::BuyStaminaWithOrbs(1)}).IgnoringResult());
  stage.WaitUntil([&] { return stage.IsShown("リトライ"); });
  stage.Wait(1);
  isLost = false;
  stage.Tap("リトライ");
  stage.WaitUntil([&] { return run.IsOver() && state.questStaminaAtLastRecovery > state.questStaminaMax; });
  Reload();
  EXPECT_EQ(Holdings::AllOrbs(), orbs - 50);

  ASSERT_TRUE(Send({UserRequest::BuyStaminaWithOrbs(1)}));  // the same body, meant anew
  Reload();
  EXPECT_EQ(Holdings::AllOrbs(), orbs - 100);
}

TEST_F(GameServersTest, NeitherSideSeesTheOthersTablesOrState) {
  LogIn(SeasonedPlayer());
  MasterTables::ReleaseAll();
  state.roster->riderList.Clear();
  state.level = 77;
  ASSERT_TRUE(Send({PartyRequest::Parties(EnumPartyType::QUEST)}));
  EXPECT_EQ(VeldenManager::SelectedParty()->TagListArray[0]->Rider->Level, 30u);
  EXPECT_EQ(RefusalOf(UserRequest::UseStaminaItem("no_such_row", 1)), 500);
  EXPECT_EQ(MasterConfig::Instance().Count(), 0);
  EXPECT_EQ(state.roster->riderList.Count(), 0);
  EXPECT_EQ(state.level, 77u);
  {
    sandbox::ServerSide side;
    *MasterLoading::hasErrors = true;
    Connection::state->masterDataHash = "theirs";
    Utility::SetServerTime(1);
  }
  EXPECT_FALSE(*MasterLoading::hasErrors);
  EXPECT_EQ(Connection::state->masterDataHash, "");
  EXPECT_GT(Utility::GetServerTimeNow(), 1'000'000u);
}

TEST_F(GameServersTest, ARuleThatReadsWhatBothSidesShareIsLogged) {
  server.game.Change([](SandboxPlayer&) { MasterLoading::source.get(); });
  stage.ExpectLog(LogKind::EXCEPTION, "ContentSource");
}

TEST_F(GameServersTest, EachBannerOfTheTitleLeadsToAPageOfItsOwn) {
  auto call = TitleBannerRequest::Banners();
  ASSERT_TRUE(Send({call}));
  std::set<std::string> pages;
  for (auto& banner : call.Answer()->BannerListArray) {
    std::string url = banner->Url.str();
    EXPECT_TRUE(Content::Read(url.substr(url.find("web/")))) << url;
    EXPECT_TRUE(pages.insert(url).second) << url;
  }
}

struct ListInfo {
  String listver;
};

TEST_F(GameServersTest, TheEndpointFileLeadsToWhatIsPublished) {
  auto endpoint = DecodeJson<ServerAddresses>(Get(server.Url("DLData/Production/30/Endpoint_0_android.json")));
  EXPECT_EQ(endpoint->api + "/", Connection::state->apiHost);
  auto list = DecodeJson<ListInfo>(Get(endpoint->dl + "/Master/DlListInfo.json"));
  EXPECT_FALSE(Get(Format("{0}/Master/{1}/DlFileList.dat", endpoint->dl, list->listver)).empty());
  EXPECT_THAT(Get(endpoint->web + "/documents/terms/index.html?user_id=1"), testing::HasSubstr("利用規約"));
  for (const char* path : {"dl/../packed.json", "dl//etc/passwd", "web/../master/README.md", "dl/Master", "dl", ""})
    EXPECT_EQ(server.game.Get(path, "here").status, 404) << path;
}

}  // namespace
}  // namespace velden
