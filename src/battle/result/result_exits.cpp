// The ways out of the result: to the list, the orders, a story, a new feature, and the same quest again.
#include "api/quest/quest_request.h"
#include "battle/result/after_play.h"
#include "battle/result/battle_result_controller.h"
#include "battle/result/quest_skip.h"
#include "engine/motion/camera.h"
#include "engine/platform/platform.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/spend.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_scenarios.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"
#include "sound/audio_common_system.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/se.h"

namespace velden {
namespace {

constexpr auto ExitFade = FadeInOut::FADE_TIME::SUPER_SHORT;

}  // namespace

// The texture with the battle's last picture goes with the scene again.
void BattleResultController::RestoreScreenShotTexture() {
  GameObject* kept = DontDestroyObjectManager::Instance()->gameObject().Find("ScreenShotCamera");
  Camera* camera = kept ? kept->Get<Camera>() : nullptr;
  if (camera && camera->targetTexture)
    Utility::ChangeRenderTextureOption(camera->targetTexture, Utility::DefaultTextureOption());
}

// Another failure doesn't hold the player here. Stories and skips leave no result on the servers.
TaskOf<bool> BattleResultController::QuestResultEnd() {
  if (_isResultEnded || _quest->QuestType != EnumQuestType::BATTLE) co_return true;
  if (std::exchange(_questManager->IsQuestSkipResult, false)) {
    _isResultEnded = true;
    co_return true;
  }
  LoadingHold loading;
  _isResultEnded = co_await WebRequestManager::OrderExecute(this, {QuestRequest::QuestBattleResultEndRequest()});
  co_return _isResultEnded || !IsPipelineLeaving();
}

void BattleResultController::Leave(const char* scene, FadeInOut::FADE_TIME fade, Action<> fadeOutEndEvent) {
  if (ExSceneManager::Exists(scene)) _canvasGroup->blocksRaycasts = false;
  ExSceneManager::LoadScene(this, scene, fade, /*isHistorySave=*/false, std::move(fadeOutEndEvent));
}

Task BattleResultController::OnQuestListBackButtonClicked() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (!co_await QuestResultEnd()) co_return;
  if (_questManager->QuestListTabType != EnumQuestListTabType::DRAGON_HEAVEN_DISASTER)
    Leave("QuestStorySelect", ExitFade, RestoreScreenShotTexture);
  else if (_afterPlayQuestId.IsNull())
    Leave("DodevoDidivaDisaster", ExitFade, RestoreScreenShotTexture);
  else
    PlayAfterQuest();
}

void BattleResultController::PlayAfterQuest() {
  constexpr auto Disaster = EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  auto story = QuestFamily::Of(Disaster).GetQuest(_afterPlayQuestId);
  auto scenario = story ? MasterQuestScenario::Instance().Get(story->MasterQuestScenarioId) : nullptr;
  if (!scenario) {
    Leave("DodevoDidivaDisaster", ExitFade, RestoreScreenShotTexture);
    return;
  }
  Ptr<QuestManager> quest = QuestManager::KeepFor({"ScenarioQuest", "QuestResult", "DodevoDidivaDisaster"});
  quest->QuestCategory = Disaster;
  quest->QuestId = _afterPlayQuestId;
  quest->ScenarioResourcePath = scenario->ResourcePath;
  Leave("ScenarioQuest", ExitFade, RestoreScreenShotTexture);
}

Task BattleResultController::OnQuestOrderButtonClicked() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (!co_await QuestResultEnd()) co_return;
  ExSceneManager::state->SceneNameHistoryList.Clear();
  Leave("QuestOrder", FadeInOut::FADE_TIME::ULTRA_SHORT, RestoreScreenShotTexture);
}

Task BattleResultController::ContentReleaseSceneChange() {
  co_await QuestResultEnd().IgnoringResult();
  co_await UntilClosed(
      [](Action<> covered) { FadeInOut::Instance()->FadeOutStart(0, 0, 0, ExitFade, /*isBgmFadeOut=*/true, covered); });
  AudioCommonSystem::GetAudioMixerManager()->ChangeSnapShot(AudioMixerManager::SNAPSHOT_TYPE::TYPE_COM_BASE, 1);
  RestoreScreenShotTexture();
}

bool BattleResultController::OfferWhatIsShort() {
  bool lacksPlays = LacksPlays(*_questManager);
  if (!lacksPlays && !_cost.LacksTickets() && !_cost.LacksStamina()) return false;
  StopAutoLap();
  if (lacksPlays)
    OfferPlayRecovery(_questManager);
  else
    _cost.OfferWhatIsShort();
  return true;
}

Task BattleResultController::OnClickedRestartButton() {
  CountAutoLap();
  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (!OfferWhatIsShort()) co_await QuestRestart();
}

Task BattleResultController::QuestRestart() {
  LoadingHold loading;
  if (!co_await QuestResultEnd()) co_return;
  bool isAuto = !_autoQuestRestartToggle->IsOn();
  List<Ref<RequestTask>> start{QuestRequest::BattleQuestStartRequest(_questManager->QuestCategory,
                                                                     _questManager->QuestId, /*isRetry=*/true, isAuto)};
  if (!co_await Spend(this, start)) {
    StopAutoLap();
    co_return;
  }
  _questManager->IsAutoRestartMode = isAuto;
  if (isAuto) Platform::Current().neverSleeps = true;
  Leave("Battle", ExitFade, [] {
    RestoreScreenShotTexture();
    DontDestroyObjectManager::Instance()->DestroyObject("BattleResultBg");
    DontDestroyObjectManager::Instance()->DestroyObject("ScreenShotCamera");
  });
}

Task BattleResultController::OnClickedQuestSkipButton(std::uint32_t num) {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (OfferWhatIsShort()) co_return;
  if (!co_await QuestResultEnd()) co_return;
  const QuestManager& quest = *_questManager;
  SkippedQuest skipped{quest.QuestCategory, quest.QuestId, quest.QuestListTabType, quest.QuestNodeId};
  if (co_await SkipQuest(this, skipped, num)) _canvasGroup->blocksRaycasts = false;
}

}  // namespace velden
