// What the families of quests have in common. Story, event, daily, challenge, commission and disaster quests each have
// tables of their own for missions and rewards, with the same rows.
#pragma once
#include "master/items/item_set.h"
#include "master/link.h"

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

// Pages that explain it; with none there is no help.
#define VELDEN_QUEST_HELP_PAGES \
  String PopImagePath1;         \
  String PopImagePath2;         \
  String PopImagePath3;         \
  String PopImagePath4;         \
  String PopImagePath5;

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
  VELDEN_LINK(MasterQuestMissionRewardId1, RewardFix)
  VELDEN_LINK(MasterQuestMissionRewardId2, RewardFix)
  VELDEN_LINK(MasterQuestMissionRewardId3, RewardFix)
  VELDEN_LINK(MasterQuestMissionCompleteRewardId, RewardFix)  // for all three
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
  VELDEN_LINK(MasterRewardRandomId, RewardRandom)
};

struct QuestRewardAddDropRecord {  // a drop that an event's effect adds
  String Id;
  VELDEN_LINK(AddDropEffectId, MasterEventSpecialEffectAddDrop)
  std::uint32_t OrderNum{};
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};

struct QuestNodeGroupRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t QuestNodeGroupType{};  // EnumQuestNodeGroupCategory
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  String ResourcePath;
  VELDEN_LINK(DestinationMissionLimitedTermId, MasterGameMissionLimitedTerm)
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};
};

// Of event and challenge quests.
template <class NodeGroup>
struct QuestNodeRecord {
  VELDEN_LINK(MasterQuestNodeGroupId, NodeGroup)
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t HasPlayCount{};
  std::uint32_t WeekdayType{};
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  VELDEN_LINK(TargetBuildupItemId, MasterItemBuildupAdd)
  std::uint32_t AddOrbEnable{};  // YesOrNo
  std::uint32_t ShopCategoryId{};
  String ShopId;
  VELDEN_LINK(GachaId, MasterGacha)
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
  String NodeCharacterId;
  VELDEN_LINK(NodeBackground, MasterBattleBackground)
  String ResourcePath;
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};
};

}  // namespace velden

// The tables of a family that have the rows above.
#define VELDEN_QUEST_REWARDS(Family)                                                                                   \
  using MasterQuest##Family##RewardFixRecord = ItemSetRecord;                                                          \
  struct MasterQuest##Family##RewardFix : ItemSet<MasterQuest##Family##RewardFix> {};                                  \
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
#define VELDEN_QUEST_FAMILY(Family)                                                                          \
  VELDEN_QUEST_REWARDS(Family)                                                                               \
  using MasterQuest##Family##MissionRecord = QuestMissionRecord;                                             \
  struct MasterQuest##Family##Mission : Table<MasterQuest##Family##Mission, &QuestMissionRecord::Id> {};     \
  using MasterQuest##Family##MissionRewardRecord = QuestMissionRewardRecord<MasterQuest##Family##RewardFix>; \
  struct MasterQuest##Family##MissionReward                                                                  \
      : Table<MasterQuest##Family##MissionReward, &MasterQuest##Family##MissionRewardRecord::Id> {};

// What every quest has: its battle or story, what it brings and what opens it.
#define VELDEN_QUEST_CONTENT(Family)                                              \
  VELDEN_LINK(MasterQuestScenarioId, MasterQuestScenario)                         \
  VELDEN_LINK(MasterQuestCommonStartConditionId, MasterQuestCommonStartCondition) \
  VELDEN_LINK(MasterQuestCommonLoseConditionId, MasterQuestCommonLoseCondition)   \
  VELDEN_LINK(MasterBattleBlockSetId, MasterBattleBlockSet)                       \
  VELDEN_LINK(MasterQuestRuleSetId, MasterQuestRuleSet)                           \
  std::uint32_t KurelRewardAmount{};                                              \
  VELDEN_LINK(MasterRewardFirstClearId, MasterQuest##Family##RewardFix)           \
  VELDEN_LINK(MasterRewardRandomGroupId1, MasterQuest##Family##RewardRandomGroup) \
  VELDEN_LINK(MasterRewardRandomGroupId2, MasterQuest##Family##RewardRandomGroup) \
  VELDEN_LINK(MasterAddDropRewardId, MasterQuest##Family##RewardAddDrop)          \
  VELDEN_LINK(MasterQuestMissionId1, MasterQuest##Family##Mission)                \
  VELDEN_LINK(MasterQuestMissionId2, MasterQuest##Family##Mission)                \
  VELDEN_LINK(MasterQuestMissionId3, MasterQuest##Family##Mission)                \
  VELDEN_LINK(MasterQuestMissionRewardId, MasterQuest##Family##MissionReward)     \
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)

// The row of event, daily and challenge quests. QuestType is an EnumQuestType, QuestDifficulty an EnumQuestDifficulty.
#define VELDEN_NODE_QUEST_ROW(Family)                                                 \
  VELDEN_LINK(MasterQuestNodeId, MasterQuest##Family##Node)                           \
  String Id;                                                                          \
  String DisplayName;                                                                 \
  std::uint32_t SortNumber{};                                                         \
  std::uint32_t QuestType{};                                                          \
  std::uint32_t QuestDifficulty{};                                                    \
  std::uint32_t StaminaCost{};                                                        \
  std::uint32_t UserExp{};                                                            \
  std::uint32_t TavrinProficiencyExp{};                                               \
  VELDEN_LINK(MasterItemQuestTicketId, MasterItemQuestTicket)                         \
  std::uint32_t QuestTicketCost{};                                                    \
  VELDEN_QUEST_CONTENT(Family)                                                        \
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition) \
  String ResourcePath;                                                                \
  std::uint32_t RecordSerialNo{};                                                     \
  VELDEN_LINK(MasterQuestCommonStartEndTimeId, MasterQuestCommonStartEndTime)         \
  VELDEN_LINK(MasterQuestCommonCollaboId, MasterQuestCommonCollabo)

// In the .cpp of a family.
#define VELDEN_QUEST_REWARD_TABLES(Family)             \
  VELDEN_TABLE(MasterQuest##Family##RewardFix)         \
  VELDEN_TABLE(MasterQuest##Family##RewardRandom)      \
  VELDEN_TABLE(MasterQuest##Family##RewardRandomGroup) \
  VELDEN_TABLE(MasterQuest##Family##RewardAddDrop)
#define VELDEN_QUEST_FAMILY_TABLES(Family)   \
  VELDEN_QUEST_REWARD_TABLES(Family)         \
  VELDEN_TABLE(MasterQuest##Family##Mission) \
  VELDEN_TABLE(MasterQuest##Family##MissionReward)
