#include "talk/scene/scenario_quest_scene.h"

#include "api/observation/observation_requests.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "api/user/parts_changed_by_rewards.h"
#include "basics/id.h"
#include "engine/objects/completes.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/damaged_data.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/send_change.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/enums/quests.h"
#include "master/loading.h"
#include "master/system/content_release.h"
#include "quest/result/battle/battle_result_screen.h"
#include "quest/result/battle/disaster_tables.h"
#include "roster/items/items_received_modal.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"
#include "storage/records/mode_records.h"
#include "talk/player/talk_script_manager.h"

namespace velden {

VELDEN_COMPONENT(ScenarioQuestScene, "ScenarioQuestSceneController")

namespace {

constexpr std::uint32_t FirstStepWithMenus = 1200;

Refresh RefreshAfterReading() {
  return Refresh()
      .Then(QuestRequest::Lists())
      .Resources(PartsChangedByRewards)
      .Then(ObservationRequest::Teams())
      .Then(QuestRequest::EventPointTotals());
}

bool IsListedAsRead(const QuestManager& quest) {
  auto listed = QuestLookups::FindQuest(quest.QuestListTabType, quest.QuestCategory, quest.QuestNodeId, quest.QuestId);
  return listed && listed->IsClear;
}

// Marks as open the features that the lost answer would have named. They are announced later.
void OpenFeaturesOf(const QuestManager& quest) {
  auto& opened = VeldenManager::state->contentRelease;
  for (auto& feature : MasterContentRelease::Instance().Records())
    if (feature.ConditionQuest == quest.QuestId && !opened.ContainsKey(feature.Id)) opened.Add(feature.Id, 0);
}

}  // namespace

void ScenarioQuestScene::Setup() {
  FadeInOut::Instance()->UncoverAtOnce();
  std::uint32_t step = TutorialManager::Instance()->GetTutorialStep();
  if (step >= FirstStepWithMenus) {
    FooterMenu::Instance()->Hide();
    GameHeader::Instance()->Hide();
  }
  _questManager = QuestManager::Current();
  _script = TakeOpening().storyPath;
  FindTutorialScenario();

  StartTask(Begin());
}

Task ScenarioQuestScene::Begin() {
  if (!co_await Completes(this, BattleResultScreen::IsPrologueStep() ? ShowResult() : PlayStory()))
    co_await TellThatTheScriptFailed();
}

void ScenarioQuestScene::CleanUp() {
  if (_hasDisasterTables) DisasterResultTables::Release();
  DestroyTalkPlayer();
}

void ScenarioQuestScene::DestroyTalkPlayer() {
  if (TalkScriptManager::Exists()) TalkScriptManager::Instance()->DestroyScriptPlayer();
}

// The story of a tower's floor has no quest to report, and its music goes on.
Task ScenarioQuestScene::PlayStory() {
  bool isOfQuest = _questManager && _questManager->QuestId != NoId;
  TalkEnd talk =
      co_await TalkScriptManager::Instance()->Play({.file = _script, .keepsStreams = !isOfQuest, .showsTips = true});
  if (talk.hasFailed) {
    co_await TellThatTheScriptFailed();
  } else if (_tutorialScenario) {
    co_await FinishTutorialScript(talk);
  } else if (isOfQuest) {
    co_await ReportAsRead(talk);
  } else {
    DestroyTalkPlayer();
    LeaveScene();
  }
}

// The quest isn't reported as read. The tutorial always leads to the repair, since it has no list to go back to.
Task ScenarioQuestScene::TellThatTheScriptFailed() {
  if (_tutorialScenario) co_return co_await DamagedData::LeaveForRepair();
  if (!co_await DamagedData::OfferRepair("読み込みエラー",
                                         Format("シナリオを読み込めませんでした。\n\n{0}", DamagedData::Advice)))
    LeaveScene();
}

// Once the servers have accepted the end, the player goes on, even if the lists couldn't be fetched.
Task ScenarioQuestScene::ReportAsRead(TalkEnd talk) {
  LoadingHold loading;
  const QuestManager& quest = *_questManager;
  auto end = QuestRequest::EndOrdinaryScenario(quest.QuestCategory, quest.QuestId, talk.wasAuto, talk.wasSkipped);
  NewBelongings news;
  ActionOutcome outcome = co_await SendAction({end}, RefreshAfterReading());
  loading.Release();
  if (outcome.leadsToTitle) co_return;
  if (outcome == ActionOutcome::FAILED) {
    co_await RefreshQuietly(RefreshAfterReading());
    Rewards rewards = news.SinceThen();
    if (rewards.IsEmpty() && !IsListedAsRead(quest)) co_return co_await AskToSendAgain(talk);
    OpenFeaturesOf(quest);  // only the answer was lost
    DestroyTalkPlayer();
    co_await ShowReceived(rewards);
    co_return LeaveScene();
  }

  _questManager->HasOverflowed = news.HaveOverflowed(_questManager->FirstRewardList);
  _hasDisasterTables = IsOfDisaster();
  if (_hasDisasterTables) co_await MasterLoading::LoadTables(this, DisasterResultTables::LoadTasks());
  co_await ShowRewardsOrEnd();
}

Task ScenarioQuestScene::ShowRewardsOrEnd() {
  if (_questManager->FirstRewardList.Count() > 0) {
    co_await ShowResult();
  } else {
    DestroyTalkPlayer();
    LeaveScene();
  }
}

Task ScenarioQuestScene::AskToSendAgain(TalkEnd talk) {
  PopupAnswer answer = co_await velden::AskToSendAgain("読み終えたこと", "戻る",
                                                       "\n\n「戻る」を選ぶと、\n未読のままになることがあります。");
  if (answer == PopupAnswer::YES) co_await ReportAsRead(talk);
  if (answer == PopupAnswer::NO) LeaveScene();
}

Task ScenarioQuestScene::ShowResult() {
  auto file = co_await ResourceLoading::Load<TemplateFile>(BattleResultScreen::PREFAB);
  DestroyTalkPlayer();
  if (file)
    Templates::Create(*file);
  else
    LeaveScene();
}

void ScenarioQuestScene::LeaveScene() {
  _questManager = QuestManager::Current();
  if (IsOfDisaster()) {
    LoadScene(this, SceneName::DodevoDidivaDisaster, {.quest = _questManager->ReturnPlace()});
  } else if (_questManager && _questManager->QuestListTabType == EnumQuestListTabType::TOWER) {
    TowerLocalData tower = TowerLocalData::Load();
    tower.Init();
    tower.EnteredTowerId = TowerCommon::CurrentTowerId();
    tower.Save();
    LoadScene(this, SceneName::Tower);
  } else {
    auto read = _questManager ? _questManager->ReturnPlace() : std::nullopt;
    LoadScene(this, SceneName::QuestStorySelect, {.quest = read});
  }
}

bool ScenarioQuestScene::IsOfDisaster() const {
  return _questManager && _questManager->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
}

}  // namespace velden
