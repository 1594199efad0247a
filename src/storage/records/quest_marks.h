// What the player has already seen in the quest lists, so that it isn't marked as new again.
#pragma once
#include "storage/records/local_list.h"

namespace velden {

// New quests whose mark has been seen.
struct LocalQuestData_QuestData {
  String MasterQuestId;
  std::uint32_t QuestCategory{};  // an EnumQuestCategory, here and below
};
struct LocalQuestData {
  using QuestData = LocalQuestData_QuestData;
  Reserved _key0, _key1;
  List<Ref<QuestData>> QuestDataList;
};
struct SeenNewQuestsFile_NewQuest {
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  bool IsNew{};
  bool IsLock{};
};
// Formerly LocalQuestDataManager.
class SeenNewQuestsFile
    : public LocalListFile<LocalQuestData, LocalQuestData_QuestData, &LocalQuestData::QuestDataList> {
 public:
  using NewQuest = SeenNewQuestsFile_NewQuest;
  explicit SeenNewQuestsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("newQuest.dat", saveName, savePath) {}

  void MarkAsSeen(const String& masterQuestId, std::uint32_t questCategory);
  bool WasSeen(const String& masterQuestId, std::uint32_t questCategory) const;
  bool DeleteEntry(const String& masterQuestId, std::uint32_t questCategory);  // the next save writes it
  Ref<LocalQuestData_QuestData> MakeEntry(const String& masterQuestId, std::uint32_t questCategory) const;
  void SaveLocalNewQuestDatasAll(const Ref<LocalQuestData>& saveData) const { Save(saveData); }
  // Forgets, and saves, what the server no longer lists as new and open.
  void ForgetOldQuests(const List<Ref<NewQuest>>& newQuests);
};

// Quests that a list showed before their time, so that it can tell when they have begun.
struct LocalNotStartQuestData_NotStartQuestData {
  String QuestId;
  std::uint32_t QuestCategory{};
  String NodeId;
};
struct LocalNotStartQuestData {
  using NotStartQuestData = LocalNotStartQuestData_NotStartQuestData;
  Reserved _key0, _key1, _key2;
  List<Ref<NotStartQuestData>> NotStartQuestDataList;
};
// Formerly LocalNotStartQuestManager.
class AwaitedQuestsFile : public LocalListFile<LocalNotStartQuestData, LocalNotStartQuestData_NotStartQuestData,
                                               &LocalNotStartQuestData::NotStartQuestDataList> {
 public:
  using Entry = Ref<LocalNotStartQuestData_NotStartQuestData>;
  static constexpr auto DefaultFileName = "notStartQuestData.dat";
  explicit AwaitedQuestsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile(DefaultFileName, saveName, savePath) {}

  // Formerly IsExistLoadlData.
  Entry FindStored(const Entry& data) const;  // the stored one; null: none
  bool AddEntry(const Entry& entry);          // false: it is incomplete, or already there
  bool DeleteEntry(const Entry& entry);
  Entry MakeEntry(const String& questId, std::uint32_t questCategory, const String& nodeId) const;
  void LogEntries() const;  // to the log
};

// Nodes that the player has opened. Of a group, one stands for all.
struct LocalViewedNodeData_ViewedNodeData {
  String NodeId;
  std::uint32_t QuestCategory{};
  String NodeGroupId;
};
struct LocalViewedNodeData {
  using ViewedNodeData = LocalViewedNodeData_ViewedNodeData;
  Reserved _key0, _key1, _key2;
  List<Ref<ViewedNodeData>> ViewedNodeDataList;
};
// Formerly LocalViewedNodeDataManager.
class ViewedNodesFile : public LocalListFile<LocalViewedNodeData, LocalViewedNodeData_ViewedNodeData,
                                             &LocalViewedNodeData::ViewedNodeDataList> {
 public:
  explicit ViewedNodesFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("viewedNodeData.dat", saveName, savePath) {}

  void SaveLocalViewedNodeData(const Ref<LocalViewedNodeData>& saveData) const { Save(saveData); }
  Ref<LocalViewedNodeData_ViewedNodeData> MakeEntry(std::uint32_t questCategory, const String& nodeGroupId,
                                                    const String& nodeId) const;
  bool WasSeen(std::uint32_t questCategory, const String& nodeGroupId, const String& nodeId) const;
  bool DeleteEntry(std::uint32_t questCategory, const String& nodeId);
};

}  // namespace velden
