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
struct LocalQuestDataManager_BecomeNewQuest {
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  bool IsNew{};
  bool IsLock{};
};
class LocalQuestDataManager
    : public LocalListManager<LocalQuestData, LocalQuestData_QuestData, &LocalQuestData::QuestDataList> {
 public:
  using BecomeNewQuest = LocalQuestDataManager_BecomeNewQuest;
  explicit LocalQuestDataManager(const String& saveName = "", const String& savePath = "")
      : LocalListManager("newQuest.dat", saveName, savePath) {}

  void MarkAsSeen(const String& masterQuestId, std::uint32_t questCategory);
  bool WasSeen(const String& masterQuestId, std::uint32_t questCategory) const;
  bool DeleteLocalNewQuestData(const String& masterQuestId, std::uint32_t questCategory);  // the next save writes it
  Ref<LocalQuestData_QuestData> CreateLocalQuestData(const String& masterQuestId, std::uint32_t questCategory) const;
  void SaveLocalNewQuestDatasAll(const Ref<LocalQuestData>& saveData) const { Save(saveData); }
  // Forgets, and saves, what the server no longer lists as new and open.
  void ForgetOldQuests(const List<Ref<BecomeNewQuest>>& becomeNewQuestList);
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
class LocalNotStartQuestManager
    : public LocalListManager<LocalNotStartQuestData, LocalNotStartQuestData_NotStartQuestData,
                              &LocalNotStartQuestData::NotStartQuestDataList> {
 public:
  using Entry = Ref<LocalNotStartQuestData_NotStartQuestData>;
  static constexpr auto DEFAULT_FILE_NAME = "notStartQuestData.dat";
  explicit LocalNotStartQuestManager(const String& saveName = "", const String& savePath = "")
      : LocalListManager(DEFAULT_FILE_NAME, saveName, savePath) {}

  // Formerly IsExistLoadlData.
  Entry FindStored(const Entry& data) const;  // the stored one; null: none
  bool AddData(const Entry& addData);         // false: it is incomplete, or already there
  bool DeleteData(const Entry& deleteData);
  Entry CreateElementData(const String& questId, std::uint32_t questCategory, const String& nodeId) const;
  void Show() const;  // to the log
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
class LocalViewedNodeDataManager : public LocalListManager<LocalViewedNodeData, LocalViewedNodeData_ViewedNodeData,
                                                           &LocalViewedNodeData::ViewedNodeDataList> {
 public:
  explicit LocalViewedNodeDataManager(const String& saveName = "", const String& savePath = "")
      : LocalListManager("viewedNodeData.dat", saveName, savePath) {}

  void SaveLocalViewedNodeData(const Ref<LocalViewedNodeData>& saveData) const { Save(saveData); }
  Ref<LocalViewedNodeData_ViewedNodeData> CreateLocalViewedNodeData(std::uint32_t questCategory,
                                                                    const String& nodeGroupId,
                                                                    const String& nodeId) const;
  bool WasSeen(std::uint32_t questCategory, const String& nodeGroupId, const String& nodeId) const;
  bool DeleteLocalViewedNodeData(std::uint32_t questCategory, const String& nodeId);
};

}  // namespace velden
