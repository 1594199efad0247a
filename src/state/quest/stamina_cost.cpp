#include "state/quest/stamina_cost.h"

#include "api/quest/quest_list.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_manager.h"
#include "state/quest_lookups.h"

namespace velden {
namespace {

// Looks in every tab. A commission has none of its own, and no campaign covers it.
Ref<QuestNodeInfo> ListedNodeOf(const QuestRow& quest) {
  if (quest.Category == EnumQuestCategory::COMMISSION_QUEST) return nullptr;
  using enum EnumQuestListTabType;
  for (auto tab : {STORY, EVENT, DAILY, CHALLENGE, DRAGON_HEAVEN_DISASTER})
    if (auto node = QuestLookups::FindListedNode(tab, quest.Category, quest.MasterQuestNodeId, /*onlyOpen=*/false))
      return node;
  return nullptr;
}

}  // namespace

std::uint32_t StaminaCost::Now() const { return QuestManager::ReducedStamina(AfterOrder(), orderPlays ? 2 : 1); }
std::uint32_t StaminaCost::AfterOrder() const { return QuestManager::ReducedStamina(full, isCampaign ? 2 : 1); }

String StaminaCost::ReductionText() const {
  if (!IsReduced()) return "";
  return isCampaign && orderPlays ? "スタミナ1/4！" : "スタミナ半減中！";
}

StaminaCost StaminaCostOf(const QuestRow& quest) {
  return {.full = quest.StaminaCost,
          .isCampaign = QuestLookups::HasStaminaCampaign(ListedNodeOf(quest), quest.Id),
          .orderPlays = QuestManager::OrderedPlaysLeft(quest.Id, static_cast<std::uint32_t>(quest.Category))};
}

}  // namespace velden
