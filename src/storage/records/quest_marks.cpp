#include "storage/records/quest_marks.h"

#include "basics/id.h"
#include "engine/objects/log.h"

namespace velden {

// ---- new quests

static auto IsQuest(const String& masterQuestId, std::uint32_t questCategory) {
  return [=](auto& data) { return data->MasterQuestId == masterQuestId && data->QuestCategory == questCategory; };
}

void SeenNewQuestsFile::MarkAsSeen(const String& masterQuestId, std::uint32_t questCategory) {
  if (!WasSeen(masterQuestId, questCategory)) Add(MakeEntry(masterQuestId, questCategory));
}

bool SeenNewQuestsFile::WasSeen(const String& masterQuestId, std::uint32_t questCategory) const {
  return bool(Find(IsQuest(masterQuestId, questCategory)));
}

bool SeenNewQuestsFile::DeleteEntry(const String& masterQuestId, std::uint32_t questCategory) {
  return Remove(IsQuest(masterQuestId, questCategory));
}

Ref<StoredNewQuest> SeenNewQuestsFile::MakeEntry(const String& masterQuestId, std::uint32_t questCategory) const {
  if (masterQuestId.IsNull()) return nullptr;
  return New<StoredNewQuest>(StoredNewQuest{masterQuestId, questCategory});
}

void SeenNewQuestsFile::ForgetOldQuests(const List<Ref<NewQuest>>& newQuests) {
  LocalData->QuestDataList.RemoveAll([&](auto& data) {
    auto quest = newQuests.Find(IsQuest(data->MasterQuestId, data->QuestCategory));
    return !quest || !(*quest)->IsNew || (*quest)->IsLocked;
  });
  Save();
}

// ---- quests that have not begun

static bool IsComplete(const AwaitedQuestsFile::Entry& data) {
  return data && !data->NodeId.IsNullOrEmpty() && data->QuestCategory && !data->QuestId.IsNullOrEmpty();
}

auto AwaitedQuestsFile::FindStored(const Entry& data) const -> Entry {
  return Find([&](auto& stored) {
    return stored->NodeId == data->NodeId && stored->QuestCategory == data->QuestCategory &&
           stored->QuestId == data->QuestId;
  });
}

bool AwaitedQuestsFile::AddEntry(const Entry& entry) {
  if (!IsComplete(entry) || FindStored(entry)) return false;
  Add(MakeEntry(entry->QuestId, entry->QuestCategory, entry->NodeId));
  return true;
}

bool AwaitedQuestsFile::DeleteEntry(const Entry& entry) {
  Entry stored = IsComplete(entry) ? FindStored(entry) : nullptr;
  if (!stored) return false;
  LocalData->AwaitedQuests.Remove(stored);
  Save();
  return true;
}

auto AwaitedQuestsFile::MakeEntry(const String& questId, std::uint32_t questCategory, const String& nodeId) const
    -> Entry {
  return New<StoredAwaitedQuest>(StoredAwaitedQuest{questId, questCategory, nodeId});
}

void AwaitedQuestsFile::LogEntries() const {
  int index = 0;
  for (auto& data : LocalData->AwaitedQuests) {
    Log::Error(Format("data[{0}]", index++));
    Log::Error(Format("quest id            : {0}", data->QuestId));
    Log::Error(Format("quest category      : {0}", data->QuestCategory));
    Log::Error(Format("quest node id       : {0}", data->NodeId));
    Log::Error(std::string(58, '-'));
  }
}

// ---- viewed nodes

Ref<StoredViewedNode> ViewedNodesFile::MakeEntry(std::uint32_t questCategory, const String& nodeGroupId,
                                                 const String& nodeId) const {
  if (nodeId.IsNullOrEmpty()) return nullptr;
  return New<StoredViewedNode>(StoredViewedNode{nodeId, questCategory, nodeGroupId});
}

bool ViewedNodesFile::WasSeen(std::uint32_t questCategory, const String& nodeGroupId, const String& nodeId) const {
  bool isAlone = !IsId(nodeGroupId);
  return bool(Find([&](auto& data) {
    return data->QuestCategory == questCategory &&
           (isAlone ? data->NodeId == nodeId : data->NodeGroupId == nodeGroupId);
  }));
}

bool ViewedNodesFile::DeleteEntry(std::uint32_t questCategory, const String& nodeId) {
  if (!Remove([&](auto& data) { return data->NodeId == nodeId && data->QuestCategory == questCategory; })) return false;
  Save();
  return true;
}

}  // namespace velden
