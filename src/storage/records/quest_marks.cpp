#include "storage/records/quest_marks.h"

#include "basics/id.h"
#include "engine/objects/log.h"

namespace velden {

// ---- new quests

static auto IsQuest(const String& masterQuestId, std::uint32_t questCategory) {
  return [=](auto& data) { return data->MasterQuestId == masterQuestId && data->QuestCategory == questCategory; };
}

void LocalQuestDataManager::MarkAsSeen(const String& masterQuestId, std::uint32_t questCategory) {
  if (!WasSeen(masterQuestId, questCategory)) Add(CreateLocalQuestData(masterQuestId, questCategory));
}

bool LocalQuestDataManager::WasSeen(const String& masterQuestId, std::uint32_t questCategory) const {
  return bool(Find(IsQuest(masterQuestId, questCategory)));
}

bool LocalQuestDataManager::DeleteLocalNewQuestData(const String& masterQuestId, std::uint32_t questCategory) {
  return Remove(IsQuest(masterQuestId, questCategory));
}

Ref<LocalQuestData_QuestData> LocalQuestDataManager::CreateLocalQuestData(const String& masterQuestId,
                                                                          std::uint32_t questCategory) const {
  if (masterQuestId.IsNull()) return nullptr;
  return New<LocalQuestData_QuestData>(LocalQuestData_QuestData{masterQuestId, questCategory});
}

void LocalQuestDataManager::ForgetOldQuests(const List<Ref<BecomeNewQuest>>& becomeNewQuestList) {
  LocalData->QuestDataList.RemoveAll([&](auto& data) {
    auto quest = becomeNewQuestList.Find(IsQuest(data->MasterQuestId, data->QuestCategory));
    return !quest || !(*quest)->IsNew || (*quest)->IsLock;
  });
  Save();
}

// ---- quests that have not begun

static bool IsComplete(const LocalNotStartQuestManager::Entry& data) {
  return data && !data->NodeId.IsNullOrEmpty() && data->QuestCategory && !data->QuestId.IsNullOrEmpty();
}

auto LocalNotStartQuestManager::FindStored(const Entry& data) const -> Entry {
  return Find([&](auto& stored) {
    return stored->NodeId == data->NodeId && stored->QuestCategory == data->QuestCategory &&
           stored->QuestId == data->QuestId;
  });
}

bool LocalNotStartQuestManager::AddData(const Entry& addData) {
  if (!IsComplete(addData) || FindStored(addData)) return false;
  Add(CreateElementData(addData->QuestId, addData->QuestCategory, addData->NodeId));
  return true;
}

bool LocalNotStartQuestManager::DeleteData(const Entry& deleteData) {
  Entry stored = IsComplete(deleteData) ? FindStored(deleteData) : nullptr;
  if (!stored) return false;
  LocalData->NotStartQuestDataList.Remove(stored);
  Save();
  return true;
}

auto LocalNotStartQuestManager::CreateElementData(const String& questId, std::uint32_t questCategory,
                                                  const String& nodeId) const -> Entry {
  return New<LocalNotStartQuestData_NotStartQuestData>(
      LocalNotStartQuestData_NotStartQuestData{questId, questCategory, nodeId});
}

void LocalNotStartQuestManager::Show() const {
  int index = 0;
  for (auto& data : LocalData->NotStartQuestDataList) {
    Log::Error(Format("data[{0}]", index++));
    Log::Error(Format("quest id            : {0}", data->QuestId));
    Log::Error(Format("quest category      : {0}", data->QuestCategory));
    Log::Error(Format("quest node id       : {0}", data->NodeId));
    Log::Error(std::string(58, '-'));
  }
}

// ---- viewed nodes

Ref<LocalViewedNodeData_ViewedNodeData> LocalViewedNodeDataManager::CreateLocalViewedNodeData(
    std::uint32_t questCategory, const String& nodeGroupId, const String& nodeId) const {
  if (nodeId.IsNullOrEmpty()) return nullptr;
  return New<LocalViewedNodeData_ViewedNodeData>(
      LocalViewedNodeData_ViewedNodeData{nodeId, questCategory, nodeGroupId});
}

bool LocalViewedNodeDataManager::WasSeen(std::uint32_t questCategory, const String& nodeGroupId,
                                         const String& nodeId) const {
  bool isAlone = !IsId(nodeGroupId);
  return bool(Find([&](auto& data) {
    return data->QuestCategory == questCategory &&
           (isAlone ? data->NodeId == nodeId : data->NodeGroupId == nodeGroupId);
  }));
}

bool LocalViewedNodeDataManager::DeleteLocalViewedNodeData(std::uint32_t questCategory, const String& nodeId) {
  if (!Remove([&](auto& data) { return data->NodeId == nodeId && data->QuestCategory == questCategory; })) return false;
  Save();
  return true;
}

}  // namespace velden
