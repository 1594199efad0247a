#include "sandbox/rules/orders.h"

#include "api/order/order_calls.h"
#include "api/quest/quest_list.h"
#include "api/shared/page_info.h"
#include "basics/id.h"
#include "engine/objects/random.h"
#include "engine/values/rate.h"
#include "master/battle/blocks.h"
#include "master/quests/orders.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/weighted_draw.h"
#include "sandbox/rule.h"
#include "sandbox/rules/missions.h"
#include "state/quest/stamina_cost.h"
#include "state/roster/unit_stats.h"

namespace velden::sandbox {
namespace {

bool IsOfToday(const Player& player) { return Current(Period::DAY).Contains(player.ordersAt); }
bool IsForAll(const Order& order) { return order.type == Number(EnumOrderType::COMPLETE); }
bool IsFulfilled(const Order& order) { return order.clears >= order.goal; }

// Depends on the day, not on the player's seed, so that looking at the orders doesn't change any drop.
Random LotsOfToday() {
  Random lots;
  lots.Seed(static_cast<std::uint32_t>(Current(Period::DAY).start / Day));
  return lots;
}

template <class Rows>
auto DrawFrom(Random& lots, const Rows& rows) {
  return DrawByWeight(rows, [&](std::uint32_t below) { return (lots.Next() >> 8) % below; });
}

std::int64_t RecommendedPower(const QuestRow& quest) {
  return MasterBattleBlockSet::RecommendedPower(quest.MasterBattleBlockSetId);
}

// Battles that the player can repeat for stamina alone until the end of the day; some close at noon.
Records<QuestRow> OrderableQuests(const Player& player) {
  using enum EnumQuestCategory;
  auto quests = Records<QuestRow>::Empty();
  std::uint64_t endOfDay = Current(Period::DAY).end;
  for (auto category : {STORY_QUEST, EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST})
    for (auto& node : QuestFamily::Of(category).GetNodes())
      for (auto& quest : QuestFamily::Of(category).GetQuestsOfNode(node->Id)) {
        bool isDenied = std::ranges::any_of(MasterOrderDenyQuestList::Instance().Records(), [&](auto& denied) {
          return denied.TargetQuestType == Number(category) && denied.TargetQuestId == quest->Id;
        });
        if (quest->QuestType == EnumQuestType::BATTLE && quest->StaminaCost && !isDenied && !node->HasPlayCount &&
            !IsId(quest->MasterItemQuestTicketId) && player.IsOpen(*quest) && WindowOf(*quest).Contains(endOfDay))
          quests.Add(quest);
      }
  return quests;
}

bool Suits(const Player& player, EnumOrderType type, const QuestRow& quest) {
  if (type == EnumOrderType::EVENT) return quest.Category == EnumQuestCategory::EVENT_QUEST;
  return type == EnumOrderType::HARD || player.HasCleared(quest.Category, quest.Id) == (type == EnumOrderType::JUST);
}

std::int64_t PowerOfBestParty(const Player& player) {
  std::uint32_t best = 0;
  for (auto& party : player.parties)
    best = std::max(best, UnitStats::GetCombatPower(PartyView(player, *party)->TagListArray));
  return best;
}

// For each kind that is drawn, picks the quest whose power is nearest to a share of what the player has proved: that of
// the hardest quest that he has cleared, but no more than his best party has, since the win may have been luck. A quest
// of the last orders is repeated only if nothing else fits.
std::vector<OrderedQuest> DrawQuests(const Player& player) {
  Random lots = LotsOfToday();
  Records<QuestRow> quests = OrderableQuests(player);
  std::int64_t provenPower = 0;
  for (auto& quest : quests)
    if (player.HasCleared(quest->Category, quest->Id)) provenPower = std::max(provenPower, RecommendedPower(*quest));
  provenPower = std::min(provenPower, PowerOfBestParty(player));
  auto difficulty = MasterOrderDifficultyToPowerRate::Instance().Get(player.nextOrderDifficulty);
  provenPower = provenPower * difficulty->PowerRate / 100;

  std::vector<MasterOrderOrderTypeLotRecord> kinds;
  for (auto& kind : MasterOrderOrderTypeLot::Instance().Records())
    if (kind.OrderType != Number(EnumOrderType::COMPLETE)) kinds.push_back(kind);
  std::vector<OrderedQuest> drawn;
  while (!kinds.empty() && drawn.size() < MasterOrderOrderTypeLotNum::Instance().Records()[0]->DrawCount) {
    std::uint32_t type = DrawFrom(lots, kinds).OrderType;
    std::erase_if(kinds, [&](auto& kind) { return kind.OrderType == type; });
    auto shares = MasterOrderPowerRate::Instance().GetList(type);
    std::int64_t power = provenPower * shares[lots.Range(0, shares.Count())]->PowerRate / 100;
    auto distance = [&](auto& quest) {
      return std::pair(static_cast<bool>(FindById(player.orders, &Order::questId, quest->Id)),
                       std::abs(RecommendedPower(*quest) - power));
    };
    Ref<QuestRow> nearest;
    for (auto& quest : quests)
      if (Suits(player, static_cast<EnumOrderType>(type), *quest) && (!nearest || distance(quest) < distance(nearest)))
        nearest = quest;
    if (!nearest) continue;
    drawn.push_back({type, nearest->Category, nearest->Id});
    quests.RemoveAll([&](auto& quest) { return quest->Id == nearest->Id; });  // an order is received by this id
  }
  return drawn;
}

Records<Order> FindOrDrawOrders(Player& player) {
  if (!AreOrdersOpen(player)) return Records<Order>::Empty();
  if (!IsOfToday(player)) PlaceOrders(player, DrawQuests(player));
  return player.orders;
}

Items RewardsOf(const Player& player, const Order& order) {
  Items items;
  auto reward = MasterOrderReward::Instance().Get(order.type, player.orderDifficulty);
  for (auto& band : MasterOrderRewardItem::Instance().GetList(reward->OrderRewardItem))
    if (band.Start <= order.level && order.level <= band.End)
      for (auto& item : MasterOrderRewardItemSet::Instance().GetList(band.OrderRewardItemSet))
        items.push_back(ItemOf(item));
  return items;
}

}  // namespace

const String& MissionThatOpensOrders() {
  return MasterOrderReleaseGameMission::Instance().Records()[0]->BeginnerGameMissionId;
}

bool AreOrdersOpen(const Player& player) {
  return HasReceivedMission(player, EnumGameMissionType::BEGINNER, MissionThatOpensOrders());
}

void PlaceOrders(Player& player, const std::vector<OrderedQuest>& quests) {
  Random lots = LotsOfToday();
  std::uint32_t difficulty = player.orderDifficulty = player.nextOrderDifficulty;
  player.ordersAt = Now();
  player.orders = Records<Order>::Empty();
  for (auto& [type, category, id] : quests) {
    auto rates = MasterOrderRewardRateLotTable::Instance().GetList(
        MasterOrderRewardRate::Instance().Get(type, difficulty)->LotTable);
    Append(player.orders, {.type = type,
                           .category = category,
                           .questId = id,
                           .goal = MasterOrderClearNumLimit::Instance().Get(type, difficulty)->Limit,
                           .rate = DrawFrom(lots, rates).Rate * 100,
                           .level = player.Level()});
  }
  if (quests.empty()) return;
  Append(player.orders, {.type = Number(EnumOrderType::COMPLETE),
                         .goal = static_cast<std::uint32_t>(quests.size()),
                         .level = player.Level()});
}

Items TakeUnclaimedOrders(Player& player) {
  Items unclaimed;
  if (IsOfToday(player)) return unclaimed;
  for (auto& order : player.orders)
    if (IsFulfilled(*order) && !std::exchange(order->isReceived, true))
      std::ranges::copy(RewardsOf(player, *order), std::back_inserter(unclaimed));
  return unclaimed;
}

Ref<Order> OpenOrderOn(const Player& player, const QuestRow& quest) {
  auto order = IsOfToday(player) ? FindById(player.orders, &Order::questId, quest.Id) : nullptr;
  return order && order->category == quest.Category && !IsFulfilled(*order) ? order : nullptr;
}

std::uint32_t StaminaForPlays(const Player& player, const QuestRow& quest, std::uint32_t plays) {
  auto order = OpenOrderOn(player, quest);
  StaminaCost cost{quest.StaminaCost, IsStaminaHalved(quest), order ? order->goal - order->clears : 0};
  std::uint32_t cheap = std::min(plays, cost.orderPlays);
  return cheap * cost.Now() + (plays - cheap) * cost.AfterOrder();
}

std::uint32_t OrderBonus::Bonus() const { return std::max<std::uint32_t>(rate, Rate::Whole) - Rate::Whole; }

OrderBonus AdvanceOrder(Player& player, const QuestRow& quest, std::uint32_t wins) {
  auto order = OpenOrderOn(player, quest);
  if (!order) return {};
  std::uint32_t due = order->goal - order->clears, plays = std::min(wins, due);
  order->clears += plays;
  if (IsFulfilled(*order)) {
    NoteDeed(player, Deed::QUEST_ORDER_CLEAR);
    for (auto& other : player.orders) other->clears += IsForAll(*other);
  }
  return {plays, due, order->rate};
}

Ref<CommonQuestOrderSummary> DrawAndCountOrders(Player& player) {
  auto summary = New<CommonQuestOrderSummary>();
  for (auto& order : FindOrDrawOrders(player)) {
    summary->ReceivableOrderCount += IsFulfilled(*order) && !order->isReceived;
    summary->HasUnfinishedOrders |= !IsFulfilled(*order);
  }
  return summary;
}

VELDEN_RULE(OrderList) {
  for (auto& order : FindOrDrawOrders(player))
    Append(out.OrdersArray, {.OrderType = order->type,
                             .ClearCount = order->clears,
                             .ClearGoal = order->goal,
                             .TargetQuest = order->questId,
                             .TargetQuestCategory = Number(order->category),
                             .IsReceived = order->isReceived,
                             .RandomRewardRate = order->rate,
                             .ProficiencyRate = order->rate,
                             .KurelRate = order->rate,
                             .RewardListArray = ItemViews(RewardsOf(player, *order))});
  out.Difficulty = player.orderDifficulty;
}

VELDEN_RULE(OrderReceive) {
  auto order = FindById(FindOrDrawOrders(player), &Order::questId, in.QuestId);
  Require(order && IsFulfilled(*order), "このオーダーは、まだ達成されていません。");
  Require(!std::exchange(order->isReceived, true), "この報酬は受け取り済みです。");
  Items rewards = RewardsOf(player, *order);
  player.Give(rewards);
  out.RewardListArray = ItemViews(rewards);
}

VELDEN_RULE(OrderDifficulty) {
  Require(in.Difficulty > 0 && in.Difficulty < Number(EnumOrderDifficulty::MAX), "難易度が正しくありません。");
  FindOrDrawOrders(player);  // today's orders keep the old difficulty
  player.nextOrderDifficulty = in.Difficulty;
}

}  // namespace velden::sandbox
