#include <gmock/gmock.h>

#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "basics/utility.h"
#include "frame/testing/game_stage.h"
#include "master/enums/items.h"
#include "master/riders/rider_talk.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/parts/step_texts.h"
#include "state/items_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class Ladders : public testing::Test {
 protected:
  using enum EnumItemType;
  using enum BuildupType;

  Ladders() {
    stage.world.startedAt = 1'790'000'000'000;
    Utility::SetServerTime(1'790'000'000);
    FillAllFromContent();
    aoi = AddRider("aoi");
    Hold(CURRENCY, "クレル", 9'000'000);
    Hold(MISC, "rider_book", 9'000);
  }
  Ref<RiderInfo> AddRider(const String& category) {
    state.roster->riderList.Add(New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = category,
                                                         .Rarity = 3,
                                                         .Rider = "rider_" + category,
                                                         .Level = 30,
                                                         .MaxLevel = 40,
                                                         .Trust = 1,
                                                         .PotentialLevel = 1}));
    return state.roster->riderList[state.roster->riderList.Count() - 1];
  }
  void Hold(EnumItemType type, const String& id, std::uint32_t amount) {
    if (state.items->amountsByType[type].IsNull())
      state.items->amountsByType[type] = Dictionary<String, std::uint32_t>::Empty();
    state.items->amountsByType[type][id] = amount;
  }
  Ref<TavrinProficiencyInfo> AddProficiency(std::uint32_t level, std::uint32_t cap) {
    state.roster->tavrinProficiencyList.Add(New<TavrinProficiencyInfo>(
        TavrinProficiencyInfo{.MasterTavrinCategoryId = "homura", .Level = level, .LimitLevel = cap}));
    return state.roster->tavrinProficiencyList[0];
  }

  // From the lowest step: "2-30 done, 31-40 open".
  static std::string Runs(const BuildupLadder& ladder) {
    constexpr const char* Names[] = {"open", "cap", "ceiling", "short", "later", "done"};
    std::string runs;
    auto& steps = ladder.Steps();
    for (auto first = steps.rbegin(); first != steps.rend();) {
      auto end = std::find_if(first, steps.rend(), [&](auto& step) { return step.Status != first->Status; });
      runs += Format("{0}{1}-{2} {3}", runs.empty() ? "" : ", ", first->Level, (end - 1)->Level,
                     Names[static_cast<int>(first->Status)])
                  .str();
      first = end;
    }
    return runs;
  }
  static std::vector<std::string> CostOf(BuildupLadder ladder, std::uint32_t level) {
    EXPECT_TRUE(ladder.Choose(ladder.IndexOf(level)));
    std::vector<std::string> costs;
    for (auto& item : ladder.Materials().ConsumedItems())
      costs.push_back(Format("{0} {1}", item.ItemId, item.ConsumeAmount).str());
    return costs;
  }
  static const BuildupStep& StepOf(const BuildupLadder& ladder, std::uint32_t level) {
    return ladder.Steps().at(ladder.IndexOf(level));
  }
  static std::uint32_t OpensAt(const BuildupLadder& ladder) { return ladder.Steps().at(ladder.InitialIndex()).Level; }

  GameStage stage;
  VeldenState& state = *VeldenManager::state;
  Ref<RiderInfo> aoi;
};

TEST_F(Ladders, LevelsAreLockedByCapCeilingAndCosts) {
  aoi->Level = 1;
  Hold(MISC, "rider_book", 4);
  Hold(CURRENCY, "クレル", 800);
  BuildupLadder ladder = RiderLadder(LEVELUP, aoi);
  EXPECT_EQ(Runs(ladder), "2-5 open, 6-40 short, 41-60 cap, 61-80 ceiling");
  EXPECT_EQ(StepOf(ladder, 6).ShortageBits, 0x11u);
  EXPECT_EQ(OpensAt(ladder), 5u);
  EXPECT_THAT(ladder.Materials().ConsumedItems(), testing::IsEmpty());
  EXPECT_THAT(CostOf(ladder, 4), ElementsAre("rider_book 3", "クレル 450"));
  EXPECT_EQ(LockReasonOf(StepOf(ladder, 41)), "限界突破で解放");
  EXPECT_EQ(LockReasonOf(StepOf(ladder, 61)), "真・限界突破後の限界突破で解放");

  for (int index : {-1, 79, ladder.IndexOf(6), ladder.IndexOf(41)}) EXPECT_FALSE(ladder.Choose(index)) << index;
  EXPECT_TRUE(ladder.Choose(ladder.IndexOf(5)));
  EXPECT_FALSE(ladder.Choose(ladder.IndexOf(5)));
  EXPECT_TRUE(ladder.Choose(ladder.IndexOf(2)));
  EXPECT_EQ(ladder.MaterialInSlot(2)->ConsumeAmount, 100u) << "a new choice forgets the last one";

  aoi->Level = 30;
  EXPECT_EQ(OpensAt(RiderLadder(LEVELUP, aoi)), 31u) << "where nothing can be paid";
  EXPECT_EQ(BuildupLadder().InitialIndex(), BuildupLadder::NoStep);
}

TEST_F(Ladders, OwnGemsGoFirstAndAShortageHoldsForAllStepsAbove) {
  aoi->MaxLevel = 42;
  Hold(RIDER_GEM, "rider_aoi", 3);
  Hold(RIDER_COMMON_GEM, "rider_common_gem_3", 5);
  BuildupLadder ladder = RiderLadder(LIMIT_BREAK, aoi);
  EXPECT_EQ(Runs(ladder), "41-42 done, 43-47 open, 48-60 short, 61-80 ceiling");
  EXPECT_THAT(CostOf(ladder, 44), ElementsAre("rider_aoi 2", "クレル 8700"));
  EXPECT_THAT(CostOf(ladder, 47), ElementsAre("rider_common_gem_3 4", "rider_aoi 3", "クレル 22500", "rider_book 10"));
  ladder.Choose(ladder.IndexOf(45));
  EXPECT_EQ(ladder.UsedCommonItemName(), "");
  ladder.Choose(ladder.IndexOf(46));
  EXPECT_EQ(ladder.UsedCommonItemName(), "★3ライダー汎用宝珠");
  EXPECT_EQ(ladder.MaterialInSlot(3)->ConsumeAmount, 10u) << "the books";

  Hold(MISC, "rider_book", 9);
  ladder = RiderLadder(LIMIT_BREAK, aoi);
  EXPECT_EQ(Runs(ladder), "41-42 done, 43-44 open, 45-60 short, 61-80 ceiling");
  EXPECT_EQ(StepOf(ladder, 45).ShortageBits, 0x20u);
  EXPECT_EQ(StepOf(ladder, 46).ShortageBits, 0u);
}

TEST_F(Ladders, TrueLimitBreaksOpenCapsThatCostOtherGems) {
  aoi->MaxLevel = 65;
  aoi->TrueBreakCount = 1;
  BuildupLadder ladder = RiderLadder(TRUE_LIMIT_BREAK, aoi);
  EXPECT_EQ(Runs(ladder), "65-65 done, 70-70 open, 75-80 ceiling");
  EXPECT_EQ(LevelTextOf(StepOf(ladder, 65)), "61～65");
  EXPECT_EQ(LevelTextOf(StepOf(ladder, 75)), "71～75");
  EXPECT_EQ(LockReasonOf(StepOf(ladder, 75)), "真・限界突破を行うには\nLv.70まで限界突破をする必要があります");
  EXPECT_THAT(CostOf(ladder, 70), ElementsAre("rider_book 10", "クレル 30000"));
  EXPECT_THAT(RiderLadder(TRUE_LIMIT_BREAK, AddRider("suzu")).Steps(), testing::IsEmpty());

  const EnumItemType gemsByCount[] = {RIDER_GEM, RIDER_TRUE_GEM, RIDER_TRUE_GEM, RIDER_SECRET_GEM, RIDER_PHANTOM_GEM};
  for (aoi->TrueBreakCount = 0; aoi->TrueBreakCount < std::size(gemsByCount); ++aoi->TrueBreakCount)
    EXPECT_EQ(RiderLadder(LIMIT_BREAK, aoi).MaterialInSlot(1)->ItemType, gemsByCount[aoi->TrueBreakCount]);
}

TEST_F(Ladders, ATavrinsLaterCapsWaitForProficiency) {
  auto proficiency = AddProficiency(4, 10);
  auto homura = New<TavrinInfo>(
      TavrinInfo{.MasterTavrinCategoryId = "homura", .Rarity = 3, .Tavrin = "★3_homura", .Level = 50, .MaxLevel = 50});
  auto reasonAt = [&](BuildupType type, std::uint32_t level) {
    return LockReasonOf(StepOf(TavrinLadder(type, homura), level));
  };
  EXPECT_EQ(reasonAt(LEVELUP, 60), "限界突破で解放");
  EXPECT_EQ(reasonAt(LEVELUP, 61), "熟練度5到達後の限界突破で解放");
  EXPECT_EQ(reasonAt(LIMIT_BREAK, 61), "熟練度5到達で解放");
  proficiency->Level = 5;
  EXPECT_EQ(reasonAt(LEVELUP, 61), "限界突破で解放");
  EXPECT_EQ(reasonAt(LIMIT_BREAK, 61), "Lv.60までの限界突破が必要");

  homura->MaxLevel = 60;
  Hold(TAVRIN_TRUE_COMMON_GEM, "tavrin_true_common_gem_3", 99);
  BuildupLadder ladder = TavrinLadder(LIMIT_BREAK, homura);
  EXPECT_EQ(Runs(ladder), "41-60 done, 61-65 open, 66-80 ceiling");
  EXPECT_EQ(ladder.MaterialInSlot(1)->ItemType, TAVRIN_TRUE_GEM);
  EXPECT_THAT(CostOf(ladder, 62), ElementsAre("tavrin_true_common_gem_3 4", "クレル 24600"));
}

TEST_F(Ladders, TrustCostsEveryRowOfAStep) {
  aoi->Trust = 4;
  Hold(TRUST_GIFT, "aoi", 7);
  Hold(COMMON_TRUST_GIFT, "common_trust_gift", 12);
  BuildupLadder ladder = RiderLadder(TRUST, aoi);
  EXPECT_EQ(Runs(ladder), "2-4 done, 5-7 open, 8-20 short");
  EXPECT_EQ(StepOf(ladder, 8).ShortageBits, 0x80u);
  EXPECT_THAT(CostOf(ladder, 7), ElementsAre("rider_book 13", "common_trust_gift 11", "aoi 7", "クレル 18000"));
}

TEST_F(Ladders, TrustAboveItsFirstLimitComesWithADateAndMayAddAVoice) {
  FillTable<MasterRiderCategory>(R"(Id | TrustReferenceCategory | TrustId | TrustLimitReleaseDate
      aoi  | なし | standard | 2024-01-01
      ren  | aoi  | なし     |
      suzu | aoi  | なし     |
      gaku | なし | standard | 2037-01-01)");
  MasterConfig::Instance().Get(static_cast<std::uint32_t>(EnumConfig::TRUST_LEVEL_1ST_LIMIT))->Value = 5;
  FillTable<MasterRiderTalk>("Id | RiderCategoryId | TrustLv\na | aoi | 5\nb | aoi | 7\nc | ren | 8");
  auto ren = AddRider("ren"), gaku = AddRider("gaku");
  AddRider("suzu");
  AddRider("suzu");

  EXPECT_EQ(Runs(RiderLadder(TRUST, gaku)), "2-5 short");
  BuildupLadder ladder = RiderLadder(TRUST, ren);
  for (auto& step : ladder.Steps()) EXPECT_EQ(step.BringsSpecialVoice, step.Level == 7) << step.Level;
  EXPECT_EQ(ladder.MaterialInSlot(2)->ItemId, "aoi");
  EXPECT_EQ(RidersSharingTrust(*ren).Count(), 3);
  EXPECT_EQ(RidersSharingTrust(*aoi).Count(), 3);
  EXPECT_EQ(RidersSharingTrust(*gaku).Count(), 1);
}

TEST_F(Ladders, ProficiencyOpensAsFarAsTheMaterialsStayTheSame) {
  FillTable<MasterTavrinProficiencyLimitBreak>(R"(Id | MaxLv | ItemType1:EnumItemType | ItemId1 | Amount1
      standard | 21 | MISC     | rider_book | 1
      standard | 22 | MISC     | rider_book | 2
      standard | 23 | CURRENCY | クレル     | 5
      standard | 24 | MISC     | rider_book | 3
      standard | 30 | MISC     | rider_book | 9)");
  auto proficiency = AddProficiency(20, 20);
  BuildupLadder ladder = ProficiencyLadder("homura");
  EXPECT_EQ(Runs(ladder), "21-22 open, 23-30 later");
  EXPECT_THAT(CostOf(ladder, 22), ElementsAre("rider_book 3"));
  EXPECT_EQ(LevelTextOf(StepOf(ladder, 21)), " 21");
  EXPECT_EQ(LevelTextOf(StepOf(ladder, 30)), " 25 ～ 30");
  proficiency->LimitLevel = 22;
  EXPECT_EQ(Runs(ProficiencyLadder("homura")), "21-22 done, 23-23 open, 24-30 later");
  proficiency->LimitLevel = 23;
  EXPECT_EQ(Runs(ProficiencyLadder("homura")), "21-23 done, 24-30 open");
  proficiency->LimitLevel = 30;
  EXPECT_EQ(Runs(ProficiencyLadder("homura")), "21-30 done");
}

}  // namespace
}  // namespace velden
