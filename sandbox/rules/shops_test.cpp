#include "sandbox/rules/shops.h"

#include "api/box/items.h"
#include "api/quest/battle_rewards.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/shop/shop_request.h"
#include "economy/shop/shop_common.h"
#include "sandbox/player/deeds.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/economy/shop_info.h"
#include "state/economy/shop_item.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

class ShopRulesTest : public SandboxTest {
 protected:
  using enum EnumShopCategory;
  using Status = EnumShopPurchaseCheckStatus;
  ShopRulesTest() { LogIn(SeasonedPlayer()); }

  Status Buy(EnumShopCategory category, const char* shopId, const char* catalogId, std::uint32_t amount = 1) {
    auto purchase = ShopRequest::Purchase(static_cast<std::uint32_t>(category), shopId, catalogId, amount);
    return Send({purchase}) ? static_cast<Status>(purchase.Answer()->Status) : Status::NONE;
  }
};

TEST_F(ShopRulesTest, EveryOfferHasGoodsWithNamesAndAPrice) {
  ShopCommon::RequestProductPrices();
  ASSERT_TRUE(Send({ShopRequest::Shops(0)}));
  for (auto category :
       {EXCHANGE, DAILY, WEEKLY, MONTHLY, LUXURY, ZUVE, ORB, GEM_MEDAL, ORB_LUXURY, ACCESSORY_POUCH_EXPANSION}) {
    auto items = ShopItemList::Empty();
    ShopCommon::FillItemList(items, category, ShopCommon::AllShopId);
    EXPECT_GE(items.Count(), 2) << NameOf(category).view();
    for (auto& item : items) {
      EXPECT_TRUE(item->HasPrice() && item->Contents.Count() > 0) << item->CatalogId.view();
      for (auto& row : item->Contents)
        EXPECT_FALSE(ResourceCommon::GetItemName(row->ItemType, row->ItemId).IsNullOrEmpty()) << row->ItemId.view();
    }
  }
}

TEST_F(ShopRulesTest, AStockComesBackInItsOwnPeriodAndARefusalCostsNothing) {
  std::uint32_t kurel = player.AmountOf(EnumItemType::CURRENCY, "クレル");
  EXPECT_EQ(Buy(WEEKLY, "weekly", "weekly_polish", 6), Status::INVALID);
  EXPECT_EQ(Buy(WEEKLY, "weekly", "gone"), Status::CATALOG_CLOSED);
  EXPECT_EQ(Buy(DAILY, "weekly", "weekly_polish"), Status::SHOP_CLOSED);
  EXPECT_EQ(Buy(ORB, "orb", "orb_100"), Status::NONE) << "it costs money";
  EXPECT_EQ(Buy(ZUVE, "zuve", "zuve_books", 301), Status::NONE) << "too few points";
  EXPECT_EQ(Buy(WEEKLY, "weekly", "weekly_polish", 5), Status::OK);
  EXPECT_EQ(player.AmountOf(EnumItemType::CURRENCY, "クレル"), kurel - 5 * 1200);
  LetPass(sandbox::Day);
  EXPECT_EQ(Buy(WEEKLY, "weekly", "weekly_polish"), Status::INVALID);
  LetPass(6 * sandbox::Day);
  EXPECT_EQ(Buy(WEEKLY, "weekly", "weekly_polish"), Status::OK);
}

TEST_F(ShopRulesTest, AnEmblemOrARiderIsSoldToNobodyWhoHasIt) {
  server.game.Change([](SandboxPlayer& who) {
    sandbox::Append(who.quests, {EnumQuestCategory::EVENT_QUEST, "kazami_hunt_hard", 1});
    who.Give({{EnumItemType::EVENT_POINT, "kazami_feather", 9000}});
  });
  EXPECT_EQ(Buy(EXCHANGE, "kazami", "kazami_ticket", 5), Status::OK);
  EXPECT_EQ(Buy(EXCHANGE, "kazami", "kazami_emblem"), Status::OK);
  LetPass(31 * sandbox::Day);
  std::uint32_t feathers = player.AmountOf(EnumItemType::EVENT_POINT, "kazami_feather");
  EXPECT_EQ(Buy(EXCHANGE, "kazami", "kazami_emblem"), Status::INVALID);
  EXPECT_EQ(player.AmountOf(EnumItemType::EVENT_POINT, "kazami_feather"), feathers);
  EXPECT_EQ(Buy(EXCHANGE, "kazami", "kazami_ticket", 5), Status::OK);

  EXPECT_EQ(Buy(MONTHLY, "monthly", "monthly_rider"), Status::INVALID) << "he would be worth ten gems";
  player.riders.RemoveAll([](auto& rider) { return rider->id == "rider_gaku"; });
  EXPECT_EQ(Buy(MONTHLY, "monthly", "monthly_rider"), Status::OK);
}

// From a gacha, for example, after which the shop's list isn't fetched.
TEST_F(ShopRulesTest, ARiderWhoHasJoinedIsOnSaleNoMoreAndNeverComesBack) {
  auto gaku = [] {
    auto items = ShopItemList::Empty();
    ShopCommon::FillItemList(items, MONTHLY, ShopCommon::AllShopId);
    return FindById(items, &ShopItem::CatalogId, String("monthly_rider"));
  };
  server.game.Change(
      [](SandboxPlayer& who) { who.riders.RemoveAll([](auto& rider) { return rider->id == "rider_gaku"; }); });
  Reload();
  ASSERT_TRUE(Send({ShopRequest::Shops(0)}));
  EXPECT_EQ(gaku()->PurchasesLeft, 1u);
  EXPECT_GT(gaku()->ResetDate, 0u);
  server.game.Change([](SandboxPlayer& who) { who.Give({{EnumItemType::RIDER, "rider_gaku"}}); });
  Reload();
  EXPECT_EQ(gaku()->PurchasesLeft, 0u);
  EXPECT_EQ(gaku()->ResetDate, 0u);
  auto monthly = Answer<OutputShopList>(InputShopList{static_cast<std::uint32_t>(MONTHLY)})->ShopsArray[0];
  auto listed = FindById(monthly->CatalogsArray, &CommonShopCatalog::CatalogId, String("monthly_rider"));
  EXPECT_EQ(listed->Stock, 0u);
  EXPECT_EQ(listed->ResetDate, 0u);
}

TEST_F(ShopRulesTest, AQuestReleasesAnOfferOnce) {
  EXPECT_EQ(Buy(EXCHANGE, "タヴリン交換所", "egg_shizuku"), Status::INVALID);
  server.game.Change([](SandboxPlayer& who) {
    auto quest = QuestFamily::Of(EnumQuestCategory::EVENT_QUEST).GetQuestsOfNode("タヴリン獲得クエスト")[0];
    for (int released : {1, 0})
      EXPECT_EQ(sandbox::SettleWin(who, *quest, {.party = who.parties[0]})->ShopReleaseCatalogListArray.Count(),
                released);
  });
  EXPECT_EQ(Buy(EXCHANGE, "タヴリン交換所", "egg_shizuku"), Status::OK);
}

TEST_F(ShopRulesTest, EveryExchangeCountsWhereAMissionAsksForOne) {
  auto trades = [this] {
    sandbox::ServerSide side;
    return sandbox::DeedCount(player, sandbox::Deed::SHOP_CATEGORY, "exchange_1", sandbox::Period::EVER);
  };
  player.Give({{EnumItemType::ZUVE_POINT, "通常", 10}});
  ASSERT_EQ(trades(), 0u);
  ASSERT_EQ(Buy(ZUVE, "zuve", "zuve_books"), Status::OK);
  EXPECT_EQ(trades(), 1u);
}

TEST_F(ShopRulesTest, GemsBringTheMedalsThatTheAnswerTells) {
  using enum EnumItemType;
  player.Give({{RIDER_GEM, "rider_gaku", 5}});
  std::uint32_t medals = player.AmountOf(GEM_MEDAL, "gem_medal");
  auto exchange = ShopRequest::ExchangeGems(RIDER_GEM, "rider_gaku", 5);
  ASSERT_TRUE(Send({exchange}));
  std::uint32_t told = exchange.Answer()->GemMedalArray[0]->Amount;
  EXPECT_GE(told, 5u);
  EXPECT_EQ(player.AmountOf(GEM_MEDAL, "gem_medal"), medals + told);
}

TEST_F(ShopRulesTest, PacksPayEachLevelOnceAndAreSoldAgainWhenTheirBonusHasEnded) {
  auto receive = [&] { return Send({ShopRequest::ReceiveLevelRewards(10, "orb_pack", "growth_pack")}); };
  EXPECT_FALSE(receive());
  for (player.exp = 0; player.Level() < 20;) ++player.exp;  // just reached, as the pack's last level
  ASSERT_EQ(Buy(ORB_LUXURY, "orb_pack", "growth_pack"), Status::OK);
  std::uint32_t books = player.AmountOf(EnumItemType::MISC, "rider_book");
  EXPECT_TRUE(receive());
  EXPECT_FALSE(receive());
  EXPECT_EQ(player.AmountOf(EnumItemType::MISC, "rider_book"), books + 40);
  auto levels = ShopRequest::LevelsOfPack(10, "orb_pack", "growth_pack");
  ASSERT_TRUE(Send({levels}));
  EXPECT_EQ(levels.Answer()->AlreadyReceivedListArray.Count(), 4);

  EXPECT_EQ(Buy(ORB_LUXURY, "orb_pack", "orb_delivery"), Status::OK);
  LetPass(7 * sandbox::Day);
  EXPECT_EQ(Buy(ORB_LUXURY, "orb_pack", "orb_delivery"), Status::INVALID);
  LetPass(sandbox::Day);
  EXPECT_EQ(Buy(ORB_LUXURY, "orb_pack", "orb_delivery"), Status::OK);
}

}  // namespace
}  // namespace velden
