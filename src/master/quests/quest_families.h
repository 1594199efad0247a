// One view of the tables of story, event, daily, challenge, commission, arena and disaster quests.
//
//   const QuestFamily& family = QuestFamily::Of(category);
//   if (auto quest = family.GetQuest(questId))
//     for (auto& item : family.FixedRewards(quest->MasterRewardFirstClearId)) ...
#pragma once
#include <array>

#include "basics/id.h"
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "master/enums/quests.h"

namespace velden {

// Columns are named as in the tables. A column that a family lacks keeps the value given here.
struct QuestRow {
  static inline const String None = NoId;
  EnumQuestCategory Category{};
  String Id;
  String MasterQuestNodeId;  // of a story quest: its chapter
  String DisplayName;
  std::uint32_t SortNumber{};
  EnumQuestType QuestType = EnumQuestType::BATTLE;
  EnumQuestDifficulty QuestDifficulty = EnumQuestDifficulty::NORMAL;  // in the arena: the number of the league
  std::uint32_t StaminaCost{};
  String MasterItemQuestTicketId = None;
  std::uint32_t QuestTicketCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  std::uint32_t KurelRewardAmount{};
  String MasterQuestScenarioId = None;
  String MasterBattleBlockSetId;
  String MasterQuestRuleSetId;
  String MasterQuestCommonStartConditionId;
  String MasterQuestCommonLoseConditionId;
  String MasterQuestCommonOpenConditionId;
  String MasterQuestCommonReleaseConditionId = None;
  String MasterRewardFirstClearId = None;
  String MasterRewardRandomGroupId1;
  String MasterRewardRandomGroupId2;
  String MasterAddDropRewardId;
  std::array<String, 5> MasterQuestMissionIds{None, None, None, None, None};  // only the arena has more than three
  String MasterQuestMissionRewardId = None;
  String MasterQuestCommonCollaboId;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  std::uint32_t DownMotionType{};  // EnumBattleMonsterDownMotion
};

// A node, or a chapter of the story.
struct QuestNodeRow {
  String Id;
  String MasterQuestNodeGroupId = QuestRow::None;
  String DisplayName;
  std::uint32_t SortNumber{};
  bool HasPlayCount{};  // always in the arena
  std::uint32_t WeekdayType{};
  std::uint32_t ResetTiming{};
  String TargetBuildupItemId = "";  // the item that adds plays
  std::uint32_t AddOrbEnable{};     // YesOrNo
  String MasterQuestCommonOpenConditionId = QuestRow::None;
  String MasterQuestCommonReleaseConditionId = QuestRow::None;
  std::uint32_t ShopCategoryId{};
  String ShopId = QuestRow::None;
  String GachaId = QuestRow::None;
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
  String NodeCharacterId = QuestRow::None;
  String NodeBackground = QuestRow::None;
  String ResourcePath;
  std::array<String, 5> PopImagePaths;
  std::uint32_t RecordSerialNo{};
};

struct QuestMissionRewardRow {  // ids for FixedRewards
  std::array<String, 3> MasterQuestMissionRewardIds;
  String MasterQuestMissionCompleteRewardId;
};

struct ItemSetRecord;
struct QuestMissionRecord;
struct QuestNodeGroupRecord;
struct QuestRewardAddDropRecord;
struct QuestRewardRandomRecord;

// An id that names nothing (empty, "なし"), or a table that the family lacks, gives null or an empty list. So does an
// id that the table doesn't know; for a single row the table then reports it. The base is the family without tables.
class QuestFamily {
 public:
  static const QuestFamily& Of(EnumQuestCategory category);
  static const QuestFamily& Of(std::uint32_t category) { return Of(static_cast<EnumQuestCategory>(category)); }
  static constexpr bool Exists(EnumQuestCategory category) {
    return category > EnumQuestCategory::NONE && category < EnumQuestCategory::MAX;
  }

  // The quests of the arena and of disasters are in memory only while a scene needs them.
  virtual bool AreQuestsLoaded() const { return false; }
  virtual Tasks QuestLoadTasks() const { return Tasks(); }      // with their nodes
  virtual bool HasQuest(const String&) const { return false; }  // reports nothing
  virtual Ref<QuestRow> GetQuest(const String&) const { return nullptr; }
  virtual List<Ref<QuestRow>> GetQuestsOfNode(const String&) const { return List<Ref<QuestRow>>::Empty(); }
  virtual Ref<QuestNodeRow> GetNode(const String&) const { return nullptr; }
  virtual List<Ref<QuestNodeRow>> GetNodes() const { return List<Ref<QuestNodeRow>>::Empty(); }
  virtual Ref<QuestNodeGroupRecord> GetNodeGroup(const String&) const { return nullptr; }

  virtual Ref<QuestMissionRecord> GetMission(const String&) const { return nullptr; }
  virtual Ref<QuestMissionRewardRow> GetMissionReward(const String&) const { return nullptr; }

  template <class Record>
  using RowList = List<Ref<Record>>;  // in the order of the table
  virtual RowList<ItemSetRecord> FixedRewards(const String&) const { return RowList<ItemSetRecord>::Empty(); }
  virtual List<String> DropTablesOf(const String&) const { return List<String>::Empty(); }  // ids for PossibleDrops
  virtual RowList<QuestRewardRandomRecord> PossibleDrops(const String&) const {
    return RowList<QuestRewardRandomRecord>::Empty();
  }
  virtual RowList<QuestRewardAddDropRecord> EventDrops(const String&) const {
    return RowList<QuestRewardAddDropRecord>::Empty();
  }

 protected:
  ~QuestFamily() = default;
};

}  // namespace velden
