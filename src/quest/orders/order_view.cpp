#include "quest/orders/order_view.h"

#include <algorithm>

#include "basics/game_day.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "engine/values/rate.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/quest_lookups.h"

namespace velden {
namespace {

QuestOrder::EnumOrderQuestCategory OrderCategoryOf(EnumQuestCategory category) {
  using enum QuestOrder::EnumOrderQuestCategory;
  if (category == EnumQuestCategory::STORY_QUEST) return MAIN;
  if (category == EnumQuestCategory::EVENT_QUEST) return EVENT;
  return category == EnumQuestCategory::CHALLENGE_QUEST ? EXTRA : NONE;
}

}  // namespace

void SortOrders(const List<Ref<QuestOrder>>& orders) {
  std::ranges::stable_sort(orders.data(), orders.dataEnd(), {}, [](const Ref<QuestOrder>& order) {
    bool isInProgress = !order->isReceived && !order->IsClear();
    return std::tuple(order->isReceived, order->IsCompleteOrder(), isInProgress);
  });
}

Ref<QuestOrder::QuestInfo> QuestOfOrder(const QuestOrder& order) {
  if (!IsId(order.questId)) return nullptr;
  auto category = static_cast<EnumQuestCategory>(order.questCategory);
  auto info = New<QuestOrder::QuestInfo>(
      QuestOrder::QuestInfo{.questCategory = OrderCategoryOf(category), .conditionId = QuestRow::None});
  const QuestFamily& family = QuestFamily::Of(category);
  if (category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST || !family.HasQuest(order.questId)) return info;

  auto quest = family.GetQuest(order.questId);
  info->chapterId = quest->MasterQuestNodeId;
  info->difficulty = static_cast<std::uint32_t>(quest->QuestDifficulty);
  info->displayQuestName = quest->DisplayName;
  info->questType =
      category == EnumQuestCategory::BATTLE_ARENA_QUEST ? 0 : static_cast<std::uint32_t>(quest->QuestType);
  info->staminaCost = quest->StaminaCost;
  info->recommendedCombatPower = MasterBattleBlockSet::RecommendedPower(quest->MasterBattleBlockSetId);
  if (auto node = family.GetNode(quest->MasterQuestNodeId)) {
    info->nodeId = node->Id;
    info->displayNodeName = node->DisplayName;
    info->commonQuestInfo =
        QuestLookups::FindQuest(QuestLookups::TabOfNode(category, node->Id), category, node->Id, quest->Id);
  }
  return info;
}

String OrderDifficultyText(const QuestOrder& order, const QuestOrder::QuestInfo& quest) {
  return DifficultyTextOf({.Category = static_cast<EnumQuestCategory>(order.questCategory),
                           .QuestDifficulty = static_cast<EnumQuestDifficulty>(quest.difficulty)});
}

String OrderRateText(std::uint32_t rate) { return Rate{rate}.Text() + "倍"; }

String OrderUpdateTimeText(DateTime now) {
  std::uint64_t seconds = Utility::ToUnixTime(now);
  std::uint64_t secondsLeft = (GameDay::Of(seconds).NextDawn() - seconds) % SecondsOfADay;
  return Format("更新まで {0:D2}:{1:D2}:{2:D2}", secondsLeft / 3600, secondsLeft / 60 % 60, secondsLeft % 60);
}

}  // namespace velden
