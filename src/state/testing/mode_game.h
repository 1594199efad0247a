// For tests: a player past the tutorial, and nodes that are announced at 100, open from 200 to 300 and listed until
// 400.
#pragma once
#include <gtest/gtest.h>

#include "api/tutorial/tutorial_steps.h"
#include "master/testing/fill_table.h"
#include "state/quest/quest_nodes.h"
#include "state/testing/game.h"

namespace velden {

class ModeGame : public Game {
 public:
  ModeGame() {
    state.tutorialStep = TutorialComplete;
    SetServerTime(250);
  }

  static Ref<QuestNodeInfo> AddNode(const List<Ref<QuestListEntry>>& tab, const String& id) {
    auto node = New<QuestNodeInfo>();
    *node->NodeInfo = {
        .Id = id, .AnnouncedDate = 100, .StartDate = 200, .EndDate = 300, .ResultsEndDate = 400, .PlaysLeft = 1};
    auto entry = New<QuestListEntry>();
    entry->NodeList.Add(node);
    tab.Add(entry);
    return node;
  }
};

}  // namespace velden
