// What the families of quests have in common. Story, event, daily, challenge, commission and disaster quests each have
// tables of their own for missions and rewards, with the same rows.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleBackground;
struct MasterBattleBlockSet;
struct MasterEventSpecialEffectAddDrop;
struct MasterGacha;
struct MasterGameMissionLimitedTerm;
struct MasterItemBuildupAdd;
struct MasterItemQuestTicket;
struct MasterQuestCommonCollabo;
struct MasterQuestCommonLoseCondition;
struct MasterQuestCommonOpenCondition;
struct MasterQuestCommonReleaseCondition;
struct MasterQuestCommonStartCondition;
struct MasterQuestCommonStartEndTime;
struct MasterQuestRuleSet;
struct MasterQuestScenario;

inline constexpr AssetUse QuestPicture{"Assets/BundlizeTarget/{0}", "ResourcePath"};
inline constexpr AssetUse QuestBanner{"Assets/BundlizeTarget/UI/QuestEventBanner/{0}", "ResourcePath"};
inline constexpr AssetUse LargeQuestBanner{"Assets/BundlizeTarget/UI/QuestEventBannerLarge/{0}", "ResourcePath"};

struct QuestMissionRecord {
  String Id;
  String DisplayName;
  std::uint32_t MissionType{};  // EnumQuestMissionType, which says what the next two mean
  String MissionContentSelect;
  std::uint32_t MissionContentValue{};
};

template <class RewardFix>
struct QuestMissionRewardRecord {
  String Id;
  String MasterQuestMissionRewardId1;
  String MasterQuestMissionRewardId2;
  String MasterQuestMissionRewardId3;
  String MasterQuestMissionCompleteRewardId;  // for all three
  RewardFix& MasterQuestMissionRewardId1Table() const { return TableOf<RewardFix>(); }
  RewardFix& MasterQuestMissionRewardId2Table() const { return TableOf<RewardFix>(); }
  RewardFix& MasterQuestMissionRewardId3Table() const { return TableOf<RewardFix>(); }
  RewardFix& MasterQuestMissionCompleteRewardIdTable() const { return TableOf<RewardFix>(); }
};

struct QuestRewardFixRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};

struct QuestRewardRandomRecord {  // one possible item of a drop
  String Id;
  std::uint32_t Idx{};
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t HighlightFlag{};
};

template <class RewardRandom>
struct QuestRewardRandomGroupRecord {
  String Id;
  std::uint32_t Idx{};
  String MasterRewardRandomId;
  RewardRandom& MasterRewardRandomIdTable() const { return TableOf<RewardRandom>(); }
};

struct QuestRewardAddDropRecord {  // a drop that an event's effect adds
  String Id;
  String AddDropEffectId;
  std::uint32_t OrderNum{};
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  MasterEventSpecialEffectAddDrop& AddDropEffectIdTable() const { return TableOf<MasterEventSpecialEffectAddDrop>(); }
};

struct QuestNodeGroupRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t QuestNodeGroupType{};  // EnumQuestNodeGroupCategory
  String MasterQuestCommonReleaseConditionId;
  String ResourcePath;
  String DestinationMissionLimitedTermId;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterGameMissionLimitedTerm& DestinationMissionLimitedTermIdTable() const {
    return TableOf<MasterGameMissionLimitedTerm>();
  }
};

#define VELDEN_QUEST_NODE_RELATIONS()                                                                \
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {                    \
    return TableOf<MasterQuestCommonOpenCondition>();                                                \
  }                                                                                                  \
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {              \
    return TableOf<MasterQuestCommonReleaseCondition>();                                             \
  }                                                                                                  \
  MasterItemBuildupAdd& TargetBuildupItemIdTable() const { return TableOf<MasterItemBuildupAdd>(); } \
  MasterGacha& GachaIdTable() const { return TableOf<MasterGacha>(); }                               \
  MasterBattleBackground& NodeBackgroundTable() const { return TableOf<MasterBattleBackground>(); }

// Of event and challenge quests.
template <class NodeGroup>
struct QuestNodeRecord {
  String MasterQuestNodeGroupId;
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t IsPlayCount{};
  std::uint32_t WeekdayType{};
  String MasterQuestCommonOpenConditionId;
  String MasterQuestCommonReleaseConditionId;
  String TargetBuildupItemId;
  std::uint32_t AddOrbEnable{};  // EnumBooleanList
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
  String NodeCharacterId;
  String NodeBackground;
  String ResourcePath;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  NodeGroup& MasterQuestNodeGroupIdTable() const { return TableOf<NodeGroup>(); }
  VELDEN_QUEST_NODE_RELATIONS()
};

}  // namespace velden

// The tables of a family that have the rows above.
#define VELDEN_QUEST_FAMILY(Family)                                                                                    \
  using MasterQuest##Family##MissionRecord = QuestMissionRecord;                                                       \
  struct MasterQuest##Family##Mission : Table<MasterQuest##Family##Mission, &QuestMissionRecord::Id> {};               \
  using MasterQuest##Family##RewardFixRecord = QuestRewardFixRecord;                                                   \
  struct MasterQuest##Family##RewardFix                                                                                \
      : Table<MasterQuest##Family##RewardFix, &QuestRewardFixRecord::Id, &QuestRewardFixRecord::Idx> {};               \
  using MasterQuest##Family##MissionRewardRecord = QuestMissionRewardRecord<MasterQuest##Family##RewardFix>;           \
  struct MasterQuest##Family##MissionReward                                                                            \
      : Table<MasterQuest##Family##MissionReward, &MasterQuest##Family##MissionRewardRecord::Id> {};                   \
  using MasterQuest##Family##RewardRandomRecord = QuestRewardRandomRecord;                                             \
  struct MasterQuest##Family##RewardRandom                                                                             \
      : Table<MasterQuest##Family##RewardRandom, &QuestRewardRandomRecord::Id, &QuestRewardRandomRecord::Idx> {};      \
  using MasterQuest##Family##RewardRandomGroupRecord =                                                                 \
      QuestRewardRandomGroupRecord<MasterQuest##Family##RewardRandom>;                                                 \
  struct MasterQuest##Family##RewardRandomGroup                                                                        \
      : Table<MasterQuest##Family##RewardRandomGroup, &MasterQuest##Family##RewardRandomGroupRecord::Id,               \
              &MasterQuest##Family##RewardRandomGroupRecord::Idx> {};                                                  \
  using MasterQuest##Family##RewardAddDropRecord = QuestRewardAddDropRecord;                                           \
  struct MasterQuest##Family##RewardAddDrop : Table<MasterQuest##Family##RewardAddDrop, &QuestRewardAddDropRecord::Id, \
                                                    &QuestRewardAddDropRecord::OrderNum> {};

// Where the columns of every family lead.
#define VELDEN_QUEST_RELATIONS(Family)                                                                                 \
  MasterQuestScenario& MasterQuestScenarioIdTable() const { return TableOf<MasterQuestScenario>(); }                   \
  MasterQuestCommonStartCondition& MasterQuestCommonStartConditionIdTable() const {                                    \
    return TableOf<MasterQuestCommonStartCondition>();                                                                 \
  }                                                                                                                    \
  MasterQuestCommonLoseCondition& MasterQuestCommonLoseConditionIdTable() const {                                      \
    return TableOf<MasterQuestCommonLoseCondition>();                                                                  \
  }                                                                                                                    \
  MasterBattleBlockSet& MasterBattleBlockSetIdTable() const { return TableOf<MasterBattleBlockSet>(); }                \
  MasterQuestRuleSet& MasterQuestRuleSetIdTable() const { return TableOf<MasterQuestRuleSet>(); }                      \
  MasterQuest##Family##RewardFix& MasterRewardFirstClearIdTable() const {                                              \
    return TableOf<MasterQuest##Family##RewardFix>();                                                                  \
  }                                                                                                                    \
  MasterQuest##Family##RewardRandomGroup& MasterRewardRandomGroupId1Table() const {                                    \
    return TableOf<MasterQuest##Family##RewardRandomGroup>();                                                          \
  }                                                                                                                    \
  MasterQuest##Family##RewardRandomGroup& MasterRewardRandomGroupId2Table() const {                                    \
    return TableOf<MasterQuest##Family##RewardRandomGroup>();                                                          \
  }                                                                                                                    \
  MasterQuest##Family##RewardAddDrop& MasterAddDropRewardIdTable() const {                                             \
    return TableOf<MasterQuest##Family##RewardAddDrop>();                                                              \
  }                                                                                                                    \
  MasterQuest##Family##Mission& MasterQuestMissionId1Table() const { return TableOf<MasterQuest##Family##Mission>(); } \
  MasterQuest##Family##Mission& MasterQuestMissionId2Table() const { return TableOf<MasterQuest##Family##Mission>(); } \
  MasterQuest##Family##Mission& MasterQuestMissionId3Table() const { return TableOf<MasterQuest##Family##Mission>(); } \
  MasterQuest##Family##MissionReward& MasterQuestMissionRewardIdTable() const {                                        \
    return TableOf<MasterQuest##Family##MissionReward>();                                                              \
  }                                                                                                                    \
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {                                      \
    return TableOf<MasterQuestCommonOpenCondition>();                                                                  \
  }                                                                                                                    \
  MasterQuestCommonStartEndTime& MasterQuestCommonStartEndTimeIdTable() const {                                        \
    return TableOf<MasterQuestCommonStartEndTime>();                                                                   \
  }                                                                                                                    \
  MasterQuestCommonCollabo& MasterQuestCommonCollaboIdTable() const { return TableOf<MasterQuestCommonCollabo>(); }

// Of quests in nodes, beside the above.
#define VELDEN_NODE_QUEST_RELATIONS(Family)                                                                  \
  VELDEN_QUEST_RELATIONS(Family)                                                                             \
  MasterQuest##Family##Node& MasterQuestNodeIdTable() const { return TableOf<MasterQuest##Family##Node>(); } \
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {                      \
    return TableOf<MasterQuestCommonReleaseCondition>();                                                     \
  }

// The row of event, daily and challenge quests. QuestType is an EnumQuestType, QuestDifficulty an EnumQuestDifficulty.
#define VELDEN_NODE_QUEST_ROW(Family)                                                                      \
  String MasterQuestNodeId;                                                                                \
  String Id;                                                                                               \
  String DisplayName;                                                                                      \
  std::uint32_t SortNumber{};                                                                              \
  std::uint32_t QuestType{};                                                                               \
  std::uint32_t QuestDifficulty{};                                                                         \
  std::uint32_t StaminaCost{};                                                                             \
  std::uint32_t UserExp{};                                                                                 \
  std::uint32_t TavrinProficiencyExp{};                                                                    \
  String MasterItemQuestTicketId;                                                                          \
  std::uint32_t QuestTicketCost{};                                                                         \
  String MasterQuestScenarioId;                                                                            \
  String MasterQuestCommonStartConditionId;                                                                \
  String MasterQuestCommonLoseConditionId;                                                                 \
  String MasterBattleBlockSetId;                                                                           \
  String MasterQuestRuleSetId;                                                                             \
  std::uint32_t KurelRewardAmount{};                                                                       \
  String MasterRewardFirstClearId;                                                                         \
  String MasterRewardRandomGroupId1;                                                                       \
  String MasterRewardRandomGroupId2;                                                                       \
  String MasterAddDropRewardId;                                                                            \
  String MasterQuestMissionId1;                                                                            \
  String MasterQuestMissionId2;                                                                            \
  String MasterQuestMissionId3;                                                                            \
  String MasterQuestMissionRewardId;                                                                       \
  String MasterQuestCommonOpenConditionId;                                                                 \
  String MasterQuestCommonReleaseConditionId;                                                              \
  String ResourcePath;                                                                                     \
  std::uint32_t RecordSerialNo{};                                                                          \
  String MasterQuestCommonStartEndTimeId;                                                                  \
  String MasterQuestCommonCollaboId;                                                                       \
  MasterItemQuestTicket& MasterItemQuestTicketIdTable() const { return TableOf<MasterItemQuestTicket>(); } \
  VELDEN_NODE_QUEST_RELATIONS(Family)

// In the .cpp of a family.
#define VELDEN_QUEST_FAMILY_TABLES(Family)             \
  VELDEN_TABLE(MasterQuest##Family##Mission)           \
  VELDEN_TABLE(MasterQuest##Family##MissionReward)     \
  VELDEN_TABLE(MasterQuest##Family##RewardFix)         \
  VELDEN_TABLE(MasterQuest##Family##RewardRandom)      \
  VELDEN_TABLE(MasterQuest##Family##RewardRandomGroup) \
  VELDEN_TABLE(MasterQuest##Family##RewardAddDrop)
