// The gacha's model and windows in cases that the content doesn't have. The roads play the rest.
#include "api/gacha/gacha.h"

#include <gmock/gmock.h>

#include "api/box/items.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/modals/confirm_modal.h"
#include "economy/gacha/modals/rates_screen.h"
#include "economy/gacha/parts/result_card.h"
#include "economy/gacha/result/result_modals.h"
#include "economy/gacha/top/how_to_page.h"
#include "engine/ui/theme.h"
#include "frame/screens/sub_screen.h"
#include "frame/testing/game_stage.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class GachaTest : public testing::Test {
 protected:
  using enum EnumItemType;
  GachaTest() { FillAllFromContent(); }

  void Offer(const char* gachaId, std::initializer_list<CommonGachaOption> options, std::uint32_t rounds = 0) {
    auto offers = List<Ref<CommonGachaOption>>::Empty();
    for (auto& option : options) offers.Add(New<CommonGachaOption>(option));
    state.shops->gachaBanners.Clear();
    state.shops->gachaBanners.Add(New<CommonGachaInfo>(
        CommonGachaInfo{.MasterGachaId = gachaId, .RoundsPlayed = rounds, .OptionsArray = offers.ToArray()}));
    gacha->SelectBanner(gachaId);
  }
  void HoldOrbs(std::uint32_t free, std::uint32_t paid) {  // most from one platform, one of each from the other
    auto orbs = Dictionary<String, std::uint32_t>::Empty();
    orbs.Add("1--1", free - 1);
    orbs.Add("1--2", paid - 1);
    orbs.Add("2--1", 1);
    orbs.Add("2--2", 1);
    state.items->amountsByType.Clear();
    state.items->amountsByType.Add(ORB, orbs);
  }

  GameStage stage{"Gacha"};
  VeldenState& state = *VeldenManager::state;
  Ptr<GachaCommon> gacha = GachaCommon::FindOrCreate();
};

TEST_F(GachaTest, WithoutBannersEveryLookupHasItsDefault) {
  EXPECT_EQ(gacha->GetCurrentGachaType(), EnumGachaType::NONE);
  stage.ExpectLog(LogKind::WARNING, "ガチャリストにありません");
  EXPECT_EQ(gacha->CurrentOptions().Count(), 0);
  EXPECT_EQ(gacha->GetCurrentStepUpRoundsText(), "");
  EXPECT_EQ(gacha->IntroducedRiderId(), "");
  EXPECT_EQ(gacha->GetCurrentGachaName(), "");
  EXPECT_EQ(gacha->GetCurrentStepUpRounds(), 0);
  EXPECT_TRUE(gacha->IsCurrentLocked());
}

TEST_F(GachaTest, ButtonsCountWhatIsLeft) {
  Offer("gacha_kazami", {{.GachaOptionId = "gacha_kazami_10", .Price = 500},
                         {.GachaOptionId = "another", .Price = 1},
                         {.GachaOptionId = "gacha_kazami_daily", .Price = 10, .PlayedCount = 1}});
  auto buttons = gacha->CurrentOptions();
  ASSERT_EQ(buttons.Count(), 2);
  EXPECT_FALSE(buttons[0]->hasDrawsLeft);
  EXPECT_EQ(buttons[0]->limitText + buttons[0]->remainingText, "1回限定！");
  EXPECT_TRUE(buttons[1]->hasDrawsLeft);
  EXPECT_EQ(buttons[0]->price, 10) << "whatever the order of the servers' options";
  EXPECT_EQ(buttons[1]->price, 500);

  Offer("gacha_steps", {{.GachaOptionId = "gacha_steps_3", .Price = 7, .PlayedCount = 2, .StepNo = 3, .MaxStepNo = 3}},
        1);
  buttons = gacha->CurrentOptions();
  ASSERT_EQ(buttons.Count(), 1);
  EXPECT_EQ(buttons[0]->gachaParamId, "gacha_steps_3");
  EXPECT_EQ(buttons[0]->price, 7);
  EXPECT_EQ(buttons[0]->limitText + buttons[0]->remainingText, "3周限定！残り4回");

  SetRowText(MasterGacha::Instance().Get("gacha_steps")->Gacha2, "gacha_steps_3");
  EXPECT_EQ(gacha->CurrentOptions().Count(), 1) << "another step may be the same draw";

  gacha->LastOption = buttons[0];
  state.shops->gachaBanners.Clear();
  EXPECT_FALSE(gacha->RefreshLastOption()->hasDrawsLeft) << "its banner has ended";
}

TEST_F(GachaTest, FreeOrbsAreSpentFirst) {
  HoldOrbs(10, 5);
  const struct {
    int use;
    const char* texts;
    bool suffices;
  } cases[] = {{10, "10→0 5→5", true}, {12, "10→0 5→3", true}, {20, "10→0 5→0", false}};
  for (auto [use, texts, suffices] : cases) {
    String free, paid, message;
    EXPECT_EQ(Holdings::WriteOrbsAfter(free, paid, use), suffices);
    EXPECT_EQ(free + " " + paid, texts);
    EXPECT_EQ(GachaCommon::CanPay(ORB, "1", use, message), suffices);
    EXPECT_FALSE(GachaCommon::CanPay(ORB, "2", use, message));
  }
}

TEST_F(GachaTest, TheHowToPageIsThatOfItsGroupOrTower) {
  MasterGachaRecord row = *MasterGacha::Instance().Get("gacha_kazami");
  row.WebviewInitialDisplayPage = 2;
  EXPECT_EQ(GachaHowToPage::Of(row).path, "event_group/1?P=2");
  row.NodeAndGroupId = "rider_story";
  EXPECT_EQ(GachaHowToPage::Of(row).path, "") << "it has no pictures";
  row.NodeAndGroupCategory = 0;
  EXPECT_FALSE(GachaHowToPage::IsOffered(row));
  row.TowerId = "hoshimi";
  EXPECT_TRUE(GachaHowToPage::IsOffered(row));
  EXPECT_EQ(GachaHowToPage::Of(row).path, "tower/1?P=2");
}

TEST_F(GachaTest, RatesArePagedAndKeepTheirKind) {
  auto prize = [](const char* id, bool isOwned) { return New<CommonGachaPrizeRate>(id, 2u, 1u, false, isOwned); };
  auto table = [&](const char* name, std::uint32_t prob) {
    Array<Ref<CommonGachaPrizeRate>> prizes{prize("rider_mio", true), prize("rider_kuro", false)};
    Array<Ref<CommonGachaRarityRates>> rarities{New<CommonGachaRarityRates>(5u, prob, false, prizes)};
    return New<CommonGachaRateTable>("id", name, 1u, rarities);
  };
  auto options = List<Ref<CommonGachaOptionRates>>::Empty();
  for (const char* id :
       {"gacha_travel_1", "gacha_travel_10", "gacha_ticket_10", "gacha_kazami_daily", "gacha_kazami_10"}) {
    Array<Ref<CommonGachaRateTable>> tables{table("3から", 10000), table("確定", 20000 + options.Count())};
    options.Add(New<CommonGachaOptionRates>(id, tables, Array<Ref<CommonGachaBonusFrame>>::Empty()));
  }
  auto tabs = GachaCommon::RatesByOption({"gacha_travel", 1u, options.ToArray()});
  auto* popup = Templates::Create<GachaRatesScreen>(GachaRatesScreen::PREFAB);
  popup->Set("gacha_travel", tabs, "gacha_kazami_10");
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("_rightButton"));
  stage.Tap("確定");
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"おみくじ", "合計：2.0004%", "0.0001%"}));
  stage.Tap("_leftButton");
  stage.Step();
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"10連", "合計：2.0000%"}));
  EXPECT_FALSE(stage.IsShown("_leftButton"));
  EXPECT_EQ(stage.Get<TextElement>("ミオ").color.value, theme::FaintInk);
  EXPECT_NE(stage.Get<TextElement>("クロ").color.value, theme::FaintInk);
}

TEST_F(GachaTest, ARiderOfFiveStarsIsAReasonToAskForAReview) {
  std::filesystem::create_directory(LocalSaveManager::SavePath().str());
  state.contentRelease["レビュー"] = 1;
  auto draw = [&](const char* rider, EnumItemType becomes) {
    auto result = New<CommonGachaDrawnItem>(rider, static_cast<std::uint32_t>(RIDER));
    result->ConvertedItemType = static_cast<std::uint32_t>(becomes);
    gacha->NoteResults({result});
    return LoadLocal<LocalGachaReviewData>()->hasDrawnFiveStars;
  };
  EXPECT_FALSE(draw("rider_aoi_5", RIDER_GEM)) << "she was there already";
  EXPECT_FALSE(draw("rider_aoi", NONE));
  EXPECT_TRUE(draw("rider_aoi_5", NONE));
}

TEST_F(GachaTest, OfMoreThanNineBonusesTheFirstNineAreShown) {
  for (std::uint32_t amount = 1; amount <= 11; ++amount)
    gacha->GachaBonusResultList.Add(New<CommonBoxReceivedItem>("rider_book", static_cast<std::uint32_t>(MISC), amount,
                                                               false, Array<Ref<CommonBoxConvertedItem>>::Empty()));
  Templates::Create<DrawnBonusItemsModal>(DrawnBonusItemsModal::PREFAB)->Open();
  stage.ExpectLog(LogKind::ERROR, "おまけ表示行数足りません");
  stage.Wait(0.5);
  stage.Look("gacha_nine_bonuses");
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"×1", "×9"}));
  EXPECT_THAT(stage.Texts(), Not(Contains("×10")));
}

TEST_F(GachaTest, AnOwnedRiderTurnsIntoGemsWithSoundsUnlessItIsSkipped) {
  auto* card = Templates::Create<GachaResultCard>("UI/Parts/Prefab/GachaResultCard", stage.canvas);
  auto result = New<CommonGachaDrawnItem>("rider_mio", 2u, "rider_mio", 4u, 1u, 10u, 2u);
  for (bool isSkipped : {false, true}) {
    stage.TakeSounds();
    card->Set(result, /*showsHoldings=*/true, isSkipped);
    stage.WaitUntil([&] { return !card->IsLoading(); });
    if (!isSkipped) card->Reveal();
    stage.WaitUntil([&] { return card->HasEnded(); });
    stage.Wait(0.3);
    EXPECT_THAT(stage.Texts(), IsSupersetOf({"×10", "x2"}));
    EXPECT_TRUE(stage.IsShown("_blockEffect"));
    EXPECT_EQ(stage.TakeSounds().size(), isSkipped ? 0u : 4u);
  }
}

Task CountYes(Ref<int> count) {
  ++*count;
  co_return;
}

TEST_F(GachaTest, AConfirmationGrowsWithItsQuestionAndClosesWithItsHolder) {
  auto yeses = New<int>(0);
  {
    SubScreen<GachaConfirmModal> question(GachaConfirmModal::PREFAB);
    question->Set({.title = "ガチャ確認",
                   .text = "オーブ12個で\n1回ガチャを\n引きますか？",
                   .warningText = "無償オーブから使います。",
                   .afterYes = [yeses] { return CountYes(yeses); },
                   .paidOrbText = "5→3",
                   .freeOrbText = "10→0"});
    stage.Wait(0.2);
    EXPECT_EQ(stage.Find("Window").transform.Size().y, 870);
    stage.Look("gacha_confirm_orbs");
    stage.Tap("_yesButton");
    stage.Wait(0.2);
    EXPECT_EQ(*yeses, 1);
  }
  stage.Step();
  EXPECT_FALSE(stage.IsShown("Window"));
}

}  // namespace
}  // namespace velden
