#include "api/gacha/gacha_request.h"

#include "api/box/box_cache.h"
#include "api/box/items.h"
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "api/shared/stats.h"
#include "api/testing/box_game.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/resource.h"
#include "master/enums/items.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/shops_state.h"

namespace velden {
namespace {

class GachaRequestTest : public testing::Test, protected BoxGame {
 protected:
  GachaRequestTest() {
    SetServerTime(50);
    state.tutorialStep = TutorialComplete;
    ReplaceRiders({BoxRider("aoi_5")});
    ReplaceStock(*BoxStock("aoi", {"homura_3"}));
    state.items->amountsByType[EnumItemType::ORB] = {{"old", 300u}};
    state.items->amountsByType[EnumItemType::STAMINA] = {{"bread", 2u}};
    state.shops->gachaBanners.Add(Banner(0));
  }
  static Ref<CommonGachaInfo> Banner(std::uint32_t loops) {
    return Filled(CommonGachaInfo{
        .MasterGachaId = "summer", .RoundsPlayed = loops, .OptionsArray = {New<CommonGachaOption>()}, .EndDate = 100});
  }
  static Array<Ref<CommonGachaDrawnItem>> Drawn(const char* rider) { return {New<CommonGachaDrawnItem>(rider, 2u)}; }
  static Ref<OutputGachaExecute> Draw() {
    return Filled(OutputGachaExecute{
        .ResultArray = Drawn("ren_4"),
        .BonusArray = {New<CommonBoxReceivedItem>("bread")},
        .TotalCombatPower = 800,
        .UpdateRidersArray = {BoxRider("aoi_5", 9), BoxRider("ren_4")},
        .UpdateItems = New<CommonResourceItems>(CommonResourceItems{.OrbArray = {New<CommonBoxOrb>("new", 50u)}}),
        .GachaInfo = Banner(1),
        .ZuvePointBonusRate = 120});
  }
};

TEST_F(GachaRequestTest, ADrawBringsRidersItemsAndItsBanner) {
  auto draw = GachaRequest::Draw("summer", "once");
  Answer(draw, Draw());
  ASSERT_EQ(state.roster->riderList.Count(), 2) << "a rider who is owned is not added again";
  EXPECT_EQ(state.roster->riderList[0]->Level, 9);
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi").Count(), 1);
  EXPECT_EQ(state.roster->tavrinsByPerson.At("ren").Count(), 0);
  EXPECT_EQ(Holdings::AllOrbs(), 50);
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::STAMINA, "bread"), 2);
  EXPECT_EQ(state.shops->gachaBanners[0]->RoundsPlayed, 1);
  EXPECT_EQ(state.totalPowerAfterGrowth, 800);
  EXPECT_EQ(state.zuvePointBonusRate, 120);
  EXPECT_EQ(draw.Answer()->ResultArray[0]->ItemId, "ren_4");
}

TEST_F(GachaRequestTest, ABrokenDrawChangesNothing) {
  auto draw = GachaRequest::Draw("summer", "once");
  auto observe = [&] {
    return std::tuple(state.roster->riderList.Count(), Holdings::AllOrbs(), state.totalPowerAfterGrowth, draw.Answer());
  };
  auto before = observe();
  ExpectWholeOrNothing(draw, Draw(), observe, {".GachaInfo"});
  auto twice = Draw(), unknown = Draw(), withoutBanner = Draw();
  twice->UpdateItems->MemoryStonesArray = {New<CommonBoxMemoryStone>("stone"), New<CommonBoxMemoryStone>("stone")};
  EXPECT_THROW(Answer(draw, twice), BrokenData);
  unknown->ResultArray = Drawn("nobody");
  EXPECT_THROW(Answer(draw, unknown), BrokenData);
  EXPECT_EQ(observe(), before);

  withoutBanner->GachaInfo = nullptr;
  Answer(draw, withoutBanner);
  EXPECT_EQ(state.shops->gachaBanners[0]->RoundsPlayed, 0);
  EXPECT_EQ(state.zuvePointBonusRate, 120);
}

TEST_F(GachaRequestTest, TheTutorialDrawsAgainUntilThePlayerDecides) {
  state.tutorialStep = 11900;
  auto draw = GachaRequest::Draw("summer", "once");
  EXPECT_EQ(Decode<InputTutorialGachaExecute>(Ref<AnyCall>(draw)->body)->TutorialStep, 11900);
  Answer(draw, Filled(OutputTutorialGachaExecute{Drawn("ren_4"), Draw()->BonusArray, 11901}));
  EXPECT_EQ(draw.Answer()->BonusArray.Count(), 1);
  EXPECT_EQ(state.tutorialStep, 11901);
  EXPECT_EQ(state.roster->riderList.Count(), 1);

  Answer(GachaRequest::Redraw("summer", "once"), New<OutputGachaRetryExecute>(Drawn("aoi_5"), nullptr, 11901u));
  Answer(GachaRequest::KeepResult("summer", "once"), Filled(OutputTutorialGachaRetryDecide{.TutorialStep = 12000}));
  EXPECT_EQ(state.tutorialStep, 12000);
}

}  // namespace
}  // namespace velden
