#include "api/friend/friend_calls.h"
#include "api/mission/missions.h"
#include "api/ranking/combat_power.h"
#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/relation.h"
#include "api/user/profile.h"
#include "net/error_codes.h"
#include "sandbox/player/other_players.h"
#include "sandbox/rules/user.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

using namespace sandbox;
using enum EnumErrorCode;

struct FriendRules : SandboxTest {
  FriendRules() { LogIn(SeasonedPlayer()); }
};

TEST_F(FriendRules, EachWayOfARelationEndsByItself) {
  PlayerNo pair = FollowersOf(player)[0], stranger = 20'000;
  ASSERT_EQ(RelationTo(player, pair), EnumRelation::PAIR);
  EXPECT_EQ(RefusalOfInput(InputFriendFollow{UserIdOf(pair)}), static_cast<int>(FRIEND_ALREADY_FOLLOWED));
  EXPECT_EQ(RefusalOfInput(InputFriendFollow{player.id}), static_cast<int>(FRIEND_CAN_NOT_BE_FOLLOWED));
  EXPECT_EQ(RefusalOfInput(InputFriendFollow{"nobody"}), 400);
  EXPECT_EQ(RefusalOfInput(InputFriendUnFollow{UserIdOf(stranger)}), static_cast<int>(FRIEND_INVALID_RELATION));
  EXPECT_EQ(RefusalOfInput(InputFriendKickFollower{player.id}), static_cast<int>(FRIEND_INVALID_RELATION));

  EXPECT_EQ(Answer<OutputFriendKickFollower>(InputFriendKickFollower{UserIdOf(pair)})->Relation, 1u);
  EXPECT_EQ(Answer<OutputFriendUnFollow>(InputFriendUnFollow{UserIdOf(pair)})->Relation, 0u);
  EXPECT_EQ(Answer<OutputFriendFollow>(InputFriendFollow{UserIdOf(FollowersOf(player)[5])})->Relation, 3u);

  server.game.Change([](SandboxPlayer& who) {
    for (PlayerNo other = 1'000; FollowedPlayers(who).size() < 100; ++other)
      SetRelation(who, other, EnumRelation::FOLLOW);
    SetRelation(who, 500, EnumRelation::BLOCK);
  });
  EXPECT_EQ(RefusalOfInput(InputFriendFollow{UserIdOf(stranger)}), static_cast<int>(FRIEND_TOO_MANY_FOLLOWED));
  EXPECT_EQ(RefusalOfInput(InputFriendFollow{UserIdOf(500)}), static_cast<int>(FRIEND_CAN_NOT_BE_FOLLOWED));
  EXPECT_EQ(Answer<OutputFriendBlockList>(InputFriendBlockList{})->BlocksArray[0]->UserId, UserIdOf(500));
}

// Also of one whom nobody else follows or likes, and in the days after.
TEST_F(FriendRules, AProfileCountsThePlayersFollowAndLike) {
  auto profile = [this](PlayerNo who) { return *Answer<OutputUserOtherProfile>(InputUserOtherProfile{UserIdOf(who)}); };
  for (PlayerNo who = 15'000; who < 15'010; ++who) {
    OutputUserOtherProfile before = profile(who);
    Answer<OutputFriendFollow>(InputFriendFollow{UserIdOf(who)});
    Answer<OutputLikeExecute>(InputLikeExecute{{UserIdOf(who)}, 0, 1});
    EXPECT_EQ(profile(who).FollowerCount, before.FollowerCount + 1);
    EXPECT_EQ(profile(who).TotalLikedCount, before.TotalLikedCount + 1);
  }
  std::uint32_t likes = profile(15'009).TotalLikedCount;
  LetPass(24 * 3600);
  EXPECT_GE(profile(15'009).TotalLikedCount, likes);
}

TEST_F(FriendRules, FollowersComeInPages) {
  for (auto [asked, page, rows] : {std::tuple{1u, 1, 50}, {2u, 2, 50}, {3u, 3, 30}, {4u, 3, 30}, {0u, 1, 50}}) {
    auto answer = Answer<OutputFriendFollowers>(InputFriendFollowers{asked});
    EXPECT_EQ(answer->FollowersArray.Count(), rows) << asked;
    EXPECT_EQ(answer->PageInfo->Next, page + 1) << asked;
    EXPECT_EQ(answer->PageInfo->Count, 130u);
  }
  server.game.Change([](SandboxPlayer& who) { who.relations.Clear(); });
  EXPECT_EQ(Answer<OutputFriendFollowers>(InputFriendFollowers{1})->FollowersArray.Count(), 0);
}

TEST_F(FriendRules, OthersAreFoundByIdNameAndPower) {
  auto byId = [&](const String& id) {
    return Answer<OutputFriendSearchFriendId>(InputFriendSearchFriendId{id})->SearchResultsArray;
  };
  EXPECT_EQ(byId("200000042")[0]->UserId, UserIdOf(42));
  EXPECT_EQ(byId(FriendId)[0]->Relation, static_cast<std::uint32_t>(EnumRelation::OWN));
  for (const char* id : {"", "2000000420", "200030001", "player_42", " 200000042"})
    EXPECT_EQ(byId(id).Count(), 0) << id;

  auto named = Answer<OutputFriendSearchName>(InputFriendSearchName{"ル"})->SearchResultsArray;
  EXPECT_EQ(named.Count(), 100);
  for (auto& user : named) EXPECT_TRUE(user->PlayerName.Contains("ル"));
  named = Answer<OutputFriendSearchName>(InputFriendSearchName{"ことり"})->SearchResultsArray;
  EXPECT_TRUE(std::is_partitioned(named.begin(), named.end(), [](auto& user) { return user->PlayerName == "ことり"; }));
  EXPECT_EQ(named[0]->PlayerName, "ことり");

  auto offered = Answer<OutputFriendSearchRecommends>(InputFriendSearchRecommends{})->SearchResultsArray;
  EXPECT_EQ(offered.Count(), 20);
  for (auto& user : offered) {
    EXPECT_NEAR(user->MaxTotalCombatPower, player.bestPower, 2'000);
    EXPECT_EQ(user->Relation % 2, 0u) << "nobody whom he follows";
  }
  auto ranked = Answer<OutputFriendFollowsRanking>(InputFriendFollowsRanking{})->RankingInfosArray;
  ASSERT_EQ(ranked.Count(), 13);
  for (int i = 1; i < 13; ++i) EXPECT_LE(ranked[i]->MaxTotalCombatPower, ranked[i - 1]->MaxTotalCombatPower);
}

TEST_F(FriendRules, ALikeReachesEachOnceADay) {
  auto like = [&](const Array<String>& ids) {
    return Answer<OutputLikeExecute>(InputLikeExecute{ids, 0, 1})->LikedUserIdsArray.Count();
  };
  EXPECT_EQ(like({UserIdOf(1), UserIdOf(2), UserIdOf(1), player.id}), 2);
  EXPECT_EQ(like({UserIdOf(2), UserIdOf(3)}), 2) << "a client on another device learns of it";
  EXPECT_EQ(player.givenLikes.Count(), 3);
  std::uint32_t likes = ViewOf<CommonOtherSummary>(player, 1).TotalLikedCount;
  LetPass(24 * 3600);
  EXPECT_EQ(like({UserIdOf(1)}), 1);
  EXPECT_GE(ViewOf<CommonOtherSummary>(player, 1).TotalLikedCount, likes);
  LetPass(24 * 3600);
  like({UserIdOf(1)});
  EXPECT_EQ(player.givenLikes.Count(), 2) << "today's and yesterday's";

  auto many = Array<String>::OfLength(101);
  for (int i = 0; i < 101; ++i) many[i] = UserIdOf(static_cast<PlayerNo>(1'000 + i));
  EXPECT_EQ(RefusalOfInput(InputLikeExecute{many}), static_cast<int>(FRIEND_TOO_MANY_LIKES_AT_ONCE));
}

TEST_F(FriendRules, LatestLikesAreThoseSinceTheLastLook) {
  auto latest = [&] { return Answer<OutputLikeLastLikes>(InputLikeLastLikes{})->Count; };
  EXPECT_EQ(latest(), 8u);
  EXPECT_EQ(latest(), 0u);
  LetPass(24 * 3600);
  EXPECT_GT(latest(), 0u);
  EXPECT_GT(Answer<OutputLikeLikedUsers>(InputLikeLikedUsers{})->LikedUsersArray.Count(), 48);
}

}  // namespace
}  // namespace velden
