#include <cmath>
#include <map>

#include "api/gacha/gacha_calls.h"
#include "api/gacha/gacha_request.h"
#include "sandbox/player/gifts.h"
#include "sandbox/rule.h"
#include "sandbox/rules/gacha_pools.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/economy/draw_options.h"
#include "state/shops_state.h"

namespace velden::sandbox {
namespace {

class GachaRules : public SandboxTest {
 protected:
  int Draw(const char* gachaId, const char* paramId) { return RefusalOf(GachaRequest::Draw(gachaId, paramId)); }
  Ref<CommonGachaInfo> Listed(const char* gachaId) {
    EXPECT_TRUE(Send({GachaRequest::Banners()}));
    return FindById(state.shops->gachaBanners, &CommonGachaInfo::MasterGachaId, gachaId);
  }
};

// Every prize of every table and frame comes within five standard deviations of its published rate.
TEST_F(GachaRules, DrawsComeAtThePublishedRates) {
  constexpr int Draws = 4000;
  Player drawing = SeasonedPlayer();
  ServerSide side;
  for (auto& gacha : MasterGacha::Instance().Records()) {
    for (const Item& gift : StartingItems())
      EXPECT_FALSE(IsPickupOf(gacha, gift.id)) << "everybody has " << gift.id.view();
    auto published = RunRule<OutputGachaProbDetail>(drawing, InputGachaProbDetail{gacha.Id});
    for (auto& rates : published->ResultArray[0]->OptionsArray) {
      SCOPED_TRACE(rates->GachaOptionId.str());
      auto bonusKey = [](int frame, const String& id, std::uint32_t amount) {
        return Format("frame {0} {1} {2}", frame, id, amount).str();
      };
      std::vector<std::string> tableOfPlace;
      std::map<std::string, double> expected, seen;
      for (auto& table : rates->DetailsArray) {
        tableOfPlace.insert(tableOfPlace.end(), table->DrawCount, table->TableId.str());
        std::uint32_t total = 0;
        for (auto& group : table->RarityDetailsArray) {
          std::uint32_t ofGroup = 0;
          for (auto& prize : group->PrizeDetailsArray) {
            ofGroup += prize->Chance;
            if (table->DrawCount > 1)
              EXPECT_LE(prize->Chance, Certain / 4) << prize->ItemId.view() << " fills the draw";
            expected[(table->TableId + prize->ItemId).str()] = 1.0 * Draws * table->DrawCount * prize->Chance / Certain;
          }
          EXPECT_EQ(ofGroup, group->Chance);
          total += ofGroup;
        }
        EXPECT_EQ(total, Certain);
      }
      for (auto& frame : rates->BonusArray)
        for (auto& item : frame->ItemsArray)
          expected[bonusKey(frame->FrameNumber, item->ItemId, item->Amount)] = 1.0 * Draws * item->Chance / Certain;
      ASSERT_EQ(tableOfPlace.size(), GachaOptionRow::Of(gacha, rates->GachaOptionId)->DrawCount);

      for (int i = 0; i < Draws; ++i) {
        auto draw = DrawAtRates(drawing, gacha.Id, *RatesOf(drawing, gacha, rates->GachaOptionId));
        for (int place = 0; place < draw->riders.Count(); ++place)
          ++seen[tableOfPlace[place] + draw->riders[place].str()];
        for (int frame = 0; frame < draw->bonuses.Count(); ++frame)
          ++seen[bonusKey(frame + 1, draw->bonuses[frame]->id, draw->bonuses[frame]->amount)];
      }
      EXPECT_EQ(seen.size(), expected.size());
      for (auto& [prize, count] : expected) EXPECT_NEAR(seen[prize], count, 5 * std::sqrt(count)) << prize;
    }
  }
}

TEST_F(GachaRules, TheDailyDrawTakesPaidOrbsOnceADay) {
  LogIn(SeasonedPlayer());
  std::uint32_t free = player.AmountOf(EnumItemType::ORB, "1"), paid = player.AmountOf(EnumItemType::ORB, "2");
  EXPECT_EQ(Draw("gacha_kazami", "gacha_kazami_daily"), 0);
  EXPECT_NE(Draw("gacha_kazami", "gacha_kazami_daily"), 0);
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "1"), free);
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "2"), paid - 10);
  LetPass(Day);
  EXPECT_EQ(Listed("gacha_kazami")->OptionsArray[0]->PlayedCount, 0u);
  EXPECT_EQ(Draw("gacha_kazami", "gacha_kazami_daily"), 0);
}

TEST_F(GachaRules, StepsGoInOrderAndEndAfterTheirRounds) {
  LogIn(SeasonedPlayer());
  EXPECT_NE(Draw("gacha_steps", "gacha_steps_3"), 0);
  for (std::uint32_t round = 0; round < 3; ++round) {
    EXPECT_EQ(Listed("gacha_steps")->RoundsPlayed, round);
    for (const char* step : {"gacha_steps_1", "gacha_steps_2", "gacha_steps_3"})
      EXPECT_EQ(Draw("gacha_steps", step), 0);
  }
  EXPECT_FALSE(FindById(state.shops->gachaBanners, &CommonGachaInfo::MasterGachaId, "gacha_steps"))
      << "the last answer removes it";
  EXPECT_NE(Draw("gacha_steps", "gacha_steps_1"), 0);
  LetPass(30 * Day);
  EXPECT_TRUE(Listed("gacha_steps"));
}

TEST_F(GachaRules, WhatIsNotOfferedIsRefused) {
  Player poor = SeasonedPlayer();
  poor.quests.Clear();
  poor.items.Clear();
  LogIn(poor);
  EXPECT_FALSE(Listed("gacha_steps")->IsEnabled);
  const std::pair<const char*, const char*> draws[] = {{"gacha_travel", "gacha_travel_1"},   // no orbs
                                                       {"gacha_travel", "gacha_first_1"},    // another banner's option
                                                       {"gacha_first", "gacha_first_1"},     // the tutorial's
                                                       {"gacha_choice", "gacha_choice_5"}};  // a redraw's
  for (auto [gacha, option] : draws) EXPECT_NE(Draw(gacha, option), 0) << option;
  EXPECT_NE(RefusalOf(GachaRequest::KeepResult("gacha_choice", "gacha_choice_5")), 0);
}

TEST_F(GachaRules, TheTutorialsFirstDrawBringsANewRiderOnce) {
  Player beginner = NewPlayer();
  beginner.tutorialStep = 10600;
  LogIn(beginner);
  ASSERT_TRUE(Listed("gacha_first"));
  EXPECT_EQ(state.shops->gachaBanners.Count(), 1);
  EXPECT_EQ(Draw("gacha_first", "gacha_first_1"), 0);
  EXPECT_EQ(state.tutorialStep, 10700u);
  EXPECT_TRUE(FindById(player.riders, &Rider::id, "rider_suzu"));
  EXPECT_NE(Draw("gacha_first", "gacha_first_1"), 0);
  EXPECT_TRUE(Listed("gacha_first"));
}

}  // namespace
}  // namespace velden::sandbox
