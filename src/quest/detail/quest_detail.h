// All that the player needs before a battle: the party, the enemies, the rewards and the cost. A list of quests makes
// it once, and shows each quest in it.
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
class QuestSkipButtonController;
class CountBadge;
class MissionText;
struct CommonPartyInfo;
struct CommonQuestInfo;
struct LeadingEnemy;
struct MasterItemMiscRecord;
struct MasterItemQuestTicketRecord;
struct QuestNodeInfo;
struct QuestRow;

class BattleQuestDetailController : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/BattleQuestDetail";
  static constexpr int PREPARATION = 0;  // its first tab

  BattleQuestDetailController();
  ~BattleQuestDetailController() override;

  // Until the player goes back to the list. Either record shows the cost in tickets; both may be null. `leadsBack`: to
  // the scene before, past the list.
  Task Show(Ref<QuestNodeInfo> questNodeInfo, std::int32_t index, Ref<MasterItemQuestTicketRecord> ticketRecord,
            Ref<MasterItemMiscRecord> subjugationRequestRecord = nullptr, bool leadsBack = false);
  // What starts the quest counts: not while another party slides in, with which it would start.
  bool IsReady() const { return _isReady && _partyScroll->State == HorizontalScrollView::SLIDE_STATE::STOP; }

  void Created() override;
  void Update() override;

 protected:  // what the arena's detail does otherwise
  virtual void ShowGoals();
  virtual void ShowCost();
  virtual void SetUpRepeats();
  virtual bool PassStartChecks();              // or tells the player what is wrong
  virtual bool StartsWithItsOwnSound() const;  // so that "はい" is silent
  virtual TaskOf<bool> DepartWithSound();      // with the start's sound. True: on the way to the battle
  TaskOf<bool> Depart();                       // the same without the sound

  bool IsArena() const;

  Layout<GameObject> _goals{this, "_goals"};  // the missions in short; the rewards' page has them in full
  Layout<TabBar> _tabs{this, "_tabs"};
  Layout<QuestCostPanel> _costPanel{this, "_costPanel"};
  Layout<Toggle> _autoRestartToggle{this, "_autoRestartToggle"};  // on: a single run
  Layout<QuestSkipButtonController> _skipButton{this, "_skipButton"};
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
  void GoBack(bool leadsBack);
  void Close();

  // quest_detail_notes.cpp
  void ShowConditions(std::uint32_t clearCondition) const;
  void ShowTerms() const;
  void ShowLeader(const LeadingEnemy& leader);
  void ShowCommission();
  void ShowOrder() const;
  void ShowOrderBadge(std::uint32_t waiting) const;
  void ShowSpecialPass() const;
  void ShowAddDropNews() const;

  // quest_detail_start.cpp
  Task ChooseLaps();
  void OnClickedStartButton();
  std::uint32_t HeldTickets() const;
  Task WarnAndStart();
  Task Start();
  void ShowAgain();
  Task Skip();

  Layout<QuestHeading> _heading{this, "_heading"};
  Layout<AtlasImage> _placeImage{this, "_placeImage"}, _leaderImage{this, "_leaderImage"};
  Layout<TextElement> _conditionText{this, "_conditionText"},
      _recommendedCombatPowerText{this, "_recommendedCombatPowerText"};
  Layout<GameObject> _termsBlock{this, "_termsBlock"};  // what is otherwise than in most quests
  Layout<TextElement> _termsText{this, "_termsText"};
  Layouts<MissionText> _mission{this, "_mission", 3};
  Layouts<CanvasGroup> _tabPage{this, "_tabPage"};
  Layout<GameObject> _earnedDropsNote{this, "_earnedDropsNote"}, _missedDropsNote{this, "_missedDropsNote"};

  Layout<HorizontalScrollView> _partyScroll{this, "_partyScroll"};
  Template<QuestPartyCard> _partyCardPrefab{this, "_partyCardPrefab", "UI/Parts/Prefab/QuestPartyCard"};
  Layout<TextElement> _selectedPartyText{this, "_selectedPartyText"};
  Layout<GameObject> _commissionBlock{this, "_commissionBlock"}, _specialPassBlock{this, "_specialPassBlock"};
  Layout<AtlasImage> _commissionImage{this, "_commissionImage"};
  Layout<TextElement> _commissionText{this, "_commissionText"}, _specialPassText{this, "_specialPassText"};
  Layout<OrderNote> _orderDescription{this, "_orderDescription"};
  Layout<Button> _orderButton{this, "_orderButton"};
  Layout<CountBadge> _orderBadge{this, "_orderBadge"};
  Layout<GameObject> _orderBubble{this, "_orderBubble"};
  Layout<TextElement> _orderBubbleText{this, "_orderBubbleText"};

  Layout<QuestEnemyPage> _enemyPage{this, "_enemyPage"};
  Layout<EnemyDetailModal> _enemyDetail{this, "_enemyDetail"};
  Layout<QuestRewardPage> _rewardPage{this, "_rewardPage"};

  Ref<CommonQuestInfo> _standing;
  Ref<CommonPartyInfo> _lentParty;  // null: one of the player's own fights
  std::uint32_t _recommendedCombatPower = 0;
  String _ticketIconPath;    // null: the cost is shown without tickets
  bool _isReady = false;     // the parties are measured, and the voice that calls the start has come
  bool _isStarting = false;  // a start or a skip is under way, or done
  std::vector<Ptr<QuestPartyCard>> _partyCards;
  LatestSprite _placeSprite, _leaderSprite, _clientSprite;
};

}  // namespace velden
