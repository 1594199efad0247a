// The list of a category's nodes, or of a node's quests with their difficulties. The quest scene has one of each.
#pragma once
#include "engine/ui/input/toggle.h"
#include "frame/kit/tab_bar.h"
#include "frame/scenes/scene_opening.h"
#include "quest/lists/help_page.h"
#include "quest/lists/list_screen.h"
#include "quest/lists/quest_banner_list.h"
#include "quest/parts/node_banners.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class QuestDetailScreen;
class ScenarioDetailScreen;
enum class EnumQuestDisasterTab : std::int32_t;
struct CommonQuestInfo;

struct QuestMenuOptions {
  EnumQuestDifficulty difficulty{};  // NONE: the highest that the node has
  bool isFromResult = false;
  bool isDetour = false;               // the back key leads to the previous scene, not to the previous list
  EnumQuestDisasterTab disasterTab{};  // only for a disaster; NONE: the quests for materials
  bool skipsNotices = false;           // doesn't announce a disaster's newly released quests
  String detailQuestId = "";           // the quest whose detail opens at once; empty: none
  bool backSkipsList = false;          // leaving the detail leads to the previous scene, not to this list
};

struct NodeMenuOptions {
  String difficultyId = "";  // only for commissions; empty: the first
  bool isDetour = false;
};

// A tab of the row of difficulties.
class DifficultyButton : public Component {
 public:
  Part<TextElement> _buttonText{this, "_buttonText"};
  Part<Button> _lockButton{this, "_lockButton"};  // covers the tab while it is locked
  Part<GameObject> _orderIcon{this, "_orderIcon"};
};

class QuestSelectScreen : public QuestListScreen {
 public:
  VELDEN_ENUM_IN(SELECT_MODE, SELECT_QUEST_MODE, SELECT_NODE_MODE)

  virtual void OpenQuests(const Ref<QuestNodeInfo>& questNodeInfo, QuestMenuOptions options = {});
  void OpenNodes(const Ref<QuestListEntry>& categoryInfo, const NodeMenuOptions& options = {});
  TaskOf<Ref<QuestNodeInfo>> ChooseNode(Entrance entrance);  // null: the player went back
  Task OnLockButtonClicked(String chapterId, EnumQuestDifficulty difficulty);

  void Created() override;
  void Update() override;

 protected:
  // ---- what the disaster event does differently
  virtual bool IsInTab(const QuestRow& /*row*/) const { return true; }
  virtual void SetLockAndPrice(ListedQuest& /*quest*/) const {}  // sets its lock, and whether it is free
  virtual bool MayReopen(const ListedQuest& quest) const;  // whether its detail may open again when the player returns
  virtual void OnQuestPressed(const ListedQuest& quest);
  Task OnOpened() override;
  virtual void ShowToolRow();
  Task ShowMissionBadge();
  virtual void ShowPlays() const;
  virtual String MissionTermId() const;  // empty: there are no missions for the node

  bool IsNodeMode() const { return _selectMode.value == SELECT_MODE::SELECT_NODE_MODE; }
  bool IsDetailOpen() const;
  void OpenHelpOnFirstView() const;
  void ListQuests(EnumQuestDifficulty difficulty, bool resetsScroll = true, bool isFromResult = false);
  Task OpenDetail(int index, Ref<QuestRow> row, bool backSkipsList = false);
  Task AddPlays();
  void ShowFreshNode();

  Ref<QuestNodeInfo> _node;
  Part<Button> _shopButton{this, "_shopButton"}, _gachaButton{this, "_gachaButton"};
  Part<HeldAmount> _playCount{this, "_acceptCountCtrl"};
  Part<QuestBannerList> _questList{this, "_questList"};

 private:
  // ---- the menus (quest_select_screen.cpp)
  void Refresh() override;
  QuestPlace CurrentPlace() const override;  // also tells whether a quest's detail is open
  void ShowNodes();
  void SetHelp(QuestHelpPage help);
  void SetTitleBanner();
  void SetDifficultyTabs();
  void SetCommissionTabs();
  void OnDifficultyTab(int index);

  // ---- the banners (quest_select_lists.cpp)
  void ListNodes(const String& difficultyId);
  static bool HasJustOpened(const CommonQuestInfo& quest, const QuestRow& row);
  void OnNodePressed(int index);

  // ---- where the buttons lead (quest_select_ways.cpp)
  void OpenDetailOf(const String& questId, bool backSkipsList);
  Ref<QuestNodeInfo> FreshNode() const;  // fetching the quests replaces every node
  Task OnPressShop();
  void OnPressGacha();
  void OnPressMission();

  Setting<SELECT_MODE> _selectMode{this, "_selectMode"};
  Part<GameObject> _fade{this, "_fadeBGObj"};
  Part<AtlasImage> _headerBannerImage{this, "_headerBannerImage"};
  Part<FigureNodeBanner> _figureTitle{this, "_figureTitle"};
  Part<PlainNodeBanner> _plainTitle{this, "_plainTitle"};
  Part<GameObject> _timeLimitBlock{this, "_timeLimitObj"};
  Part<TextElement> _timeLimitText{this, "_timeLimitText"};
  Part<Button> _helpButton{this, "_helpButtonObj"};
  Part<GameObject> _toolRow{this, "_toolRow"};
  Part<Button> _missionButton{this, "_missionButton"};
  Part<CountBadge> _missionBadge{this, "_missionBadgeCtrl"};
  Part<GameObject> _playCountBlock{this, "_acceptCountObj"};
  Part<Button> _addPlaysButton{this, "_acceptCountButton"};
  Part<GameObject> _playsCampaignMark{this, "_campaignQuestAddCountIconObj"};
  Part<TabBar> _difficultyTabs{this, "_difficultyButtonObj"};
  PartList<DifficultyButton> _difficultyButtons{this, "_difficultyButtonList", 3};
  Part<ScrollRect> _nodeList{this, "_nodeList"};
  Part<GameObject> _emptyListNote{this, "_questListNoneObj"};
  Part<TextElement> _emptyListText{this, "_questListNoneText"};
  LatestSprite _titlePicture;
  Ptr<QuestDetailScreen> _battleDetail;  // this and the next are created when first needed
  Ptr<ScenarioDetailScreen> _scenarioDetail;

  Ref<QuestListEntry> _category;
  String _shownDifficultyId = "";
  List<Ref<QuestNodeInfo>> _listedNodes = List<Ref<QuestNodeInfo>>::Empty();

  EnumQuestDifficulty _shownDifficulty{};
  String _lastQuestId = "";  // the last whose detail was opened, or the first of the list
  bool _backSkipsList = false;
  QuestHelpPage _help;
  int _tutorialGuide = 0;  // 0: no step of the tutorial waits for this screen
};

}  // namespace velden
