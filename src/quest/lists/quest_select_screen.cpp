#include "quest/lists/quest_select_screen.h"

#include "basics/id.h"
#include "frame/scenes/fade.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/quests/quest_families.h"
#include "quest/lists/locked_difficulty_modal.h"
#include "sound/se.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

VELDEN_COMPONENT(DifficultyButton)
VELDEN_COMPONENT(QuestSelectScreen, "QuestSelectController")

namespace {

EnumQuestDifficulty DifficultyOfTab(int index) { return static_cast<EnumQuestDifficulty>(index + 1); }

// The highest difficulty with a quest that can be played.
EnumQuestDifficulty HighestDifficultyOf(const QuestNodeInfo& node) {
  using enum EnumQuestDifficulty;
  if (!node.HasNormalQuest) return NONE;
  for (EnumQuestDifficulty difficulty : {MANIAC, HARD})
    if (node.HasOpenQuest(difficulty)) return difficulty;
  return NORMAL;
}

}  // namespace

void QuestSelectScreen::Created() {
  using enum EnumTutorialStep;
  constexpr std::pair<EnumTutorialStep, int> TutorialGuides[] = {{INPUT_NAME_COMPLETE, 3},
                                                                 {STORY_1_1_CLEAR, 1},
                                                                 {STORY_1_2_CLEAR, 1},
                                                                 {STORY_1_3_CLEAR, 1},
                                                                 {PARTY_EDIT_TO_QUEST, 2}};
  for (auto [step, guide] : TutorialGuides)
    if (TutorialManager::Instance()->Step() == step) _tutorialGuide = guide;

  _nodeList->gameObject().SetActive(IsNodeMode());
  _questList->gameObject().SetActive(!IsNodeMode());
  _questList->onPressed.Add(Guard(this, [this](const ListedQuest& quest) { OnQuestPressed(quest); }));
  _difficultyTabs->onSelected.Add(Guard(this, [this](int index) { OnDifficultyTab(index); }));
  for (int i = 0; i < _difficultyButtons.Count(); ++i)
    OnClick(_difficultyButtons[i]->_lockButton,
            [this, i] { return OnLockButtonClicked(_node->GetStoryChapterId(), DifficultyOfTab(i)); });
  OnClick(_helpButton, [this] { _help.Open(); });
  OnClick(_shopButton, &QuestSelectScreen::OnPressShop);
  OnClick(_gachaButton, &QuestSelectScreen::OnPressGacha);
  OnClick(_missionButton, &QuestSelectScreen::OnPressMission);
  OnClick(_addPlaysButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return AddPlays();
  });
}

// ---- the two menus

void QuestSelectScreen::OpenQuests(const Ref<QuestNodeInfo>& questNodeInfo, QuestMenuOptions options) {
  gameObject().SetActive(true);
  _node = questNodeInfo;
  bool isChosen = options.difficulty != EnumQuestDifficulty::NONE;
  _shownDifficulty = isChosen ? options.difficulty : HighestDifficultyOf(*questNodeInfo);
  _fade->SetActive(questNodeInfo->QuestCategory != EnumQuestCategory::STORY_QUEST);
  SetDifficultyTabs();
  ShowToolRow();
  SetTitleBanner();
  ListQuests(_shownDifficulty, /*resetsScroll=*/true, options.isFromResult);
  SetHelp(QuestHelpPage::OfNode(questNodeInfo->QuestCategory, questNodeInfo->NodeInfo->Id));
  SetWayBack(options.isDetour);
  if (!options.detailQuestId.IsNullOrEmpty()) OpenDetailOf(options.detailQuestId, options.backSkipsList);
}

void QuestSelectScreen::OpenNodes(const Ref<QuestListEntry>& categoryInfo, const NodeMenuOptions& options) {
  gameObject().SetActive(true);
  _category = categoryInfo;
  _shownDifficultyId = options.difficultyId;
  if (auto& difficulties = categoryInfo->CommissionDifficultyInfoList;
      _shownDifficultyId.IsNullOrEmpty() && difficulties.Count())
    _shownDifficultyId = difficulties[0]->DifficultyId;
  SetCommissionTabs();
  _toolRow->SetActive(false);
  ShowNodes();
  SetWayBack(options.isDetour);
}

void QuestSelectScreen::ShowNodes() {
  SetTitleBanner();
  ListNodes(_shownDifficultyId);
  const QuestNodeInfo& first = *_category->NodeList[0];
  SetHelp(QuestHelpPage::OfGroup(first.QuestCategory, first.NodeInfo->NodeGroupId));
}

void QuestSelectScreen::SetHelp(QuestHelpPage help) {
  _help = std::move(help);
  _helpButton->gameObject().SetActive(_help.Exists());
}

void QuestSelectScreen::SetTitleBanner() {
  _headerBannerImage->gameObject().SetActive(false);
  _figureTitle->gameObject().SetActive(false);
  _plainTitle->gameObject().SetActive(false);
  if (IsNodeMode()) {
    if (String path = _category->GetBannerPath(/*isLarge=*/false); IsId(path))
      _titlePicture.Load(_headerBannerImage, path);
    return;
  }
  const QuestNodeInfo& node = *_node;
  bool isOfNodeList = node.QuestCategory == EnumQuestCategory::COMMISSION_QUEST ||
                      (node.QuestCategory != EnumQuestCategory::STORY_QUEST && node.IsInGroup());
  if (!isOfNodeList) return _titlePicture.Load(_headerBannerImage, node.GetBannerPath(/*isLarge=*/false));
  NodeBanner* title = _plainTitle.get();
  if (node.NodeGroupCategory != EnumQuestNodeGroupCategory::NONE) title = _figureTitle.get();
  title->gameObject().SetActive(true);
  title->Set(_node, /*isTitle=*/true);
}

// ---- the tabs

void QuestSelectScreen::SetDifficultyTabs() {
  const QuestNodeInfo& node = *_node;
  _difficultyTabs->gameObject().SetActive(node.HasNormalQuest);
  if (!node.HasNormalQuest) return;
  for (int i = 0; i < _difficultyButtons.Count(); ++i) {
    bool isSelectable = i == 0 || node.HasQuestOf(DifficultyOfTab(i));
    _difficultyTabs->Tab(i).interactable = isSelectable;
    _difficultyButtons[i]->_lockButton->gameObject().SetActive(!isSelectable);
    if (DifficultyOfTab(i) == _shownDifficulty) _difficultyTabs->Select(i);
  }
}

void QuestSelectScreen::SetCommissionTabs() {
  auto difficulties = _category->CommissionDifficultyInfoList;
  _difficultyTabs->gameObject().SetActive(_category->IsCommissionQuest());
  for (int i = 0; i < _difficultyButtons.Count(); ++i) {
    _difficultyButtons[i]->gameObject().SetActive(i < difficulties.Count());
    if (i >= difficulties.Count()) continue;
    _difficultyButtons[i]->_buttonText->text = difficulties[i]->DisplayName;
    if (difficulties[i]->DifficultyId == _shownDifficultyId) _difficultyTabs->Select(i);
  }
}

void QuestSelectScreen::OnDifficultyTab(int index) {
  if (IsNodeMode()) {
    String id = _category->CommissionDifficultyInfoList[index]->DifficultyId;
    if (id == _shownDifficultyId) return;
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ListNodes(id);
  } else if (DifficultyOfTab(index) != _shownDifficulty) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ListQuests(DifficultyOfTab(index));
  }
}

Task QuestSelectScreen::OnLockButtonClicked(String chapterId, EnumQuestDifficulty difficulty) {
  SubScreen<LockedDifficultyModal> modal(LockedDifficultyModal::PREFAB);
  modal->Open(chapterId, difficulty);
  co_await modal.Closed();
}

// ---- coming and going

TaskOf<Ref<QuestNodeInfo>> QuestSelectScreen::ChooseNode(Entrance entrance) {
  int banner = co_await ShowUntilLeft(entrance);
  co_return banner == WentBack ? nullptr : _listedNodes[banner];
}

// If plays were recovered meanwhile, every category and node has been replaced.
void QuestSelectScreen::Refresh() {
  const QuestNodeInfo& first = *_category->NodeList[0];
  auto fresh = QuestLookups::FindEntry(first.ListTab(), first.QuestCategory, first.NodeInfo->Id,
                                       /*onlyOpen=*/false);
  if (!fresh || fresh == _category) return;
  _category = fresh;
  ShowNodes();
}

void QuestSelectScreen::Update() {
  String timeLeft = _node ? _node->RemainingTimeText() : "";
  _timeLimitBlock->SetActive(!timeLeft.IsNullOrEmpty());
  _timeLimitText->text = timeLeft;
  if (IsAtRest() && !FadeInOut::Instance()->IsFadingOrCovered()) _questList->PlayQueuedEntrances();
}

Task QuestSelectScreen::OnOpened() {
  if (int guide = std::exchange(_tutorialGuide, 0)) TutorialManager::Instance()->StartGuide(guide);
  OpenHelpOnFirstView();
  co_return;
}

void QuestSelectScreen::OpenHelpOnFirstView() const {
  bool isPlayable = IsNodeMode() ? !_category->IsWhollyLocked() : _node->IsFirstQuestUnlocked();
  if (isPlayable) _help.OpenOnFirstView();
}

}  // namespace velden
