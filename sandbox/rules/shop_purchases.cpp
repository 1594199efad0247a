// Buying: with the game's own currencies, the check before real money, and the rewards of level-up packs.
#include <optional>

#include "api/box/items.h"
#include "api/shared/item.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "basics/date_time.h"
#include "economy/shop/spending_limit.h"
#include "master/shop/money_shops.h"
#include "master/shop/shops.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/limits.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rule.h"
#include "sandbox/rules/login_bonuses.h"
#include "sandbox/rules/shops.h"
#include "state/economy/rewards.h"

namespace velden::sandbox {
namespace {

using PurchaseStatus = EnumShopPurchaseCheckStatus;
using PriceKind = ShopCategoryTables::Price;

struct FoundSale {
  PurchaseStatus status = PurchaseStatus::OK;
  Sale sale = {};  // empty if there is no such offer
};

FoundSale FindSale(const Player& player, std::uint32_t category, const String& shopId, const String& catalogId,
                   std::uint32_t amount) {
  auto shop = MasterShop::Instance().FirstWhere([&](auto& row) {
    return row.ShopCategoryId == category && row.ShopId == shopId && WindowOf(row).Contains(Now());
  });
  if (!shop) return {PurchaseStatus::SHOP_CLOSED};
  for (const Sale& sale : SalesOf(player, *shop))
    if (sale.offer.CatalogId == catalogId)
      return {sale.isLocked || !sale.HasInStock(amount) ? PurchaseStatus::INVALID : PurchaseStatus::OK, sale};
  return {PurchaseStatus::CATALOG_CLOSED};
}

Item TimesOver(Item item, std::uint32_t times) {
  Require(std::uint64_t{item.amount} * times <= UINT32_MAX, "個数が正しくありません。");
  item.amount *= times;
  return item;
}

// Without rows that are only for display.
Items ItemsOfGroup(const Rows<ShopItemGroupRecord>& rows, std::uint32_t times = 1) {
  Items items;
  for (auto& row : rows)
    if (auto type = static_cast<EnumItemType>(row.ItemType); type != EnumItemType::FAKE)
      items.push_back(TimesOver({type, row.ItemId, row.ItemAmount}, times));
  return items;
}

Items PriceOf(const Player& player, const Sale& sale, std::uint32_t times) {
  PriceKind kind = ShopCategoryTables::Of(sale.category)->price;
  Require(kind != PriceKind::MONEY, "この商品はストアで購入してください。");
  Items price = ItemsOfGroup(sale.offer.costs);
  if (kind == PriceKind::PAID_ORBS) price.push_back({EnumItemType::ORB, "2", sale.offer.OrbAmount});
  for (Item& cost : price) {
    if (kind == PriceKind::ZUVE_POINTS) cost.amount = DiscountedZuvePrice(player, cost.amount);
    cost = TimesOver(cost, times);
  }
  return price;
}

bool HasRoomFor(const Player& player, const Items& goods) {
  return std::ranges::all_of(goods, [&](auto& item) { return item.amount <= RoomFor(player, item.type, item.id); });
}

// A rider whom the player already has is listed as gems.
void Deliver(Player& player, const Items& goods, CommonShopRewardItems& reward) {
  int overflowsBefore = player.OverflowCount();
  Rewards received;
  for (auto& got : player.Give(goods)) {
    bool isConverted = !got->ConvertedToArray.IsNullOrEmpty();
    if (!isConverted || got->IsNew)
      received.Add(static_cast<EnumItemType>(got->ItemType), got->ItemId, isConverted ? 1 : got->Amount);
    if (isConverted) received.AddAll(got->ConvertedToArray);
    reward.HasConvertedRider |= isConverted;
  }
  reward.ItemsArray = received.Items().ToArray();
  reward.HasOverflowed = player.OverflowCount() > overflowsBefore;
}

// ---- level-up packs

std::vector<Sale> BoughtLevelUpPacks(const Player& player) {
  std::vector<Sale> packs;
  for (auto category : {EnumShopCategory::LUXURY, EnumShopCategory::ORB_LUXURY})
    for (auto& shop : MasterShop::Instance().GetListOrNone(Number(category)))
      for (const Sale& sale : SalesOf(player, shop))
        if (sale.offer.ExpansionType == EnumShopPurchaseExpansionType::PLAYER_LEVEL_UP && sale.bought)
          packs.push_back(sale);
  return packs;
}

template <class Input>
Sale BoughtPack(const Player& player, const Input& in) {
  for (const Sale& pack : BoughtLevelUpPacks(player))
    if (Number(pack.category) == in.ShopCategory && pack.shopId == in.ShopId && pack.offer.CatalogId == in.CatalogId)
      return pack;
  Refuse("そのパックは購入していません。");
}

// The counter of the level up to which the pack's rewards have been received.
String ReceivedUpToKey(const Sale& pack) { return pack.Key() + "/level"; }

Rows<MasterShopMoneyPlayerLevelRewardRecord> LevelsOf(const Sale& pack) {
  auto group = MasterShopMoneyPlayerLevelGroup::Instance().Get(pack.offer.ExpansionMaster);
  return MasterShopMoneyPlayerLevelReward::Instance().GetList(group->RewardId);
}

// Above the first level, up to the second.
Array<std::uint32_t> LevelsBetween(const Sale& pack, std::uint32_t above, std::uint32_t upTo) {
  auto levels = List<std::uint32_t>::Empty();
  for (auto& row : LevelsOf(pack))
    if (above < row.Level && row.Level <= upTo) levels.Add(row.Level);
  return levels.ToArray();
}

Array<std::uint32_t> LevelsDue(const Player& player, const Sale& pack) {
  return LevelsBetween(pack, player.Count(ReceivedUpToKey(pack)), player.Level());
}

}  // namespace

VELDEN_RULE(ShopPurchaseItem) {
  Require(in.Amount > 0, "個数が正しくありません。");
  auto [status, sale] = FindSale(player, in.ShopCategoryId, in.ShopId, in.CatalogId, in.Amount);
  bool isLoginBonus = sale.offer.ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS;
  Items goods = ItemsOfGroup(sale.offer.contents, in.Amount);
  if (isLoginBonus && in.Amount > 1) status = PurchaseStatus::INVALID;
  if (status == PurchaseStatus::OK && !HasRoomFor(player, goods)) status = PurchaseStatus::HOLDING_LIMIT;
  out.Status = Number(status);
  if (status != PurchaseStatus::OK) return;

  PayAndEarnZuve(player, PriceOf(player, sale, in.Amount));
  Deliver(player, goods, *out.RewardItems);
  player.AddCount(sale.Key(), sale.stockPeriod, in.Amount);
  if (isLoginBonus) StartShopLoginBonus(player, sale.offer.ExpansionMaster);
  NotePurchase(player, sale.category, sale.shopId, in.Amount);
}

// The first date is kept, even if another device asks again.
VELDEN_RULE(ShopPurchaseAgeConfirm) {
  bool isDate = in.Year > 0 && in.Month >= 1 && in.Month <= 12;
  Require(isDate && SpendingLimit::AgeAt(DateTime::Now(), in.Year, in.Month) >= 0, "生年月が正しくありません。");
  if (player.birthYear) return;
  player.birthYear = in.Year;
  player.birthMonth = in.Month;
}

// No purchase with money is ever completed here, so nothing has been spent in the month: only a price that exceeds the
// limit by itself is refused.
VELDEN_RULE(ShopPurchaseCheck) {
  constexpr std::int32_t NoBirthDate = 130107;
  if (!player.birthYear)
    throw Refusal{
        {.code = NoBirthDate, .name = "エラー", .message = "年齢確認が必要です。", .action = Refusal::TO_TITLE}};
  auto [status, sale] = FindSale(player, in.ShopCategoryId, in.ShopId, in.CatalogId, 1);
  if (status == PurchaseStatus::OK) {
    std::uint32_t limit =
        SpendingLimit::OfAge(SpendingLimit::AgeAt(DateTime::Now(), player.birthYear, player.birthMonth));
    if (sale.offer.ProductId != in.ProductId)
      status = PurchaseStatus::INVALID;
    else if (limit && sale.offer.RealMoney > limit)
      status = PurchaseStatus::AGE_LIMIT;
    else if (!HasRoomFor(player, ItemsOfGroup(sale.offer.contents)))
      status = PurchaseStatus::ORB_LIMIT;
  }
  out.Status = Number(status);
  if (status == PurchaseStatus::OK) out.PreparedPurchaseId = player.NewId("purchase_");
}

VELDEN_RULE(ShopPlayerLevelUpListCanReceive) {
  for (const Sale& pack : BoughtLevelUpPacks(player)) {
    CommonLevelUpPack ids{Number(pack.category), pack.shopId, pack.offer.CatalogId};
    Append(out.PurchasedListArray, ids);
    if (LevelsDue(player, pack).Count()) Append(out.ReceivableListArray, ids);
  }
}

VELDEN_RULE(ShopPlayerLevelUpDetail) {
  Sale pack = BoughtPack(player, in);
  out.ReceivableListArray = LevelsDue(player, pack);
  out.AlreadyReceivedListArray = LevelsBetween(pack, 0, player.Count(ReceivedUpToKey(pack)));
}

VELDEN_RULE(ShopPlayerLevelUpReceiveReward) {
  Sale pack = BoughtPack(player, in);
  auto due = LevelsDue(player, pack);
  Require(due.Count() > 0, "受け取れる報酬がありません。");
  Items goods;
  for (auto& level : LevelsOf(pack))
    if (due.Contains(level.Level))
      for (const Item& item : ItemsOfGroup(level.ItemSetIdTable().GetList(level.ItemSetId))) goods.push_back(item);
  Deliver(player, goods, *out.RewardItems);
  player.AddCount(ReceivedUpToKey(pack), Period::EVER, player.Level() - player.Count(ReceivedUpToKey(pack)));
}

}  // namespace velden::sandbox
