#include <gtest/gtest.h>

#include "economy/gacha/staging/opening_pattern.h"
#include "engine/testing/stage.h"
#include "master/gacha/gacha_effects.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

TEST(GachaOpening, TheFirstBandThatReachesTheScoreWeighsThePatterns) {
  Stage stage;
  FillFromContent<MasterGachaEffect>();
  FillTable<MasterGachaEffectProb>(R"(Id | ScoreMax | Effect1 | Effect2 | Effect9
                                      a  | 10       | 3000    | 7000    | 0
                                      b  | 50       | 0       | 5000    | 1000
                                      c  | 50       | 10000   | 0       | 0
                                      d  | 60       | 0       | 0       | 0)");
  struct Case {
    float score, roll;
    std::uint32_t pattern;  // 0: none
  };
  for (auto [score, roll, pattern] : {Case{10, 0.3f, 1},
                                      {10, 0.30001f, 2},
                                      {10, 1, 2},
                                      {10.5f, 0, 2},
                                      {50, 0.6f, 9},
                                      {50, 0.61f, 0},
                                      {60, 0, 0},
                                      {61, 0, 0}}) {
    auto chosen = ChooseOpeningPattern(score, roll);
    EXPECT_EQ(chosen ? chosen->GachaEffectPatternId : 0, pattern) << score << " " << roll;
  }
}

TEST(GachaOpening, TheContentsStarsNeverPromiseMoreThanComes) {
  Stage stage;
  FillFromContent<MasterGachaEffect, MasterGachaEffectProb, MasterGachaEffectScore>();
  for (auto& best : MasterGachaEffectScore::Instance().Records())
    for (float copies : {1, 10})
      for (int percent = 0; percent <= 100; ++percent) {
        auto pattern = ChooseOpeningPattern(copies * best.Score / 100, percent / 100.0f);
        ASSERT_TRUE(pattern);
        EXPECT_LE(pattern->Food + 2, std::max(best.RiderRarityId, 3u)) << best.Id.str();
        EXPECT_TRUE(best.RiderRarityId == 5 || (pattern->Premiere == 0 && pattern->Omen < 3)) << best.Id.str();
      }
}

}  // namespace
}  // namespace velden
