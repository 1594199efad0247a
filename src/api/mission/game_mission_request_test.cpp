#include "api/mission/game_mission_request.h"

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "master/missions/mission_kinds.h"
#include "state/home/mission_info.h"
#include "state/home/serial_code_info.h"
#include "state/missions_state.h"
#include "state/testing/game.h"

namespace velden {

namespace {

class GameMissionRequestTest : public testing::Test, protected Game {
 protected:
  static Array<Ref<CommonGameMissionRecord>> Mission(const char* id) { return {New<CommonGameMissionRecord>(id)}; }
  int DailyCount() const { return state.missions->dailyMissions->MissionInfoList.Count(); }
};

TEST_F(GameMissionRequestTest, ListsAreAskedForWithoutABody) {
  for (const Ref<AnyCall>& request :
       std::initializer_list<Ref<AnyCall>>{GameMissionRequest::Missions(), GameMissionRequest::ZuveMissions(),
                                           GameMissionRequest::AchievementsToUnlock(), SerialCodeRequest::Codes()})
    EXPECT_EQ(request->body, "") << request->endpoint.str();
}

TEST_F(GameMissionRequestTest, ReplacesAllListsOrTheOneAskedFor) {
  auto all = Filled(OutputGameMissionList{Mission("d"), Mission("w"), Mission("r"), {New<CommonGameMissionTerm>("t")}});
  ExpectWholeOrNothing(GameMissionRequest::Missions(), all, [&] { return DailyCount(); });
  Answer(GameMissionRequest::Missions(), all);
  Answer(GameMissionRequest::Missions(), all);
  EXPECT_EQ(DailyCount(), 1);
  EXPECT_EQ(state.missions->limitedMissions->LimitedMissionInfoList[0]->Id, "t");

  auto weekly = GameMissionRequest::MissionsOf(EnumGameMissionType::WEEKLY);
  auto beginner = GameMissionRequest::MissionsOf(EnumGameMissionType::BEGINNER);
  auto later = Filled(OutputGameMissionListCategory{.DailyListArray = Mission("d2"), .WeeklyListArray = Mission("w2")});
  later->RegularListArray = nullptr;
  Answer(beginner, later);
  EXPECT_EQ(state.missions->weeklyMissions->MissionInfoList[0]->Id, "w");
  Answer(weekly, later);
  EXPECT_EQ(state.missions->weeklyMissions->MissionInfoList[0]->Id, "w2");
  EXPECT_EQ(state.missions->dailyMissions->MissionInfoList[0]->Id, "d");
  EXPECT_EQ(state.missions->regularMissions->MissionInfoList[0]->Id, "r");
}

TEST_F(GameMissionRequestTest, RewardsAreReceivedWholeByOneManyOrAllOfATerm) {
  auto many = GameMissionRequest::Receive(EnumGameMissionType::DAILY, Array<String>::Empty());
  EXPECT_EQ(Ref<AnyCall>(many)->body, "\x92\x01\x90");
  auto answer = Filled(
      OutputGameMissionReceive{{New<CommonGameMissionReward>(1u, "orb", 5u, 4u), New<CommonGameMissionReward>()}});
  ExpectWholeOrNothing(many, answer, [&] { return bool(many.Answer()); });
  Answer(many, answer);
  EXPECT_EQ(many.Answer()->RewardListArray[0]->AddedAmount, 4);

  Ref<AnyCall> term = GameMissionRequest::ReceiveAllOfTerm(EnumGameMissionType::LIMITED, "journey");
  auto sent = Decode<InputGameMissionReceiveAll>(term->body);
  EXPECT_EQ(sent->GameMissionType, static_cast<std::uint32_t>(EnumGameMissionType::LIMITED));
  EXPECT_EQ(sent->TermId, "journey");
}

TEST_F(GameMissionRequestTest, KeepsZuvePointMissionsAndSerialCodes) {
  auto group = New<CommonGameMissionZuveGroup>("g", 1u, 2u);
  group->GameMissionListArray = {New<CommonGameMissionZuvePointRecord>("m", 3u, 4u, true, false, 500u)};
  auto zuve = Filled(OutputGameMissionZuvePointList{{group}, 1500});
  ExpectWholeOrNothing(GameMissionRequest::ZuveMissions(), zuve,
                       [&] { return state.missions->zuvePointMissions.Count(); });
  Answer(GameMissionRequest::ZuveMissions(), zuve);
  EXPECT_EQ(state.missions->zuvePointMissions[0]->GameMissionListArray[0]->RewardValue, 500);
  EXPECT_EQ(state.zuvePointBonusRate, 1500);

  auto request = SerialCodeRequest::Codes();
  auto codes = Filled(OutputGameMissionSerialList{{New<CommonGameMissionSerialRecord>(
      CommonGameMissionSerialRecord{.DisplayName = "夏", .Code = "AB12", .TrackingCode = "7"})}});
  ExpectWholeOrNothing(request, codes, [&] { return state.missions->serialCodeListInfo->SerialCodeListArray.Count(); });
  Answer(request, codes);
  EXPECT_EQ(state.missions->serialCodeListInfo->SerialCodeListArray[0]->Code, "AB12");
}

}  // namespace

}  // namespace velden
