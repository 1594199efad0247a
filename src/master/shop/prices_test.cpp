// No offer costs more than the same goods elsewhere. It is compared with all offers that can be had at least as often,
// also by detours, such as medals that are first changed into kurel. And nobody can live by trade: goods never sell for
// more than they cost, and no quest or trip brings more kurel than the quests for kurel do. Nor does a quest pay for
// its next play, or pay every time if a play costs nothing.
#include <map>
#include <set>

#include "basics/id.h"
#include "engine/objects/world.h"
#include "master/accessories/accessories.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/items/materials.h"
#include "master/items/tickets.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/passes/special_passes.h"
#include "master/quests/event_effects.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/riders/rider_items.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/shop/money_shops.h"
#include "master/shop/shop_offers.h"
#include "master/shop/shops.h"
#include "master/system/constants.h"
#include "master/system/observation.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"

namespace velden {
namespace {

using enum EnumItemType;
using Good = std::pair<EnumItemType, std::string>;
using Goods = std::vector<std::pair<Good, double>>;

enum Plenty { ONCE, MONTHLY, WEEKLY, DAILY, ALWAYS };

struct Offer {
  std::string name;
  Plenty plenty = ONCE;
  Goods costs, goods;
  Goods later;  // day by day or level by level, for packs
};

Plenty PlentyOf(EnumShopCategory shop, const ShopOffer& offer) {
  if (offer.AmountOfStock == 0) return ALWAYS;
  if (shop == EnumShopCategory::DAILY || offer.ResetTiming == 2) return DAILY;
  if (shop == EnumShopCategory::WEEKLY || offer.ResetTiming == 3) return WEEKLY;
  return shop == EnumShopCategory::MONTHLY || offer.ResetTiming == 4 ? MONTHLY : ONCE;
}

// Items that recover stamina or polish accessories count by their effect.
void Add(Goods& goods, std::uint32_t itemType, const String& id, std::uint32_t amount) {
  auto type = static_cast<EnumItemType>(itemType);
  double effect = type == STAMINA                   ? MasterItemStamina::Instance().Get(id)->Effect
                  : type == ACCESSORY_LEVEL_UP_ITEM ? MasterItemAccessoryLevelUp::Instance().Get(id)->Exp
                                                    : 0;
  goods.push_back({{type, effect > 0 ? "" : id.str()}, amount * std::max(effect, 1.0)});
}

void Add(Goods& goods, const Rows<ShopItemGroupRecord>& rows) {
  for (auto& row : rows)
    if (static_cast<EnumItemType>(row.ItemType) != FAKE) Add(goods, row.ItemType, row.ItemId, row.ItemAmount);
}

void AddBonus(Goods& goods, const ShopOffer& offer) {
  if (offer.ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS) {
    auto calendar = MasterLoginBonusShop::Instance().Get(offer.ExpansionMaster);
    for (auto& day : MasterLoginBonusShopReward::Instance().GetList(calendar->MasterShopLoginBonusRewardId))
      for (auto& item : MasterLoginBonusItemSet::Instance().GetList(day.MasterShopLoginBonusItemSetId))
        Add(goods, item.ItemType, item.ItemId, item.Amount);
  }
  if (offer.ExpansionType == EnumShopPurchaseExpansionType::PLAYER_LEVEL_UP) {
    auto group = MasterShopMoneyPlayerLevelGroup::Instance().Get(offer.ExpansionMaster);
    for (auto& level : MasterShopMoneyPlayerLevelReward::Instance().GetList(group->RewardId))
      Add(goods, MasterShopMoneyPlayerLevelItemSet::Instance().GetList(level.ItemSetId));
  }
}

std::vector<Offer> AllOffers() {
  std::vector<Offer> offers;
  for (auto& shop : MasterShop::Instance().Records()) {
    auto category = static_cast<EnumShopCategory>(shop.ShopCategoryId);
    auto* tables = ShopCategoryTables::Of(category);
    if (!tables || tables->price == ShopCategoryTables::Price::MONEY) continue;
    for (const ShopOffer& row : tables->OffersOf(shop.ShopId)) {
      Offer offer{row.CatalogId.str(), PlentyOf(category, row), {}, {}, {}};
      Add(offer.costs, row.costs);
      Add(offer.goods, row.contents);
      AddBonus(offer.later, row);
      if (row.OrbAmount > 0) offer.costs.push_back({{ORB, "1"}, double(row.OrbAmount)});
      offers.push_back(std::move(offer));
    }
  }
  for (auto& draw : MasterGachaParamNormal::Instance().Records())  // as good as a ticket
    if (draw.DrawCount == 1 && draw.LimitNum == 0 && static_cast<EnumItemType>(draw.PaymentType) == ORB)
      offers.push_back(
          {draw.Id.str(), ALWAYS, {{{ORB, "1"}, double(draw.Price)}}, {{{GACHA_TICKET, "gacha_ticket"}, 1}}, {}});
  return offers;
}

double Sum(const Goods& goods, const std::map<Good, double>& prices, double unknown) {
  double sum = 0;
  for (auto& [good, amount] : goods) {
    auto price = prices.find(good);
    sum += amount * (price == prices.end() ? unknown : price->second);
  }
  return sum;
}

// Such an offer can't be compared with: it would lower its own price again and again.
bool GivesBack(const Offer& offer) {
  return std::ranges::any_of(offer.goods, [&](auto& given) {
    return std::ranges::any_of(offer.costs, [&](auto& cost) { return cost.first == given.first; });
  });
}

// What one of each good costs in this currency, by other offers that can be had at least as often as the judged one.
std::map<Good, double> PricesBeside(const Offer& judged, const Good& currency, const std::vector<Offer>& offers) {
  std::map<Good, double> prices{{currency, 1}};
  for (bool isChanged = true; std::exchange(isChanged, false);)
    for (const Offer& offer : offers) {
      if (&offer == &judged || offer.plenty < judged.plenty || GivesBack(offer)) continue;
      double price = Sum(offer.costs, prices, INFINITY);
      if (!(price > 0 && price < INFINITY)) continue;  // a gift is no measure
      for (auto& [good, amount] : offer.goods) {       // even if one throws the others away
        auto known = prices.try_emplace(good, INFINITY).first;
        if (price / amount >= known->second * 0.999) continue;
        known->second = price / amount;
        isChanged = true;
      }
    }
  return prices;
}

TEST(PricesTest, NoOfferCostsMoreThanTheSameGoodsElsewhere) {
  World world;
  FillAllFromContent();
  std::vector<Offer> offers = AllOffers();
  EXPECT_GT(offers.size(), 80u);
  for (Offer& offer : offers) std::ranges::copy(offer.later, std::back_inserter(offer.goods));
  std::set<Good> currencies;
  for (const Offer& offer : offers)
    for (auto& [good, amount] : offer.costs) currencies.insert(good);
  for (const Offer& offer : offers)
    for (const Good& currency : currencies) {
      std::map<Good, double> prices = PricesBeside(offer, currency, offers);
      double price = Sum(offer.costs, prices, 0), elsewhere = Sum(offer.goods, prices, INFINITY);
      EXPECT_LE(price, elsewhere * 1.001) << offer.name << ", in " << currency.second;
    }
}

// ---- selling on

template <class Owners, class Rates>
void AddGems(std::vector<Offer>& trades, EnumItemType gem) {
  for (auto& owner : Owners::Instance().Records())
    if (Rates::Instance().ContainsKey(owner.GemMedalExchange)) {
      auto rate = Rates::Instance().Get(owner.GemMedalExchange);
      trades.push_back({"gem of " + owner.Id.str(),
                        ALWAYS,
                        {{{gem, owner.Id.str()}, 1}},
                        {{{GEM_MEDAL, rate->MasterGemMedalId.str()}, double(rate->Amount)}},
                        {}});
    }
}

template <class Table>
void AddSales(std::vector<Offer>& trades, EnumItemType type, const Good& kurel) {
  for (auto& row : Table::Instance().Records()) {
    Offer& sale =
        trades.emplace_back(Offer{"sale of " + row.Id.str(), ALWAYS, {}, {{kurel, double(row.SalePrice)}}, {}});
    Add(sale.costs, static_cast<std::uint32_t>(type), row.Id, 1);
  }
}

// A pass counts with the presents of all its days. Paid orbs are a separate good, since only money buys them.
void AddPasses(std::vector<Offer>& trades) {
  for (auto& pass : MasterSpecialPassPass::Instance().Records()) {
    bool isPaid = static_cast<EnumOrbType>(pass.PaymentId) == EnumOrbType::PAY;
    Offer trade{pass.Id.str(), MONTHLY, {{{ORB, isPaid ? "paid" : "1"}, double(pass.OrbPrice)}}, {}, {}};
    for (auto& effect : MasterSpecialPassEffectContents::Instance().GetList(pass.SpecialPassEffect))
      for (auto& present : RowsOrNone<MasterSpecialPassRewardItem>(effect.RewardItem))
        Add(trade.goods, present->ItemType, present->ItemId, present->Amount * pass.ValidDays);
    trades.push_back(std::move(trade));
  }
}

class TradeTest : public testing::Test {
 protected:
  TradeTest() {
    FillAllFromContent();
    kurel = {CURRENCY, ConstantTextOf(EnumDefine::ITEM_KUREL_ID).str()};
    trades = AllOffers();
    AddGems<MasterRider, MasterRiderGemMedalExchange>(trades, RIDER_GEM);
    AddGems<MasterTavrin, MasterTavrinGemMedalExchange>(trades, TAVRIN_GEM);
    AddPasses(trades);
    AddSales<MasterAccessory>(trades, ACCESSORY, kurel);
    AddSales<MasterItemAccessoryLevelUp>(trades, ACCESSORY_LEVEL_UP_ITEM, kurel);
    AddSales<MasterItemAccessoryPassiveChange>(trades, ACCESSORY_PASSIVE_CHANGE, kurel);
  }

  // What one of each good brings in this currency by the best chain of trades, if all other costs are bought.
  std::map<Good, double> ValuesIn(const Good& currency, Plenty least = ONCE) const {
    constexpr int LongestChain = 20;
    std::map<Good, double> values{{currency, 1}}, prices = PricesBeside({}, currency, trades);
    for (int length = 0; length < LongestChain; ++length)
      for (const Offer& trade : trades)
        for (auto& [sold, amount] : trade.costs) {
          if (sold == currency || amount == 0 || trade.plenty < least) continue;
          Goods others = trade.costs;
          std::erase_if(others, [&](auto& cost) { return cost.first == sold; });
          double value = (Sum(trade.goods, values, 0) - Sum(others, prices, INFINITY)) / amount;
          if (value > 0) values[sold] = std::max(values[sold], value);
        }
    return values;
  }

  // What each play brings on average, with everybody in the party whom an event favors.
  Goods DropsOf(const QuestRow& quest) const {
    const QuestFamily& family = QuestFamily::Of(quest.Category);
    Goods drops{{kurel, quest.KurelRewardAmount}};
    for (const String& group : {quest.MasterRewardRandomGroupId1, quest.MasterRewardRandomGroupId2})
      for (const String& table : family.DropTablesOf(group)) {
        auto rows = family.PossibleDrops(table);
        auto first = drops.size();
        for (auto& row : rows) Add(drops, row->ItemType, row->ItemId, row->Amount);
        for (auto i = first; i < drops.size(); ++i) drops[i].second /= rows.Count();
      }
    constexpr int PartySize = 3;
    for (auto& effect : MasterEventSpecialEffectPointIncrease::Instance().Records())
      for (auto& [good, amount] : drops)
        if (good == Good{EVENT_POINT, effect.TargetPoint.str()}) amount *= 1 + PartySize * effect.Value / 10000.0;
    for (auto& drop : family.EventDrops(quest.MasterAddDropRewardId))
      Add(drops, drop->ItemType, drop->ItemId, drop->Amount);
    return drops;
  }
  double ValueOf(const QuestRow& quest, const std::map<Good, double>& values) const {
    return Sum(DropsOf(quest), values, 0);
  }

  World world;
  Good kurel;
  std::vector<Offer> trades;
};

TEST_F(TradeTest, NothingIsSoldOnAtAGain) {
  std::set<Good> currencies;
  for (const Offer& trade : trades)
    for (auto& [good, amount] : trade.costs) currencies.insert(good);
  for (const Good& currency : currencies) {
    auto prices = PricesBeside({}, currency, trades), values = ValuesIn(currency);
    for (const Offer& trade : trades)
      if (double price = Sum(trade.costs, prices, INFINITY); price > 0)  // a gift has none
        EXPECT_LE(Sum(trade.goods, values, 0), price * 1.001) << trade.name << ", in " << currency.second;
  }
}

// Compares the kurel for each stamina with that of the hardest quest for kurel that isn't harder.
TEST_F(TradeTest, NoQuestBringsMoreKurelThanThoseForKurel) {
  using enum EnumQuestCategory;
  constexpr auto ForKurel = "daily_kurel";
  auto values = ValuesIn(kurel);
  auto valueOf = [&](const QuestRow& quest) { return ValueOf(quest, values) / quest.StaminaCost; };
  auto powerOf = [](const QuestRow& quest) {
    return MasterBattleBlockSet::RecommendedPower(quest.MasterBattleBlockSetId);
  };
  auto forKurel = QuestFamily::Of(DAILY_QUEST).GetQuestsOfNode(ForKurel);
  std::map<EnumQuestCategory, int> counts;
  for (auto category : {DAILY_QUEST, EVENT_QUEST})
    for (auto& node : QuestFamily::Of(category).GetNodes())
      for (auto& quest : QuestFamily::Of(category).GetQuestsOfNode(node->Id)) {
        if (node->Id == ForKurel || !quest->StaminaCost) continue;
        auto best = forKurel[0];
        for (auto& other : forKurel)
          if (powerOf(*other) <= powerOf(*quest)) best = other;
        ++counts[category];
        EXPECT_LT(valueOf(*quest), valueOf(*best)) << quest->Id.view();
      }
  EXPECT_GT(counts[DAILY_QUEST], 20);
  EXPECT_GT(counts[EVENT_QUEST], 20);
}

// Even with a rare enemy in each play.
TEST_F(TradeTest, NoQuestPaysForItsNextPlay) {
  auto values = ValuesIn({STAMINA, ""}, ALWAYS);
  int count = 0;
  for (int category = 1; category < static_cast<int>(EnumQuestCategory::MAX); ++category) {
    const QuestFamily& family = QuestFamily::Of(static_cast<EnumQuestCategory>(category));
    for (auto& node : family.GetNodes())
      for (auto& quest : family.GetQuestsOfNode(node->Id)) {
        Goods brought = DropsOf(*quest);
        auto defeat = [&](const String& block) {
          for (auto& enemy : RowsOrNone<MasterBattleEnemyDefeatReward>(block))
            for (auto& item : RowsOrNone<MasterBattleEnemyDefeatRewardItem>(enemy->RewardItem))
              Add(brought, item->ItemType, item->ItemId, item->Amount);
        };
        for (auto& wave : RowsOrNone<MasterBattleBlockSet>(quest->MasterBattleBlockSetId)) defeat(wave->Block);
        for (auto& wave : RowsOrNone<MasterBattleRandomBlockSet>(quest->MasterBattleBlockSetId)) defeat(wave->Block);
        EXPECT_LE(Sum(brought, values, 0), quest->StaminaCost / 10.0) << quest->Id.view();
        if (!quest->StaminaCost && !IsId(quest->MasterItemQuestTicketId) && !node->HasPlayCount)
          EXPECT_EQ(quest->KurelRewardAmount + quest->UserExp + quest->TavrinProficiencyExp, 0u) << quest->Id.view();
        count += quest->QuestType == EnumQuestType::BATTLE;
      }
  }
  EXPECT_GT(count, 150);
}

// All teams are sent out again the moment they return, with the riders whose gems are worth most.
TEST_F(TradeTest, NoDayOfObservationBringsAsMuchKurelAsADaysStamina) {
  auto values = ValuesIn(kurel);
  double bestGem = 0, trips = 0, quests = 0;
  for (auto& [good, value] : values)
    if (good.first == RIDER_GEM) bestGem = std::max(bestGem, value);
  for (auto& place : MasterObservation::Instance().Records()) {
    Goods found;
    for (auto& row : MasterObservationReward::Instance().GetList(place.Reward))
      Add(found, row.ItemType, row.ItemId, row.Amount);
    double gems = MasterObservation::BringsGems(place) ? ConstantOf(EnumDefine::PARTY_MEMBER_OBSERVATION) * bestGem : 0;
    trips += (Sum(found, values, 0) + gems) * (24 * 60 / place.Time);
  }
  double stamina = 24.0 * 3600 / ConstantOf(EnumConfig::STAMINA_RECOVER_TIME_UNIT);
  for (auto& quest : QuestFamily::Of(EnumQuestCategory::DAILY_QUEST).GetQuestsOfNode("daily_kurel"))
    quests = std::max(quests, ValueOf(*quest, values) / quest->StaminaCost * stamina);
  EXPECT_GT(bestGem, 0);
  EXPECT_LT(trips, quests);
}

}  // namespace
}  // namespace velden
