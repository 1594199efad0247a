#include "frame/tutorial/tutorial_manager.h"

#include <algorithm>

#include "api/tutorial/tutorial_steps.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/tutorial_guide.h"
#include "master/system/tutorial.h"
#include "net/web_request_manager.h"
#include "state/adjust_sdk_manager.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(TutorialManager)

void TutorialManager::Init() { gameObject().KeepAcrossScenes(); }

std::uint32_t TutorialManager::GetTutorialStep() const { return VeldenManager::state->tutorialStep; }

bool TutorialManager::IsLeadingPlayer() const { return IsInTutorial() || IsOverlayBusy(); }

bool TutorialManager::LocksMenusIn(const String& sceneName) {
  return sceneName == SceneName::Gacha &&
         VeldenManager::state->tutorialStep == static_cast<std::uint32_t>(EnumTutorialStep::GACHA_TEN_DRAWS_SCENE);
}

Ptr<QuestManager> TutorialManager::PrologueQuest() { return QuestManager::CurrentOrNew(); }

// ---- the overlay

void TutorialManager::SetOverlay(Ptr<TutorialGuide> overlay) {
  _overlay = overlay;
  overlay->gameObject().SetActive(false);
}

bool TutorialManager::HasOverlay() const { return bool(_overlay); }
bool TutorialManager::IsOverlayBusy() const { return _overlay && !_overlay->IsIdle(); }

void TutorialManager::DestroyOverlay() {
  if (!_overlay) return;
  std::exchange(_overlay, nullptr)->gameObject().Destroy();
  Log::Debug("DestroyOverlay");
}

void TutorialManager::Undim() {
  if (_overlay) _overlay->Undim();
}

StartedTask TutorialManager::StartGuide(int group, std::vector<Action<>> actions, bool closesAtOnce) {
  auto step = MasterTutorialIntroductionForcedOperation::Instance().Get(GetTutorialStep());
  return StartTask(PlayWhenReady(step ? step->ForcedOperationProgress : "", group, std::move(actions), closesAtOnce));
}

StartedTask TutorialManager::StartOperationGuide(std::uint32_t id, int group, std::vector<Action<>> actions) {
  auto operation = MasterTutorialForcedOperation::Instance().Get(id);
  return StartTask(PlayWhenReady(operation ? operation->ForcedOperationProgress : "", group, std::move(actions),
                                 /*closesAtOnce=*/false));
}

// Switches the overlay on, and waits until it is there, idle and has its voices, but for five seconds at most.
Task TutorialManager::WaitForOverlay() {
  constexpr float MostSeconds = 5;
  for (float waited = 0;; waited += World::Current().unscaledDeltaTime) {
    if (_overlay) _overlay->gameObject().SetActive(true);
    bool isComing = _overlay ? IsOverlayBusy() || !_overlay->HasVoices() : TutorialOverlay::IsLoaded();
    if (!isComing || waited > MostSeconds) co_return;
    co_await NextFrame();
  }
}

Task TutorialManager::PlayWhenReady(String progressId, int group, std::vector<Action<>> actions, bool closesAtOnce) {
  TouchBlock block;
  co_await WaitForOverlay();
  block.Release();
  if (_overlay)
    co_await _overlay->Play(progressId, group, std::move(actions), closesAtOnce);
  else
    Log::Error("_tutorialController is null");
}

// ---- reports

TaskOf<RunOutcome> TutorialManager::ReportStep(bool staysInScene) {
  std::uint32_t tutorialStep = GetTutorialStep();
  Log::Debug(Format("GoNextScene : {0}", tutorialStep));
  LoadingHold loading;
  RunOutcome report = co_await WebRequestManager::RunInOrder({Request.ReportStep(tutorialStep)});
  if (!report) {
    Log::Error("NetworkError");
    co_return report;
  }
  AdjustSDKManager::Instance()->ReportTutorialStep(static_cast<EnumTutorialStep>(tutorialStep));
  while (IsOverlayBusy()) {
    co_await NextFrame();
    if (staysInScene || !_overlay) continue;
    _overlay->Reset();
    Log::Debug("reset Animation");
  }
  loading.Release();
  if (!staysInScene) {
    NextScene next = SceneOfStep();
    LoadScene(this, next.name, {.fades = next.fades});
  }
  co_return report;
}

TaskOf<RunOutcome> TutorialManager::ReportForcedOperation(std::uint32_t id) {
  LoadingHold loading;
  RunOutcome report = co_await WebRequestManager::RunInOrder({Request.ReportOperation(id)});
  while (!report.leadsToTitle && IsOverlayBusy()) co_await NextFrame();
  co_return report;
}

NextScene TutorialManager::SceneOfStep() const {
  static constexpr struct {
    std::uint32_t step;
    NextScene scene;
  } Scenes[] = {
      {100, {SceneName::ScenarioQuest}},
      {200, {SceneName::ScenarioQuest}},
      {300, {SceneName::Battle}},
      {400, {SceneName::QuestResult, /*fades=*/false}},
      {500, {SceneName::ScenarioQuest}},
      {600, {SceneName::ScenarioQuest}},
      {700, {SceneName::Battle}},
      {800, {SceneName::QuestResult, /*fades=*/false}},
      {900, {SceneName::ScenarioQuest}},
      {1000, {SceneName::ScenarioQuest}},
      {1100, {SceneName::MovieDataLoad}},
      {1200, {SceneName::NameInput}},
      {10000, {SceneName::ScenarioQuest}},
      {10100, {SceneName::QuestStorySelect}},
      {10200, {SceneName::Battle}},
      {10300, {SceneName::QuestStorySelect}},
      {10400, {SceneName::ScenarioQuest}},
      {10500, {SceneName::QuestStorySelect}},
      {10600, {SceneName::Gacha}},
      {10700, {SceneName::Gacha}},
      {10800, {SceneName::Party}},
      {10900, {SceneName::Party}},
      {11000, {SceneName::QuestStorySelect}},
      {11100, {SceneName::Battle}},
      {11200, {SceneName::QuestStorySelect}},
      {11300, {SceneName::Buildup}},
      {11400, {SceneName::Buildup}},
      {11500, {SceneName::Buildup}},
      {11600, {SceneName::Buildup}},
      {11700, {SceneName::Party}},
      {11800, {SceneName::Party}},
      {11900, {SceneName::Gacha}},
      {11901, {SceneName::GachaResult}},
      {12000, {SceneName::Gacha}},
  };
  std::uint32_t step = GetTutorialStep();
  auto* found = std::ranges::find(Scenes, step, [](auto& entry) { return entry.step; });
  return found == std::end(Scenes) ? NextScene{SceneName::Home} : found->scene;
}

}  // namespace velden
