#include "master/quests/quest_families.h"

#include "master/arena/arena_quests.h"
#include "master/loading.h"
#include "master/quests/challenge_quests.h"
#include "master/quests/commission_quests.h"
#include "master/quests/daily_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_quests.h"
#include "master/quests/story_quests.h"
#include "master/rows_or_none.h"

namespace velden {
namespace {

template <class Record>
const String& NodeColumnOf(const Record& row) {
  if constexpr (requires { row.MasterQuestStoryChapterId; })
    return row.MasterQuestStoryChapterId;
  else
    return row.MasterQuestNodeId;
}

// Copies a column from `row` to `view` if the family has it.
#define VELDEN_TAKE(Column) \
  if constexpr (requires { row.Column; }) view->Column = static_cast<decltype(view->Column)>(row.Column)

template <class Record>
Ref<QuestRow> QuestView(EnumQuestCategory category, const Record& row) {
  auto view = New<QuestRow>();
  view->Category = category;
  view->MasterQuestNodeId = NodeColumnOf(row);
  VELDEN_TAKE(Id);
  VELDEN_TAKE(DisplayName);
  VELDEN_TAKE(SortNumber);
  VELDEN_TAKE(QuestType);
  VELDEN_TAKE(QuestDifficulty);
  VELDEN_TAKE(StaminaCost);
  VELDEN_TAKE(MasterItemQuestTicketId);
  VELDEN_TAKE(QuestTicketCost);
  VELDEN_TAKE(UserExp);
  VELDEN_TAKE(TavrinProficiencyExp);
  VELDEN_TAKE(KurelRewardAmount);
  VELDEN_TAKE(MasterQuestScenarioId);
  VELDEN_TAKE(MasterBattleBlockSetId);
  VELDEN_TAKE(MasterQuestRuleSetId);
  VELDEN_TAKE(MasterQuestCommonStartConditionId);
  VELDEN_TAKE(MasterQuestCommonLoseConditionId);
  VELDEN_TAKE(MasterQuestCommonOpenConditionId);
  VELDEN_TAKE(MasterQuestCommonReleaseConditionId);
  VELDEN_TAKE(MasterRewardFirstClearId);
  VELDEN_TAKE(MasterRewardRandomGroupId1);
  VELDEN_TAKE(MasterRewardRandomGroupId2);
  VELDEN_TAKE(MasterAddDropRewardId);
  VELDEN_TAKE(MasterQuestMissionRewardId);
  VELDEN_TAKE(MasterQuestCommonCollaboId);
  VELDEN_TAKE(ResourcePath);
  VELDEN_TAKE(RecordSerialNo);
  VELDEN_TAKE(DownMotionType);
  auto& missions = view->MasterQuestMissionIds;
  missions[0] = row.MasterQuestMissionId1;
  missions[1] = row.MasterQuestMissionId2;
  missions[2] = row.MasterQuestMissionId3;
  if constexpr (requires { row.MasterQuestMissionId5; }) {
    missions[3] = row.MasterQuestMissionId4;
    missions[4] = row.MasterQuestMissionId5;
  }
  return view;
}

template <class Record>
Ref<QuestNodeRow> NodeView(EnumQuestCategory category, const Record& row) {
  auto view = New<QuestNodeRow>();
  view->HasPlayCount = category == EnumQuestCategory::BATTLE_ARENA_QUEST;
  VELDEN_TAKE(Id);
  VELDEN_TAKE(MasterQuestNodeGroupId);
  VELDEN_TAKE(DisplayName);
  VELDEN_TAKE(SortNumber);
  VELDEN_TAKE(HasPlayCount);
  VELDEN_TAKE(WeekdayType);
  VELDEN_TAKE(ResetTiming);
  VELDEN_TAKE(TargetBuildupItemId);
  VELDEN_TAKE(AddOrbEnable);
  VELDEN_TAKE(MasterQuestCommonOpenConditionId);
  VELDEN_TAKE(MasterQuestCommonReleaseConditionId);
  VELDEN_TAKE(ShopCategoryId);
  VELDEN_TAKE(ShopId);
  VELDEN_TAKE(GachaId);
  VELDEN_TAKE(NodeCharacterType);
  VELDEN_TAKE(NodeCharacterId);
  VELDEN_TAKE(NodeBackground);
  VELDEN_TAKE(ResourcePath);
  VELDEN_TAKE(RecordSerialNo);
  view->PopImagePaths = {row.PopImagePath1, row.PopImagePath2, row.PopImagePath3, row.PopImagePath4, row.PopImagePath5};
  return view;
}

#undef VELDEN_TAKE

// The table that a column links to.
template <class Link>
using Linked = std::remove_reference_t<Link>;

// A family is known by its quests and nodes: their columns lead to the other tables.
template <EnumQuestCategory Category, class Quests, class Nodes, class RewardFix>
class FamilyTables final : public QuestFamily {
  using Quest = typename Quests::Record;
  using Node = typename Nodes::Record;
  using Missions = Linked<decltype(Quest().MasterQuestMissionId1Table())>;
  using AddDrops = Linked<decltype(Quest().MasterAddDropRewardIdTable())>;
  using RandomGroups = Linked<decltype(Quest().MasterRewardRandomGroupId1Table())>;
  using Randoms = Linked<decltype(typename RandomGroups::Record().MasterRewardRandomIdTable())>;
  static constexpr bool IsGrouped = requires(Node node) { node.MasterQuestNodeGroupId; };

  bool AreQuestsLoaded() const override { return TableOf<Quests>().Count() > 0; }
  Tasks QuestLoadTasks() const override { return MasterLoading::LoadTasksOf<Quests, Nodes>(); }
  bool HasQuest(const String& id) const override { return TableOf<Quests>().ContainsKey(id); }
  Ref<QuestRow> GetQuest(const String& id) const override {
    auto row = RowOf<Quests>(id);
    return row ? QuestView(Category, *row) : nullptr;
  }
  List<Ref<QuestRow>> GetQuestsOfNode(const String& nodeId) const override {
    auto quests = List<Ref<QuestRow>>::Empty();
    for (const Quest& row : TableOf<Quests>().Records())
      if (NodeColumnOf(row) == nodeId) quests.Add(QuestView(Category, row));
    return quests;
  }

  Ref<QuestNodeRow> GetNode(const String& id) const override {
    auto row = RowOf<Nodes>(id);
    return row ? NodeView(Category, *row) : nullptr;
  }
  List<Ref<QuestNodeRow>> GetNodes() const override {
    auto nodes = List<Ref<QuestNodeRow>>::Empty();
    for (const Node& row : TableOf<Nodes>().Records()) nodes.Add(NodeView(Category, row));
    return nodes;
  }
  Ref<QuestNodeGroupRecord> GetNodeGroup(const String& id) const override {
    if constexpr (IsGrouped) return RowOf<Linked<decltype(Node().MasterQuestNodeGroupIdTable())>>(id);
    return nullptr;
  }

  Ref<QuestMissionRecord> GetMission(const String& id) const override {
    auto row = RowOf<Missions>(id);
    if (!row) return nullptr;
    return New<QuestMissionRecord>(QuestMissionRecord{row->Id, row->DisplayName, row->MissionType,
                                                      row->MissionContentSelect, row->MissionContentValue});
  }
  Ref<QuestMissionRewardRow> GetMissionReward(const String& id) const override {
    if constexpr (Category != EnumQuestCategory::BATTLE_ARENA_QUEST) {
      if (auto row = RowOf<Linked<decltype(Quest().MasterQuestMissionRewardIdTable())>>(id))
        return New<QuestMissionRewardRow>(QuestMissionRewardRow{
            {row->MasterQuestMissionRewardId1, row->MasterQuestMissionRewardId2, row->MasterQuestMissionRewardId3},
            row->MasterQuestMissionCompleteRewardId});
    }
    return nullptr;
  }

  RowList<ItemSetRecord> FixedRewards(const String& id) const override { return RowsOrNone<RewardFix>(id); }
  List<String> DropTablesOf(const String& id) const override {
    auto ids = List<String>::Empty();
    for (auto& row : RowsOrNone<RandomGroups>(id)) ids.Add(row->MasterRewardRandomId);
    return ids;
  }
  RowList<QuestRewardRandomRecord> PossibleDrops(const String& id) const override { return RowsOrNone<Randoms>(id); }
  RowList<QuestRewardAddDropRecord> EventDrops(const String& id) const override { return RowsOrNone<AddDrops>(id); }
};

template <EnumQuestCategory Category, class Quests, class Nodes, class RewardFix>
constexpr FamilyTables<Category, Quests, Nodes, RewardFix> familyOf;

struct NoFamily final : QuestFamily {};

}  // namespace

const QuestFamily& QuestFamily::Of(EnumQuestCategory category) {
  using enum EnumQuestCategory;
  static constexpr NoFamily none;
  switch (category) {
    case STORY_QUEST:
      return familyOf<STORY_QUEST, MasterQuestStoryQuest, MasterQuestStoryChapter, MasterQuestStoryRewardFix>;
    case EVENT_QUEST:
      return familyOf<EVENT_QUEST, MasterQuestEventQuest, MasterQuestEventNode, MasterQuestEventRewardFix>;
    case DAILY_QUEST:
      return familyOf<DAILY_QUEST, MasterQuestDailyQuest, MasterQuestDailyNode, MasterQuestDailyRewardFix>;
    case CHALLENGE_QUEST:
      return familyOf<CHALLENGE_QUEST, MasterQuestChallengeQuest, MasterQuestChallengeNode,
                      MasterQuestChallengeRewardFix>;
    case COMMISSION_QUEST:
      return familyOf<COMMISSION_QUEST, MasterQuestCommissionQuest, MasterQuestCommissionNode,
                      MasterQuestCommissionRewardFix>;
    case BATTLE_ARENA_QUEST:
      return familyOf<BATTLE_ARENA_QUEST, MasterQuestBattleArenaQuest, MasterQuestBattleArenaNode,
                      MasterQuestBattleArenaRewardFix>;
    case DRAGON_HEAVEN_DISASTER_QUEST:
      return familyOf<DRAGON_HEAVEN_DISASTER_QUEST, MasterQuestDragonHeavenDisasterQuest,
                      MasterQuestDragonHeavenDisasterNode, MasterQuestDragonHeavenDisasterRewardFix>;
    default:
      return none;
  }
}

}  // namespace velden
