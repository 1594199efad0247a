#include "api/gacha/gacha_request.h"

#include "api/box/box_cache.h"
#include "api/box/items.h"
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/testing/box_game.h"
#include "api/user/resource.h"
#include "economy/gacha/gacha_common.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "home/tutorial/tutorial_manager.h"
#include "master/enums/items.h"
#include "roster/roster.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {
namespace {

class GachaRequestTest : public testing::Test, protected BoxGame {
 protected:
  GachaRequestTest() {
    SetServerTime(50);
    ReplaceRiders({BoxRider("aoi_5")});
    ReplaceStock(*BoxStock("aoi", {"homura_3"}));
    state.itemDict[EnumItemType::ORB] = {{"old", 300u}};
    state.itemDict[EnumItemType::STAMINA] = {{"bread", 2u}};
    state.GachaList.Add(Banner(0));
  }
  static Ref<CommonGachaInfo> Banner(std::uint32_t loops) {
    return Filled(CommonGachaInfo{
        .MasterGachaId = "summer", .LoopCount = loops, .ParamsArray = {New<CommonGachaParam>()}, .EndDate = 100});
  }
  static Array<Ref<CommonGachaConvertParams>> Drawn(const char* rider) {
    return {New<CommonGachaConvertParams>(rider, 2u)};
  }
  static Ref<OutputGachaExecute> Draw() {
    return Filled(OutputGachaExecute{
        .ResultArray = Drawn("ren_4"),
        .AppendixArray = {New<CommonBoxConvertParams>("bread")},
        .TotalCombatPower = 800,
        .UpdateRidersArray = {BoxRider("aoi_5", 9), BoxRider("ren_4")},
        .UpdateItems = New<CommonResourceItems>(CommonResourceItems{.OrbArray = {New<CommonBoxOrb>("new", 50u)}}),
        .GachaInfo = Banner(1),
        .ZuvePointValue = 120});
  }

  GachaCommon* gacha = DontDestroyObjectManager::Instance()->gameObject().NewChild("GachaCommon")->Add<GachaCommon>();
  GachaRequest requests{"summer", "once"};
};

TEST_F(GachaRequestTest, ADrawBringsRidersItemsAndItsBanner) {
  auto request = requests.GachaExecuteRequest();
  EXPECT_TRUE(state.IsOrbCheck);
  Answer(request, Draw());
  ASSERT_EQ(state.riderList.Count(), 2) << "a rider who is owned is not added again";
  EXPECT_EQ(state.riderList[0]->Level, 9);
  EXPECT_EQ(state.tavrinDict.At("aoi").Count(), 1);
  EXPECT_EQ(state.tavrinDict.At("ren").Count(), 0);
  EXPECT_EQ(VeldenManager::GetOrbTotalNum(), 50);
  EXPECT_EQ(VeldenManager::GetItemAmount(EnumItemType::STAMINA, "bread"), 2);
  EXPECT_FALSE(state.IsOrbCheck);
  EXPECT_EQ(state.GachaList[0]->LoopCount, 1);
  EXPECT_EQ(state.afterTotalCombatPower, 800);
  EXPECT_EQ(state.zuvePointValue, 120);
  EXPECT_EQ(gacha->GachaResultList[0]->ItemId, "ren_4");
}

TEST_F(GachaRequestTest, ABrokenDrawChangesNothing) {
  auto request = requests.GachaExecuteRequest();
  auto observe = [&] {
    return std::tuple(state.riderList.Count(), VeldenManager::GetOrbTotalNum(), state.afterTotalCombatPower,
                      gacha->GachaResultList.Count(), state.IsOrbCheck);
  };
  auto before = observe();
  ExpectWholeOrNothing(request, Draw(), observe, {".GachaInfo"});
  auto twice = Draw(), unknown = Draw(), withoutBanner = Draw();
  twice->UpdateItems->MemoryStonesArray = {New<CommonBoxMemoryStone>("stone"), New<CommonBoxMemoryStone>("stone")};
  EXPECT_THROW(Answer(request, twice), BrokenData);
  unknown->ResultArray = Drawn("nobody");
  EXPECT_THROW(Answer(request, unknown), BrokenData);
  EXPECT_EQ(observe(), before);

  withoutBanner->GachaInfo = nullptr;
  Answer(request, withoutBanner);
  EXPECT_EQ(state.GachaList[0]->LoopCount, 0);
  EXPECT_EQ(state.zuvePointValue, 120);
}

TEST_F(GachaRequestTest, TheTutorialDrawsAgainUntilThePlayerDecides) {
  auto& progress = TutorialManager::Instance()->StepProgress;
  state.TutorialStep = 11900;
  auto draw = requests.TutorialGachaExecuteRequest();
  EXPECT_EQ(Decode<InputTutorialGachaExecute>(draw->InputData)->TutorialStep, 11900);
  Answer(draw, Filled(OutputTutorialGachaExecute{Drawn("ren_4"), Draw()->AppendixArray, 11901}));
  EXPECT_EQ(state.TutorialStep, 11901);
  EXPECT_EQ(state.riderList.Count(), 1);

  progress = 3;
  Answer(requests.GachaRetryExecuteRequest(), New<OutputGachaRetryExecute>(Drawn("aoi_5"), nullptr, 11901u));
  EXPECT_EQ(gacha->GachaResultList[0]->ItemId, "aoi_5");
  EXPECT_EQ(gacha->GachaBonusResultList.Count(), 1) << "the bonus of the first draw stays";
  EXPECT_EQ(progress, 3);

  Answer(requests.TutorialGachaRetryResultRequest(),
         Filled(OutputTutorialGachaRetryResult{Drawn("ren_4"), {}, "held"}));
  EXPECT_EQ(gacha->RetryGachaId, "held");
  Answer(requests.TutorialGachaRetryDecideRequest(), Filled(OutputTutorialGachaRetryDecide{.TutorialStep = 12000}));
  EXPECT_EQ(state.TutorialStep, 12000);
  EXPECT_EQ(progress, 1);
  EXPECT_EQ(gacha->GachaResultList.Count(), 1);
}

TEST_F(GachaRequestTest, ARiderOfFiveStarsIsAReasonToAskForAReview) {
  state.contentRelease["レビュー"] = 1;
  auto converted = Drawn("aoi_5");
  converted[0]->ConvertItemType = static_cast<std::uint32_t>(EnumItemType::RIDER_GEM);
  gacha->SetupGachaResultList(converted);
  gacha->SetupGachaResultList(Drawn("ren_4"));
  EXPECT_FALSE(LoadLocal<LocalGachaReviewData>()->isGacha5Get);
  gacha->SetupGachaResultList(Drawn("aoi_5"));
  EXPECT_TRUE(LoadLocal<LocalGachaReviewData>()->isGacha5Get);
}

}  // namespace
}  // namespace velden
