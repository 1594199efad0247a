#include "players/friends/friend_manager.h"

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/stats.h"
#include "api/testing/answers.h"
#include "api/user/profile.h"
#include "api/user/resource.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "engine/testing/temporary_home.h"
#include "frame/popups/loading_holds.h"
#include "net/connection.h"
#include "net/error_popup.h"
#include "players/friends/friend_screen.h"
#include "players/profile/other_profile_screen.h"
#include "players/rows/friend_buttons.h"
#include "state/relations.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

namespace {

class FriendManagerTest : public testing::Test {
 protected:
  FriendManagerTest() {
    std::filesystem::create_directory(LocalSaveManager::SavePath().str());
    Connection::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
    SetTime(DateTime::At(2030, 5, 10, 4, 30));
  }
  static void SetTime(DateTime time) { Utility::SetServerTime(Utility::ToUnixTime(time)); }
  template <class Output>
  void On(const char* endpoint, const Output& answer) {
    server.On(endpoint, {.body = Encode(New<Output>(answer))});
  }
  static Array<Ref<CommonOtherSummary>> Players(int count) {
    auto players = Array<Ref<CommonOtherSummary>>::OfLength(count);
    for (auto& player : players) player = New<CommonOtherSummary>();
    return players;
  }
  template <class Result>
  static Task Keep(TaskOf<Result> task, Ref<Result> to) {
    *to = co_await task;
  }
  template <class Result>
  Result Run(TaskOf<Result> task) {
    auto result = New<Result>();
    StartedTask run = friends->StartTask(Keep(std::move(task), result));
    stage.WaitUntil([&] { return run.IsOver() || ErrorPopup::Current(); });
    return *result;
  }

  Stage stage;
  TemporaryHome home;
  FakeServer server;
  Ptr<FriendManager> friends = FriendManager::Instance();
};

TEST_F(FriendManagerTest, OnlyFollowersComeInPages) {
  On("friend/follows", OutputFriendFollows{Players(2)});
  On("friend/followers", OutputFriendFollowers{Players(1), New<CommonAllPageInfo>(201u, 3, 1, 100)});
  ListedPlayers follows = *Run(friends->FetchFollowed()).answer;
  EXPECT_EQ(follows.PageInfo->LastPage(), 1u);
  EXPECT_EQ(follows.players.Count(), 2);
  ListedPlayers list = *Run(friends->FetchFollowers(2)).answer;
  EXPECT_EQ(list.PageInfo->LastPage(), 3u);
  EXPECT_EQ(list.players.Count(), 1);
  list.PageInfo->PerPage = 0;
  EXPECT_EQ(list.PageInfo->LastPage(), 1u);

  On("friend/followers", OutputFriendFollowers{Players(5), nullptr});
  EXPECT_FALSE(Run(friends->FetchFollowers(3)));
  stage.ExpectLog(LogKind::ERROR, "[Code]-104");
}

TEST_F(FriendManagerTest, TheListComesAlsoWhileSomethingElseIsLoaded) {
  On("friend/follows", OutputFriendFollows{Players(0)});
  LoadingHold other(/*blocksTouches=*/false);
  Templates::Create<FriendScreen>(FriendScreen::PREFAB, stage.canvas)->Open();
  stage.WaitUntil([&] { return stage.IsShown("フォローしているユーザーはいません。"); });
}

TEST_F(FriendManagerTest, AFollowBringsTheMissionsAlongAndAnUnfollowWaitsASecond) {
  On("friend/follow", OutputFriendFollow{3});
  On("friend/un_follow", OutputFriendUnFollow{2});
  server.On("user/resource", {.body = Encode(Filled(OutputUserResource{}))});
  friends->StartTask(friends->FollowUser("u", EnumLocationId::FOLLOW_LIST));
  stage.WaitUntil([&] { return server.calls.size() == 2 && !LoadingIndicators::IsMiniLoadingShown(); });
  EXPECT_EQ(Relations::Of("u"), EnumRelation::PAIR);
  EXPECT_EQ(Decode<InputFriendFollow>(server.calls[0].body)->Location, 4000);
  EXPECT_TRUE(Decode<InputUserResource>(server.calls[1].body)->GameMissionInfo);

  friends->StartTask(friends->UnFollowUser("u", EnumLocationId::HOME));
  stage.Wait(0.9);
  EXPECT_EQ(server.calls.size(), 2);
  stage.WaitUntil([&] { return Relations::Of("u") == EnumRelation::FOLLOWER; });
}

TEST_F(FriendManagerTest, EveryAnswerTellsHowItsPlayersStand) {
  VeldenManager::state->userId = "me";
  auto tell = [](const char* id, std::uint32_t relation) {
    return New<CommonOtherSummary>(CommonOtherSummary{.UserId = id, .Relation = relation});
  };
  On("friend/follows", OutputFriendFollows{{tell("a", 1), tell("b", 3), tell("me", 5), tell("a", 1)}});
  std::string heard;
  Listening relations{VeldenManager::state->onRelation, [&](const String& id) { heard += id.str(); }};
  Run(friends->FetchFollowed());
  Run(friends->FetchFollowed());
  EXPECT_EQ(heard, "ab") << "only what is new";
  EXPECT_EQ(Relations::Of("b"), EnumRelation::PAIR);
  EXPECT_EQ(Relations::Of("me"), EnumRelation::OWN);
  EXPECT_EQ(Relations::Of("nobody"), EnumRelation::NONE);
  EXPECT_TRUE(Relations::Has("b", EnumRelation::FOLLOWER) && !Relations::Has("a", EnumRelation::FOLLOWER));
  VeldenManager::Clear();
  EXPECT_EQ(Relations::Of("b"), EnumRelation::NONE) << "to another account";
}

TEST_F(FriendManagerTest, LikesThatArrivedAreRememberedUntilFiveInTheMorning) {
  On("like/execute", OutputLikeExecute{{"reached"}});
  Run(friends->LikeAll({"reached", "missed"}, EnumLocationId::HOME));
  EXPECT_EQ(Decode<InputLikeExecute>(server.calls[0].body)->ToAllListed, 1);
  EXPECT_TRUE(friends->missionsAfterLikes);
  EXPECT_FALSE(friends->HasLikedToday("missed"));

  LikesOfToday::DeleteStrayCopy();  // as at each return from the background
  friends->dayRecord = nullptr;
  SetTime(DateTime::At(2030, 5, 10, 4, 59, 59));
  EXPECT_TRUE(friends->HasLikedToday("reached")) << "also in a battle that is taken up before home";
  SetTime(DateTime::At(2030, 5, 10, 5));  // while a list of friends is open
  EXPECT_FALSE(friends->HasLikedToday("reached"));
  On("like/execute", OutputLikeExecute{{"new"}});
  Run(friends->LikeUser("new", EnumLocationId::HOME));
  friends->LoadToday();
  EXPECT_TRUE(friends->HasLikedToday("new"));
  EXPECT_EQ(LoadLocal<LikesOfToday>()->LikedUserIds.Count(), 1);
  LocalSaveManager::DeletePlayersData();
  EXPECT_FALSE(friends->HasLikedToday("new")) << "another player has come";
}

TEST_F(FriendManagerTest, AProfileThatIsOpenOverTheDaysTurnCountsTheLikesOfBothDays) {
  On("like/execute", OutputLikeExecute{{"u"}});
  On("user/other_profile", *Filled(OutputUserOtherProfile{.TotalLikedCount = 7}));
  Templates::Create<OtherProfileScreen>(OtherProfileScreen::PREFAB, stage.canvas)->Open("u");
  stage.WaitUntil([&] { return stage.TextOf("_totalLikedCount") == "7"; });
  Run(friends->LikeUser("u", EnumLocationId::OTHER_USER_PROFILE));
  EXPECT_EQ(stage.TextOf("_totalLikedCount"), "8");
  SetTime(DateTime::At(2030, 5, 10, 5));
  On("like/execute", OutputLikeExecute{{"v"}});
  Run(friends->LikeUser("v", EnumLocationId::HOME));
  EXPECT_EQ(stage.TextOf("_totalLikedCount"), "8");
  On("like/execute", OutputLikeExecute{{"u"}});
  Run(friends->LikeUser("u", EnumLocationId::OTHER_USER_PROFILE));
  EXPECT_EQ(stage.TextOf("_totalLikedCount"), "9");
}

TEST_F(FriendManagerTest, AllAreLikedAlsoWhileSomethingElseIsLoaded) {
  On("like/execute", OutputLikeExecute{{"u"}});
  LoadingHold other(/*blocksTouches=*/false);
  Templates::Create<LikeAllButton>("UI/Parts/Prefab/LikeAllButton", stage.canvas)->Set({"u"}, EnumLocationId::HOME);
  stage.Step(2);
  stage.Tap("_bulkLikeButton");
  stage.WaitUntil([&] { return friends->HasLikedToday("u"); });
}

TEST_F(FriendManagerTest, TheLatestLikesAreDueUntilTheyHaveCome) {
  friends->LoadToday();
  server.On("like/last_likes", {.status = 400, .body = R"({"code":1,"name":"x","message":"y","action":2})"});
  EXPECT_FALSE(Run(friends->FetchLatestLikes()));
  EXPECT_FALSE(ErrorPopup::Current()) << "nobody has asked for them";
  EXPECT_EQ(friends->dayRecord->LikersFetchedAt, 0);
  On("like/last_likes", OutputLikeLastLikes{.LikedUsersArray = Players(2)});
  EXPECT_EQ(Run(friends->FetchLatestLikes())->LikedUsersArray.Count(), 2);
  EXPECT_NE(LoadLocal<LikesOfToday>()->LikersFetchedAt, 0);
}

}  // namespace

}  // namespace velden
