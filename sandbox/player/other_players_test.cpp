#include "sandbox/player/other_players.h"

#include <set>

#include "api/arena/ranking_calls.h"
#include "api/ranking/combat_power.h"
#include "api/shared/relation.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower_checks.h"
#include "basics/id.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden::sandbox {
namespace {

struct OtherPlayers : SandboxTest {
  ServerSide side;
  Player me = SeasonedPlayer();
};

TEST_F(OtherPlayers, EachIsWholeAndTheSameAgain) {
  std::uint32_t longest = ConstantOf(EnumConfig::USER_NAME_LENGTH_MAX), power = ~0u;
  for (PlayerNo who = 1; who <= OtherPlayerCount; who += who < 200 ? 1 : 97) {
    PlayerProfile profile = ProfileOf(me, who);
    EXPECT_EQ(PlayerByUserId(me, profile.userId), who);
    EXPECT_LE(profile.name.Length(), static_cast<int>(longest)) << profile.name.str();
    EXPECT_LE(profile.power, std::exchange(power, profile.power));
    EXPECT_GE(profile.level, 1u);
    EXPECT_LE(profile.lastLoginAt, Now());
    EXPECT_NO_THROW(MasterRiderCategory::Instance().Get(profile.rider)) << profile.rider.str();
    EXPECT_NO_THROW(MasterTavrin::Instance().Get(profile.tavrin)) << profile.tavrin.str();
    if (who == odd::WithoutEmblem) continue;
    EXPECT_NO_THROW(MasterItemEmblem::Instance().Get(profile.emblem)) << profile.emblem.str();
  }
  me.meetsOddPlayers = true;
  EXPECT_EQ(ProfileOf(me, odd::WithoutTag).rider, NoId);
  EXPECT_EQ(ProfileOf(me, odd::WithUnknownRider).rider, NotYetKnown);
  EXPECT_EQ(NameOf(odd::LongestName).Length(), static_cast<int>(longest));
  for (const char* stranger :
       {"", "player_", "player_0", "player_007", "player_30001", "player_4294967297", "player_7x"})
    EXPECT_THROW(PlayerByUserId(me, stranger), Refusal) << stranger;
  EXPECT_EQ(PlayerByUserId(me, me.id), Self);
}

TEST_F(OtherPlayers, FillTheRecordsOfEveryMode) {
  auto row = ViewOf<CommonCombatPowerRankingInfo>(me, 5, {.Rank = 5});
  EXPECT_EQ(row.PlayerName, NameOf(5));
  EXPECT_EQ(row.Rank, 5u);
  auto own = ViewOf<CommonBattleArenaRankedPlayer>(me, Self);
  EXPECT_EQ(own.Name, me.name);
  EXPECT_EQ(own.Relation, Number(EnumRelation::OWN));
  EXPECT_EQ(ViewOf<CommonRaidGroupMember>(me, odd::WithoutEmblem).MasterEmblemId, NoId);
}

TEST_F(OtherPlayers, StandAroundThePlayerInTheRanking) {
  std::uint32_t rank = PowerRankOf(me);
  EXPECT_GT(rank, 500u);
  EXPECT_LT(rank, 900u);
  EXPECT_EQ(PlayerAtRank(me, rank), Self);
  EXPECT_GT(PowerOf(PlayerAtRank(me, rank - 1)), me.bestPower);
  EXPECT_LE(PowerOf(PlayerAtRank(me, rank + 1)), me.bestPower);
  me.bestPower = 0;
  EXPECT_EQ(PowerRankOf(me), OtherPlayerCount + 1);
  EXPECT_EQ(PlayerAtRank(me, OtherPlayerCount), OtherPlayerCount);
  me.bestPower = ~0u;
  EXPECT_EQ(PowerRankOf(me), 1u);
  EXPECT_EQ(PlayerAtRank(me, 2), 1u);
}

TEST_F(OtherPlayers, WhomOneMeetsIsThereEveryDayAndAboutAsStrong) {
  for (double strength : {0.3, 1.0, 3.0}) {
    SCOPED_TRACE(strength);
    Player player = CopyOf(me);
    player.bestPower = static_cast<std::uint32_t>(me.bestPower * strength);
    auto circle = CircleOf(player), today = SomeOf(player, circle, 1, 9), tomorrow = SomeOf(player, circle, 2, 9);
    EXPECT_GT(circle.size(), 40u);
    EXPECT_EQ(today.size(), 9u);
    EXPECT_NE(today, tomorrow);
    for (PlayerNo who : circle) {
      EXPECT_NEAR(PowerOf(who), player.bestPower, player.bestPower * 0.5) << who;
      for (int day = 0; day < 3; ++day, LetPass(Day)) EXPECT_LT(Now() - ProfileOf(player, who).lastLoginAt, Day) << who;
    }
  }
}

TEST_F(OtherPlayers, HaveWhatTheirStrengthAllows) {
  constexpr const char* OfTheBest[] = {"arena_hundred", "first_climber"};
  std::size_t most = ~0u;
  for (auto people : {BestPlayers(), DailyPlayers(1'000, 1'200), DailyPlayers(20'000, 20'200)}) {
    std::size_t count = 0;
    for (PlayerNo who : people) {
      auto emblems = EmblemsOf(who);
      count += emblems.size();
      EXPECT_EQ(std::ranges::count(emblems, ProfileOf(me, who).emblem), !emblems.empty()) << who;
      for (const char* emblem : OfTheBest)
        EXPECT_EQ(std::ranges::count(emblems, emblem), people == BestPlayers() && who != odd::WithoutEmblem) << who;
    }
    EXPECT_LT(count / people.size(), std::exchange(most, count / people.size()));
  }
}

TEST_F(OtherPlayers, LendWholeTags) {
  for (PlayerNo who = 1; who <= 50; ++who) {
    auto party = SupportPartyOf(who);
    KeepKnown(party);
    EXPECT_EQ(party->TagListArray.Count(), who % 6 && who != odd::WithUnknownRider ? 3 : 2);
    for (auto& tag : party->TagListArray) {
      EXPECT_TRUE(IsId(tag->Rider->SelectedActiveSkill));
      EXPECT_TRUE(IsId(tag->Tavrin->SelectedActiveSkill1));
      for (auto& other : party->TagListArray) EXPECT_EQ(tag->Rider->RiderId == other->Rider->RiderId, tag == other);
    }
  }
}

TEST_F(OtherPlayers, LikeThePlayerInTheMeantime) {
  me.relations.Clear();
  for (PlayerNo who = 1; who <= 130; ++who) SetRelation(me, who, EnumRelation::FOLLOWER);
  SetRelation(me, 7, EnumRelation::PAIR);
  SetRelation(me, 23, EnumRelation::NONE);
  EXPECT_EQ(FollowersOf(me).size(), 129u);
  EXPECT_EQ(FollowedPlayers(me), std::vector<PlayerNo>{7});

  me.likesAt = 0;
  me.likes.Clear();
  AddNewLikesAndFollowers(me);
  EXPECT_EQ(me.likes.Count(), 0);
  LetPass(Day);
  AddNewLikesAndFollowers(me);
  int aDay = me.likes.Count();
  EXPECT_GT(aDay, 2);
  EXPECT_LT(aDay, 20);
  AddNewLikesAndFollowers(me);
  EXPECT_EQ(me.likes.Count(), aDay);
  LetPass(60 * Day);
  AddNewLikesAndFollowers(me);
  EXPECT_EQ(me.likes.Count(), 100);
  EXPECT_GT(me.likeCount, 100u);
}

TEST_F(OtherPlayers, FollowAndLikeANewPlayerToo) {
  me = NewPlayer();
  AddNewLikesAndFollowers(me);
  for (PlayerNo who = 5'000; who < 5'020; ++who) SetRelation(me, who, EnumRelation::FOLLOW);
  auto pass = [this](int days) {
    for (int day = 0; day < days; ++day) {
      me.givenLikes.Clear();
      for (PlayerNo who : FollowedPlayers(me)) Append(me.givenLikes, {who, Now()});
      LetPass(Day);
      AddNewLikesAndFollowers(me);
    }
  };
  pass(7);
  auto followers = FollowersOf(me);
  EXPECT_GT(followers.size(), 4u);
  EXPECT_LT(followers.size(), 14u);
  EXPECT_GT(me.likeCount, 7u);
  std::set<std::pair<PlayerNo, std::uint64_t>> likes;
  for (auto& like : me.likes) EXPECT_TRUE(likes.emplace(like->who, GameDay::Of(like->at).start).second) << "once a day";

  for (PlayerNo who : followers)
    SetRelation(me, who, RelationTo(me, who) == EnumRelation::PAIR ? EnumRelation::FOLLOW : EnumRelation::NONE);
  pass(7);
  for (PlayerNo who : followers) EXPECT_FALSE(std::ranges::count(FollowersOf(me), who)) << "he was removed";
}

}  // namespace
}  // namespace velden::sandbox
