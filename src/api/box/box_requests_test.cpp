#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/box/accessory_request.h"
#include "api/box/box_cache.h"
#include "api/box/egg_calls.h"
#include "api/box/egg_request.h"
#include "api/box/items.h"
#include "api/box/present_box_request.h"
#include "api/box/presents.h"
#include "api/box/rider_calls.h"
#include "api/box/rider_request.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "api/party/party.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "api/shared/stats.h"
#include "api/testing/box_game.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/tutorial/tutorial_twin.h"
#include "master/system/tutorial.h"
#include "state/home/city_bless_info.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"

namespace velden {
namespace {

class BoxRequestsTest : public testing::Test, protected BoxGame {
 protected:
  BoxRequestsTest() {
    ReplaceRiders({BoxRider("aoi_5")});
    ReplaceStock(*BoxStock("aoi", {"homura_3"}));
    state.roster->cityBlessList.Add(CityBlessInfo::Create(New<CommonBoxCityBless>("harbor")));
    state.tutorialStep = 11300;
  }
  auto Powers() const {
    return std::tuple(state.maxTotalCombatPower, state.totalPowerBeforeGrowth, state.totalPowerAfterGrowth);
  }
  auto Observed() const {
    return [this] {
      auto& stock = state.roster->tavrinsByPerson.At("aoi");
      return std::tuple(Powers(), state.tutorialStep, state.roster->riderList[0]->Level, stock.Count(), stock[0]->Level,
                        state.roster->cityBlessList[0]->TotalLevel);
    };
  }
  Ref<OutputTutorialBoxRiderLevelup> LevelUp(const char* rider, const char* city) const {
    return New<OutputTutorialBoxRiderLevelup>(BoxRider(rider, 8), New<CommonBoxCityBless>(city, true, 8u), 11400u,
                                              rewards, 900u, 800u, 700u);
  }

  Array<Ref<CommonAllItem>> rewards{New<CommonAllItem>(1u, "orb", 5u)};
};

TEST_F(BoxRequestsTest, ALevelUpChangesTheRiderInPlaceHisCityAndTheStep) {
  Ref<RiderInfo> shown = state.roster->riderList[0];
  auto call = RiderRequest::LevelUp("aoi_5", 8);
  EXPECT_EQ(Ref<AnyCall>(call)->endpoint, "tutorial/box/rider/levelup");
  ExpectWholeOrNothing(call, LevelUp("aoi_5", "harbor"), Observed());
  auto before = Observed()();
  EXPECT_THROW(Answer(call, LevelUp("aoi_9", "harbor")), BrokenData) << "no table knows him";
  EXPECT_EQ(Observed()(), before);
  EXPECT_FALSE(call.Answer());

  Answer(call, LevelUp("aoi_5", "harbor"));
  EXPECT_EQ(call.Answer()->RewardItemsArray.Count(), 1);
  EXPECT_EQ(shown->Level, 8);
  EXPECT_EQ(state.roster->cityBlessList[0]->TotalLevel, 8);
  EXPECT_EQ(Powers(), std::tuple(900, 700, 800));
  EXPECT_EQ(state.tutorialStep, 11400);

  state.tutorialStep = TutorialComplete;
  EXPECT_EQ(Ref<AnyCall>(RiderRequest::LevelUp("aoi_5", 9))->endpoint, "box/rider/levelup");
}

TEST_F(BoxRequestsTest, ARiderOrTavrinThatIsNotCachedDropsNothingElseOfTheAnswer) {
  auto raised = RiderRequest::LevelUp("ren_4", 8);
  Answer(raised, LevelUp("ren_4", "desert"));
  EXPECT_EQ(state.roster->riderList.Count(), 1);
  EXPECT_EQ(state.tutorialStep, 11400);
  EXPECT_EQ(raised.Answer()->RewardItemsArray.Count(), 1);
  EXPECT_EQ(Powers(), std::tuple(900, 700, 800));

  auto grown = TavrinRequest::LevelUp("ren", "homura_3", 5);
  Answer(grown, New<OutputTutorialBoxRiderTavrinLevelup>(BoxTavrin("ren", "homura_3", 5), 11600u, rewards, 3u, 2u, 1u));
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi")[0]->Level, 1) << "that is another rider's";
  EXPECT_EQ(state.tutorialStep, 11600);
  EXPECT_EQ(grown.Answer()->RewardItemsArray.Count(), 1);
  EXPECT_EQ(Powers(), std::tuple(3, 1, 2));

  Answer(RiderRequest::RaisePotential("ren_4", 2), New<OutputBoxRiderPotentialLevelup>(BoxRider("ren_4"), 6u, 5u, 4u));
  EXPECT_EQ(Powers(), std::tuple(6, 4, 5));

  auto category = [](const char* id, const char* rider) {
    return New<CommonBoxRiderCategory>(id, Array<Ref<CommonBoxRider>>{BoxRider(rider, 20)});
  };
  auto info = Filled(OutputBoxRiderInfoByCategories{{category("ren", "ren_4"), category("aoi", "aoi_5")}});
  ExpectWholeOrNothing(RiderRequest::RidersOf({"ren", "aoi"}), info, Observed());
  Answer(RiderRequest::RidersOf({"ren", "aoi"}), info);
  EXPECT_EQ(state.roster->riderList[0]->Level, 20);
}

TEST_F(BoxRequestsTest, TheForcedTrustLevelUpReplacesTheCompletedOperations) {
  state.completedOperations.Add(1);
  auto request = RiderRequest::RaiseTrust("aoi", 2);
  auto answer = Filled(OutputTutorialForcedOperationBoxRiderTrustLevelup{{2}, 3, 2, 1});
  ExpectWholeOrNothing(request, answer, Observed());
  Answer(request, answer);
  EXPECT_TRUE(HasCompleted(EnumTutorialForcedOperation::TRUST_LEVEL_UP));
  EXPECT_FALSE(HasCompleted(EnumTutorialForcedOperation::MEMORY_STONE));
  EXPECT_EQ(Powers(), std::tuple(3, 1, 2));
}

TEST_F(BoxRequestsTest, TavrinsGrowAndMoveBetweenStockAndStable) {
  state.tutorialStep = TutorialComplete;
  auto levelup = New<OutputBoxRiderTavrinLevelup>(BoxTavrin("aoi", "homura_3", 5), rewards, 3u, 2u, 1u);
  ExpectWholeOrNothing(TavrinRequest::LevelUp("aoi", "homura_3", 5), levelup, Observed());
  Answer(TavrinRequest::LevelUp("aoi", "homura_3", 5), levelup);
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi")[0]->Level, 5);

  auto setStock = TavrinRequest::MoveToStock("aoi", "shizuku_3", 2);
  auto both = New<OutputBoxRiderTavrinSetStock>(BoxStock("aoi", {"homura_3", "shizuku_3"}));
  ExpectWholeOrNothing(setStock, both, Observed());
  EXPECT_THROW(Answer(setStock, New<OutputBoxRiderTavrinSetStock>(BoxStock("aoi", {"homura_9"}))), BrokenData);
  Answer(setStock, both);
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi")[1]->Tavrin, "shizuku_3");
  Answer(TavrinRequest::MoveToStable("aoi", {1, 2}), New<OutputBoxRiderTavrinSendStable>(BoxStock("aoi", {})));
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi").Count(), 0);

  Answer(TavrinRequest::TavrinsInStable("ren"), New<OutputBoxRiderTavrinStable>(BoxStock("ren", {"shizuku_3"})));
  EXPECT_FALSE(state.roster->tavrinsByPerson.ContainsKey("ren"));
}

TEST_F(BoxRequestsTest, AHatchReplacesOrAddsItsRidersStock) {
  auto request = EggRequest::Hatch("ren", "shizuku_3", 1, 2);
  auto answer = New<OutputTutorialBoxEggHatch>(BoxStock("ren", {"shizuku_3"}), 11500u);
  ExpectWholeOrNothing(request, answer, Observed(), {".Stock.TavrinsArray"});
  Answer(request, answer);
  EXPECT_EQ(state.roster->tavrinsByPerson.At("ren").Count(), 1);
  EXPECT_EQ(state.tutorialStep, 11500);
  state.tutorialStep = TutorialComplete;
  Answer(EggRequest::Hatch("aoi", "homura_3", 1, 3), New<OutputBoxEggHatch>(New<CommonBoxTavrinsOfRider>("aoi")));
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi").Count(), 0);
}

TEST_F(BoxRequestsTest, TheRiseOfTheProficiencyCapIsToldOnce) {
  state.roster->tavrinProficiencyList.Add(TavrinProficiencyInfo::Create(New<CommonSpeciesProficiency>("homura", 10u)));
  Answer(TavrinRequest::RaiseProficiencyCap("homura", 5),
         New<OutputBoxRiderTavrinProficiencyLimitBreak>(New<CommonSpeciesProficiency>("homura", 15u)));
  EXPECT_EQ(state.roster->tavrinProficiencyList[0]->LimitLevel, 15);

  using Check = OutputProficiencyTavrinProficiencyCheckLimitRelease;
  Answer(TavrinRequest::FetchProficiencyCapRise(), New<Check>(New<CommonProficiencyCapRise>(true, 20u, 30u)));
  EXPECT_THROW(Answer(TavrinRequest::FetchProficiencyCapRise(), New<Check>()), BrokenData);
  EXPECT_TRUE(state.roster->lastProficiencyCapRise->IsRelease);
  TavrinRequest::MarkProficiencyCapRiseAsSeen(30)->callback("\x90");
  EXPECT_FALSE(state.roster->lastProficiencyCapRise->IsRelease);
  EXPECT_EQ(state.roster->lastProficiencyCapRise->LimitLevel, 0);
}

TEST_F(BoxRequestsTest, AccessoriesAreLeftToTheRefresh) {
  Ref<AnyCall> set = AccessoryRequest::Equip({New<CommonBoxAccessorySlot>("a", 4u)}, EnumPartyType::ARENA, 5, 3,
                                             EquipAction::PARTY_COPY);
  EXPECT_EQ(set->body, "\x95\x91\x92\xA1\x61\x04\x06\x02\x05\x03");
  EXPECT_THROW(set->callback("\x01"), BrokenData);

  Answer(AccessoryRequest::LevelUp(1, "a", {rewards[0]}), New<OutputBoxAccessoryLevelup>(false, 2u, 3u, 2u, 1u));
  EXPECT_EQ(Powers(), std::tuple(3, 1, 2));

  auto lottery = AccessoryRequest::ChangeSkill("a", {"skill"}, rewards[0]);
  EXPECT_THROW(Answer(lottery, Filled(OutputBoxAccessorySkillBulk{New<CommonBoxAccessory>("a", "hat")})), BrokenData);
  EXPECT_FALSE(lottery.Answer());
  Answer(lottery, Filled(OutputBoxAccessorySkillBulk{New<CommonBoxAccessory>("a", "ring"), 2}));
  EXPECT_EQ(lottery.Answer()->Remaining, 2);
  EXPECT_EQ(state.roster->accessoryList.Count(), 0);
}

TEST_F(BoxRequestsTest, OpenedPresentsLeaveTheBoxWhole) {
  PresentBoxListInfo& box = *state.missions->presentBoxListInfo;
  auto openAll = PresentBoxRequest::OpenAll();
  EXPECT_EQ(PresentBoxRequest::Presents()->body, "");
  EXPECT_EQ(Ref<AnyCall>(openAll)->body, "");
  EXPECT_EQ(Ref<AnyCall>(PresentBoxRequest::Open({"a"}))->body, "\x91\x91\xA1\x61");

  Array<Ref<CommonBoxConvertedItem>> gems{New<CommonBoxConvertedItem>("aoi_5", 4u, 30u)};
  auto rider = New<CommonOpenedPresent>(New<CommonBoxReceivedItem>("aoi_5", 2u, 1u, false, gems), "お礼");
  auto opened = Filled(OutputBoxPresentListOpen{
      {rider}, 77, {New<CommonBoxPresent>("left")}, {New<CommonBoxPresentReceived>("taken")}, true});
  auto sizes = [&] {
    return std::tuple(bool(openAll.Answer()), box.ReceivablesArray.Count(), box.HistoriesArray.Count());
  };
  ExpectWholeOrNothing(openAll, opened, sizes);
  Answer(openAll, opened);
  ASSERT_EQ(sizes(), std::tuple(true, 1, 1));
  EXPECT_EQ(box.ReceivablesArray[0]->BoxPresentId, "left");
  Answer(PresentBoxRequest::Presents(), Filled(OutputBoxPresentList{}));
  EXPECT_EQ(sizes(), std::tuple(true, 0, 0));
}

TEST_F(BoxRequestsTest, RidersAreRefreshedInPlaceAndAnUnknownOneIsPassedOver) {
  Ref<RiderInfo> shown = state.roster->riderList[0];
  auto request = RiderRequest::Riders({"aoi_5"});
  Answer(request, Filled(OutputBoxRiderInfo{{BoxRider("nobody", 9), BoxRider("aoi_5", 9)}}));
  EXPECT_EQ(shown->Level, 9);
  EXPECT_EQ(state.roster->riderList.Count(), 1);
}

}  // namespace
}  // namespace velden
