#include "battle/hud/battle_menu.h"

#include "basics/wait_objects.h"
#include "battle/flow/battle_controller.h"
#include "battle/hud/battle_ui_manager.h"
#include "battle/hud/hud_panel.h"
#include "battle/shots/battle_setting_controller.h"
#include "battle/terms/arena_mission_list.h"
#include "battle/terms/mission_rows.h"
#include "battle/terms/quest_notes.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/mission_controller.h"
#include "engine/objects/log.h"
#include "frame/kit/tab_bar.h"
#include "frame/popups/questions.h"
#include "frame/resources/message.h"
#include "frame/settings/sound_setting_controller.h"
#include "master/battle/blocks.h"
#include "master/enums/quests.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

void UIBattleMenuController::Init() {
  OnClick(_backBtn, &UIBattleMenuController::OnMenuCancelButtonClicked);
  OnClick(_retireBtn, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    OpenRetireQuestion();
  });
  OnClick(_retirePopCancelBtn, [this] { OnRetireQuestionCanceled(); });
  OnClick(_retirePopOkBtn, [this] {
    BattleCommon::BattleController->OnRetireYesButtonClicked();
    PlaySe(Se::SND_SYSTEM_DECIDE);
    CloseMenu();
  });
  OnClick(_changeDefaultButton, [this] { OnRestoreDefaultsClicked(); });
  _tabs->onSelected.Add([this](int page) {
    ShowPage(page);
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  });
  _autoQuestRestartToggle->onValueChanged.Add([this](bool isSingleRun) {
    if (!isSingleRun) _lapQuestion = StartTask(ChooseLaps());
  });
  for (const auto& mission : _missionControllerList) mission->GetClearIconAnimator()->isUnscaledTime = true;
  _arenaMissionController->KeepIconsUnscaled();
}

bool UIBattleMenuController::IsOpen() const { return Get<HudPanel>()->IsShown(); }

void UIBattleMenuController::OpenMenu() {
  if (IsOpen()) return;
  BattleController& battle = *BattleCommon::BattleController;
  battle.BeginMenu();
  Get<HudPanel>()->SetShown(true);
  int turnsLeft = BattleCommon::Battle->judge.TurnsLeft();
  _remainingTurnTxt->text = turnsLeft > 0 ? ToText(turnsLeft) : String("これが最後");
  _battleSettingController->Init(&battle);
  _soundSettingController->Init();
  ShowQuest(*BattleCommon::QuestManager);
  ShowPage(_tabs->Selected());
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  CloseByBackKey(gameObject(), [this] { OnMenuCancelButtonClicked(); });
}

void UIBattleMenuController::ShowQuest(const QuestManager& quest) const {
  if (auto condition = quest.GetCurrentClearCondition()) _winRuleTxt->text = condition->Description;
  _loseRuleTxt->text = quest.GetCurrentLoseConditionText();
  _tabs->Tab(ARENA).gameObject().SetActive(quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST);
  _tabs->Tab(REGULATION).gameObject().SetActive(quest.CurrentRules.Count() > 0);
  _autoQuestRestartToggle->gameObject().SetActive(QuestManager::AllowsAutoLap(quest.QuestId));
  _autoQuestRestartToggle->SetIsOnWithoutNotify(true);
}

void UIBattleMenuController::ShowPage(int page) {
  for (int i = 0; i < PAGE_COUNT; ++i) _pages[i]->SetActive(i == page);
  QuestManager& quest = *BattleCommon::QuestManager;
  if (page == SITUATION) ShowMissions(quest);
  if (page == ARENA) JudgeArenaMissions(quest);
  if (page == REGULATION) _regulationController->Set(quest.CurrentRules, RulesTitleOf(quest.QuestCategory));
}

void UIBattleMenuController::ShowMissions(const QuestManager& quest) const {
  bool hasMission = false;
  for (int i = 0; i < QuestManager::MAX_MISSION_NUM; ++i) {
    const Ref<QuestMissionData>& mission = quest.CurrentMissionData[i];
    _missionControllerList[i]->gameObject().SetActive(bool(mission));
    if (!mission) continue;
    hasMission = true;
    _missionControllerList[i]->Set(quest.QuestCategory, mission->MissionId,
                                   mission->State == EnumQuestMissionState::CLEARED, mission->RewardList);
  }
  bool isArena = quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;  // its missions have a page
  _missionHeading->SetActive(!isArena);
  _missionNothingAlert->SetActive(!hasMission && !isArena);
}

void UIBattleMenuController::JudgeArenaMissions(QuestManager& quest) try {
  const auto& missions = quest.ArenaMissionLines;
  _arenaMissionController->Set(missions, /*isReadOnly=*/false);
  for (int i = 0; i < missions.Count(); ++i) {
    bool isJudgedNow = quest.JudgeArenaMission(i, BattleCommon::Battle->missions);
    if (isJudgedNow && missions[i]->Verdict == MissionJudge::VERDICT::FAILURE)
      StartTask(ShowFailure(i));
    else
      _arenaMissionController->SetVerdict(i, missions[i]->Verdict, isJudgedNow);
  }
} catch (const std::exception& error) {
  Log::Warning(error.what());
}

Task UIBattleMenuController::ShowFailure(int index) const {
  co_await WaitForSecondsRealTime(ArenaMissionRow::SecondsBeforeFailure);
  _arenaMissionController->SetVerdict(index, MissionJudge::VERDICT::FAILURE, /*isAnimated=*/true);
}

void UIBattleMenuController::Update() {
  if (IsOpen())
    _changeDefaultButton->interactable =
        _soundSettingController->DiffersFromDefaults() || _battleSettingController->DiffersFromDefaults();
}

void UIBattleMenuController::OnRestoreDefaultsClicked() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _soundSettingController->ChooseDefaults();
  _battleSettingController->ChooseDefaults();
  SaveSettings(/*restoresDefaults=*/true);
}

void UIBattleMenuController::SaveSettings(bool restoresDefaults) const {
  constexpr std::uint32_t InBattleMenu = 2;
  bool hasChanged = _soundSettingController->HasChanged() || _battleSettingController->HasChanged();
  bool isSaved = _soundSettingController->Save();
  isSaved &= _battleSettingController->Save();
  _battleSettingController->LogSettings(InBattleMenu, restoresDefaults);
  if (hasChanged && !isSaved) Tell(SaveFailure::Title, SaveFailure::Text);
}

void UIBattleMenuController::OnMenuCancelButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseMenu();
}

void UIBattleMenuController::CloseMenu() {
  if (!IsOpen()) return;
  _lapQuestion.Stop();
  Hide();
  ResumeBattle();
}

void UIBattleMenuController::Hide() {
  Get<HudPanel>()->SetShown(false);
  SaveSettings();
}

void UIBattleMenuController::ResumeBattle() {
  BattleCommon::BattleController->EndMenu();
  CloseRetireQuestion();
}

void UIBattleMenuController::OpenRetireQuestion() {
  if (_retirePopBase->IsShown()) return;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  String price = BattleCommon::QuestManager->NameOfPrice();
  _retireTxt->text = price.IsNullOrEmpty()
                         ? "バトルをリタイアしますか？"
                         : Message::Get(Message::SHEET::BATTLE_SYS, Message::BATTLE_SYS_MSG::RETIRE_POP, price);
  _retirePopBase->SetShown(true);
  CloseByBackKey(_retirePopBase->gameObject(), [this] { OnRetireQuestionCanceled(); });
}

void UIBattleMenuController::OnRetireQuestionCanceled() const {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseRetireQuestion();
}

void UIBattleMenuController::CloseRetireQuestion() const { _retirePopBase->SetShown(false); }

VELDEN_COMPONENT(UIBattleMenuController)

}  // namespace velden
