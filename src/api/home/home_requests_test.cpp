#include "api/home/home_requests.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/home/title_banner_request.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "state/economy/special_pass_common.h"
#include "state/home/login_bonus_info.h"
#include "state/testing/game.h"
#include "storage/local_record.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

class HomeRequestsTest : public testing::Test, protected Game {
 protected:
  static Ref<OutputSpecialPassInfo> PassUntil(std::uint64_t end) {
    return Filled(OutputSpecialPassInfo{{New<CommonSpecialPassActives>("pass", end)},
                                        {New<CommonSpecialPassOnSales>("pass")},
                                        New<CommonSpecialPassEffects>(5000u)});
  }
};

TEST_F(HomeRequestsTest, OnlyAReceivedLoginBonusMakesTheRiderGreet) {
  auto request = LoginBonusRequest().ReceiveRequest();
  auto bonus =
      New<CommonLoginBonusInfo>(1u, "monthly", 3u, Array<Ref<CommonAllItem>>{New<CommonAllItem>(1u, "orb", 5u)});
  auto answer = Filled(OutputLoginBonusReceive{
      New<CommonLoginBonusReceivedInfo>(CommonLoginBonusReceivedInfo{.ExpiredListArray = {bonus}})});
  Answer(request, answer);
  EXPECT_EQ(state.expiredLoginBonusInfoList.Count(), 1);
  EXPECT_FALSE(state.IsGreetingFlg);

  answer->Info->ReceivedListArray = {New<CommonLoginBonusInfo>(*bonus)};
  ExpectWholeOrNothing(request, answer, [&] { return state.loginBonusInfoList.Count(); });
  Answer(request, answer);
  EXPECT_EQ(state.loginBonusInfoList[0]->Day, 3);
  EXPECT_EQ(state.loginBonusInfoList[0]->RewardInfoList[0]->Amount, 5);
  EXPECT_EQ(state.expiredLoginBonusInfoList.Count(), 1);
  EXPECT_TRUE(state.IsGreetingFlg);
}

TEST_F(HomeRequestsTest, TheDeviceFollowsAPassFromItsPurchaseToItsEnd) {
  SetServerTime(1000);
  SpecialPassRequest requests;
  auto info = requests.SpecialPassInfoRequest();
  EXPECT_EQ(info->InputData, "");
  Answer(requests.SpecialPassBuyRequest("pass"), New<OutputSpecialPassBuy>());
  EXPECT_TRUE(LoadLocal<SpecialPassLocalData>()->IsPurchased);

  auto reward = [] { return SpecialPassCommon::state->specialPassEffects->RewardRate; };
  ExpectWholeOrNothing(info, PassUntil(2000), reward);
  Answer(info, PassUntil(2000));
  EXPECT_EQ(reward(), 5000);
  Answer(info, PassUntil(3000));
  EXPECT_EQ(LoadLocal<SpecialPassLocalData>()->ActiveSpecialPassesList[0]->End, 3000);

  SetServerTime(3001);
  auto later = PassUntil(0);
  later->ActiveSpecialPassesArray = Array<Ref<CommonSpecialPassActives>>::Empty();
  Answer(info, later);
  SpecialPassCommon::Init();
  const SpecialPassLocalData& local = *SpecialPassCommon::state->LocalData;
  EXPECT_EQ(local.ActiveSpecialPassesList.Count(), 0);
  EXPECT_EQ(local.ExpiredSpecialPassesList.Count(), 1);
  Answer(info, Filled(OutputSpecialPassInfo{}));
  EXPECT_EQ(local.ExpiredSpecialPassesList.Count(), 0) << "it is no longer on sale";
}

TEST_F(HomeRequestsTest, OnlyTheOffersMayBeNil) {
  auto offers = OfferWallRequest().OfferWallListRequest();
  Answer(offers, New<OutputOfferWallList>(OutputOfferWallList{{New<OutputOfferWallList::ScheduleClass>("offer")}}));
  EXPECT_THROW(offers->Callback("\x91\x91\xC0"), BrokenData);
  EXPECT_EQ(state._offerWallListOrigin.Count(), 1);
  state._offerWallList.AddRange(state._offerWallListOrigin);
  Answer(offers, New<OutputOfferWallList>());
  EXPECT_EQ(state._offerWallListOrigin.Count() + state._offerWallList.Count(), 0);

  auto schedule = HomeRequest().HomeBackGroundScheduleRequest();
  auto periods = Filled(OutputHomeBackgroundSchedule{{New<OutputHomeBackgroundSchedule::ScheduleClass>("snow")}});
  Answer(schedule, periods);
  ExpectWholeOrNothing(schedule, periods, [&] { return state.MstHomeBgScdlList[0]; });
  auto title = TitleBannerRequest().BannerRequest();
  auto banners = Filled(OutputTitleBannerExternalLink{{New<OutputTitleBannerExternalLink::BannerListClass>(1)}});
  Answer(title, banners);
  ExpectWholeOrNothing(title, banners, [&] { return state._titleBannerList[0]; });
}

}  // namespace

}  // namespace velden
