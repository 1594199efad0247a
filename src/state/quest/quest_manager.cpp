#include "state/quest/quest_manager.h"

#include "api/quest/battle_start.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "basics/scene_names.h"
#include "master/enums/quests.h"
#include "master/quests/quest_families.h"
#include "master/system/tutorial.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"

namespace velden {

// The scenes from the choice of a quest to its result and back. In any other, the quest is forgotten.
constexpr const char* ScenesOfQuests[] = {SceneName::QuestStorySelect, SceneName::DodevoDidivaDisaster,
                                          SceneName::BattleArena,      SceneName::Loading,
                                          SceneName::ScenarioQuest,    SceneName::Battle,
                                          SceneName::QuestResult,      SceneName::BattleArenaResult,
                                          SceneName::RaidBattleResult, SceneName::RaidResult};

QuestManager::QuestManager() : QuestMissionInfo(New<CommonQuestMissionInfo>()) {}

Ptr<QuestManager> QuestManager::Current() {
  return KeptObjects::Exists() ? KeptObjects::Instance()->Get<QuestManager>() : nullptr;
}

Ptr<QuestManager> QuestManager::Create() {
  auto* quest = World::Current().Create<QuestManager>("QuestManager");
  List<String> scenes({std::begin(ScenesOfQuests), std::end(ScenesOfQuests)});
  KeptObjects::Instance()->KeepIn(quest->gameObject(), scenes);
  return quest;
}

Ptr<QuestManager> QuestManager::CurrentOrNew() {
  Ptr<QuestManager> quest = Current();
  return quest ? quest : Create();
}

String QuestManager::CurrentCollaboId() {
  Ptr<QuestManager> quest = Current();
  return quest && IsId(quest->CollaboId) ? quest->CollaboId : "";
}

void QuestManager::Choose(const QuestPlace& place) {
  QuestCategory = place.category;
  QuestListTabType = place.tab;
  QuestNodeId = place.nodeId;
  QuestId = place.questId;
}

std::optional<QuestPlace> QuestManager::ReturnPlace() const {
  if (QuestId.IsNullOrEmpty()) return {};
  return QuestPlace{.category = QuestCategory, .tab = QuestListTabType, .nodeId = QuestNodeId, .questId = QuestId};
}

auto QuestManager::GetBattleCategory() const -> BATTLE_CATEGORY {
  return QuestFamily::Exists(QuestCategory) ? static_cast<BATTLE_CATEGORY>(QuestCategory) : _battleCategory;
}

bool QuestManager::IsRaidBattle() const {
  BATTLE_CATEGORY category = GetBattleCategory();
  return category == BATTLE_CATEGORY::RAID_BATTLE || category == BATTLE_CATEGORY::SOLO_RAID_BATTLE;
}

void QuestManager::ForgetGains() {
  BlockList.Clear();
  QuestMissionInfo = New<CommonQuestMissionInfo>();
  IsPriceTaken = false;
  static_cast<QuestGains&>(*this) = {};
}

bool QuestManager::CanPlayAgain() const {
  bool mayBeScenario = QuestCategory != EnumQuestCategory::BATTLE_ARENA_QUEST;
  auto quest = mayBeScenario ? QuestFamily::Of(QuestCategory).GetQuest(QuestId) : nullptr;
  if (quest && quest->QuestType == EnumQuestType::SCENARIO) return false;
  return bool(QuestLookups::FindQuest(QuestListTabType, QuestCategory, QuestNodeId, QuestId));
}

bool QuestManager::IsLastOfItsChapter(const QuestRow& storyQuest) {
  return QuestFamily::Of(EnumQuestCategory::STORY_QUEST)
      .GetQuestsOfNode(storyQuest.MasterQuestNodeId)
      .All([&](auto& other) {
        return other->QuestDifficulty != storyQuest.QuestDifficulty || other->SortNumber <= storyQuest.SortNumber;
      });
}

bool QuestManager::AllowsAutoLap(const String& questId) {
  if (IsInTutorial()) return false;
  auto memoryStone = static_cast<std::uint32_t>(EnumTutorialForcedOperation::MEMORY_STONE);
  bool teachesMemoryStone =
      questId == "第1章_バトルクエスト_3_N" && !VeldenManager::state->completedOperations.Contains(memoryStone);
  Ptr<QuestManager> current = Current();
  return !teachesMemoryStone && !(current && current->IsRaidBattle());
}

String QuestManager::ItemThatAddsPlays(const Ref<QuestNodeInfo>& info) {
  auto node = info ? QuestFamily::Of(info->QuestCategory).GetNode(info->NodeInfo->Id) : nullptr;
  return node ? node->TargetBuildupItemId : "";
}

bool QuestManager::AreAllQuestsComplete(const Ref<QuestListEntry>& entry) {
  return entry && entry->HasOpenNode() &&
         entry->NodeList.All([](const Ref<QuestNodeInfo>& node) { return AreAllQuestsComplete(node); });
}

bool QuestManager::AreAllQuestsComplete(const Ref<QuestNodeInfo>& nodeInfo) {
  if (!nodeInfo || !nodeInfo->IsOpenNode() || !nodeInfo->AreAllQuestsCleared()) return false;
  return nodeInfo->CommonQuestInfos.All([&](auto& quest) {
    if (!quest->IsClear) return false;
    if (nodeInfo->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) return true;
    auto row = QuestFamily::Of(nodeInfo->QuestCategory).GetQuest(quest->MasterQuestId);
    return !row || !IsId(row->MasterQuestMissionIds[0]) || quest->IsEveryMissionClear();
  });
}

String QuestManager::DifficultyText(EnumQuestDifficulty difficulty) {
  return difficulty == EnumQuestDifficulty::NONE ? "" : DisplayText(difficulty);
}

}  // namespace velden
