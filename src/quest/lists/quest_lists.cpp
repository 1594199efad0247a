#include "quest/lists/quest_lists.h"

#include "engine/objects/templates.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(QuestLists)

bool QuestLists::HasNodeList(const QuestListEntry& category) {
  return category.IsCommissionQuest() || category.NodeList[0]->IsInGroup();
}

Task QuestLists::ShowCategories(EnumQuestListTabType tab, bool isDetour, Entrance entrance) {
  _categories->Set(tab, isDetour);
  while (auto category = co_await _categories->Choose(entrance)) {
    entrance = Entrance::RETURNING;
    co_await (HasNodeList(*category) ? ShowNodes(category) : ShowQuests(category->NodeList[0]));
  }
}

Task QuestLists::ShowNodes(Ref<QuestListEntry> category, NodeMenuOptions options, Entrance entrance) {
  _nodes->OpenNodes(category, options);
  while (auto node = co_await _nodes->ChooseNode(entrance)) {
    entrance = Entrance::RETURNING;
    co_await ShowQuests(node);
  }
}

Task QuestLists::ShowQuests(Ref<QuestNodeInfo> node, QuestMenuOptions options, Entrance entrance) {
  _quests->OpenQuests(node, options);
  co_await _quests->ShowUntilLeft(entrance).IgnoringResult();
}

Task QuestLists::ShowNode(Ref<QuestListEntry> category, Ref<QuestNodeInfo> node, bool startsAtNodes,
                          QuestMenuOptions options) {
  _categories->ShowBook();
  if (!startsAtNodes) co_await ShowQuests(node, options, Entrance::AT_ONCE);
  if (HasNodeList(*category))
    co_await ShowNodes(category, {.difficultyId = node->NodeInfo->DifficultyId, .isDetour = options.isDetour},
                       startsAtNodes ? Entrance::AT_ONCE : Entrance::RETURNING);
  co_await ShowCategories(node->ListTab(), options.isDetour, Entrance::RETURNING);
}

SceneOpening QuestLists::OpeningOnReturn() const {
  for (const QuestListScreen* list :
       {static_cast<QuestListScreen*>(_quests.get()), static_cast<QuestListScreen*>(_nodes.get()),
        static_cast<QuestListScreen*>(_categories.get())})
    if (list->gameObject().activeSelf()) return list->OpeningOnReturn();
  return {};
}

}  // namespace velden
