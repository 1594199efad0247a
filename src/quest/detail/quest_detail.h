// What the player sees before a battle: the party, the enemies, the rewards and the cost. A list of quests creates this
// screen once, and reuses it for every quest.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/kit/tab_bar.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class OrderNote;
class QuestPartyCard;
class QuestCostPanel;
class EnemyDetailModal;
class QuestEnemyPage;
class QuestHeading;
class QuestRewardPage;
class QuestSkipButton;
class CountBadge;
class MissionText;
struct CommonPartyInfo;
struct CommonQuestInfo;
struct LeadingEnemy;
struct MasterItemMiscRecord;
struct MasterItemQuestTicketRecord;
struct QuestNodeInfo;
struct QuestRow;

class QuestDetailScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/BattleQuestDetail";
  static constexpr int PREPARATION = 0;  // its first tab

  QuestDetailScreen();
  ~QuestDetailScreen() override;

  // Ends when the player goes back. If the quest costs tickets or subjugation requests, their record is given;
  // otherwise it is null. With `backSkipsList`, going back leads to the previous scene, not to the list.
  Task Show(Ref<QuestNodeInfo> questNodeInfo, std::int32_t index, Ref<MasterItemQuestTicketRecord> ticketRecord,
            Ref<MasterItemMiscRecord> subjugationRequestRecord = nullptr, bool backSkipsList = false);
  // Whether the quest can be started. While another party slides in it can't, since that one would fight.
  bool IsReady() const { return _isReady && _partyScroll->State == HorizontalScrollView::SLIDE_STATE::STOP; }

  void Created() override;
  void Update() override;

 protected:  // the arena's detail overrides these
  virtual void ShowGoals();
  virtual void ShowCost();
  virtual void SetUpRepeats();
  virtual bool StartsWithItsOwnSound() const;  // true: the button "はい" must be silent
  virtual TaskOf<bool> DepartWithSound();      // plays the start's sound; true: the battle follows
  TaskOf<bool> Depart();                       // the same, without the sound

  bool IsArena() const;

  Part<GameObject> _goals{this, "_goals"};  // the missions in short; the rewards' page has them in full
  Part<TabBar> _tabs{this, "_tabs"};
  Part<QuestCostPanel> _costPanel{this, "_costPanel"};
  Part<Toggle> _singleRunToggle{this, "_autoRestartToggle"};  // on: a single run
  Part<QuestSkipButton> _skipButton{this, "_skipButton"};
  Ref<QuestNodeInfo> _node;
  Ref<QuestRow> _quest;

 private:
  // quest_detail.cpp
  void MakeQuestCurrent() const;
  void MakePartyCards();
  void ShowTab(int tab) const;
  Task OnClickStaminaButton();
  void ShowParty(std::int32_t index) const;
  Task FinishLoading();
  void OnPageChanged(std::int32_t nowIndex);
  void OnClickOrderButton();
  void GoBack(bool backSkipsList);
  void Close();

  // quest_detail_notes.cpp
  void ShowConditions(std::uint32_t clearCondition) const;
  void ShowTerms() const;
  void ShowLeader(const LeadingEnemy& leader);
  void ShowCommission();
  void ShowOrder() const;
  void ShowOrderBadge(std::uint32_t waiting) const;
  void ShowSpecialPass() const;
  void ShowAddedDropsNote() const;

  // quest_detail_start.cpp
  Task ChooseLaps();
  void OnClickedStartButton();
  bool PassStartChecks();  // false: the player has been told what is wrong
  Task WarnAndStart();
  Task Start();
  void RefreshAfterFailure();
  Task Skip();

  Part<QuestHeading> _heading{this, "_heading"};
  Part<AtlasImage> _placeImage{this, "_placeImage"}, _leaderImage{this, "_leaderImage"};
  Part<TextElement> _conditionText{this, "_conditionText"},
      _recommendedCombatPowerText{this, "_recommendedCombatPowerText"};
  Part<GameObject> _termsBlock{this, "_termsBlock"};  // a fixed party and special rules, if there are any
  Part<TextElement> _termsText{this, "_termsText"};
  PartList<MissionText> _mission{this, "_mission", 3};
  PartList<CanvasGroup> _tabPage{this, "_tabPage"};
  Part<GameObject> _earnedDropsNote{this, "_addDropNewsOn"}, _missedDropsNote{this, "_addDropNewsOff"};

  Part<HorizontalScrollView> _partyScroll{this, "_partyScroll"};
  Template<QuestPartyCard> _partyCardTemplate{this, "_partyCardPrefab", "UI/Parts/Prefab/QuestPartyCard"};
  Part<TextElement> _selectedPartyText{this, "_selectedPartyText"};
  Part<GameObject> _commissionBlock{this, "_commissionBlock"}, _specialPassBlock{this, "_specialPassBlock"};
  Part<AtlasImage> _commissionImage{this, "_commissionImage"};
  Part<TextElement> _commissionText{this, "_commissionText"}, _specialPassText{this, "_specialPassText"};
  Part<OrderNote> _orderDescription{this, "_orderDescription"};
  Part<Button> _orderButton{this, "_orderButton"};
  Part<CountBadge> _orderBadge{this, "_orderBadge"};
  Part<GameObject> _orderBubble{this, "_orderBubble"};
  Part<TextElement> _orderBubbleText{this, "_orderBubbleText"};

  Part<QuestEnemyPage> _enemyPage{this, "_enemyPage"};
  Part<EnemyDetailModal> _enemyDetail{this, "_enemyDetailCon"};
  Part<QuestRewardPage> _rewardPage{this, "_rewardPage"};

  Ref<CommonQuestInfo> _progress;
  Ref<CommonPartyInfo> _lentParty;  // null: the player's own party fights
  std::uint32_t _recommendedCombatPower = 0;
  String _ticketIconPath;    // null: the cost is shown without tickets
  bool _isReady = false;     // the parties are measured, and the voice for the start is loaded
  bool _isStarting = false;  // a start or a skip is under way, or done
  std::vector<Ptr<QuestPartyCard>> _partyCards;
  LatestSprite _placeSprite, _leaderSprite, _clientSprite;
};

}  // namespace velden
