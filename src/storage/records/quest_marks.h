// What the player has already seen in the quest lists, so that it isn't marked as new again.
#pragma once
#include "storage/records/local_list.h"

namespace velden {

// New quests whose mark has been seen.
struct StoredNewQuest {
  String MasterQuestId;
  std::uint32_t QuestCategory{};  // an EnumQuestCategory, here and below
};
struct StoredNewQuests {
  using QuestData = StoredNewQuest;
  Reserved _key0, _key1;
  List<Ref<QuestData>> QuestDataList;
};
struct SeenNewQuestsFile_NewQuest {
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  bool IsNew{};
  bool IsLocked{};
};
class SeenNewQuestsFile : public LocalListFile<StoredNewQuests, StoredNewQuest, &StoredNewQuests::QuestDataList> {
 public:
  using NewQuest = SeenNewQuestsFile_NewQuest;
  explicit SeenNewQuestsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("newQuest.dat", saveName, savePath) {}

  void MarkAsSeen(const String& masterQuestId, std::uint32_t questCategory);
  bool WasSeen(const String& masterQuestId, std::uint32_t questCategory) const;
  bool DeleteEntry(const String& masterQuestId, std::uint32_t questCategory);  // the next save writes it
  Ref<StoredNewQuest> MakeEntry(const String& masterQuestId, std::uint32_t questCategory) const;
  void SaveLocalNewQuestDatasAll(const Ref<StoredNewQuests>& saveData) const { Save(saveData); }
  // Forgets what the server no longer lists as new and open, and saves.
  void ForgetOldQuests(const List<Ref<NewQuest>>& newQuests);
};

// Quests that a list showed before their time, so that it can tell when they have begun.
struct StoredAwaitedQuest {
  String QuestId;
  std::uint32_t QuestCategory{};
  String NodeId;
};
struct StoredAwaitedQuests {
  using NotStartQuestData = StoredAwaitedQuest;
  Reserved _key0, _key1, _key2;
  List<Ref<NotStartQuestData>> AwaitedQuests;
};
class AwaitedQuestsFile
    : public LocalListFile<StoredAwaitedQuests, StoredAwaitedQuest, &StoredAwaitedQuests::AwaitedQuests> {
 public:
  using Entry = Ref<StoredAwaitedQuest>;
  static constexpr auto DefaultFileName = "notStartQuestData.dat";
  explicit AwaitedQuestsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile(DefaultFileName, saveName, savePath) {}

  Entry FindStored(const Entry& data) const;  // the stored one; null: none
  bool AddEntry(const Entry& entry);          // false: it is incomplete, or already there
  bool DeleteEntry(const Entry& entry);
  Entry MakeEntry(const String& questId, std::uint32_t questCategory, const String& nodeId) const;
  void LogEntries() const;
};

// Nodes that the player has opened. One node of a group stands for all.
struct StoredViewedNode {
  String NodeId;
  std::uint32_t QuestCategory{};
  String NodeGroupId;
};
struct StoredViewedNodes {
  using ViewedNodeData = StoredViewedNode;
  Reserved _key0, _key1, _key2;
  List<Ref<ViewedNodeData>> Nodes;
};
class ViewedNodesFile : public LocalListFile<StoredViewedNodes, StoredViewedNode, &StoredViewedNodes::Nodes> {
 public:
  explicit ViewedNodesFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("viewedNodeData.dat", saveName, savePath) {}

  void SaveLocalViewedNodeData(const Ref<StoredViewedNodes>& saveData) const { Save(saveData); }
  Ref<StoredViewedNode> MakeEntry(std::uint32_t questCategory, const String& nodeGroupId, const String& nodeId) const;
  bool WasSeen(std::uint32_t questCategory, const String& nodeGroupId, const String& nodeId) const;
  bool DeleteEntry(std::uint32_t questCategory, const String& nodeId);
};

}  // namespace velden
