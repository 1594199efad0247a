// A seasoned player among others: follows, followers, searches, likes and profiles, also with servers that fail.
#include <gmock/gmock.h>

#include "api/shared/relation.h"
#include "api/tower/raid_groups.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "client/testing/belongings.h"
#include "client/testing/raid_ways.h"
#include "economy/stamina/stamina_by_likes_modal.h"
#include "engine/ui/player_text.h"
#include "frame/lists/unloaded_list.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "players/friends/friend_screen.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/other_players.h"
#include "sandbox/rules/user.h"
#include "state/home/likes_of_today.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stamina_clock.h"
#include "storage/local_record.h"

namespace velden {
namespace {

using namespace sandbox;
using testing::Contains;

class FriendsRoad : public PlayersRoad {
 protected:
  FriendsRoad() { StartAs(SeasonedPlayer); }
  void OpenFriends() {
    ArriveAtHome();
    OpenMenu();
    Touch("_friendListButton");
    WaitForRows();
  }
  void SearchFor(const char* button, const std::string& key) {
    Touch(button);
    Write("inputField", key);
    Touch("_searchButton");
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  String Page() const { return app->stage.TextOf("_currentPageText"); }
  String Count() const { return app->stage.TextOf("_userNum"); }
};

TEST_F(FriendsRoad, SomebodyFoundIsFollowed) {
  OpenFriends();
  Look("friends_follows");
  EXPECT_EQ(Count(), "12");
  Touch("検索");
  app->stage.Wait(0.5);
  Look("friends_search");
  Touch("_searchUserNameButton");
  WaitFor("inputField");
  Look("friends_search_name");
  EXPECT_FALSE(IsTouchable("_searchButton"));
  Touch("キャンセル");
  SearchFor("_searchUserNameButton", "<b>");
  WaitForRows();
  EXPECT_EQ(PlayerNameInRow(0), PlainText("<b>ムギ</b>"));
  SearchFor("_searchUserNameButton", "だれもいない");
  WaitUntil([&] { return app->stage.IsShown("検索結果はありません。"); });
  Look("friends_found_nothing");
  SearchFor("_searchUserIdButton", FriendId);
  WaitForRows();
  EXPECT_EQ(PlayerNameInRow(0), "カザミ");
  EXPECT_FALSE(IsControlShownInRow(0, "_followToggleButton")) << "nobody follows himself";
  TouchInRow(0, "_profileButton");
  Touch("_userNameEditButton");
  Touch("キャンセル");
  WaitFor("_userNameEditButton");
  PressBack();
  Touch("_searchAutoSelectedUserButton");
  WaitForRows();
  Look("friends_found");
  String name = PlayerNameInRow(0);
  TouchInRow(0, "_followToggleButton");
  EXPECT_TRUE(IsOnInRow(0, "_followToggleButton"));
  EXPECT_EQ(FollowedPlayers(PlayerOnServer()).size(), 13u);
  EXPECT_EQ(DeedCount(PlayerOnServer(), Deed::FRIEND_FOLLOW_COUNT, NoId, Period::EVER), 1u);
  Touch("フォロー");
  WaitForRows();
  EXPECT_EQ(Count(), "13");
  EXPECT_EQ(PlayerNameInRow(0), name);
  TouchInRow(0, "_followToggleButton");
  Touch("いいえ");
  Settle();
  EXPECT_TRUE(IsOnInRow(0, "_followToggleButton"));
  TouchInRow(0, "_followToggleButton");
  Touch("はい");
  Settle();
  EXPECT_FALSE(IsOnInRow(0, "_followToggleButton"));
  EXPECT_EQ(Count(), "12") << "his row stays, should it have been a slip";
  ReturnToMenu();
}

TEST_F(FriendsRoad, EachIsLikedOnceADay) {
  OpenFriends();
  TouchInRow(0, "_likeToggleButton");
  EXPECT_TRUE(IsOnInRow(0, "_likeToggleButton"));
  EXPECT_FALSE(IsOnInRow(1, "_likeToggleButton"));
  Touch("一括いいね");
  Settle();
  Look("friends_liked");
  EXPECT_TRUE(IsOnInRow(1, "_likeToggleButton"));
  EXPECT_FALSE(IsTouchable("一括いいね"));
  EXPECT_EQ(PlayerOnServer().givenLikes.Count(), 12);
  EXPECT_EQ(DeedCount(PlayerOnServer(), Deed::FRIEND_LIKE_COUNT, NoId, Period::EVER), 12u);

  StartDaysLater(1);
  OpenFriends();
  EXPECT_FALSE(IsOnInRow(0, "_likeToggleButton"));
  Touch("一括いいね");
  Settle();
  EXPECT_EQ(DeedCount(PlayerOnServer(), Deed::FRIEND_LIKE_COUNT, NoId, Period::EVER), 24u);
}

TEST_F(FriendsRoad, FollowersComeInPagesAndAreKickedInTheirProfile) {
  OpenFriends();
  Touch("フォロワー");
  WaitForRows();
  EXPECT_EQ(Count(), "130");
  EXPECT_FALSE(IsTouchable("_previousButton"));
  String first = PlayerNameInRow(0), kicked = PlayerNameInRow(3);  // whom the player doesn't follow
  Touch("_nextButton");
  WaitForRows();
  Look("friends_followers");
  EXPECT_EQ(Page(), "2");
  String firstOfNextPage = PlayerNameInRow(0);
  Touch("_lastButton");
  WaitForRows();
  EXPECT_EQ(Page(), "3");
  EXPECT_FALSE(IsTouchable("_nextButton"));
  Touch("_firstButton");
  WaitForRows();
  EXPECT_EQ(PlayerNameInRow(0), first);

  TouchInRow(0, "_profileButton");
  WaitFor("_kickButton");
  Look("friend_profile_mutual");
  PressBack();
  WaitForRows();
  TouchInRow(3, "_profileButton");
  WaitFor("_kickButton");
  Look("friend_profile");
  EXPECT_EQ(app->stage.TextOf("_userNameText"), kicked);
  Touch("_emblemViewButton");
  WaitFor("_sortButton");
  Look("friend_emblems");
  Touch("閉じる");
  Touch("_kickButton");
  WaitUntil([&] { return FollowersOf(PlayerOnServer()).size() == 129; });
  app->stage.Wait(0.5);
  EXPECT_FALSE(IsTouchable("_kickButton"));
  PressBack();
  WaitForRows();
  EXPECT_EQ(Count(), "129");
  EXPECT_EQ(RelationTo(PlayerOnServer(), FollowersOf(PlayerOnServer())[3]), EnumRelation::FOLLOWER) << "the next one";
  Touch("_nextButton");
  WaitForRows();
  EXPECT_EQ(Page(), "2");
  EXPECT_EQ(PlayerNameInRow(0), firstOfNextPage) << "who has moved up to the page that was left";
  ReturnToMenu();
}

TEST_F(FriendsRoad, TheLikesOfTheDayAreToldOnceAndRemembered) {
  SaveLocal(LikesOfToday{.LikedUserIds = List<String>::Empty()});
  EnterHome();
  WaitFor("一括いいね");
  app->stage.Wait(0.5);
  Look("likes_of_the_day");
  EXPECT_EQ(app->stage.TextOf("LikedNum"), "8");
  EXPECT_FALSE(IsControlShownInRow(0, "_profileButton"));
  TouchInRow(0, "_likeToggleButton");
  Touch("一括いいね");
  WaitUntil([&] { return PlayerOnServer().givenLikes.Count() == 8; });
  app->stage.Wait(0.5);
  EXPECT_FALSE(IsTouchable("一括いいね"));
  Touch("閉じる");
  WaitFor("_menuButton");
  EXPECT_EQ(CountCalls("api/like/last_likes"), 1);
  app->stage.Wait(0.5);
  EXPECT_EQ(WrongBelongings(app->server.game), "") << "the likes have cleared a mission";

  OpenMenu();
  Touch("_userProfileButton");
  WaitFor("_iineHistoryButton");
  EXPECT_EQ(app->stage.TextOf("_followerCount"), "130");
  EXPECT_EQ(app->stage.TextOf("_totalLikedCount"), "312");
  BreakCall("like/liked_users");
  Touch("_iineHistoryButton");
  Touch("OK");
  WaitFor("_iineHistoryButton");
  MendCall("like/liked_users");
  Touch("_iineHistoryButton");
  WaitForRows();
  Look("likes_history");
  EXPECT_TRUE(IsOnInRow(0, "_likeToggleButton"));
  TouchInRow(0, "_followToggleButton");
  WaitUntil([&] { return IsOnInRow(0, "_followToggleButton"); });
  TouchInRow(1, "_profileButton");
  Touch("_kickButton");
  WaitUntil([&] { return FollowersOf(PlayerOnServer()).size() == 129; });
  app->stage.Wait(0.5);
  PressBack();
  WaitForRows();
  Touch("閉じる");
  WaitFor("_iineHistoryButton");
  EXPECT_EQ(app->stage.TextOf("_followCount"), "13");
  EXPECT_EQ(app->stage.TextOf("_followerCount"), "129");
  ReturnToMenu();
}

TEST_F(FriendsRoad, WhoKnowsNobodyIsToldSo) {
  app->server.game.Change([](SandboxPlayer& who) {
    who.relations.Clear();
    who.likes.Clear();
  });
  ArriveAtHome();
  OpenMenu();
  Touch("_friendListButton");
  WaitUntil([&] { return app->stage.IsShown("フォローしているユーザーはいません。"); });
  Look("friends_nobody");
  EXPECT_EQ(Count(), "0");
  EXPECT_FALSE(IsTouchable("一括いいね"));
  Touch("フォロワー");
  WaitUntil([&] { return app->stage.IsShown("フォロワーはいません。"); });
  EXPECT_FALSE(IsTouchable("_nextButton"));
  ReturnToMenu();
  Touch("_userProfileButton");
  Touch("_iineHistoryButton");
  WaitFor("閉じる");
  Look("likes_none");
  EXPECT_FALSE(IsTouchable("一括いいね"));
}

TEST_F(FriendsRoad, AHundredAreFollowedAtMostAndBlockedOnesAreListedApart) {
  app->server.game.Change([](SandboxPlayer& who) {
    for (PlayerNo other = 40; FollowedPlayers(who).size() < 100; ++other) SetRelation(who, other, EnumRelation::FOLLOW);
    SetRelation(who, 5'000, EnumRelation::BLOCK);
  });
  OpenFriends();
  EXPECT_EQ(Count(), "100");
  Touch("一括いいね");
  Settle();
  EXPECT_EQ(PlayerOnServer().givenLikes.Count(), 100);
  Touch("検索");
  Touch("_searchAutoSelectedUserButton");
  WaitForRows();
  TouchInRow(0, "_followToggleButton");
  WaitFor("OK");
  EXPECT_THAT(Texts(), Contains("これ以上フォローできません。\n\nエラーコード: 240002"));
  Touch("OK");
  Settle();
  EXPECT_FALSE(IsOnInRow(0, "_followToggleButton"));

  EXPECT_FALSE(app->stage.IsShown("ブロック"));
  app->stage.Get<TabBar>("_tabs").Select(static_cast<int>(FriendScreen::FriendTab::BLOCK));
  WaitForRows();
  EXPECT_EQ(PlayerNameInRow(0), NameOf(PlayerNo{5'000}));
  EXPECT_FALSE(Row(0).FindDeep("_followToggleButton")->GetInChildren<Toggle>()[0]->IsInteractable());
  ReturnToMenu();
}

TEST_F(FriendsRoad, AFailedCallShowsNothingAsDone) {
  ArriveAtHome();
  OpenMenu();
  BreakCall("friend/follows");
  Touch("_friendListButton");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown(UnloadedListText); });
  Look("friends_failed");
  ReturnToMenu();
  Touch("_friendListButton");
  Touch("OK");
  Touch("フォロワー");
  WaitForRows();
  BreakCall("friend/followers");
  Touch("_nextButton");
  Touch("OK");
  WaitForRows();
  EXPECT_EQ(Page(), "1");
  MendCall("friend/followers");
  Touch("_nextButton");
  WaitForRows();
  EXPECT_EQ(Page(), "2");

  BreakCall("user/other_profile");
  TouchInRow(0, "_profileButton");
  Touch("OK");
  WaitForRows();
  MendCall("user/other_profile");
  TouchInRow(0, "_profileButton");
  BreakCall("friend/kick_follower");
  Touch("_kickButton");
  Touch("OK");
  WaitFor("_kickButton");
  PressBack();
  WaitForRows();
  EXPECT_EQ(Count(), "130");

  BreakCall("friend/follow");
  TouchInRow(0, "_followToggleButton");
  Touch("OK");
  Settle();
  EXPECT_FALSE(IsOnInRow(0, "_followToggleButton"));
  MendCall("friend/follow");
  BreakCall("user/resource");  // he is followed all the same
  TouchInRow(0, "_followToggleButton");
  Touch("OK");
  Settle();
  EXPECT_TRUE(IsOnInRow(0, "_followToggleButton"));
  EXPECT_EQ(FollowedPlayers(PlayerOnServer()).size(), 13u);
  MendCall("user/resource");
  BreakCall("friend/un_follow");
  TouchInRow(0, "_followToggleButton");
  Touch("はい");
  WaitFor("OK");
  Touch("OK");
  Settle();
  EXPECT_TRUE(IsOnInRow(0, "_followToggleButton"));

  BreakCall("like/execute");
  TouchInRow(0, "_likeToggleButton");
  Touch("OK");
  Settle();
  EXPECT_FALSE(IsOnInRow(0, "_likeToggleButton"));
  MendCall("friend/follows");
  Touch("フォロー");
  WaitForRows();
  Touch("一括いいね");
  Touch("OK");
  Settle();
  EXPECT_FALSE(IsOnInRow(0, "_likeToggleButton"));
  LoseAnswer("like/execute");  // he is liked all the same
  TouchInRow(0, "_likeToggleButton");
  Touch("キャンセル");
  Settle();
  EXPECT_FALSE(IsOnInRow(0, "_likeToggleButton"));
  MendCall("like/execute");
  TouchInRow(0, "_likeToggleButton");
  EXPECT_TRUE(IsOnInRow(0, "_likeToggleButton"));
  EXPECT_EQ(PlayerOnServer().givenLikes.Count(), 1);
  EXPECT_EQ(DeedCount(PlayerOnServer(), Deed::FRIEND_LIKE_COUNT, NoId, Period::EVER), 1u);

  Touch("検索");
  for (const char* call : {"recommends", "name", "friend_id"}) BreakCall(std::string("friend/search/") + call);
  Touch("_searchAutoSelectedUserButton");
  Touch("OK");
  for (const char* button : {"_searchUserNameButton", "_searchUserIdButton"}) {
    SearchFor(button, "200000042");
    Touch("OK");
    WaitUntil([&] { return app->stage.IsShown("読み込めませんでした。\nもう一度検索してください。"); });
  }
  MendCall("friend/search/friend_id");
  SearchFor("_searchUserIdButton", "200000042");
  WaitForRows();
  ReturnToMenu();
}

TEST_F(FriendsRoad, WhatWasDoneUnheardIsShown) {
  OpenFriends();
  Touch("フォロワー");
  WaitForRows();
  LoseAnswerAndCancel("friend/follow", [&] { TouchInRow(3, "_followToggleButton"); });
  EXPECT_TRUE(IsOnInRow(3, "_followToggleButton"));
  EXPECT_EQ(FollowedPlayers(PlayerOnServer()).size(), 13u);
  LoseAnswerAndCancel("friend/un_follow", [&] {
    TouchInRow(3, "_followToggleButton");
    Touch("はい");
  });
  EXPECT_FALSE(IsOnInRow(3, "_followToggleButton"));
  TouchInRow(3, "_profileButton");
  LoseAnswerAndCancel("friend/kick_follower", [&] { Touch("_kickButton"); });
  EXPECT_FALSE(IsTouchable("_kickButton"));
  PressBack();
  WaitForRows();
  EXPECT_EQ(Count(), "129");
  ReturnToMenu();
}

// The members of a raid's group, profiles and friends are fetched separately.
class AcquaintancesRoad : public RaidWays {
 protected:
  bool IsOnInProfile(const char* toggle) const {
    return app->stage.Find("UserProfileOther").FindDeep(toggle)->GetInChildren<Toggle>()[0]->IsOn();
  }
};

TEST_F(AcquaintancesRoad, WhoIsFollowedAndLikedInOneListIsSoInAll) {
  StartInTower(12, 0, [](SandboxPlayer& who, TowerRun&) { who.relations.Clear(); });
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
  Touch("_raidMemberBtn");
  list = "_rankingVerticalController";
  WaitForRows();
  int member = 0;  // the player himself and players without a tag have no such button
  while (!IsControlShownInRow(member, "_profileButton")) ++member;
  String name = PlayerNameInRow(member);
  LoseAnswerAndCancel("friend/follow",
                      [&] { TouchInRow(member, "_followToggleButton"); });  // he is followed all the same
  EXPECT_TRUE(IsOnInRow(member, "_followToggleButton"));
  LoseAnswerAndCancel("like/execute",
                      [&] { TouchInRow(member, "_likeToggleButton"); });  // the client learns of it later
  EXPECT_FALSE(IsOnInRow(member, "_likeToggleButton"));

  TouchInRow(member, "_profileButton");
  WaitFor("_emblemViewButton");
  EXPECT_TRUE(IsOnInProfile("_followToggleButton"));
  EXPECT_FALSE(IsOnInProfile("_likeToggleButton"));
  auto count = [&](const char* text) { return std::stoi(app->stage.TextOf(text).str()); };
  int likes = count("_totalLikedCount"), followers = count("_followerCount");
  Touch("UserProfileOther/_likeToggleButton");
  Settle();
  EXPECT_TRUE(IsOnInProfile("_likeToggleButton"));
  EXPECT_EQ(count("_totalLikedCount"), likes + 1);
  for (int follows : {0, 1}) {
    Touch("UserProfileOther/_followToggleButton");
    if (!follows) Touch("はい");
    WaitUntil([&] { return count("_followerCount") == followers - 1 + follows; }, 5);
    Settle();
  }
  PressBack();
  WaitForRows();
  EXPECT_TRUE(IsOnInRow(member, "_likeToggleButton"));
  EXPECT_EQ(PlayerOnServer().givenLikes.Count(), 1);
  PressBack();
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
  PressBack();
  WaitForScene("Home");

  OpenMenu();
  Touch("_friendListButton");
  list = "_verticalController";
  WaitForRows();
  EXPECT_EQ(PlayerNameInRow(0), name);
  EXPECT_TRUE(IsOnInRow(0, "_followToggleButton"));
  EXPECT_TRUE(IsOnInRow(0, "_likeToggleButton"));
}

// The tower's lists of staminas open this window; here it opens over the home screen.
class TowerLikesRoad : public Road {
 protected:
  void SetUp() override {
    StartAs([] { return PlayerInTower(5); });
    ArriveAtHome();
  }
  Ptr<StaminaByLikesModal> Open() {
    auto* modal = Templates::Create<StaminaByLikesModal>("UI/Stamina/Prefab/StaminaLikeModal");
    UseUICamera(modal->gameObject());
    modal->Open();
    return modal;
  }
};

TEST_F(TowerLikesRoad, LikesBecomeStaminaOnce) {
  BreakCall("tower/support/list");
  auto unseen = Open();
  Touch("OK");
  WaitUntil([&] { return !unseen; });
  WaitFor("_partyButton");
  EXPECT_EQ(OpenList::Names(), "HomeScene") << "it has taken its way back along";
  MendCall("tower/support/list");

  Open();
  BreakCall("tower/support/execute");
  Touch("_recoveryButton");
  Touch("OK");
  WaitFor("_recoveryButton");
  MendCall("tower/support/execute");

  // Stamina has recovered since the servers' last answer.
  std::uint64_t anHourAgo = Utility::GetServerTimeNow() - 3600;
  app->server.game.Change([&](SandboxPlayer& player) {
    for (auto& stamina : {player.towers[0]->exploration, player.towers[0]->raids}) *stamina = {20, 100, anHourAgo};
  });
  TowerCommon::SetTowerStamina({20, 100, anHourAgo});
  TowerCommon::SetRaidStamina({20, 100, anHourAgo});
  std::uint32_t climbing = TowerStaminaClock::TowerStaminaNow(), raiding = TowerStaminaClock::RaidStaminaNow();
  ASSERT_GT(climbing, 20u);
  app->stage.Step();
  Look("likes_to_stamina");
  constexpr std::uint32_t Gain = 9 * 5;
  EXPECT_EQ(app->stage.TextOf("_useLikeText"), "9");
  EXPECT_EQ(app->stage.TextOf("_afterTowerBreakPowerText"), ToText(climbing + Gain));
  BreakCall("user/resource");  // the likes are spent all the same
  Touch("_recoveryButton");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("守護竜戦スタミナ・探索スタミナ回復完了"); });
  Look("likes_became_stamina");
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), climbing + Gain);
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), raiding + Gain);
  Touch("OK");
  WaitFor("_partyButton");

  Open();
  WaitFor("一括いいね");
  EXPECT_FALSE(IsTouchable("_recoveryButton"));
  Touch("閉じる");
  WaitFor("_partyButton");
}

TEST_F(TowerLikesRoad, LikesThatWereUsedWithoutAnAnswerAreToldOf) {
  Open();
  WaitFor("_recoveryButton");
  LoseAnswerAndCancel("tower/support/execute", [this] { Touch("_recoveryButton"); });
  EXPECT_TRUE(app->stage.IsShown("9いいねを使って、\n守護竜戦スタミナを45\n探索スタミナを45\n回復しました。"));
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 100u + 45);
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 100u + 45);
  Touch("OK");
  WaitFor("_partyButton");
  EXPECT_EQ(CountCalls("api/tower/support/execute"), 1);
}

TEST(StaminaLikeModal, CountsWhatIsLeftOfTheDay) {
  constexpr auto Left = &StaminaByLikesModal::RecoveryLeft;
  EXPECT_EQ(Left(30, 2, 6, 4), 18u);
  EXPECT_EQ(Left(30, 2, 15, 5), 10u);
  EXPECT_EQ(Left(30, 2, 20, 0), 0u);
}

}  // namespace
}  // namespace velden
