// What a play of the current quest costs.
#include "api/tower/raid.h"
#include "basics/define.h"
#include "basics/id.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/quest_families.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"
#include "state/quest/stamina_cost.h"
#include "state/quest_lookups.h"
#include "state/stamina.h"

namespace velden {
namespace {

// The servers' lists say in which tab a commission is. After a restart they may not have come yet.
EnumQuestListTabType ListOf(EnumQuestCategory category, const String& nodeId) {
  auto tab = QuestLookups::TabOfNode(category, nodeId);
  return tab == EnumQuestListTabType::NONE ? TabOf(category) : tab;
}

}  // namespace

Ref<QuestNodeInfo> QuestManager::CurrentNode() const {
  return QuestLookups::FindListedNode(QuestListTabType, QuestCategory, QuestNodeId, /*onlyOpen=*/false);
}

bool QuestManager::IsFreePlay() const {
  if (QuestCategory != EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return false;
  auto quest = MasterQuestDragonHeavenDisasterQuest::Instance().Get(QuestId);
  if (quest && quest->IsFreePlay) return true;
  auto node = CurrentNode();
  return node && node->IsAnnounced();
}

bool QuestManager::TakesPlay() const {
  if (QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) return true;
  const QuestFamily& family = QuestFamily::Of(QuestCategory);
  auto quest = family.HasQuest(QuestId) ? family.GetQuest(QuestId) : nullptr;
  auto node = quest ? family.GetNode(quest->MasterQuestNodeId) : nullptr;
  return node && node->HasPlayCount && !IsFreePlay();
}

void QuestManager::LocateQuest() {
  auto quest = QuestFamily::Of(QuestCategory).GetQuest(QuestId);
  if (!quest) return;
  QuestListTabType = ListOf(QuestCategory, quest->MasterQuestNodeId);
  QuestNodeId = quest->MasterQuestNodeId;
}

Ref<CurrentQuestCost> QuestManager::GetCurrentQuestCost() const {
  auto cost = New<CurrentQuestCost>();
  auto quest = QuestFamily::Of(QuestCategory).GetQuest(QuestId);
  if (!quest) return cost;
  cost->QuestTabType = ListOf(QuestCategory, quest->MasterQuestNodeId);

  auto node = QuestLookups::FindListedNode(cost->QuestTabType, QuestCategory, quest->MasterQuestNodeId,
                                           /*onlyOpen=*/false);
  if (QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    cost->TicketCost = Common::Define::ArenaTicketsPerBattle;
    cost->ArenaTicketNow = node ? node->NodeInfo->PlaysLeft : 0;
  } else if (IsId(quest->MasterItemQuestTicketId)) {
    cost->TicketId = quest->MasterItemQuestTicketId;
    cost->TicketCost = quest->QuestTicketCost;
  }

  StaminaCost stamina = StaminaCostOf(*quest);
  cost->OrderPlaysLeft = stamina.orderPlays;
  cost->QuestStaminaCost = stamina.Now();
  cost->QuestStaminaCostAfterOrder = stamina.AfterOrder();
  return cost;
}

std::uint32_t QuestManager::ReducedStamina(std::uint32_t cost, float rate) {
  if (cost < 2 || rate <= 1) return cost;
  return std::max(1u, static_cast<std::uint32_t>(static_cast<float>(cost) / rate));
}

String QuestManager::NameOfPrice() const {
  if (QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) return "闘技大会挑戦回数";
  auto spent = List<String>::Empty();
  if (IsRaidBattle()) {
    if (GetBattleCategory() == BATTLE_CATEGORY::RAID_BATTLE) spent.Add("スタミナ");
    if (!RaidBattleInfo->ActiveBlessListArray.IsNullOrEmpty()) spent.Add("守護竜特効");
    return String::Join("と", spent.ToArray());
  }
  const QuestFamily& family = QuestFamily::Of(QuestCategory);
  if (!family.HasQuest(QuestId)) return "スタミナ";  // the tables no longer have it
  auto quest = family.GetQuest(QuestId);
  auto ticket = MasterItemQuestTicket::Instance().Find(quest->MasterItemQuestTicketId);
  if (quest->StaminaCost) spent.Add("スタミナ");
  if (quest->QuestTicketCost) spent.Add(ticket ? ticket->DisplayName : "チケット");
  if (TakesPlay()) spent.Add("受注可能回数");
  return String::Join("と", spent.ToArray());
}

bool QuestManager::HasOpenOrder(const String& questId, std::uint32_t category) {
  return !QuestOrder::HasNoOpenOrder(questId, category);
}

std::uint32_t QuestManager::OrderedPlaysLeft(const String& questId, std::uint32_t category) {
  auto order = QuestOrder::FindOrder(questId, category);
  return order ? order->Clears().Remaining() : 0;
}

std::uint32_t CurrentQuestCost::QuestStaminaNow() const { return QuestStamina::Now().amount; }

std::uint32_t CurrentQuestCost::TicketNow() const {
  return IsId(TicketId) ? Holdings::GetItemAmount(EnumItemType::QUEST_TICKET, TicketId) : 0;
}

}  // namespace velden
