#include "frame/scenes/ex_scene_manager.h"

#include "api/user/reward_parts.h"
#include "api/user/user_request.h"
#include "boot/analytics.h"
#include "economy/pass/special_pass_common.h"
#include "engine/platform/platform.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/day_change.h"
#include "frame/state/velden_manager.h"
#include "home/friends/daily_local_save_data.h"
#include "home/login_bonus/login_bonus_manager.h"
#include "home/menu/global_menu.h"
#include "home/tutorial/tutorial_manager.h"
#include "net/web_request_manager.h"
#include "quest/limited_time_passive_skill.h"
#include "sound/audio.h"

namespace velden {

constinit Global<SceneChangeState> ExSceneManager::state;

namespace {

// A change under way. It ends with its owner, and then gives input back.
struct SceneChange {
  String before, after;
  FadeInOut_FADE_TIME fadeTime;
  bool isNotFade;
  Action<> fadeOutEndEvent;
  InputLock lock;
};

void RunOnce(std::vector<Action<>>& actions) {
  for (auto& action : std::exchange(actions, {})) action();  // one may add itself again, for the next change
}
void FadeStartActionFunc() { RunOnce(ExSceneManager::state->_fadeStartAction); }
void FadeEndActionFunc() { RunOnce(ExSceneManager::state->_fadeEndAction); }

// After a failed call the player may have chosen the title. Whoever has waited for that call wants to go on, or back.
struct WayToTitle {
  int frame = -1;  // in which it was taken; the next one begins in the other scene
};
constinit Global<WayToTitle> wayToTitle;
bool IsLeavingForTitle() { return wayToTitle->frame == World::Current().frame; }

bool IsLoginBonusDue() {
  return TutorialManager::CheckInstance() && TutorialManager::Instance()->IsEndTutorial() &&
         VeldenManager::state->_loginBonusManager->HasNext();
}

void TellWhereThePlayerIs(const String& scene) {
  using EVENT = Common::Define::AnalyticsLogEventName;
  if (auto analytics = AnalyticsManager::Instance()) analytics->LogEvent(EVENT::CURRENT_SCENE, 0, scene);
  Platform::Current().crashReports.SetKey("CurrentScene", scene);
}

void ChangeSound(const SceneChange& change) {
  auto audio = AudioCommonSystem::GetAudioManager();
  audio->BgmCommonRequest(change.before, change.after);
  audio->ChangeSnapshot(change.before, change.after);
}

void Finish(const SceneChange& change) {
  FadeEndActionFunc();
  if (change.fadeOutEndEvent) change.fadeOutEndEvent();
  World::Current().LoadScene(change.after);
}

// The season's music has changed: its table comes first.
void ChangeSeason(Ref<SceneChange> change, std::int32_t oldBgmReqNo) {
  AudioCommonSystem::GetAudioManager()->ChangeMenuBgmSeasonalTable([change, oldBgmReqNo] {
    auto audio = AudioCommonSystem::GetAudioManager();
    audio->StopOldBgm();
    audio->BgmCommonRequest(change->before, change->after);
    if (audio->OldBgmReqNo == -1) AudioCommonSystem::GetBgmCommonRequest()->BgmRequest(oldBgmReqNo);
    audio->ChangeSnapshot(change->before, change->after);
    Finish(*change);
  });
}

void LoadSceneExecution(Ref<SceneChange> change) {
  if (change->after == "Title") {
    VeldenManager::Clear();
    SpecialPassCommon::Init();
  } else if (change->after == "Home") {
    VeldenManager::UpdateHomeBackGroundScheduleCache();
  }
  FadeStartActionFunc();

  if (change->isNotFade) {
    if (change->fadeOutEndEvent) change->fadeOutEndEvent();
    World::Current().LoadScene(change->after);
    if (change->after == "MaintenanceCheck") wayToTitle->frame = World::Current().frame;
    ChangeSound(*change);
  } else {
    auto audio = AudioCommonSystem::GetAudioManager();
    bool isNewSeason = audio->CheckSeasonalBgmChanged();
    bool isOtherMusic = isNewSeason || audio->IsBgmChange(change->before, change->after);
    FadeInOut::Instance()->FadeOutStart(0, 0, 0, change->fadeTime, isOtherMusic,
                                        [change, isNewSeason, oldBgmReqNo = audio->OldBgmReqNo] {
                                          if (isNewSeason) return ChangeSeason(change, oldBgmReqNo);
                                          ChangeSound(*change);
                                          Finish(*change);
                                        });
  }
  change->lock.Release();  // the fade has its own
  WebRequestManager::ForceDisableOrderExecute();
}

Task LoadSceneCoroutine(Ref<SceneChange> change) {
  while (TouchInvalidController::IsShow()) co_await NextFrame();
  LoadSceneExecution(change);
}

bool MustFetchResources() {
  auto& state = *ExSceneManager::state;
  return state.LoadSceneBeforeLoading && (state.BeforeSceneName == "GameMission" || state.BeforeSceneName == "Tower");
}

Task FetchResources(Ptr<Component> owner) {
  LoadingHold loading;
  TouchBlock block;
  InputUserResource parts{.NewPresent = true};
  if (ExSceneManager::state->BeforeSceneName == "GameMission") parts = RewardParts;
  co_await WebRequestManager::OrderExecute(owner, {UserRequest().UserResourceRequest(parts)}).IgnoringResult();
}

Task LoadSceneBeforeCoroutine(Ptr<Component> owner, Ref<SceneChange> change) {
  bool mustFetch = MustFetchResources();
  if (mustFetch) co_await FetchResources(owner);
  ExSceneManager::state->LoadSceneBeforeLoading = false;
  if (mustFetch && WebRequestManager::state->IsNetworkError) {
    // The request failed and its popup was shown: the scene stays, and the player can go back again.
    if (GlobalMenuController::CheckInstance()) GlobalMenuController::Instance()->ResetGlobalMenuControllerParam();
    co_return;
  }
  co_await LoadSceneCoroutine(change);
}

// A battle or a draw is begun all the same, and the player hears of the new day when it is over.
bool IsNewDayStillToTell(const String& sceneName) {
  bool isSpared = sceneName == "Battle" || sceneName == "GachaPerformance" || sceneName == "GachaResult";
  return isSpared && Utility::CheckDateChange("Home", ExSceneManager::state->_beforeTime);
}

void LeaveForANewDay(Ptr<Component> owner, FadeInOut_FADE_TIME fadeTime, Action<> fadeOutEndEvent) {
  OpenDayChangePopup([owner, fadeTime, fadeOutEndEvent] {
    auto& state = *ExSceneManager::state;
    state.LoadSceneBeforeLoading = false;
    auto change =
        New<SceneChange>(state.BeforeSceneName, "MaintenanceCheck", fadeTime, state.IsNotFade, fadeOutEndEvent);
    if (owner && owner->gameObject().activeInHierarchy())
      owner->StartTask(LoadSceneCoroutine(change));
    else
      LoadSceneExecution(change);
    state.SceneNameHistoryList.Clear();
    DailyLocalSaveData::Delete();
  });
}

}  // namespace

bool ExSceneManager::Exists(const String& sceneName) {
  World& world = World::Current();
  return !world.scenePath || !world.scenePath(sceneName).IsNull();
}

void ExSceneManager::LoadScene(Ptr<Component> owner, String sceneName, FADE_TIME fadeTime, bool isHistorySave,
                               Action<> fadeOutEndEvent) {
  if (IsLeavingForTitle()) return;
  if (!Exists(sceneName)) {
    Log::Warning(Format("there is no scene \"{0}\"", sceneName));
    state->IsNotFade = false;
    return;
  }
  InputLock lock(EventSystemManager::CALLER::LOAD_SCENE);
  state->ExtendParam = EX_PARAM::NONE;
  state->ExtendParamDetail = "";
  state->IsBack = false;
  if (sceneName == "Home" && IsLoginBonusDue()) {
    sceneName = "LoginBonus";
    isHistorySave = false;
  }
  const String& active = World::Current().activeScene().name;
  if (sceneName != active) {
    state->BeforeSceneName = active;
    state->IsSaved = isHistorySave;
    if (isHistorySave) state->SceneNameHistoryList.Add(active);
  }

  if (sceneName != "MaintenanceCheck" && Utility::CheckDateChange(sceneName, state->_beforeTime)) {
    lock.Release();
    LeaveForANewDay(owner, fadeTime, fadeOutEndEvent);
  } else {
    auto change = New<SceneChange>(state->BeforeSceneName, sceneName, fadeTime, state->IsNotFade, fadeOutEndEvent,
                                   std::move(lock));
    if (owner) {
      owner->StartTask(LoadSceneBeforeCoroutine(owner, change));
    } else {
      state->LoadSceneBeforeLoading = false;
      LoadSceneExecution(change);
    }
  }

  state->IsNotFade = false;
  if (!IsNewDayStillToTell(sceneName)) state->_beforeTime = DateTime::Now();
  TellWhereThePlayerIs(sceneName);
  LimitedTimePassiveSkill::UpdateCurrentPassiveSkillInfoList();
  if (sceneName == "MaintenanceCheck") state->SceneNameHistoryList.Clear();
}

void ExSceneManager::LoadBackScene(Ptr<Component> owner) {
  if (IsLeavingForTitle()) return;
  List<String> history = state->SceneNameHistoryList;
  String sceneName = IsLoginBonusDue() ? "LoginBonus" : "Home";
  if (int last = history.Count() - 1; last >= 0) {
    sceneName = history[last];
    history.RemoveAt(last);
  }
  state->BeforeSceneName = World::Current().activeScene().name;
  state->IsBack = true;
  state->IsSaved = false;
  auto change = New<SceneChange>(state->BeforeSceneName, sceneName, FADE_TIME::SUPER_SHORT, state->IsNotFade);
  if (owner && MustFetchResources()) {
    owner->StartTask(LoadSceneBeforeCoroutine(owner, change));
  } else {
    LoadSceneExecution(change);
    state->LoadSceneBeforeLoading = false;
  }
  state->IsNotFade = false;
  TellWhereThePlayerIs(sceneName);
}

}  // namespace velden
