// The quest list: its answer replaces the entries of every tab, and the device forgets what is no longer listed.
#include "api/quest/quest_request.h"
#include "engine/objects/log.h"
#include "net/answer_check.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/quest_marks.h"
#include "storage/records/quest_records.h"

namespace velden {
namespace {

using TabEntries = List<Ref<QuestListEntry>>;
using ServerNodes = Array<Ref<CommonQuestNode>>;

class QuestListBuilder {
 public:
  explicit QuestListBuilder(const OutputQuestList& list) {
    AddNodes(_story, EnumQuestCategory::STORY_QUEST, list.StoryNodeListArray, &CommonQuestNode::NodeGroupId);
    for (auto& group : list.NormalNodeListArray) AddGroup(group);
    if (auto commissions = EntryOfAll(EnumQuestCategory::COMMISSION_QUEST, list.CommissionNodeListArray)) {
      commissions->SetDifficulties(list.CommissionStateListArray);
      if (const GroupTab* tab = FindGroupTab(list.CommissionTabEnum)) tab->entries.Add(commissions);
    }
    if (auto arena = EntryOfAll(EnumQuestCategory::BATTLE_ARENA_QUEST, list.BattleArenaNodeListArray))
      _arena.Add(arena);
    AddNodes(_disaster, EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST, list.DisasterNodeListArray,
             &CommonQuestNode::Id);
  }

  void Publish(VeldenState& state) const {
    auto refill = [](const TabEntries& live, const TabEntries& built) {
      live.Clear();
      live.AddRange(built);
    };
    refill(state.quests->mainStoryQuestList, _story);
    refill(state.quests->eventQuestList, _event.entries);
    refill(state.quests->dailyQuestList, _daily.entries);
    refill(state.quests->challengeQuestList, _challenge.entries);
    refill(state.quests->battleArenaQuestList, _arena);
    refill(state.quests->disasterQuestList, _disaster);
    state.powerAtQuestList = state.maxTotalCombatPower;
  }

  // If a file can't be read or written, the player loses a mark at most, never the list.
  void PruneLocalFiles() const {
    for (auto prune : {&QuestListBuilder::PruneDisasterProgress, &QuestListBuilder::PruneSeenQuests,
                       &QuestListBuilder::PruneViewedNodes}) {
      try {
        (this->*prune)();
      } catch (const std::exception& error) {
        Log::Debug(error.what());
      }
    }
  }

 private:
  struct GroupTab {
    EnumQuestCategory category;
    TabEntries entries = TabEntries::Empty();
  };

  const GroupTab* FindGroupTab(std::uint32_t tabEnum) const {  // null: that tab lists no groups
    for (const GroupTab* tab : {&_event, &_daily, &_challenge})
      if (TabOf(tab->category) == static_cast<EnumQuestListTabType>(tabEnum)) return tab;
    return nullptr;
  }

  void NoteNewQuests(const CommonQuestNode& node, std::uint32_t category) {
    for (auto& quest : node.QuestListArray)
      if (quest->IsNew && !quest->IsLocked)
        _newQuests.Add(New<SeenNewQuestsFile::NewQuest>(quest->MasterQuestId, category, quest->IsNew));
  }

  Ref<QuestNodeInfo> MakeNode(EnumQuestCategory category, const Ref<CommonQuestNode>& record) {
    auto node = New<QuestNodeInfo>();
    node->Set(category, record);
    _nodes.Add(node);
    return node;
  }

  static Ref<QuestListEntry> FindEntry(const TabEntries& entries, const CommonQuestNode& node,
                                       String CommonQuestNode::* key) {
    auto* found = entries.Find([&](auto& entry) { return (*entry->NodeList[0]->NodeInfo).*key == node.*key; });
    return found ? *found : nullptr;
  }
  static Ref<QuestListEntry> AddEntry(const TabEntries& entries) {
    auto entry = New<QuestListEntry>();
    entries.Add(entry);
    return entry;
  }

  // Nodes with the same `key` share an entry.
  void AddNodes(const TabEntries& entries, EnumQuestCategory category, const ServerNodes& nodes,
                String CommonQuestNode::* key) {
    for (auto& record : nodes) {
      NoteNewQuests(*record, record->QuestCategory);
      auto entry = FindEntry(entries, *record, key);
      if (!entry) entry = AddEntry(entries);
      entry->NodeList.Add(MakeNode(category, record));
    }
  }

  void AddGroup(const Ref<CommonQuestNodeGroup>& group) {
    const GroupTab* tab = FindGroupTab(group->TabEnum);
    for (auto& record : group->NodeListArray) {
      NoteNewQuests(*record, group->QuestCategory);
      if (!tab) continue;
      auto node = MakeNode(tab->category, record);
      auto entry = node->IsInGroup() ? FindEntry(tab->entries, *record, &CommonQuestNode::NodeGroupId) : nullptr;
      if (!entry) {
        entry = AddEntry(tab->entries);
        entry->SetGroup(group);
      }
      entry->NodeList.Add(node);
    }
  }

  Ref<QuestListEntry> EntryOfAll(EnumQuestCategory category, const ServerNodes& nodes) {  // null: there are none
    if (!nodes.Length()) return nullptr;
    auto entry = New<QuestListEntry>();
    for (auto& record : nodes) {
      NoteNewQuests(*record, record->QuestCategory);
      entry->NodeList.Add(MakeNode(category, record));
    }
    return entry;
  }

  void PruneDisasterProgress() const {
    DisasterLocalData file;
    file.Load();
    int removed = file.ThresholdProgressList.RemoveAll([&](auto& progress) {
      auto category = static_cast<EnumQuestCategory>(progress->questCategory);
      return !_disaster.Any([&](auto& entry) { return bool(entry->FindNode(category, progress->nodeId)); });
    });
    if (removed) file.Save();
  }

  void PruneSeenQuests() const { SeenNewQuestsFile().ForgetOldQuests(_newQuests); }

  void PruneViewedNodes() const {
    ViewedNodesFile file;
    int removed = file.LocalData->Nodes.RemoveAll([&](auto& viewed) {
      return !_nodes.Any([&](const Ref<QuestNodeInfo>& node) {
        bool isOfGroup = node->IsInGroup() && node->NodeInfo->NodeGroupId == viewed->NodeGroupId;
        return node->QuestCategory == static_cast<EnumQuestCategory>(viewed->QuestCategory) &&
               (isOfGroup || node->NodeInfo->Id == viewed->NodeId);
      });
    });
    if (removed) file.Save();
  }

  TabEntries _story = TabEntries::Empty();
  GroupTab _event{EnumQuestCategory::EVENT_QUEST};
  GroupTab _daily{EnumQuestCategory::DAILY_QUEST};
  GroupTab _challenge{EnumQuestCategory::CHALLENGE_QUEST};
  TabEntries _arena = TabEntries::Empty();
  TabEntries _disaster = TabEntries::Empty();
  List<Ref<QuestNodeInfo>> _nodes = List<Ref<QuestNodeInfo>>::Empty();  // of every tab
  List<Ref<SeenNewQuestsFile::NewQuest>> _newQuests = decltype(_newQuests)::Empty();
};

}  // namespace

Ref<AnyCall> QuestRequest::Lists() {
  return MakeAnyCall<OutputQuestList>(InputQuestList{}, [](const auto& answer) {
    CheckWhole(answer, {"OrderQuestIdsArray"});
    QuestListBuilder lists(*answer);
    lists.Publish(*VeldenManager::state);
    lists.PruneLocalFiles();
  });
}

}  // namespace velden
