#include "api/home/home_requests.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "state/economy/special_pass_common.h"
#include "state/home/login_bonus_info.h"
#include "state/home_state.h"
#include "state/missions_state.h"
#include "state/testing/game.h"
#include "storage/local_record.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

class HomeRequestsTest : public testing::Test, protected Game {
 protected:
  static Ref<OutputSpecialPassInfo> PassUntil(std::uint64_t end) {
    return Filled(OutputSpecialPassInfo{{New<CommonActiveSpecialPass>("pass", end)},
                                        {New<CommonSpecialPassOnSale>("pass")},
                                        New<CommonSpecialPassEffects>(5000u)});
  }
};

TEST_F(HomeRequestsTest, OnlyAReceivedLoginBonusMakesTheRiderGreet) {
  auto request = LoginBonusRequest::Receive();
  auto bonus =
      New<CommonLoginBonusInfo>(1u, "monthly", 3u, Array<Ref<CommonAllItem>>{New<CommonAllItem>(1u, "orb", 5u)});
  auto answer = Filled(OutputLoginBonusReceive{
      New<CommonLoginBonusReceivedInfo>(CommonLoginBonusReceivedInfo{.ExpiredListArray = {bonus}})});
  Answer(request, answer);
  EXPECT_EQ(state.missions->expiredLoginBonusInfoList.Count(), 1);
  EXPECT_FALSE(state.missions->isGreetingDue);

  answer->Info->ReceivedListArray = {New<CommonLoginBonusInfo>(*bonus)};
  ExpectWholeOrNothing(request, answer, [&] { return state.missions->loginBonusInfoList.Count(); });
  Answer(request, answer);
  EXPECT_EQ(state.missions->loginBonusInfoList[0]->Day, 3);
  EXPECT_EQ(state.missions->loginBonusInfoList[0]->RewardInfoList[0]->Amount, 5);
  EXPECT_EQ(state.missions->expiredLoginBonusInfoList.Count(), 2) << "the first has not been shown yet";
  EXPECT_TRUE(state.missions->isGreetingDue);
}

TEST_F(HomeRequestsTest, TheDeviceFollowsAPassFromItsPurchaseToItsEnd) {
  SetServerTime(1000);
  SpecialPassRequest requests;
  auto info = requests.Passes();
  EXPECT_EQ(info->body, "");
  Answer(requests.BuyPass("pass"), New<OutputSpecialPassBuy>());
  EXPECT_TRUE(LoadLocal<SpecialPassLocalData>()->IsPurchased);

  auto reward = [] { return SpecialPassCommon::state->specialPassEffects->RewardRate; };
  ExpectWholeOrNothing(info, PassUntil(2000), reward);
  Answer(info, PassUntil(2000));
  EXPECT_EQ(reward(), 5000);
  Answer(info, PassUntil(3000));
  EXPECT_EQ(LoadLocal<SpecialPassLocalData>()->ActiveSpecialPassesList[0]->End, 3000);

  SetServerTime(3001);
  auto later = PassUntil(0);
  later->ActiveSpecialPassesArray = Array<Ref<CommonActiveSpecialPass>>::Empty();
  Answer(info, later);
  SpecialPassCommon::Init();
  const SpecialPassLocalData& local = *SpecialPassCommon::state->LocalData;
  EXPECT_EQ(local.ActiveSpecialPassesList.Count(), 0);
  EXPECT_EQ(local.ExpiredSpecialPassesList.Count(), 1);
  Answer(info, Filled(OutputSpecialPassInfo{}));
  EXPECT_EQ(local.ExpiredSpecialPassesList.Count(), 0) << "it is no longer on sale";
}

TEST_F(HomeRequestsTest, OnlyTheOffersMayBeNil) {
  auto announcements = AnnouncementRequest::Announcements();
  Answer(announcements, New<OutputOfferWallList>(OutputOfferWallList{{New<CommonAnnouncement>("offer")}}));
  EXPECT_THROW(announcements->callback("\x91\x91\xC0"), BrokenData);
  EXPECT_EQ(state.home->announcements.Count(), 1);
  Answer(announcements, New<OutputOfferWallList>());
  EXPECT_EQ(state.home->announcements.Count(), 0);

  auto schedule = HomeRequest::BackgroundSchedule();
  auto periods = Filled(OutputHomeBackgroundSchedule{{New<CommonHomeBackground>("snow")}});
  Answer(schedule, periods);
  ExpectWholeOrNothing(schedule, periods, [&] { return state.home->backgroundSchedule[0]; });
}

}  // namespace

}  // namespace velden
