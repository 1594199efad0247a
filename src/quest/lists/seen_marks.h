// What a list notes on the device while it is built: the nodes and the new quests that the player has now seen.
#pragma once
#include "storage/records/quest_marks.h"

namespace velden {

struct CommonQuestInfo;
struct QuestNodeInfo;

class ViewedNodes {
 public:
  bool MarkAsSeen(const QuestNodeInfo& node);  // true: it is seen for the first time
  void Save() const;                           // the nodes that were marked here

 private:
  ViewedNodesFile _viewed;
  bool _hasAdded = false;
};

class SeenQuests {
 public:
  explicit SeenQuests(const QuestNodeInfo& node) : _node(node) {}

  bool ListOrAwait(const CommonQuestInfo& quest);     // true: it is listed now. One that is yet to begin is noted.
  bool TakeNewlyBegun(const CommonQuestInfo& quest);  // true once, after an awaited quest has begun
  void NoteListed(CommonQuestInfo& quest);            // a quest's new mark goes when it is listed the second time
  void Save() const;                                  // what NoteListed has added

 private:
  AwaitedQuestsFile::Entry AwaitedEntry(const CommonQuestInfo& quest) const;

  const QuestNodeInfo& _node;
  SeenNewQuestsFile _newQuests;
  AwaitedQuestsFile _awaited;
  bool _hasAdded = false;
};

}  // namespace velden
