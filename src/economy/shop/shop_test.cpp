// The shops' lists, marks and texts, without screens.
#include "api/shop/shop.h"

#include <gmock/gmock.h>

#include "economy/shop/shop_common.h"
#include "economy/shop/shop_news.h"
#include "economy/shop/spending_limit.h"
#include "engine/platform/platform.h"
#include "master/enums/items.h"
#include "master/testing/links.h"
#include "state/economy/shop_info.h"
#include "state/economy/shop_item.h"
#include "state/items_state.h"
#include "state/shops_state.h"
#include "state/testing/game.h"
#include "storage/local_record.h"

namespace velden {
namespace {

class ShopListTest : public testing::Test, protected Game {
 protected:
  using enum EnumShopCategory;
  static constexpr auto All = ShopCommon::AllShopId;
  ShopListTest() {
    FillAllFromContent();
    SetServerTime(now);
  }

  ShopInfo& Open(EnumShopCategory category, const char* shopId, std::vector<ShopCatalogEntry> entries) {
    auto shop = New<ShopInfo>(static_cast<std::uint32_t>(category), shopId);
    for (auto& entry : entries) shop->CatalogsArray.Add(New<ShopCatalogEntry>(entry));
    state.shops->shopList.Add(shop);
    return *shop;
  }
  static ShopCatalogEntry Entry(const String& id, std::uint32_t stock = 1) { return {.CatalogId = id, .Stock = stock}; }
  static ShopItemList ListOf(EnumShopCategory category, const char* shopId = All, const ShopItemList& merged = {}) {
    auto items = ShopItemList::Empty();
    ShopCommon::FillItemList(items, category, shopId, merged);
    return items;
  }
  static std::string Ids(const ShopItemList& items) {  // a star before each that has a heading
    std::string ids;
    for (auto& item : items) ids += (item->BeginsLabel ? " *" : " ") + item->CatalogId.str();
    return ids;
  }

  std::uint64_t now = 1'790'000'000;
};

TEST_F(ShopListTest, ListsWhatIsOpenWithTheSoldOutLast) {
  ShopInfo& shop = Open(EXCHANGE, "kazami",
                        {Entry("kazami_ticket", 0),
                         Entry("kazami_kurel", 0),
                         Entry("kazami_books"),
                         Entry("no_row"),
                         {.CatalogId = "kazami_emblem", .StartDate = now}});
  shop.EndDate = now;
  ShopItemList items = ListOf(EXCHANGE, "kazami");
  ASSERT_EQ(Ids(items), " no_row kazami_books kazami_kurel kazami_ticket");
  EXPECT_EQ(items[0]->DisplayName, "ショップセット商品(仮)");
  EXPECT_EQ(items[2]->PurchasesLeft, ShopCommon::UnlimitedStock);
  EXPECT_TRUE(ShopCommon::FindOpenShop(EXCHANGE, ""));
  EXPECT_EQ(Ids(ListOf(EXCHANGE, "")), "");
  shop.EndDate = now - 1;
  EXPECT_EQ(Ids(ListOf(EXCHANGE)), "");
}

TEST_F(ShopListTest, PacksStandUnderTheirLabelsAndNeedAPriceUnlessTheyAreBought) {
  Open(LUXURY, "luxury", {Entry("long_growth_pack", 0), Entry("welcome_pack", 0)});
  Open(ORB_LUXURY, "orb_pack", {Entry("training_pack"), Entry("growth_pack"), Entry("orb_delivery", 0)});
  auto packs = [] { return ListOf(LUXURY, All, ListOf(ORB_LUXURY)); };
  state.shops->levelUpPacks->PurchasedListArray.Add(New<CommonLevelUpPack>(5u, "luxury", "long_growth_pack"));
  EXPECT_EQ(Ids(packs()), " *orb_delivery *growth_pack long_growth_pack training_pack");

  Platform::Current().store.products = {{"velden.welcome_pack", 4.99, "USD", "$4.99"}};
  ASSERT_EQ(Ids(packs()), " *orb_delivery welcome_pack *growth_pack long_growth_pack training_pack");
  EXPECT_EQ(packs()[1]->RealMoneyPrice, "4.99");
  EXPECT_EQ(packs()[1]->Price().Amount, 4u);
}

TEST_F(ShopListTest, APriceInFreeOrbsTakesPaidOnesToo) {
  state.items->amountsByType[EnumItemType::ORB] = Dictionary<String, std::uint32_t>::Empty();
  for (const char* pool : {"1--1", "1--2", "2--2"}) state.items->amountsByType[EnumItemType::ORB][pool] = 100;
  struct {
    ShopPrice price;
    std::uint32_t count;
  } cases[] = {{{EnumItemType::ORB, "1", 100}, 3},
               {{EnumItemType::ORB, "2", 100}, 2},
               {{EnumItemType::ORB, "2", 0}, 7},
               {{EnumItemType::NONE, "現金", 500, true}, ShopCommon::UnlimitedStock}};
  for (auto& [price, count] : cases) {
    ShopItem item{.PurchasesLeft = 7, .PriceRows = {New<ShopPrice>(price)}};
    EXPECT_EQ(ShopCommon::CountPayable(item), count) << price.ItemId.view();
  }
  ShopItem dear{.PriceRows = {New<ShopPrice>(EnumItemType::ORB, "1", 1u << 31)}};
  EXPECT_FALSE(ShopCommon::CanPayFor(dear, 2));
}

TEST_F(ShopListTest, AShopCallsOnceItHasMoreThanThePlayerHasSeen) {
  ShopInfo& daily = Open(DAILY, "daily", {Entry("daily_books", 2), Entry("daily_gift", 0)});
  daily.EndDate = now + 100;
  ShopNews marks;
  EXPECT_FALSE(marks.HasNews(DAILY, All)) << "the player has never looked";
  EXPECT_FALSE(marks.HasNews(EXCHANGE, "empty"));
  marks.MarkAsSeen(DAILY, All);
  marks.Initialize();
  for (auto [stock, isNew] : {std::pair{1u, false}, {3u, true}, {2u, false}}) {
    daily.CatalogsArray[0]->Stock = stock;
    EXPECT_EQ(marks.HasAnyNews(), isNew) << stock;
  }
  daily.EndDate = 0;
  EXPECT_FALSE(marks.HasNews(DAILY, All)) << "it never ends";
  daily.StartDate = now + 1;
  SetServerTime(now + 2);
  EXPECT_TRUE(marks.HasNews(DAILY, All));
}

TEST_F(ShopListTest, AnExchangeThatOpensLaterCallsUntilItHasBeenSeen) {
  Open(EXCHANGE, "kazami", {Entry("kazami_books")});
  ShopNews marks;
  marks.NoteFirstExchanges();
  EXPECT_FALSE(marks.HasAnyNews()) << "else all would call the first time";
  Open(EXCHANGE, "nabe", {Entry("new")});
  marks.Initialize();
  marks.NoteFirstExchanges();
  EXPECT_TRUE(marks.HasNews(EXCHANGE, "nabe"));
  EXPECT_FALSE(marks.HasNews(EXCHANGE, "kazami"));
  marks.MarkAsSeen(EXCHANGE, "nabe");
  EXPECT_FALSE(marks.HasAnyNews());
}

TEST_F(ShopListTest, WhatAQuestOpensAtAnExchangeCalls) {
  ShopInfo& shop = Open(EXCHANGE, "kazami", {Entry("kazami_books"), {.CatalogId = "kazami_emblem", .IsLocked = true}});
  ShopNews marks;
  marks.MarkAsSeen(EXCHANGE, "kazami");
  EXPECT_FALSE(marks.HasAnyNews());
  shop.CatalogsArray[1]->IsLocked = false;
  EXPECT_TRUE(marks.HasAnyNews());
}

TEST_F(ShopListTest, AListIsStaleWhenALimitedStockHasResetOrEnded) {
  Open(EXCHANGE, "kazami",
       {{.CatalogId = "kazami_kurel", .ResetDate = now}, {.CatalogId = "kazami_books", .EndDate = now + 1}});
  ShopItemList items = ListOf(EXCHANGE);
  EXPECT_FALSE(ShopCommon::IsListOutdated(items)) << "Kurel has no limit";
  SetServerTime(now + 1);
  EXPECT_TRUE(ShopCommon::IsListOutdated(items));
  items[0]->ShopCategoryId = static_cast<std::uint32_t>(LUXURY);
  EXPECT_FALSE(ShopCommon::IsListOutdated(items, LUXURY));
  EXPECT_TRUE(ShopCommon::IsListOutdated(items, ORB)) << "the shop itself may have ended and opened again";
}

TEST_F(ShopListTest, MarksOutlastARestartForAnyNumberOfOffersUnlessTheirFileIsDamaged) {
  std::vector<ShopCatalogEntry> entries;
  for (int i = 0; i < 101; ++i) entries.push_back(Entry(ToText(i)));
  ShopInfo& zuve = Open(ZUVE, "zuve", entries);
  ShopNews marks;
  marks.MarkAsSeen(ZUVE, All);
  marks.Initialize();
  EXPECT_FALSE(marks.HasNews(ZUVE, All));
  zuve.CatalogsArray.Add(New<ShopCatalogEntry>(Entry("new")));
  EXPECT_TRUE(marks.HasNews(ZUVE, All));
  auto file = LoadLocal<ShopStateData>();
  file->ShopCategoryDataList[0] = nullptr;
  SaveLocal(file);
  marks.Initialize();
  EXPECT_FALSE(marks.HasNews(ZUVE, All));
}

TEST_F(ShopListTest, WritesPricesAndCountsAges) {
  EXPECT_EQ(ShopCommon::MoneyText("JPY", "¥1,200.5"), "￥1200");
  EXPECT_EQ(ShopCommon::MoneyText("JPY", "無料"), "無料");
  EXPECT_EQ(ShopCommon::MoneyText("USD", "$4.99"), "$4.99");
  EXPECT_EQ(ShopCommon::RemainingTimeText(now), "0秒");
  for (auto [year, month, limit] :
       {std::tuple{2010u, 7u, 5000u}, {2010u, 6u, 30000u}, {2006u, 7u, 30000u}, {2006u, 6u, 0u}})
    EXPECT_EQ(SpendingLimit::OfAge(SpendingLimit::AgeAt(DateTime::At(2026, 6, 10), year, month)), limit) << year;
}

}  // namespace
}  // namespace velden
