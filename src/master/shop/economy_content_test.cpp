// What readers count on in the rows of shops, gachas and passes.
#include "engine/objects/world.h"
#include "master/enums/shops.h"
#include "master/gacha/gacha_banners.h"
#include "master/gacha/gacha_effects.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/passes/season_passes.h"
#include "master/passes/special_passes.h"
#include "master/quests/event_quests.h"
#include "master/riders/riders.h"
#include "master/shop/exchange_shops.h"
#include "master/shop/limitedtime_shops.h"
#include "master/shop/money_shops.h"
#include "master/shop/shops.h"
#include "master/system/constants.h"
#include "master/system/tutorial.h"
#include "master/testing/links.h"
#include "master/tower/towers.h"

namespace velden {
namespace {

class EconomyContentTest : public testing::Test {
 protected:
  EconomyContentTest() { FillAllFromContent(); }
  World world;
};

#define CHECK_SHOP(Catalog) CHECK_LINK(Catalog, ItemConsumeGroup), CHECK_LINK(Catalog, ItemDistributeGroup)

TEST_F(EconomyContentTest, EveryIdNamesARow) {
  CHECK_SHOP(MasterShopLimitedtimeDailyItem);
  CHECK_SHOP(MasterShopLimitedtimeWeeklyItem);
  CHECK_SHOP(MasterShopLimitedtimeMonthlyItem);
  CHECK_SHOP(MasterShopExchangeItem);
  CHECK_SHOP(MasterShopExchangeZuve);
  CHECK_SHOP(MasterShopExchangeGemMedal);
  CHECK_SHOP(MasterShopExchangeAccessoryPouchExpansion);
  CHECK_LINK(MasterShopExchangeOrbLuxury, ItemDistributeGroup),
      CHECK_LINK(MasterShopExchangeOrbLuxury, MasterShopLabelId);
  CHECK_LINK(MasterShopMoneyItem, Product), CHECK_LINK(MasterShopMoneyItem, MasterShopLabelId);
  CHECK_LINK(MasterShopMoneyPlayerLevelGroup, RewardId);
  CHECK_LINK(MasterShopMoneyPlayerLevelReward, ItemSetId);

  CHECK_LINK(MasterGacha, PickupRider1), CHECK_LINK(MasterGacha, PickupRider2), CHECK_LINK(MasterGacha, HotRider1),
      CHECK_LINK(MasterGacha, HotRider2), CHECK_LINK(MasterGacha, MasterQuestNodeGroupId),
      CHECK_LINK(MasterGacha, TowerId);
  CHECK_LINK(MasterGachaDetail, MasterGachaId);
  CHECK_LINK(MasterGachaEffectScore, RiderRarityId);
  CHECK_LINK(MasterTutorialGacha, MasterGachaId);

  CHECK_LINK(MasterSpecialPassPass, SpecialPassEffect);
  CHECK_LINK(MasterSpecialPassDefaultEffect, SpecialPassEffect);
  CHECK_LINK(MasterSpecialPassEffectContents, RewardItem);
  CHECK_LINK(MasterSeasonPassPass, StandardRewardTable), CHECK_LINK(MasterSeasonPassPass, PremiumRewardTable),
      CHECK_LINK(MasterSeasonPassPass, ExpTable), CHECK_LINK(MasterSeasonPassPass, ConsumeItem);
  CHECK_LINK(MasterSeasonPassReward, ItemList);
}

TEST_F(EconomyContentTest, RowsThatCodeNamesAreThere) {
  EXPECT_TRUE(MasterShopLabel::Instance().ContainsKey("なし"));
  EXPECT_TRUE(MasterSpecialPassDefaultEffect::Instance().ContainsKey("デフォルト効果"));
  auto config = [](EnumConfig key) { return MasterConfig::Instance().Get(static_cast<std::uint32_t>(key))->ValueText; };
  auto tutorial = MasterGacha::Instance().Get(config(EnumConfig::TUTORIAL_GACHA_ID));
  ASSERT_TRUE(tutorial);
  EXPECT_EQ(tutorial->Type, static_cast<std::uint32_t>(EnumGachaType::RETRY));
  EXPECT_EQ(tutorial->Gacha1, config(EnumConfig::TUTORIAL_GACHA_PARAM_ID));
}

TEST_F(EconomyContentTest, DrawsAreInTheTableOfTheirGacha) {
  using enum EnumGachaType;
  for (auto& gacha : MasterGacha::Instance().Records()) {
    auto type = static_cast<EnumGachaType>(gacha.Type);
    EXPECT_FALSE(NamesNothing(gacha.Gacha1)) << gacha.Id.view();
    for (const String& draw : {gacha.Gacha1, gacha.Gacha2, gacha.Gacha3})
      EXPECT_TRUE(NamesNothing(draw) || (type == NORMAL  ? MasterGachaParamNormal::Instance().ContainsKey(draw)
                                         : type == STEP  ? MasterGachaParamStep::Instance().ContainsKey(draw)
                                         : type == RETRY ? MasterGachaParamRetry::Instance().ContainsKey(draw)
                                                         : false))
          << gacha.Id.view() << ": " << draw.view();
  }
}

TEST_F(EconomyContentTest, EveryDrawHasItsShow) {
  constexpr std::uint32_t MasterGachaEffectProbRecord::* Chances[] = {
      &MasterGachaEffectProbRecord::Effect1, &MasterGachaEffectProbRecord::Effect2,
      &MasterGachaEffectProbRecord::Effect3, &MasterGachaEffectProbRecord::Effect4,
      &MasterGachaEffectProbRecord::Effect5, &MasterGachaEffectProbRecord::Effect6,
      &MasterGachaEffectProbRecord::Effect7, &MasterGachaEffectProbRecord::Effect8,
      &MasterGachaEffectProbRecord::Effect9};
  std::uint32_t last = 0;
  for (auto& band : MasterGachaEffectProb::Instance().Records()) {
    std::uint32_t sum = 0;
    for (auto chance : Chances) sum += band.*chance;
    EXPECT_EQ(sum, 10000u) << band.Id.view();
    EXPECT_GT(band.ScoreMax, last) << band.Id.view();
    last = band.ScoreMax;
  }
  EXPECT_EQ(last, UINT32_MAX);
  for (std::uint32_t pattern = 1; pattern < static_cast<std::uint32_t>(EnumGachaEffectPattern::MAX); ++pattern)
    EXPECT_TRUE(MasterGachaEffect::Instance().ContainsKey(pattern)) << pattern;
}

TEST_F(EconomyContentTest, PurchasesOpenWhatIsThere) {
  auto check = [](auto& items) {
    using enum EnumShopPurchaseExpansionType;
    for (auto& item : items.Records()) {
      auto type = static_cast<EnumShopPurchaseExpansionType>(item.ExpansionType);
      const String& id = item.ExpansionMaster;
      EXPECT_TRUE(type == LOGIN_BONUS       ? MasterLoginBonusShop::Instance().ContainsKey(id)
                  : type == PLAYER_LEVEL_UP ? MasterShopMoneyPlayerLevelGroup::Instance().ContainsKey(id)
                                            : id == "なし")
          << item.CatalogId.view();
    }
  };
  check(MasterShopMoneyItem::Instance());
  check(MasterShopExchangeOrbLuxury::Instance());
}

TEST_F(EconomyContentTest, AnExchangeBringsOneKindOfThing) {  // its cell shows no more
  auto check = [](auto& items) {
    for (auto& item : items.Records())
      EXPECT_EQ(item.ItemDistributeGroupTable().GetList(item.ItemDistributeGroup).Count(), 1) << item.CatalogId.view();
  };
  check(MasterShopExchangeItem::Instance());
  check(MasterShopExchangeZuve::Instance());
  check(MasterShopExchangeGemMedal::Instance());
}

TEST_F(EconomyContentTest, SeasonPassesRiseWithoutGaps) {
  for (auto& pass : MasterSeasonPassPass::Instance().Records()) {
    int levels = pass.StandardRewardTableTable().GetList(pass.StandardRewardTable).Count();
    for (int level = 1; level <= levels; ++level) {
      auto at = static_cast<std::uint32_t>(level);
      EXPECT_TRUE(pass.StandardRewardTableTable().Get(pass.StandardRewardTable, at)) << level;
      if (level < levels) EXPECT_TRUE(pass.ExpTableTable().Get(pass.ExpTable, at)) << level;
    }
  }
}

}  // namespace
}  // namespace velden
