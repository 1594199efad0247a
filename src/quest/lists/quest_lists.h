// Leads through a scene's quest lists. Each task shows a list and whatever the player opens from it, and ends when he
// closes the list. While the next list is open, the one before is hidden.
#pragma once
#include "quest/lists/category_select_screen.h"
#include "quest/lists/quest_select_screen.h"

namespace velden {

class QuestLists : public Component {
 public:
  using Entrance = QuestListScreen::Entrance;

  Task ShowCategories(EnumQuestListTabType tab, bool isDetour = false, Entrance entrance = Entrance::OPENING);
  Task ShowNodes(Ref<QuestListEntry> category, NodeMenuOptions options = {}, Entrance entrance = Entrance::OPENING);
  Task ShowQuests(Ref<QuestNodeInfo> node, QuestMenuOptions options = {}, Entrance entrance = Entrance::OPENING);

  // Opens the node's quests or, with `startsAtNodes`, the list that the node is in. From there the player can go back
  // through the earlier lists.
  Task ShowNode(Ref<QuestListEntry> category, Ref<QuestNodeInfo> node, bool startsAtNodes, QuestMenuOptions options);
  static bool HasNodeList(const QuestListEntry& category);  // false: it leads straight to the quests of its only node

  SceneOpening OpeningOnReturn() const;  // leads back to the list that is shown, if any

 private:
  Part<QuestCategorySelectScreen> _categories{this, "_categories"};
  Part<QuestSelectScreen> _nodes{this, "_nodes"}, _quests{this, "_quests"};
};

}  // namespace velden
