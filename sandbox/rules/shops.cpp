// The shops' lists: what is open, how much is left, and when it comes back.
#include "sandbox/rules/shops.h"

#include "api/quest/battle_rewards.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "basics/define.h"
#include "master/quests/quest_families.h"
#include "master/shop/shops.h"
#include "sandbox/player/progress.h"
#include "sandbox/rule.h"
#include "sandbox/rules/login_bonuses.h"
#include "state/economy/shop_item.h"

namespace velden::sandbox {
namespace {

// Shops and single offers that end. They return in the next period, with a full stock.
constexpr struct {
  const char* id;
  Period period;
} ShopPeriods[] = {{"daily", Period::DAY},           {"weekly", Period::WEEK},   {"monthly", Period::MONTH},
                   {"kazami", Period::MONTH},        {"nabe", Period::MONTH},    {"week_pack", Period::WEEK},
                   {"festival_pack", Period::MONTH}, {"zuve_mio", Period::MONTH}};

// Exchange offers that are locked until an event's quest is cleared.
constexpr struct {
  const char *shopId, *catalogId, *questId;
} ShopLocks[] = {{"kazami", "kazami_emblem", "kazami_hunt_hard"},
                 {"タヴリン交換所", "egg_shizuku", "tavrin_get_1"},
                 {"タヴリン交換所", "egg_iwao", "tavrin_get_2"},
                 {"タヴリン交換所", "egg_ushio", "tavrin_get_10"}};

Period ShopPeriodOf(const String& id) {
  for (auto& term : ShopPeriods)
    if (id == term.id) return term.period;
  return Period::EVER;
}

constexpr std::pair<EnumShopResetTiming, Period> StockResets[] = {{EnumShopResetTiming::DAY, Period::DAY},
                                                                  {EnumShopResetTiming::WEEK_MONDAY, Period::WEEK},
                                                                  {EnumShopResetTiming::MONTH_START, Period::MONTH}};

bool IsLocked(const Player& player, const Sale& sale) {
  if (sale.offer.ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS)
    return ShopLoginBonusEnd(player, sale.offer.ExpansionMaster) > Now();
  return std::ranges::any_of(ShopLocks, [&](auto& lock) {
    return sale.shopId == lock.shopId && sale.offer.CatalogId == lock.catalogId &&
           !player.HasCleared(EnumQuestCategory::EVENT_QUEST, lock.questId);
  });
}

// The answer has a reset if the stock comes back: not for offers that end or that the player already owns, but always
// in the daily, weekly and monthly shops.
CommonShopCatalog CatalogEntryOf(const Player& player, const Sale& sale) {
  using enum EnumShopCategory;
  CommonShopCatalog entry{.CatalogId = sale.offer.CatalogId,
                          .ResetTiming = sale.offer.AmountOfStock ? Number(EnumShopResetTiming::NO_RESET) : 0,
                          .Stock = sale.Stock(),
                          .IsLocked = sale.isLocked,
                          .EndDate = sale.window.end};
  bool resets = !sale.isOwned && (sale.offer.ResetTiming || sale.category == DAILY || sale.category == WEEKLY ||
                                  sale.category == MONTHLY);
  for (auto [timing, period] : StockResets) {
    if (!resets || period != sale.stockPeriod) continue;
    if (sale.offer.AmountOfStock) entry.ResetTiming = Number(timing);
    entry.ResetDate = Current(period).end + 1;
  }
  if (sale.isLocked && sale.offer.ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS)
    entry.ResetDate = ShopLoginBonusEnd(player, sale.offer.ExpansionMaster);
  return entry;
}

}  // namespace

String Sale::Key() const { return Format("shop/{0}/{1}", shopId, offer.CatalogId); }

TimeWindow WindowOf(const MasterShopRecord& shop) {
  TimeWindow term = Current(ShopPeriodOf(shop.ShopId));
  return {std::max<std::uint64_t>(term.start, shop.StartDate),
          shop.EndDate ? std::min<std::uint64_t>(term.end, shop.EndDate) : term.end};
}

std::vector<Sale> SalesOf(const Player& player, const MasterShopRecord& shop) {
  std::vector<Sale> sales;
  auto* tables = ShopCategoryTables::Of(static_cast<EnumShopCategory>(shop.ShopCategoryId));
  bool isLocked = shop.ShopId == "climb_pack" && !IsContentOpen(player, Common::Define::TowerContentOpenKey);
  if (!tables || isLocked) return sales;
  for (const ShopOffer& offer : tables->OffersOf(shop.ShopId)) {
    Sale sale{tables->category, shop.ShopId, offer, WindowOf(shop), ShopPeriodOf(shop.ShopId)};
    if (Period own = ShopPeriodOf(offer.CatalogId); own != Period::EVER) {
      sale.window = Current(own);
      sale.stockPeriod = own;
    }
    for (auto [timing, period] : StockResets)
      if (offer.ResetTiming == Number(timing)) sale.stockPeriod = period;
    sale.bought = player.Count(sale.Key(), sale.stockPeriod);
    sale.isLocked = IsLocked(player, sale);
    sale.isOwned = SellsOnlyOwned(offer);
    sales.push_back(std::move(sale));
  }
  return sales;
}

Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleasesOf(const QuestRow& quest) {
  auto released = Array<Ref<CommonQuestShopReleaseCatalog>>::Empty();
  for (auto& lock : ShopLocks)
    if (quest.Category == EnumQuestCategory::EVENT_QUEST && quest.Id == lock.questId)
      Append(released, {Number(EnumShopCategory::EXCHANGE), lock.shopId, lock.catalogId});
  return released;
}

VELDEN_RULE(ShopList) {
  auto shops = MasterShop::Instance().AllWhere([&](auto& shop) {
    return (!in.ShopCategoryId || shop.ShopCategoryId == in.ShopCategoryId) && WindowOf(shop).Contains(Now());
  });
  shops.Sort([](auto& a, auto& b) { return a->SortNumber < b->SortNumber; });
  for (auto& shop : shops) {
    auto entries = Records<CommonShopCatalog>::Empty();
    for (const Sale& sale : SalesOf(player, *shop)) Append(entries, CatalogEntryOf(player, sale));
    TimeWindow open = WindowOf(*shop);
    Append(out.ShopsArray, {shop->ShopCategoryId, shop->ShopId, entries.ToArray(), open.start, open.end});
  }
}

// The tavrins' exchange has no catalog of its own: it is the exchange shop of the same name.
VELDEN_RULE(ShopDetail) {
  for (auto& shop : MasterShop::Instance().Records()) {
    if (shop.ShopId != in.ShopId) continue;
    auto ids = List<String>::Empty();
    for (const Sale& sale : SalesOf(player, shop)) ids.Add(sale.offer.CatalogId);
    Append(out.ShopDetailsArray, {WindowOf(shop).start, WindowOf(shop).end, ids.ToArray()});
  }
}

}  // namespace velden::sandbox
