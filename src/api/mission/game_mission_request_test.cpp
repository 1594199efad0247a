#include "api/mission/game_mission_request.h"

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/shared/shared.h"
#include "api/testing/answers.h"
#include "frame/testing/game.h"
#include "home/missions/mission_info.h"
#include "home/missions/serial_code_info.h"
#include "master/missions/mission_kinds.h"

namespace velden {

namespace {

class GameMissionRequestTest : public testing::Test, protected Game {
 protected:
  static Array<Ref<CommonGameMissionRecord>> Mission(const char* id) { return {New<CommonGameMissionRecord>(id)}; }
  int DailyCount() const { return state.DailyMissionInfo->MissionInfoList.Count(); }
  GameMissionRequest requests;
};

TEST_F(GameMissionRequestTest, ListsAreAskedForWithoutABody) {
  for (auto& request : {requests.MissionListRequest(), requests.MissionZuvePointListRequest(),
                        requests.MissionGooglePlaySyncListRequest(), SerialCodeRequest().SerialCodeListRequest()})
    EXPECT_EQ(request->InputData, "") << request->Endpoint.str();
}

TEST_F(GameMissionRequestTest, ReplacesAllListsOrTheOneAskedFor) {
  auto all = Filled(OutputGameMissionList{Mission("d"), Mission("w"), Mission("r"), {New<CommonGameMissionTerm>("t")}});
  ExpectWholeOrNothing(requests.MissionListRequest(), all, [&] { return DailyCount(); });
  Answer(requests.MissionListRequest(), all);
  Answer(requests.MissionListRequest(), all);
  EXPECT_EQ(DailyCount(), 1);
  EXPECT_EQ(state.LimitedMissionList->LimitedMissionInfoList[0]->Id, "t");

  auto weekly = requests.MissionListCategoryRequest(EnumGameMissionType::WEEKLY);
  auto beginner = requests.MissionListCategoryRequest(EnumGameMissionType::BEGINNER);
  auto later = Filled(OutputGameMissionListCategory{.DailyListArray = Mission("d2"), .WeeklyListArray = Mission("w2")});
  later->RegularListArray = nullptr;
  Answer(beginner, later);
  EXPECT_EQ(state.WeeklyMissionInfo->MissionInfoList[0]->Id, "w");
  Answer(weekly, later);
  EXPECT_EQ(state.WeeklyMissionInfo->MissionInfoList[0]->Id, "w2");
  EXPECT_EQ(state.DailyMissionInfo->MissionInfoList[0]->Id, "d");
  EXPECT_EQ(state.RegularMissionInfo->MissionInfoList[0]->Id, "r");
}

TEST_F(GameMissionRequestTest, HandsOnOnlyRewardsThatAreWhole) {
  std::uint32_t added = 0;
  auto request = requests.MissionMultiRewardRequest(EnumGameMissionType::DAILY, Array<String>::Empty(),
                                                    [&](auto& rewards) { added = rewards[0]->AddAmount; });
  EXPECT_EQ(request->InputData, "\x92\x01\x90");
  auto answer = Filled(
      OutputGameMissionReceiveMulti{{New<CommonGameMissionReward>(1u, "orb", 5u, 4u), New<CommonGameMissionReward>()}});
  ExpectWholeOrNothing(request, answer, [&] { return added; });
  Answer(request, answer);
  EXPECT_EQ(added, 4);
}

TEST_F(GameMissionRequestTest, KeepsZuvePointMissionsAndSerialCodes) {
  auto group = New<CommonGameMissionZuveGroup>("g", 1u, 2u);
  group->GameMissionListArray = {New<CommonGameMissionZuvePointRecord>("m", 3u, 4u, true, false, 500u)};
  auto zuve = Filled(OutputGameMissionZuvePointList{{group}, 1500});
  ExpectWholeOrNothing(requests.MissionZuvePointListRequest(), zuve,
                       [&] { return state.gameMissionZuvePointInfoList.Count(); });
  Answer(requests.MissionZuvePointListRequest(), zuve);
  EXPECT_EQ(state.gameMissionZuvePointInfoList[0]->GameMissionListArray[0]->RewardValue, 500);
  EXPECT_EQ(state.zuvePointValue, 1500);

  state.serialCodeListInfo->HasError = true;
  auto request = SerialCodeRequest().SerialCodeListRequest();
  auto codes = Filled(OutputGameMissionSerialList{{New<CommonGameMissionSerialRecord>(
      CommonGameMissionSerialRecord{.DisplayName = "夏", .Code = "AB12", .TrackingCode = "7"})}});
  ExpectWholeOrNothing(request, codes, [&] { return state.serialCodeListInfo->HasError; });
  Answer(request, codes);
  EXPECT_EQ(state.serialCodeListInfo->SerialCodeListArray[0]->Code, "AB12");
  EXPECT_FALSE(state.serialCodeListInfo->HasError);
}

TEST_F(GameMissionRequestTest, AllOfATermAreReceivedAtOnce) {
  int count = 0;
  auto request = requests.MissionAllRewardRequest(EnumGameMissionType::LIMITED, "journey",
                                                  [&](auto& rewards) { count = rewards.Count(); });
  auto sent = Decode<InputGameMissionReceiveAll>(request->InputData);
  EXPECT_EQ(sent->GameMissionType, static_cast<std::uint32_t>(EnumGameMissionType::LIMITED));
  EXPECT_EQ(sent->TermId, "journey");
  auto reward = New<CommonGameMissionReward>(1u, "orb", 5u, 4u);
  Answer(request, Filled(OutputGameMissionReceiveAll{{reward, reward}}));
  EXPECT_EQ(count, 2);
}

}  // namespace

}  // namespace velden
