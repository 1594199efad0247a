#include "quest/lists/seen_marks.h"

#include "basics/utility.h"
#include "state/quest/quest_nodes.h"

namespace velden {

bool ViewedNodes::MarkAsSeen(const QuestNodeInfo& node) {
  auto category = static_cast<std::uint32_t>(node.QuestCategory);
  const String &groupId = node.NodeInfo->NodeGroupId, &nodeId = node.NodeInfo->Id;
  if (nodeId.IsNullOrEmpty() || _viewed.WasSeen(category, groupId, nodeId)) return false;
  _viewed.LocalData->Nodes.Add(_viewed.MakeEntry(category, groupId, nodeId));
  return _hasAdded = true;
}

void ViewedNodes::Save() const {
  if (_hasAdded) _viewed.Save();
}

AwaitedQuestsFile::Entry SeenQuests::AwaitedEntry(const CommonQuestInfo& quest) const {
  return _awaited.MakeEntry(quest.MasterQuestId, static_cast<std::uint32_t>(_node.QuestCategory), _node.NodeInfo->Id);
}

bool SeenQuests::ListOrAwait(const CommonQuestInfo& quest) {
  TimeWindow own = quest.OwnWindow();
  if (!own.HasBegun(Utility::GetServerTimeNow())) _awaited.AddEntry(AwaitedEntry(quest));
  return own.IsOpen();
}

bool SeenQuests::TakeNewlyBegun(const CommonQuestInfo& quest) { return _awaited.DeleteEntry(AwaitedEntry(quest)); }

void SeenQuests::NoteListed(CommonQuestInfo& quest) {
  if (!quest.IsNew || quest.IsLocked) return;
  auto category = static_cast<std::uint32_t>(_node.QuestCategory);
  if (_newQuests.WasSeen(quest.MasterQuestId, category)) {
    quest.IsNew = false;
  } else {
    _newQuests.LocalData->QuestDataList.Add(_newQuests.MakeEntry(quest.MasterQuestId, category));
    _hasAdded = true;
  }
}

void SeenQuests::Save() const {
  if (_hasAdded) _newQuests.Save();
}

}  // namespace velden
