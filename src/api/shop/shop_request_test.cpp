#include "api/shop/shop_request.h"

#include "api/box/items.h"
#include "api/shared/shared.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/testing/answers.h"
#include "economy/shop/shop_info.h"
#include "economy/shop/shop_state_manager.h"
#include "frame/helpers/define.h"
#include "frame/testing/game.h"
#include "master/enums/items.h"

namespace velden {
namespace {

class ShopRequestTest : public testing::Test, protected Game {
 protected:
  static Ref<OutputShopList> OneShop(std::uint32_t category, const char* id) {
    return Filled(OutputShopList{{New<CommonShopInformation>(category, id)}});
  }
  std::string ShopIds() const {
    std::string ids;
    for (auto& shop : state.shopList) ids += shop->ShopId.str() + ";";
    return ids;
  }
  ShopRequest requests;
  ShopStateManager& purchase = *state._shopStateManager;
};

TEST_F(ShopRequestTest, EachListReplacesTheCategoryThatItAskedFor) {
  auto luxury = requests.ShopListRequest(5), orbs = requests.ShopListRequest(10);
  Answer(luxury, OneShop(5, "a"));
  Answer(orbs, OneShop(10, "b"));
  Answer(luxury, OneShop(5, "c"));
  EXPECT_EQ(ShopIds(), "b;c;");
  ExpectWholeOrNothing(requests.ShopListRequest(0), OneShop(1, "d"), [&] { return ShopIds(); });
  Answer(requests.ShopListRequest(0), Filled(OutputShopList{{New<CommonShopInformation>(1u)}}));
  EXPECT_EQ(ShopIds(), ";");
}

TEST_F(ShopRequestTest, AnEntrysPeriodIsCutToThatOfItsShop) {
  const std::uint64_t earliest = Utility::DateTimeConvertToUnixTime(Common::Define::UNIX_MIN());
  const std::uint64_t latest = Utility::DateTimeConvertToUnixTime(Common::Define::UNIX_MAX());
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
    auto shop = New<CommonShopInformation>(1u, "a", Array<Ref<CommonShopCatalog>>{entry}, c.shop.first, c.shop.second);
    Answer(requests.ShopListRequest(0), Filled(OutputShopList{{shop}}));
    const ShopInfo& cached = *state.shopList[0];
    EXPECT_EQ(Period(cached.StartDate, cached.EndDate), c.cachedShop);
    EXPECT_EQ(Period(cached.CatalogsArray[0]->StartDate, cached.CatalogsArray[0]->EndDate), c.cachedEntry);
    EXPECT_EQ(cached.CatalogsArray[0]->ResetDate, 0);
  }
}

TEST_F(ShopRequestTest, ARefusalStaysUntilTheNextSuccess) {
  SetServerTime(5000);
  auto buy = requests.Purchase(1, "shop", "bread", 2);
  auto check = requests.ShopPurchaseCheck(7, "shop", "orbs", "product", "¥120", "JPY");
  Answer(check, New<OutputShopPurchaseCheck>(1u, "uuid"));
  EXPECT_EQ(purchase.CurrentPrepareUuid, "uuid");
  Answer(check, New<OutputShopPurchaseCheck>(2u, "other", 9000u));
  EXPECT_EQ(purchase.CurrentPrepareUuid, "");
  EXPECT_EQ(purchase.LastCheckCancelTime(), 9000);

  ExpectWholeOrNothing(buy, Filled(OutputShopPurchaseItem{.Status = 1}), [&] { return purchase.GetLastCheckError(); });
  Answer(buy, Filled(OutputShopPurchaseItem{.Status = 1}));
  EXPECT_FALSE(purchase.HasLastCheckError());
  EXPECT_TRUE(purchase.GetResultRewardInfo());
  Answer(buy, New<OutputShopPurchaseItem>(9u));
  EXPECT_EQ(purchase.GetLastCheckError(), 9);
  EXPECT_EQ(purchase.LastCheckCancelTime(), 5000);
  EXPECT_FALSE(purchase.GetResultRewardInfo());
  EXPECT_THROW(Answer(buy, New<OutputShopPurchaseItem>(0u)), BrokenData) << "it would look like a success";
}

TEST_F(ShopRequestTest, OnlyGemsAreExchangedForMedals) {
  auto exchange = requests.ExchangeGems(EnumItemType::TAVRIN_GEM, "t", 3);
  Ref<RequestTask> task = exchange;
  EXPECT_EQ(task->InputData, "\x95\x90\x91\x92\xA1t\x03\x90\x90\x90");
  Answer(exchange, Filled(OutputGemMedalExchange{{New<CommonBoxGemMedal>("medal", 6u)}}));
  EXPECT_EQ(exchange.Answer()->GemMedalArray[0]->Amount, 6);
}

}  // namespace
}  // namespace velden
