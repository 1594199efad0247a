#include "boot/loading_screen.h"

#include "api/arena/arena_request.h"
#include "api/quest/progress.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "api/tower/raid.h"
#include "api/tutorial/tutorial_steps.h"
#include "boot/resident_tables.h"
#include "engine/objects/completes.h"
#include "frame/platform/analytics.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/damaged_data.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/tutorial_manager.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "master/enums/quests.h"
#include "master/loading.h"
#include "master/passes/season_passes.h"
#include "net/web_request_manager.h"
#include "quest/laps/lap_summary.h"
#include "quest/result/battle/after_play.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/quests_state.h"
#include "state/roster_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(LoadingScreen, "LoadingController")

namespace {

String LatestStoryQuestId() {  // null: the list has none
  auto last = [](const auto& list) { return list.Count() > 0 ? list[list.Count() - 1] : nullptr; };
  auto category = last(VeldenManager::state->quests->mainStoryQuestList);
  auto node = category ? last(category->NodeList) : nullptr;
  auto quest = node ? last(node->CommonQuestInfos) : nullptr;
  return quest ? quest->MasterQuestId : nullptr;
}

void ReportLoaded() { AnalyticsManager::Instance()->LogEvent(TrackedEvent::LOADING_SUCCESS); }

}  // namespace

void LoadingScreen::FirstFrame() {
  FadeInOut::Instance()->UncoverAtOnce();
  AnalyticsManager::Instance()->LogEvent(TrackedEvent::LOADING_START);
  StartTask(LoadOrLeave());
}

Task LoadingScreen::LoadOrLeave() {
  if (!co_await Completes(this, Load())) TellOfDamagedData();
}

Task LoadingScreen::Load() {
  bool isBeforeDownload =
      TutorialManager::Instance()->GetTutorialStep() <= static_cast<std::uint32_t>(EnumTutorialStep::DL_COMPLETE);
  co_await LoadTables(isBeforeDownload);
  co_await LoadingIndicators::WaitForTipsTables();
  if (!isBeforeDownload && !co_await PreparePlayerState()) co_return;
  co_await Audio::GetAudioManager()->PrepareMenuMusic();  // the next scene needs its table
  co_await ContinueIntoGame();
}

Task LoadingScreen::LoadTables(bool isTutorial) {
  Tasks loads;
  for (const ResidentTable& table : ResidentTables())
    if (table.neededBy != (isTutorial ? ResidentTable::GAME : ResidentTable::TUTORIAL))
      loads.Add(MasterLoading::LoadTable(String(table.name)));
  return MasterLoading::LoadTables(this, std::move(loads));
}

void LoadingScreen::Update() {
  if (*MasterLoading::hasErrors) TellOfDamagedData();
}

void LoadingScreen::TellOfDamagedData() {
  if (std::exchange(_hasToldOfDamagedData, true)) return;
  _tips.reset();
  StartTask(DamagedData::LeaveForRepair());
}

Task LoadingScreen::ContinueIntoGame() {
  if (*MasterLoading::hasErrors) co_return;
  auto tally = New<LapTally>();
  tally->Load();
  if (tally->HasGains())
    co_await ShowLapSummary(tally);
  else
    EnterGame();
}

Task LoadingScreen::ShowLapSummary(Ref<LapTally> tally) {
  // The summary shows whether the player has the premium pass.
  if (tally->SeasonPassGainedExp && MasterSeasonPassPass::Instance().Find(tally->SeasonPassId)) {
    auto pass = ArenaRequest::PassState(tally->SeasonPassId);
    RunOutcome outcome = co_await WebRequestManager::RunInOrder({pass});
    if (outcome.leadsToTitle) co_return;
  }
  _tips.reset();
  SubScreen<LapSummaryModal> summary(LapSummaryModal::PREFAB);
  summary->Open(tally);
  co_await summary.Closed();
  EnterGame();
  tally->Reset();
  tally->Save(/*tellsScreens=*/true);
}

// ---- the next scene

void LoadingScreen::Enter(const String& scene) {
  if (!SceneHistory::SceneExists(scene)) {  // the content lacks it
    Log::Warning("there is no scene " + scene);
    return Enter(SceneName::MaintenanceCheck);
  }
  LoadScene(this, scene, {.fades = false, .clearsHistory = true});
}

void LoadingScreen::EnterGame() {
  using enum EnumTutorialStep;
  Ptr<QuestManager> quest = QuestManager::Current();

  if (IsInTutorial()) {
    VeldenManager::state->roster->selectedPartyNo = 1;  // the only one with riders; he may have turned to another
    UserLocalData::SaveSelectedParty();
    auto tutorial = TutorialManager::Instance();
    auto step = tutorial->Step();
    bool isBattle = step == STORY_1_2_START || step == STORY_1_4_START;
    if (!quest && (isBattle || step == STORY_1_1_START || step == STORY_1_3_START)) {
      StartTask(RestartTutorialQuest(isBattle));
      return;
    }
    Enter(tutorial->SceneOfStep().name);
    ReportLoaded();
  } else if (!quest) {
    Enter(LoginBonusManager::HasNext() ? SceneName::LoginBonus : SceneName::Home);
    ReportLoaded();
  } else if (!ReturnToQuest(*quest)) {
    StartTask(TellOfLostQuest());
  }
}

bool LoadingScreen::ReturnToQuest(QuestManager& quest) {
  bool isFighting = quest.QuestProgressState == EnumQuestProgressState::IN_PROGRESS ||
                    quest.RaidProgressState == EnumRaidProgressState::IN_PROGRESS;
  bool isAtResult = quest.QuestProgressState == EnumQuestProgressState::IN_RESULT ||
                    quest.RaidProgressState == EnumRaidProgressState::IN_RESULT;
  if (!isFighting && !isAtResult) return false;
  quest.QuestProgressState = EnumQuestProgressState::NONE;
  quest.RaidProgressState = EnumRaidProgressState::NONE;
  if (isFighting && quest.IsRaidBattle() && !quest.MakeRaidWave()) return false;

  Enter(isFighting ? SceneName::Battle : NextScenesOf(quest).result);
  ReportLoaded();
  return true;
}

// There is nothing to return to, so the player goes on without the quest.
Task LoadingScreen::TellOfLostQuest() {
  {
    LoadingPause notice;
    co_await TellAndWait("読み込みエラー", "中断したクエストを再開できませんでした。\nホームに戻ります。",
                         Se::SND_SYSTEM_DECIDE, {.isError = true});
  }
  if (auto quest = QuestManager::Current()) quest->gameObject().Destroy();
  co_await NextFrame();
  EnterGame();
}

Task LoadingScreen::RestartTutorialQuest(bool isBattle) {
  constexpr auto Story = EnumQuestCategory::STORY_QUEST;
  String scene = isBattle ? SceneName::Battle : SceneName::ScenarioQuest, questId = LatestStoryQuestId();
  Ptr<QuestManager> quest = QuestManager::Create();
  if (questId.IsNull()) {
    Enter(SceneName::MaintenanceCheck);
    co_return;
  }
  quest->Choose({.category = Story, .questId = questId});
  Func<Calls> start = [isBattle, questId] {
    return Calls{isBattle ? QuestRequest::StartTutorialBattle(Story, questId, /*isAutoLap=*/false)
                          : QuestRequest::StartTutorialScenario(Story, questId)};
  };
  if (!co_await Send(Sending::IN_ORDER, start)) co_return;
  Enter(scene);
}

TaskOf<bool> LoadingScreen::AskToRetry(String message) {
  LoadingPause question;
  bool triesAgain =
      co_await AskYesNo("読み込みエラー", message, {.yesText = "リトライ", .noText = "タイトル", .isError = true});
  if (!triesAgain) Enter(SceneName::MaintenanceCheck);
  co_return triesAgain;
}

}  // namespace velden
