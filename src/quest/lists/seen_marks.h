// What a list notes on the device while it is built: the nodes and the new quests that the player has now seen.
#pragma once
#include "storage/records/quest_marks.h"

namespace velden {

struct CommonQuestInfo;
struct QuestNodeInfo;

class ViewedNodes {
 public:
  bool Note(const QuestNodeInfo& node);  // true: it is seen for the first time
  void Save() const;                     // what Note has added

 private:
  ViewedNodesFile _viewed;
  bool _hasAdded = false;
};

class SeenQuests {
 public:
  explicit SeenQuests(const QuestNodeInfo& node) : _node(node) {}

  bool ListOrAwait(const CommonQuestInfo& quest);  // true: it is listed now; one that is yet to begin is noted
  bool TakeAwaited(const CommonQuestInfo& quest);  // true once: it was noted so, and has begun
  void NoteListed(CommonQuestInfo& quest);         // a new quest is new no more when it is listed again
  void Save() const;                               // what NoteListed has added

 private:
  AwaitedQuestsFile::Entry AwaitedEntry(const CommonQuestInfo& quest) const;

  const QuestNodeInfo& _node;
  SeenNewQuestsFile _newQuests;
  AwaitedQuestsFile _awaited;
  bool _hasAdded = false;
};

}  // namespace velden
