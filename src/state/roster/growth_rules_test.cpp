#include "state/roster/growth_rules.h"

#include <gmock/gmock.h>

#include "api/box/tavrins.h"
#include "api/quest/battle_rewards.h"
#include "master/accessories/accessories.h"
#include "master/enums/items.h"
#include "master/loading.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "state/items_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

// The normal caps end at 50. The first stage opens at the time 1000, the upper one at 2000.
class GrowthRulesTest : public testing::Test, protected Game {
 protected:
  GrowthRulesTest() {
    FillTable<MasterRider>("Id | MasterRiderLimitBreakId\naoi | steps");
    FillTable<MasterRiderLimitBreak>(R"(
      LimitBreakId | MaxLv | GemAmount | ItemType1 | ItemId1 | Amount1 | ItemType2 | ItemId2 | Amount2
      steps        | 49    | 1         | 0         | ore     | 9       | 12        | なし    | 9
      steps        | 50    | 2         | 0         | なし    | 0       | 12        | ore     | 3)");
    FillTable<MasterRiderTrueLimitBreakInfo>(
        {New<MasterRiderTrueLimitBreakInfoRecord>("aoi", "first", "after", 0u, 1000u, "upper", 2000u)});
    FillTable<MasterRiderTrueLimitBreakCondition>("Id | TrueBreakCount | LimitLv\nfirst | 1 | 52\nupper | 2 | 53");
    FillTable<MasterRiderTrueLimitBreakAfterTable>(R"(
      LimitBreakId | MaxLv | GemAmount | SecretGemAmount | PhantomGemAmount
      after        | 51    | 4         | 0               | 0
      after        | 52    | 4         | 5               | 0
      after        | 53    | 4         | 5               | 6)");

    FillTable<MasterTavrin>(R"(
      Id        | MasterTavrinCategoryId | MasterTavrinLimitBreakId
      ★5_yoru   | yoru                   | steps
      ★6_yoru   | yoru                   | high
      ★5_summer | summer                 | steps)");
    FillTable<MasterTavrinCategory>(R"(
      Id     | ProficiencyReferenceCategory | MasterTavrinProficiencyExpId | MasterTavrinProficiencyLimitBreakId
      yoru   | なし                         | exp                          | caps
      summer | yoru                         | なし                         | なし
      iwao   | なし                         | exp                          | なし)");
    FillTable<MasterTavrinLimitBreak>("LimitBreakId | MaxLv\nsteps | 50\nsteps | 49\nhigh | 65");
    FillTable<MasterTavrinTrueLimitBreakInfo>(
        {New<MasterTavrinTrueLimitBreakInfoRecord>("★5_yoru", "first", "after", 0u, 1000u, "upper", 2000u)});
    FillTable<MasterTavrinTrueLimitBreakCondition>(
        "Id | LimitLv | ProficiencyLevel\nfirst | 60 | 20\nfirst | 55 | 10\nupper | 70 | 30");
    SetServerTime(2000);
  }

  void Hold(EnumItemType type, const char* id, std::uint32_t amount) {
    state.items->amountsByType[type] = {{id, amount}};
  }
  void SetProficiency(std::uint32_t level) {
    state.roster->tavrinProficiencyList.Clear();
    state.roster->tavrinProficiencyList.Add(New<TavrinProficiencyInfo>("yoru", 0u, level, 35u));
  }

  Ref<RiderInfo> aoi = New<RiderInfo>("aoi", 5u, "aoi");
  Ref<TavrinInfo> yoru = New<TavrinInfo>(1u, "", "aoi", "yoru", 5u, "★5_yoru", 50u, 50u);
};

TEST_F(GrowthRulesTest, TheStagesOfARiderOpenWithTime) {
  struct Case {
    std::uint32_t now, trueBreakCount, limit, highest;
  };
  for (auto [now, count, limit, highest] :
       {Case{999, 1, 50, 50}, {1000, 0, 50, 52}, {1000, 1, 52, 52}, {2000, 1, 52, 53}, {2000, 2, 53, 53}}) {
    SetServerTime(now);
    aoi->TrueBreakCount = count;
    EXPECT_EQ(GrowthRules::RiderCeiling(aoi), limit) << now << ", " << count;
    EXPECT_EQ(GrowthRules::HighestRiderCeiling("aoi"), highest) << now;
  }
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(GrowthRulesTest, EveryRiderCanReachTheLevelThatOpensHisLastAccessorySlot) {
  FillAllFromContent();
  SetServerTime(1'790'000'000);
  for (auto& rider : MasterRider::Instance().Records())
    for (auto& slot : MasterAccessorySlotFrame::Instance().Records())
      EXPECT_LE(slot.Level, GrowthRules::HighestRiderCeiling(rider.Id)) << rider.Id.view() << " " << slot.SlotNo;
}

TEST_F(GrowthRulesTest, EachStepOfARiderCostsOneKindOfGem) {
  using enum EnumItemType;
  aoi->TrueBreakCount = 2;
  struct Case {
    std::uint32_t maxLevel;
    EnumItemType gem;
    std::uint32_t amount;
  };
  for (auto [maxLevel, gem, amount] :
       {Case{48, RIDER_GEM, 1}, {50, RIDER_TRUE_GEM, 4}, {51, RIDER_SECRET_GEM, 5}, {52, RIDER_PHANTOM_GEM, 6}}) {
    aoi->MaxLevel = maxLevel;
    Hold(gem, "aoi", amount - 1);
    EXPECT_FALSE(GrowthRules::CanRiderLimitBreak(aoi)) << maxLevel;
    Hold(gem, "aoi", amount);
    EXPECT_TRUE(GrowthRules::CanRiderLimitBreak(aoi)) << maxLevel;
  }
  aoi->MaxLevel = 49;
  Hold(RIDER_GEM, "aoi", 2);
  EXPECT_FALSE(GrowthRules::CanRiderLimitBreak(aoi)) << "the ore is missing";
  Hold(MISC, "ore", 3);
  EXPECT_TRUE(GrowthRules::CanRiderLimitBreak(aoi));
  aoi->MaxLevel = 50;
  aoi->TrueBreakCount = 0;
  EXPECT_FALSE(GrowthRules::CanRiderLimitBreak(aoi)) << "no step is open";
}

TEST_F(GrowthRulesTest, ProficiencyOpensTheCapsOfATavrin) {
  EXPECT_FALSE(GrowthRules::HasOpenTrueBreaks("★5_yoru"));
  for (auto [proficiency, limit] : {std::pair(9u, 50u), {10u, 55u}, {29u, 60u}, {30u, 70u}}) {
    SetProficiency(proficiency);
    EXPECT_EQ(GrowthRules::TavrinCeiling(yoru), limit);
    EXPECT_EQ(GrowthRules::HasOpenTrueBreaks("★5_yoru"), limit > 50);
    for (auto* kin : {"★6_yoru", "★5_summer"}) EXPECT_FALSE(GrowthRules::HasOpenTrueBreaks(kin)) << kin;
  }
  for (auto [level, proficiency] : {std::pair(51u, 10u), {56u, 20u}, {70u, 30u}, {71u, 0u}})
    EXPECT_EQ(GrowthRules::ProficiencyForLevel("★5_yoru", level), proficiency);
  SetServerTime(1999);
  EXPECT_EQ(GrowthRules::TavrinCeiling(yoru), 60u);
  yoru->MaxLevel = 49;
  EXPECT_EQ(GrowthRules::TavrinCeiling(yoru), 50u) << "the normal steps come first";
}

TEST_F(GrowthRulesTest, AQuestsResultSaysWhatItHasOpened) {
  struct Case {
    const char* category;
    std::uint32_t before, after;
    bool isNew;
    const char* text;
  };
  SetProficiency(1);
  for (auto [category, before, after, isNew, expected] :
       {Case{"iwao", 1, 99, false, "限界突破解放なし"},
        {"yoru", 1, 9, false, "熟練度Lv.10で限界突破解放"},
        {"yoru", 9, 20, true, "限界突破での解放可能Lv\nLv.51 → Lv.60"},
        {"yoru", 10, 20, true, "限界突破での解放可能Lv\nLv.56 → Lv.60"},
        {"yoru", 20, 29, false, "熟練度Lv.30で次の限界突破解放"},
        {"yoru", 29, 30, true, "限界突破での解放可能Lv\n最高Lvまで解放"},
        {"yoru", 30, 31, false, "全ての限界突破解放済"}}) {
    auto info = New<CommonQuestTavrinProficiencyInfo>(CommonQuestTavrinProficiencyInfo{
        .MasterTavrinCategoryId = category, .BeforeLevel = before, .AfterLevel = after});
    String text;
    EXPECT_EQ(GrowthRules::WriteTrueBreakResult(info, text), isNew) << expected;
    EXPECT_EQ(text.str(), expected);
    List<Ref<CommonQuestTavrinProficiencyInfo>> infos{info};
    EXPECT_EQ(GrowthRules::HasTrueBreakResult(infos, true), isNew);
    EXPECT_EQ(GrowthRules::HasTrueBreakResult(infos, false), String(category) == "yoru");
  }
}

TEST_F(GrowthRulesTest, CommonScalesMakeUpForTheRidersOwn) {
  FillTable<MasterRiderPotentialTable>("Level | ScaleAmount\n1 | 0\n2 | 5");
  FillTable<MasterRiderCommonScale>("Id | Rarity\nfour | 4\nfive | 5");
  aoi->PotentialLevel = 1;
  Hold(EnumItemType::RIDER_SCALE, "aoi", 3);
  EXPECT_FALSE(GrowthRules::CanRaisePotential(aoi));
  Hold(EnumItemType::RIDER_COMMON_SCALE, "five", 2);
  EXPECT_TRUE(GrowthRules::CanRaisePotential(aoi));
  EXPECT_FALSE(GrowthRules::CanRaisePotentialWithOwn(aoi));
  aoi->PotentialLevel = 2;
  EXPECT_FALSE(GrowthRules::CanRaisePotential(aoi));
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(GrowthRulesTest, TrustIsCappedUntilTheDateOfThePersonWhoseTrustItIs) {
  FillTable<MasterRiderCategory>(
      "Id | TrustReferenceCategory | TrustId | TrustLimitReleaseDate\nsummer | aoi | なし | 0\naoi | なし | t | 2001");
  FillTable<MasterRiderTrust>("Id | TrustLevel\nt | 1\nt | 20");
  FillTable<MasterConfig>("ConstName | Value\n100 | 10");
  EXPECT_EQ(GrowthRules::TrustCap("summer"), 10u);
  SetServerTime(2001);
  EXPECT_EQ(GrowthRules::TrustCap("summer"), 20u);
  EXPECT_TRUE(GrowthRules::IsTrustLimitReleased("summer"));
}

TEST_F(GrowthRulesTest, KindsThatShareAProficiencyShareItsCaps) {
  FillTable<MasterTavrinProficiencyExp>("Id | Level | Exp\nexp | 3 | 200\nexp | 1 | 0\nexp | 2 | 100");
  FillTable<MasterTavrinProficiencyLimitReleaseCondition>("LimitLevel\n20\n30");
  FillTable<MasterTavrinProficiencyLimitBreak>("Id | MaxLv\ncaps | 35\ncaps | 40");
  EXPECT_EQ(GrowthRules::ProficiencyCapOf("なし"), 0u);
  SetProficiency(7);
  EXPECT_EQ(GrowthRules::GetTavrinProficiencyLevel("summer"), 7u);
  EXPECT_EQ(GrowthRules::ExpForProficiency("summer", 2), 100u);
  EXPECT_EQ(GrowthRules::ProficiencyCapOf("summer"), 35u);
  EXPECT_EQ(GrowthRules::ProficiencyCapOf("iwao"), 0u);
  EXPECT_EQ(GrowthRules::ProficiencyCapOf("なし"), 30u);
  EXPECT_EQ(GrowthRules::HighestProficiencyCap("summer"), 40u);
  EXPECT_EQ(GrowthRules::HighestProficiencyCap("iwao"), 30u);
  EXPECT_EQ(GrowthRules::ProficiencyCapBeforeLastRise("yoru"), 35u) << "no rise is noted, or it has been told";
  state.roster->lastProficiencyCapRise->BeforeLimitLevel = 20;
  EXPECT_EQ(GrowthRules::ProficiencyCapBeforeLastRise("yoru"), 20u);
  state.roster->lastProficiencyCapRise->BeforeLimitLevel = 30;
  EXPECT_EQ(GrowthRules::ProficiencyCapBeforeLastRise("yoru"), 35u);
}

}  // namespace
}  // namespace velden
