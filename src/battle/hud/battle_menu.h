// The battle's menu, which halts it: the situation, the settings, an arena's missions and the quest's rules, the
// retire, and the start of auto laps (battle_menu_laps.cpp). Its template is UI/Battle/Prefab/BattleMenuModal.
#pragma once
#include "engine/objects/task.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"

namespace velden {

class BattleSettingsPanel;
class HudPanel;
class QuestMissionRow;
class ArenaMissionList;
class RuleList;
class QuestManager;
class SoundSettingsPanel;
class TabBar;

class BattleMenu : public Component {
 public:
  void Init();
  void OpenMenu();
  void CloseMenu();
  void Update() override;

 private:
  enum Page { SITUATION, SETTINGS, ARENA, RULES, PAGE_COUNT };

  bool IsOpen() const;
  void ShowQuest(const QuestManager& quest) const;
  void ShowPage(int page);
  void ShowMissions(const QuestManager& quest) const;
  void JudgeArenaMissions(QuestManager& quest);
  Task ShowFailure(int index) const;
  void OnRestoreDefaultsClicked() const;
  void SaveSettings(bool restoresDefaults = false) const;
  void OnMenuCancelButtonClicked();
  void Hide();
  void ResumeBattle();

  void OpenRetireQuestion();
  void CloseRetireQuestion() const;
  void OnRetireQuestionCanceled() const;

  Task ChooseLaps();
  Task StartLaps(Ptr<QuestManager> quest);

  Part<Button> _retireButton{this, "_retireBtn"}, _backButton{this, "_backBtn"};
  Part<TabBar> _tabs{this, "_tabs"};
  PartList<GameObject> _pages{this, "_pages", PAGE_COUNT};
  Part<TextElement> _remainingTurnText{this, "_remainingTurnTxt"};
  Part<TextElement> _winRuleText{this, "_winRuleTxt"}, _loseRuleText{this, "_loseRuleTxt"};
  PartList<QuestMissionRow> _missionRows{this, "_missionControllerList", 3};
  Part<GameObject> _missionHeading{this, "_missionHeading"}, _missionNothingAlert{this, "_missionNothingAlert"};
  Part<ArenaMissionList> _arenaMissions{this, "_arenaMissionController"};
  Part<RuleList> _rules{this, "_regulationController"};
  Part<HudPanel> _retireQuestion{this, "_retirePopBase"};
  Part<Button> _retireOkButton{this, "_retirePopOkBtn"}, _retireCancelButton{this, "_retirePopCancelBtn"};
  Part<TextElement> _retireText{this, "_retireTxt"};
  Part<SoundSettingsPanel> _soundSettings{this, "_soundSettingController"};
  Part<BattleSettingsPanel> _battleSettings{this, "_battleSettingController"};
  Part<Button> _restoreDefaultsButton{this, "_changeDefaultButton"};
  Part<Toggle> _singleRunToggle{this, "_autoQuestRestartToggle"};  // off: it asks for auto laps
  StartedTask _lapQuestion;
};

}  // namespace velden
