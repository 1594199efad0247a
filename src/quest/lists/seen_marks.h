// While a list is built, these note on the device which nodes and new quests the player has seen.
#pragma once
#include "storage/records/quest_marks.h"

namespace velden {

struct CommonQuestInfo;
struct QuestNodeInfo;

class ViewedNodes {
 public:
  bool MarkAsSeen(const QuestNodeInfo& node);  // true: it is seen for the first time
  void Save() const;                           // saves what MarkAsSeen has added

 private:
  ViewedNodesFile _viewed;
  bool _hasAdded = false;
};

class SeenQuests {
 public:
  explicit SeenQuests(const QuestNodeInfo& node) : _node(node) {}

  bool ListOrAwait(const CommonQuestInfo& quest);  // true: list it. A quest that has yet to begin is noted as awaited.
  bool TakeNewlyBegun(const CommonQuestInfo& quest);  // true once, after an awaited quest has begun
  void NoteListed(CommonQuestInfo& quest);  // takes the mark "new" from a quest that is listed for the second time
  void Save() const;                        // saves what NoteListed has added

 private:
  AwaitedQuestsFile::Entry AwaitedEntry(const CommonQuestInfo& quest) const;

  const QuestNodeInfo& _node;
  SeenNewQuestsFile _newQuests;
  AwaitedQuestsFile _awaited;
  bool _hasAdded = false;
};

}  // namespace velden
