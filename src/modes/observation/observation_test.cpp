#include "api/observation/observation_requests.h"
#include "api/testing/answers.h"
#include "engine/platform/platform.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"
#include "master/items/emblems.h"
#include "master/quests/story_quests.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "modes/observation/return_show.h"
#include "modes/observation/reward_list.h"
#include "modes/observation/ticket_modals.h"
#include "state/home/notification_manager.h"
#include "state/items_state.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {

namespace {

using enum EnumObservationState;

class ObservationTest : public testing::Test, protected Game {
 protected:
  static constexpr std::uint64_t Now = 1'000'000;

  ObservationTest() {
    NotificationManager::Instance();  // hears which teams are out
    SetServerTime(Now);
    FillTable<MasterDefine>({New<MasterDefineRecord>(36u, 0u, "ticket"), New<MasterDefineRecord>(37u, 2u)});
    FillTable<MasterRiderCategory>("Id\na\nb\nc\nd");
    FillTable<MasterTavrin>("Id\nhomura");
    state.contentRelease["観測隊"] = 1;
    for (String id : {"a", "b", "c", "d"}) {
      state.roster->riderList.Add(New<RiderInfo>(
          RiderInfo{.MasterRiderCategoryId = id, .Rider = id, .LearnedActiveSkillsList = List<String>::Empty()}));
      state.roster->tavrinsByPerson[id] = {New<TavrinInfo>(TavrinInfo{.Tavrin = "homura",
                                                                      .LearnedActiveSkillsList = List<String>::Empty(),
                                                                      .LearnedTagSkillsList = List<String>::Empty()})};
    }
  }

  // Each letter is a rider with his tavrin.
  static Ref<CommonObservationTeam> Team(std::string_view riders, EnumObservationState now, std::uint64_t endAt = 0) {
    auto tags = List<Ref<CommonObservationTag>>::Empty();
    for (char rider : riders) tags.Add(New<CommonObservationTag>(String(std::string(1, rider)), "homura"));
    return New<CommonObservationTeam>("forest", tags.ToArray(), endAt, static_cast<std::uint32_t>(now));
  }
  void ListTeams(const Array<Ref<CommonObservationTeam>>& teams) {
    Answer(ObservationRequest::Teams(), New<OutputObservationList>(teams));
  }
  static std::vector<std::int64_t> NoticeDelays() {
    std::vector<std::int64_t> delays;
    for (auto& sent : Platform::Current().push.notices)
      delays.push_back(sent.notice.fireTime - DateTime::Now().unixSeconds);
    return delays;
  }

  Ptr<ObservationManager> manager = ObservationManager::Instance();
};

TEST_F(ObservationTest, SlotsHoldCopiesOfWhatThePlayerOwns) {
  auto lostTavrin = Team("xb", NOT_STARTED);
  lostTavrin->PartyArray[1]->MasterTavrinId = "gone";
  ListTeams({Team("abcd", NOT_STARTED), lostTavrin});
  auto& tags = *manager->Members;
  EXPECT_TRUE(MembersByTeam::IsWhole(tags.TeamAt(0)));
  EXPECT_NE(tags.MemberAt(0, 0)->RiderInfo, state.roster->riderList[0]);
  EXPECT_FALSE(tags.MemberAt(0, 3));
  EXPECT_FALSE(tags.MemberAt(1, 1)->IsSet());
  std::string visited;
  ObservationManager::ForEachMember([&](int, int, auto& member) { visited += member->RiderId.str(); });
  EXPECT_EQ(visited, "abcb");
}

TEST_F(ObservationTest, ABrokenListIsPassedOverAndChangesNothing) {
  ListTeams({nullptr, Team("abc", STARTED, Now + 5)});
  EXPECT_EQ(manager->Teams.At(0)->TeamIndex, 1);
  auto broken = Team("a", NOT_STARTED);
  broken->PartyArray[0] = nullptr;
  ListTeams({Team("d", NOT_STARTED), broken});
  ObservationRequest::Teams()->callback("\xC1");
  EXPECT_EQ(manager->Teams.Count(), 1);
  ListTeams(nullptr);
  EXPECT_EQ(manager->Members->TeamCount(), 0);
}

TEST_F(ObservationTest, ARiderWhoIsAwayHoldsOtherTeamsBackUntilHeReturns) {
  EXPECT_FALSE(manager->AwaitsPlayer());
  ListTeams({Team("abc", STARTED, Now + 60), Team("dab", NOT_STARTED), Team("xab", NOT_STARTED)});
  EXPECT_FALSE(ObservationUtility::CheckMembers(1).isEveryoneFree);
  EXPECT_FALSE(ObservationUtility::CheckMembers(2).isComplete);
  EXPECT_TRUE(ObservationUtility::CheckMembers(2).isEveryoneFree) << "the first problem only";

  auto away = manager->Teams.At(0);
  int returns = 0, notices = 0;
  away->onReturn.Add([&] { ++returns; });
  state.onNotices.Add([&] { notices += manager->AwaitsPlayer(); });
  manager->Update();
  EXPECT_EQ(away->TimeLeft().count(), 60);
  EXPECT_FALSE(manager->CanSendAny() || manager->CanCollectAny());

  SetServerTime(Now + 60);
  manager->Update();
  manager->Update();
  EXPECT_EQ(returns, 1);
  EXPECT_EQ(notices, 1) << "the footer marks the build-up at once";
  EXPECT_TRUE(away->IsNewState(HAS_RETURNED));
  EXPECT_TRUE(manager->CanSendAny() && manager->CanCollectAny());
  state.contentRelease.Clear();
  EXPECT_FALSE(manager->AwaitsPlayer());
}

TEST_F(ObservationTest, ATeamCanBeSentOnlyWithThreeTagsThatNoOtherTeamHas) {
  auto own = [this](const char* category, const char* rider) {
    state.roster->riderList.Add(New<RiderInfo>(RiderInfo{
        .MasterRiderCategoryId = category, .Rider = rider, .LearnedActiveSkillsList = List<String>::Empty()}));
  };
  auto canSend = [this](const Ref<CommonObservationTeam>& other) {
    ListTeams({Team("", NOT_STARTED), other});
    other->State = static_cast<std::uint32_t>(NOT_OPEN);  // so that only the first one counts
    manager->Teams.At(1)->CurrentState = NOT_OPEN;
    return manager->AwaitsPlayer();
  };
  EXPECT_TRUE(canSend(Team("a", NOT_STARTED)));
  EXPECT_FALSE(canSend(Team("ab", NOT_STARTED))) << "two of four are left";
  own("a", "z");
  EXPECT_FALSE(canSend(Team("ab", NOT_STARTED))) << "her only tavrin is taken";
  own("c", "y");
  EXPECT_FALSE(canSend(Team("ab", NOT_STARTED))) << "two editions of a rider don't go together";
  state.roster->tavrinsByPerson["a"].Add(New<TavrinInfo>(TavrinInfo{.Tavrin = "kaze",
                                                                    .LearnedActiveSkillsList = List<String>::Empty(),
                                                                    .LearnedTagSkillsList = List<String>::Empty()}));
  EXPECT_TRUE(canSend(Team("ab", NOT_STARTED)));
  state.roster->tavrinsByPerson["d"].Clear();
  EXPECT_FALSE(canSend(Team("ab", NOT_STARTED)));
}

TEST_F(ObservationTest, ThePhoneTellsOfTheTeamsThatAreAway) {
  NotificationManager::Instance();
  using Delays = std::vector<std::int64_t>;
  NotificationManager::Instance();
  const std::pair<Ref<CommonObservationTeam>, Delays> cases[] = {
      {Team("abc", STARTED, Now + 9), {9}},     {Team("abc", STARTED, Now + 5), {5}},
      {Team("abc", HAS_RETURNED, Now + 5), {}}, {Team("abc", STARTED, Now), {}},
      {Team("abc", STARTED, Now + 7), {7}},     {Team("abc", NOT_STARTED), {}}};
  for (auto& [team, delays] : cases) {
    ListTeams({team});
    EXPECT_EQ(NoticeDelays(), delays) << &delays - &cases[0].second;
  }
  ListTeams({Team("abc", STARTED, Now + 9)});
  std::int32_t id = Platform::Current().push.notices[0].id;
  ListTeams({Team("abc", STARTED, Now + 9)});
  EXPECT_EQ(Platform::Current().push.notices[0].id, id) << "it is not sent anew for nothing";
}

TEST_F(ObservationTest, TimesAreWordedInWholeHours) {
  const std::pair<double, const char*> minutes[] = {
      {0, " 0:00:00"}, {90.5, " 1:30:30"}, {5431 / 60.0, " 1:30:31"}, {600, "10:00:00"}, {1500, "25:00:00"}};
  for (auto [time, text] : minutes) EXPECT_EQ(ObservationUtility::ClockText(time), text);
  const std::tuple<double, std::uint32_t, const char*> seconds[] = {
      {5400, 0, "1時間30分"}, {59, 0, "1分"},         {7201, 0, "2時間"}, {7201, 1, "1分"},
      {7200, 1, "!"},         {5400, 4'000'000, "!"}, {0, 0, "!"}};
  for (auto [time, tickets, text] : seconds)
    EXPECT_EQ(ObservationUtility::TimeLeftText(time, tickets, "!"), text) << time;
}

TEST_F(ObservationTest, ALockedPlaceNamesItsQuest) {
  FillTable<MasterQuestStoryChapter>("Id | DisplayName\nc | A");
  FillTable<MasterQuestStoryQuest>(
      "Id | MasterQuestStoryChapterId | DisplayName | QuestDifficulty\nplain | c | B | 0\nhard | c | B | 2\n"
      "lost | gone | B | 1");
  const std::pair<const char*, const char*> texts[] = {{"plain", "c「B」をクリアすると解放"},
                                                       {"hard", "c「B」Hardをクリアすると解放"},
                                                       {"lost", ""},
                                                       {"gone", ""},
                                                       {"なし", ""}};
  for (auto [quest, text] : texts) EXPECT_EQ(ObservationUtility::HowToUnlock(quest), text) << quest;
}

TEST_F(ObservationTest, NoMoreTicketsAreOfferedThanAreOwnedOrOfUse) {
  using Modal = ObservationTicketUseModal;
  state.items->amountsByType[EnumItemType::MISC] = {{"ticket", 5u}};
  const std::pair<std::uint32_t, std::uint32_t> amounts[] = {{0, 0},    {1, 1},      {7200, 1},
                                                             {7201, 2}, {36'000, 5}, {99'999, 5}};
  for (auto [seconds, tickets] : amounts) EXPECT_EQ(Modal::MostTickets(seconds), tickets) << seconds;
}

TEST_F(ObservationTest, OnlyItemsThatObservationBringsAreListed) {
  FillTable<MasterItemMisc>("Id | IsObservationReward\nstone | 1\nticket | 0");
  auto* list = world.Create<ObservationRewardList>("List");
  list->AddBreakItem(EnumItemType::MISC, "stone");
  for (auto [type, id] :
       {std::pair(EnumItemType::MISC, "ticket"), {EnumItemType::MISC, ""}, {EnumItemType::NONE, "stone"}})
    list->AddBreakItem(type, id);
  EXPECT_EQ(list->Rewards().Count(), 1);
}

Task ComeHome(Ref<bool> areFindsShown) {
  co_await ShowTeamReturn(0);
  *areFindsShown = true;
}

TEST(ObservationReturn, TheFindsComeAlsoWhereTheShowFails) {
  GameStage stage;
  auto areFindsShown = New<bool>(false);
  stage.world.Create<Component>("Screen")->StartTask(ComeHome(areFindsShown));
  stage.WaitUntil([&] { return stage.IsShown("_staging"); });
  stage.Find("_staging").Destroy();
  stage.Wait(3);
  EXPECT_TRUE(*areFindsShown);
  EXPECT_FALSE(OpenList::IsAnyOpen());
}

}  // namespace

}  // namespace velden
