// The way through a scene's quest lists. Each task shows a list with those that the player opens from there, and is
// over when he has closed it. A list waits out of sight while the next one is open.
#pragma once
#include "quest/lists/category_select.h"
#include "quest/lists/quest_select.h"

namespace velden {

class QuestLists : public Component {
 public:
  using Entrance = QuestListPanel::Entrance;

  Task ShowCategories(EnumQuestListTabType tab, bool isDetour = false, Entrance entrance = Entrance::IN);
  Task ShowNodes(Ref<QuestListEntry> category, NodeMenuOptions options = {}, Entrance entrance = Entrance::IN);
  Task ShowQuests(Ref<QuestNodeInfo> node, QuestMenuOptions options = {}, Entrance entrance = Entrance::IN);

  // The node's quests open at once, or the list that it stands in. From there the player goes back through all that
  // lead to it.
  Task ShowNode(Ref<QuestListEntry> category, Ref<QuestNodeInfo> node, bool endsAtNodes, QuestMenuOptions options);
  static bool HasNodeList(const QuestListEntry& category);  // else it leads to the quests of its one node

  SceneOpening OpeningOnReturn() const;  // the list that is shown, if any

 private:
  Layout<QuestCategorySelect> _categories{this, "_categories"};
  Layout<QuestSelectController> _nodes{this, "_nodes"}, _quests{this, "_quests"};
};

}  // namespace velden
