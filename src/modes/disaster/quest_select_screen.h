// The quests of one disaster, in two tabs, with the player's points and all that belongs to the event.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "modes/disaster/point_rewards.h"
#include "quest/lists/quest_select_screen.h"

namespace velden {

struct SubScreenOptions;

class DisasterQuestSelectScreen : public QuestSelectScreen {
 public:
  static constexpr float SecondsPerTickerLine = 5;

  void OpenQuests(const Ref<QuestNodeInfo>& questNodeInfo, QuestMenuOptions options = {}) override;
  void Created() override;
  void Update() override;

 private:
  // ---- the list
  bool IsInTab(const QuestRow& row) const override;
  void SetLockAndPrice(ListedQuest& quest) const override;
  bool MayReopen(const ListedQuest& quest) const override;
  void OnQuestPressed(const ListedQuest& quest) override;
  void OnBattlePressed(const ListedQuest& quest);
  void OnScenarioPressed(const ListedQuest& quest);
  void SetUpTabs();
  void OnTabSelected(EnumQuestDisasterTab tab);
  bool HasPlays() const;
  Task OfferPlays();

  // ---- what surrounds it
  Task OnOpened() override;
  void ShowToolRow() override;
  void ShowPlays() const override;
  String MissionTermId() const override;
  void ShowCityBonuses();
  void MoveTicker();
  void OnPointsChanged();
  template <class Modal, class... Options>
  Task OpenWindow(SubScreenOptions screen, Options... options);
  Task OpenPointRewards();
  Task OpenPointQuests();
  Task OpenCityBonuses();

  Part<GameObject> _eventBlock{this, "_eventBlock"}, _noEventNotice{this, "_noEventNotice"};
  Part<DisasterGauge> _gauge{this, "_gauge"};
  Part<Button> _rewardButton{this, "_rewardButton"}, _pointQuestsButton{this, "_certificationBtn"};
  Part<GameObject> _cityBonusBlock{this, "_blockAdvantageousCity"};
  Part<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Part<Button> _cityBonusButton{this, "_riderButton"};
  Part<TabBar> _questTabs{this, "_questTabs"};  // in the order of EnumQuestDisasterTab

  EnumQuestDisasterTab _tabType{};
  bool _skipsNotices = false;
  int _tickerLines = 0;
  float _secondsOnLine = 0;
};

}  // namespace velden
