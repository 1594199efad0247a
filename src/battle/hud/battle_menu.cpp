#include "battle/hud/battle_menu.h"

#include "basics/wait_objects.h"
#include "battle/flow/battle_conductor.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/hud_panel.h"
#include "battle/shots/battle_settings_panel.h"
#include "battle/terms/arena_mission_list.h"
#include "battle/terms/mission_rows.h"
#include "battle/terms/quest_notes.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/battle_missions.h"
#include "engine/objects/log.h"
#include "frame/kit/tab_bar.h"
#include "frame/popups/questions.h"
#include "frame/resources/message.h"
#include "frame/settings/sound_settings_panel.h"
#include "frame/thumbnails/thumbnail_details.h"
#include "master/battle/blocks.h"
#include "master/enums/quests.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

void BattleMenu::Init() {
  OnClick(_backButton, &BattleMenu::OnMenuCancelButtonClicked);
  OnClick(_retireButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    OpenRetireQuestion();
  });
  OnClick(_retireCancelButton, [this] { OnRetireQuestionCanceled(); });
  OnClick(_retireOkButton, [this] {
    BattleCommon::BattleConductor->OnRetireYesButtonClicked();
    PlaySe(Se::SND_SYSTEM_DECIDE);
    CloseMenu();
  });
  OnClick(_restoreDefaultsButton, [this] { OnRestoreDefaultsClicked(); });
  _tabs->onSelected.Add([this](int page) {
    ShowPage(page);
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  });
  _singleRunToggle->onValueChanged.Add([this](bool isSingleRun) {
    if (!isSingleRun) _lapQuestion = StartTask(ChooseLaps());
  });
  for (const auto& mission : _missionRows) mission->GetClearIconAnimator()->isUnscaledTime = true;
  _arenaMissions->KeepPaceOfIcons();
}

bool BattleMenu::IsOpen() const { return Get<HudPanel>()->IsShown(); }

void BattleMenu::OpenMenu() {
  if (IsOpen()) return;
  BattleConductor& conductor = *BattleCommon::BattleConductor;
  conductor.BeginMenu();
  Get<HudPanel>()->SetShown(true);
  int turnsLeft = BattleCommon::Battle->judge.TurnsLeft();
  _remainingTurnText->text = turnsLeft > 0 ? ToText(turnsLeft) : String("これが最後");
  _battleSettings->Init(&conductor);
  _soundSettings->Init();
  ShowQuest(*BattleCommon::QuestManager);
  ShowPage(_tabs->Selected());
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  CloseByBackKey(gameObject(), [this] { OnMenuCancelButtonClicked(); });
}

void BattleMenu::ShowQuest(const QuestManager& quest) const {
  if (auto condition = quest.GetCurrentClearCondition()) _winRuleText->text = condition->Description;
  _loseRuleText->text = quest.GetCurrentLoseConditionText();
  _tabs->Tab(ARENA).gameObject().SetActive(quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST);
  _tabs->Tab(RULES).gameObject().SetActive(quest.CurrentRules.Count() > 0);
  _singleRunToggle->gameObject().SetActive(QuestManager::AllowsAutoLap(quest.QuestId));
  _singleRunToggle->SetIsOnWithoutNotify(true);
}

void BattleMenu::ShowPage(int page) {
  for (int i = 0; i < PAGE_COUNT; ++i) _pages[i]->SetActive(i == page);
  QuestManager& quest = *BattleCommon::QuestManager;
  if (page == SITUATION) ShowMissions(quest);
  if (page == ARENA) JudgeArenaMissions(quest);
  if (page == RULES) _rules->Set(quest.CurrentRules, RulesTitleOf(quest.QuestCategory));
}

void BattleMenu::ShowMissions(const QuestManager& quest) const {
  bool hasMission = false;
  for (int i = 0; i < QuestManager::MaxMissionNum; ++i) {
    const Ref<QuestMissionData>& mission = quest.CurrentMissionData[i];
    _missionRows[i]->gameObject().SetActive(bool(mission));
    if (!mission) continue;
    hasMission = true;
    _missionRows[i]->Set(quest.QuestCategory, mission->MissionId, mission->State == EnumQuestMissionState::CLEARED,
                         mission->RewardList);
  }
  bool isArena = quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST;  // its missions have a page
  _missionHeading->SetActive(!isArena);
  _missionNothingAlert->SetActive(!hasMission && !isArena);
}

void BattleMenu::JudgeArenaMissions(QuestManager& quest) try {
  const auto& missions = quest.ArenaMissionLines;
  _arenaMissions->Set(missions, /*isBeforeBattle=*/false);
  for (int i = 0; i < missions.Count(); ++i) {
    bool isJudgedNow = quest.JudgeArenaMission(i, BattleCommon::Battle->missions);
    if (isJudgedNow && missions[i]->Verdict == MissionJudge::VERDICT::FAILURE)
      StartTask(ShowFailure(i));
    else
      _arenaMissions->SetVerdict(i, missions[i]->Verdict, isJudgedNow);
  }
} catch (const std::exception& error) {
  Log::Warning(error.what());
}

Task BattleMenu::ShowFailure(int index) const {
  co_await WaitForSecondsRealTime(ArenaMissionRow::SecondsBeforeFailure);
  _arenaMissions->SetVerdict(index, MissionJudge::VERDICT::FAILURE, /*isAnimated=*/true);
}

void BattleMenu::Update() {
  if (IsOpen())
    _restoreDefaultsButton->interactable =
        _soundSettings->DiffersFromDefaults() || _battleSettings->DiffersFromDefaults();
}

void BattleMenu::OnRestoreDefaultsClicked() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _soundSettings->ChooseDefaults();
  _battleSettings->ChooseDefaults();
  SaveSettings(/*restoresDefaults=*/true);
}

void BattleMenu::SaveSettings(bool restoresDefaults) const {
  constexpr std::uint32_t BattleMenuScreen = 2;
  bool hasChanged = _soundSettings->HasChanged() || _battleSettings->HasChanged();
  bool isSaved = _soundSettings->Save();
  isSaved &= _battleSettings->Save();
  _battleSettings->LogSettings(BattleMenuScreen, restoresDefaults);
  if (hasChanged && !isSaved) Tell(SaveFailure::Title, SaveFailure::Text);
}

void BattleMenu::OnMenuCancelButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseMenu();
}

void BattleMenu::CloseMenu() {
  if (!IsOpen()) return;
  _lapQuestion.Stop();
  CloseThumbnailDetails();  // of a mission's reward, if the app was left meanwhile
  Hide();
  ResumeBattle();
}

void BattleMenu::Hide() {
  Get<HudPanel>()->SetShown(false);
  SaveSettings();
}

void BattleMenu::ResumeBattle() {
  BattleCommon::BattleConductor->EndMenu();
  CloseRetireQuestion();
}

void BattleMenu::OpenRetireQuestion() {
  if (_retireQuestion->IsShown()) return;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  String price = BattleCommon::QuestManager->NameOfPrice();
  _retireText->text = price.IsNullOrEmpty()
                          ? "バトルをリタイアしますか？"
                          : Message::Get(MessageSheet::BATTLE_SYS, BattleSystemText::RETIRE_POP, price);
  _retireQuestion->SetShown(true);
  CloseByBackKey(_retireQuestion->gameObject(), [this] { OnRetireQuestionCanceled(); });
}

void BattleMenu::OnRetireQuestionCanceled() const {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  CloseRetireQuestion();
}

void BattleMenu::CloseRetireQuestion() const { _retireQuestion->SetShown(false); }

VELDEN_COMPONENT(BattleMenu, "UIBattleMenuController")

}  // namespace velden
