// Which nodes and quests a list shows, and what a touch on one of them does.
#include "master/quests/quest_conditions.h"
#include "master/quests/quest_families.h"
#include "quest/detail/quest_start.h"
#include "quest/lists/quest_select_screen.h"
#include "quest/lists/seen_marks.h"
#include "quest/parts/quest_banners.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"

namespace velden {
namespace {
constexpr auto NoQuestText = "出発できるクエストがありません。";

EnumQuestDifficulty DifficultyOf(const QuestRow& row) {
  return row.Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST ? EnumQuestDifficulty::NONE
                                                                         : row.QuestDifficulty;
}

bool IsListed(const QuestNodeInfo& node) {
  return node.IsOpenNode() ||
         (node.QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST && node.IsAnnounced());
}
}  // namespace

void QuestSelectScreen::ListNodes(const String& difficultyId) {
  const QuestListEntry& category = *_category;
  _shownDifficultyId = difficultyId;
  auto* difficulty = category.CommissionDifficultyInfoList.Find(
      [&](auto& difficulty) { return difficulty->DifficultyId == difficultyId; });
  _listedNodes.Clear();
  for (auto& node : category.NodeList) {
    bool isOfTab = !category.IsCommissionQuest() || node->NodeInfo->DifficultyId == difficultyId;
    if (isOfTab && IsListed(*node) && !(difficulty && (*difficulty)->IsLocked)) _listedNodes.Add(node);
  }

  GameObject& content = *_nodeList->content;
  for (auto& banner : content.children()) banner->Destroy();
  content.transform.anchoredPosition = {};
  ViewedNodes viewed;
  for (int i = 0; i < _listedNodes.Count(); ++i) {
    auto node = _listedNodes[i];
    viewed.MarkAsSeen(*node);
    bool isPlain = node->NodeGroupCategory == EnumQuestNodeGroupCategory::NONE;
    auto* banner =
        Templates::Create(isPlain ? PlainNodeBanner::PREFAB : FigureNodeBanner::PREFAB, &content)->Get<NodeBanner>();
    banner->gameObject().name = Format("Node{0}", i);
    banner->Set(node, /*isTitle=*/false);
    OnClick(&banner->button(), [this, i] { OnNodePressed(i); });
  }
  viewed.Save();
  _emptyListNote->SetActive(_listedNodes.Count() == 0);
  String opens = difficulty ? (*difficulty)->ReleaseConditionText() : "";
  _emptyListText->text = opens.IsNullOrEmpty() ? NoQuestText : opens;
}

void QuestSelectScreen::OnNodePressed(int index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (IsListed(*_listedNodes[index]))
    Leave(index);
  else
    LeaveEndedQuest(this);
}

// Lists the node's last quest at the top.
void QuestSelectScreen::ListQuests(EnumQuestDifficulty difficulty, bool resetsScroll, bool isFromResult) {
  using Entrance = ListedQuest::Entrance;
  const QuestNodeInfo& node = *_node;
  const QuestFamily& family = QuestFamily::Of(node.QuestCategory);
  bool isSwitched = std::exchange(_shownDifficulty, difficulty) != difficulty;
  for (auto& tab : _difficultyButtons) tab->_orderIcon->SetActive(false);

  SeenQuests seen(node);
  bool isAnyInPeriod = false;
  auto listed = List<Ref<ListedQuest>>::Empty();
  for (int i = node.CommonQuestInfos.Count() - 1; i >= 0; --i) {
    CommonQuestInfo& quest = *node.CommonQuestInfos[i];
    if (!seen.ListOrAwait(quest)) continue;
    isAnyInPeriod = true;
    auto row = family.GetQuest(quest.MasterQuestId);
    if (!row || !IsInTab(*row)) continue;
    bool isJustOpened = seen.TakeNewlyBegun(quest) || (isFromResult && HasJustOpened(quest, *row));
    int tab = static_cast<int>(DifficultyOf(*row)) - 1;
    if (tab >= 0 && tab < _difficultyButtons.Count() && BattleBannerBase::HasOpenOrder(row->Id, row->Category))
      _difficultyButtons[tab]->_orderIcon->SetActive(true);
    if (DifficultyOf(*row) != difficulty) continue;

    Entrance usual = isSwitched ? Entrance::AT_ONCE : Entrance::NONE;
    auto entry = New<ListedQuest>(_node, i, row, isJustOpened ? Entrance::QUEUED : usual);
    SetLockAndPrice(*entry);
    if (entry->lockText.IsNullOrEmpty()) seen.NoteListed(quest);  // a locked quest must still be new when it opens
    if (row->QuestType == EnumQuestType::BATTLE || row->QuestType == EnumQuestType::SCENARIO) listed.Add(entry);
  }
  seen.Save();
  if (isAnyInPeriod) {
    ViewedNodes viewed;
    viewed.MarkAsSeen(node);
    viewed.Save();
  }

  if (listed.Count()) _lastQuestId = listed[0]->row->Id;
  _questList->Set(listed, resetsScroll);
  if (listed.Any([](auto& quest) { return quest->entrance == Entrance::AT_ONCE; })) PlaySe(Se::SND_SYSTEM_INFOMENU);
  _emptyListNote->SetActive(listed.Count() == 0);
  _emptyListText->text = NoQuestText;
}

// Whether this quest only waited for one other, which the player has just cleared for the first time.
bool QuestSelectScreen::HasJustOpened(const CommonQuestInfo& quest, const QuestRow& row) {
  if (!quest.IsNew || quest.IsClear) return false;
  auto played = QuestManager::Current();
  if (!played || played->QuestId.IsNullOrEmpty() || played->FirstRewardList.IsNullOrEmpty()) return false;
  auto conditions = MasterQuestCommonOpenCondition::Instance().GetListOrNone(row.MasterQuestCommonOpenConditionId);
  return std::ranges::all_of(conditions, [&](auto& condition) {
    return condition.ConditionType == static_cast<std::uint32_t>(EnumQuestOpenConditionType::QUEST_CLEAR) &&
           condition.ConditionContentType == static_cast<std::uint32_t>(row.Category) &&
           condition.ConditionContentId == played->QuestId;
  });
}

void QuestSelectScreen::OnQuestPressed(const ListedQuest& quest) {
  const QuestNodeInfo& node = *_node;
  _questList->HideNewMarks();
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!IsOpenNow(node, quest.row->Id))
    LeaveEndedQuest(this);
  else if (quest.row->QuestType == EnumQuestType::BATTLE && node.HasCountedPlays() && node.NodeInfo->PlaysLeft == 0)
    StartTask(AddPlays());
  else
    StartTask(OpenDetail(quest.index, quest.row));
}

}  // namespace velden
