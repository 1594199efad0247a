#include "api/shop/shop_request.h"

#include "api/box/items.h"
#include "api/shared/item.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/testing/answers.h"
#include "basics/define.h"
#include "master/enums/items.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class ShopRequestTest : public testing::Test, protected Game {
 protected:
  static Ref<OutputShopList> OneShop(std::uint32_t category, const char* id) {
    return Filled(OutputShopList{{New<CommonShop>(category, id)}});
  }
  std::string ShopIds() const {
    std::string ids;
    for (auto& shop : state.shops->shopList) ids += shop->ShopId.str() + ";";
    return ids;
  }
};

TEST_F(ShopRequestTest, EachListReplacesTheCategoryThatItAskedFor) {
  auto luxury = ShopRequest::Shops(5), orbs = ShopRequest::Shops(10);
  Answer(luxury, OneShop(5, "a"));
  Answer(orbs, OneShop(10, "b"));
  Answer(luxury, OneShop(5, "c"));
  EXPECT_EQ(ShopIds(), "b;c;");
  ExpectWholeOrNothing(ShopRequest::Shops(0), OneShop(1, "d"), [&] { return ShopIds(); });
  Answer(ShopRequest::Shops(0), Filled(OutputShopList{{New<CommonShop>(1u)}}));
  EXPECT_EQ(ShopIds(), ";");
}

TEST_F(ShopRequestTest, AnEntrysPeriodIsCutToThatOfItsShop) {
  const std::uint64_t earliest = Utility::ToUnixTime(Common::Define::NoStart());
  const std::uint64_t latest = Utility::ToUnixTime(Common::Define::NoEnd());
  using Period = std::pair<std::uint64_t, std::uint64_t>;
  const struct {
    Period shop, entry, cachedShop, cachedEntry;
  } cases[] = {
      {{100'000, 900'000}, {200'000, 800'000}, {100'000, 900'000}, {200'000, 800'000}},
      {{100'000, 900'000}, {100'000, latest}, {100'000, 900'000}, {100'000, 900'000}},
      {{100'000, latest}, {99'999, latest + 1}, {100'000, 0}, {0, 0}},
      {{earliest, latest}, {200'000, 800'000}, {0, 0}, {0, 800'000}},
  };
  for (auto& c : cases) {
    auto entry = New<CommonShopCatalog>(
        CommonShopCatalog{.ResetDate = latest, .StartDate = c.entry.first, .EndDate = c.entry.second});
    auto shop = New<CommonShop>(1u, "a", Array<Ref<CommonShopCatalog>>{entry}, c.shop.first, c.shop.second);
    Answer(ShopRequest::Shops(0), Filled(OutputShopList{{shop}}));
    const ShopInfo& cached = *state.shops->shopList[0];
    EXPECT_EQ(Period(cached.StartDate, cached.EndDate), c.cachedShop);
    EXPECT_EQ(Period(cached.CatalogsArray[0]->StartDate, cached.CatalogsArray[0]->EndDate), c.cachedEntry);
    EXPECT_EQ(cached.CatalogsArray[0]->ResetDate, 0);
  }
}

TEST_F(ShopRequestTest, ARefusalIsAnAnswerAndHalfAPurchaseNone) {
  auto buy = ShopRequest::Purchase(1, "shop", "bread", 2);
  EXPECT_THROW(Answer(buy, New<OutputShopPurchaseItem>(0u)), BrokenData) << "it would look like a success";
  ExpectWholeOrNothing(buy, Filled(OutputShopPurchaseItem{.Status = 1}), [&] { return bool(buy.Answer()); });
  Answer(buy, New<OutputShopPurchaseItem>(9u));
  EXPECT_EQ(buy.Answer()->Status, 9u);

  auto check = ShopRequest::AskForPurchase(7, "shop", "orbs", "product", "¥120", "JPY");
  Answer(check, New<OutputShopPurchaseCheck>(2u, nullptr, 9000u));
  EXPECT_EQ(check.Answer()->PurchaseLimitResetDate, 9000u);
}

TEST_F(ShopRequestTest, OnlyGemsAreExchangedForMedals) {
  auto exchange = ShopRequest::ExchangeGems(EnumItemType::TAVRIN_GEM, "t", 3);
  Ref<AnyCall> task = exchange;
  EXPECT_EQ(task->body, "\x95\x90\x91\x92\xA1t\x03\x90\x90\x90");
  Answer(exchange, Filled(OutputGemMedalExchange{{New<CommonBoxGemMedal>("medal", 6u)}}));
  EXPECT_EQ(exchange.Answer()->GemMedalArray[0]->Amount, 6);
}

}  // namespace
}  // namespace velden
