#include "frame/scenes/scene_history.h"

#include "api/user/parts_changed_by_rewards.h"
#include "api/user/user_request.h"
#include "basics/utility.h"
#include "engine/platform/platform.h"
#include "frame/menu/footer_menu.h"
#include "frame/platform/analytics.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/day_change.h"
#include "net/web_request_manager.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/home_stage.h"
#include "state/quest/event_effects.h"
#include "state/velden_manager.h"

namespace velden {

constinit Global<SceneChangeState> SceneHistory::state;

namespace {

// A change under way. It ends with its owner, and then gives input back.
struct SceneChange {
  String before, after;
  SceneOpening opening;
  bool isBack = false;
  InputLock lock = InputLock();
  std::shared_ptr<char> titleToken = nullptr;  // while it fades out for the title
};

struct Arrival {
  SceneOpening opening;            // until the new scene takes it
  Func<SceneOpening> onReturn;     // for coming back to the current scene
  bool mayLeaveUnfetched = false;  // the fetch on the way out has failed: this scene may be left without it
};
constinit Global<Arrival> arrival;

SceneOpening OpeningOnReturn(const SceneChange& change) {
  if (change.opening.onReturn) return *change.opening.onReturn;
  return arrival->onReturn ? arrival->onReturn() : SceneOpening();
}

void DropFromLatest(std::vector<PastScene>& history, const String& scene) {
  auto latest = std::ranges::find(history.rbegin(), history.rend(), scene, &PastScene::name);
  if (latest != history.rend()) history.erase(std::prev(latest.base()), history.end());
}

// The player has chosen the title, after a failed call or because of a new day. A task that waited for that call, or
// still runs behind the popup, may then ask for another scene. Such a change is ignored.
struct WayToTitle {
  std::weak_ptr<char> fading;
  std::int64_t frame = -1;  // in which the old scene was left for it; the next frame is in the new one
};
constinit Global<WayToTitle> wayToTitle;
bool IsLeavingForTitle() { return !wayToTitle->fading.expired() || wayToTitle->frame == World::Current().frame; }

// Scenes join the history only here: a change that is called off leaves no trace.
void Enter(const SceneChange& change) {
  SceneChangeState& state = *SceneHistory::state;
  // There is no way back from home, and the player goes there hundreds of times a day.
  if (change.opening.clearsHistory || change.after == SceneName::Home) state.history.clear();
  if (change.isBack || change.before != change.after) {
    if (change.isBack || change.opening.isReturn) DropFromLatest(state.history, change.after);
    state.previousScene = change.before;
    state.isInHistory = change.opening.isInHistory;
    const String& backTo = change.opening.backTo.IsNullOrEmpty() ? change.before : change.opening.backTo;
    if (state.isInHistory) state.history.push_back({backTo, OpeningOnReturn(change)});
  }
  *arrival = {.opening = change.opening};
  if (change.after == SceneName::MaintenanceCheck) *wayToTitle = {.fading = {}, .frame = World::Current().frame};
  World::Current().LoadScene(change.after);
}

bool IsLoginBonusDue() { return !IsInTutorial() && HasLoginBonus(); }

void TellWhereThePlayerIs(const String& scene) {
  if (auto analytics = AnalyticsManager::Instance()) analytics->LogEvent(TrackedEvent::CURRENT_SCENE, 0, scene);
  Platform::Current().crashReports.SetKey("CurrentScene", scene);
}

void ChangeSound(const SceneChange& change) {
  auto audio = Audio::GetAudioManager();
  audio->PlaySceneMusic(change.before, change.after);
  audio->ChangeSnapshot(change.before, change.after);
}

void Finish(const SceneChange& change) {
  if (change.opening.onCovered) change.opening.onCovered();
  Enter(change);
}

// In a new season, the menus have other music, whose table is fetched first. Until then the screen is covered in every
// frame, in case something uncovers the old scene.
Task ChangeSeasonMusic(Ref<SceneChange> change, std::int32_t oldMusicNumber) {
  auto audio = Audio::GetAudioManager();
  auto fade = FadeInOut::Instance();
  StartedTask table = audio->RenewMenuMusic();
  while (!table.IsOver()) {
    co_await NextFrame();
    fade->CoverAtOnce(0, 0, 0);
  }
  if (!fade->IsCovered()) co_return;  // another change has taken its place
  audio->StopSceneMusic();
  audio->PlaySceneMusic(change->before, change->after);
  if (audio->LastMusicNumber == -1) Audio::MenuMusicPlayer()->PlayMusic(oldMusicNumber);
  audio->ChangeSnapshot(change->before, change->after);
  Finish(*change);
}

void LeaveScene(Ref<SceneChange> change) {
  if (change->after == SceneName::Title) VeldenManager::Clear();
  if (change->after == SceneName::Home) HomeStage::ChooseBackground();

  if (!change->opening.fades) {
    Finish(*change);
    ChangeSound(*change);
  } else {
    if (change->after == SceneName::MaintenanceCheck)
      wayToTitle->fading = change->titleToken = std::make_shared<char>();
    auto audio = Audio::GetAudioManager();
    bool isNewSeason = audio->IsMenuMusicOutdated();
    bool isOtherMusic = isNewSeason || audio->ChangesMusic(change->before, change->after);
    SceneHistory::state->onFadeOut.Invoke(
        static_cast<std::int32_t>(FadeInOut::SecondsOf(change->opening.fadeTime) * 1000));
    FadeInOut::Instance()->FadeOut(0, 0, 0, change->opening.fadeTime, isOtherMusic,
                                   [change, isNewSeason, audio, oldMusicNumber = audio->LastMusicNumber] {
                                     if (isNewSeason) {
                                       audio->StartTask(ChangeSeasonMusic(change, oldMusicNumber));
                                     } else {
                                       ChangeSound(*change);
                                       Finish(*change);
                                     }
                                   });
  }
  change->lock.Release();  // the fade has its own
  WebRequestManager::BreakOffOrderedRun();
}

Task LeaveWhenUntouched(Ref<SceneChange> change) {
  while (TouchCover::IsUp()) co_await NextFrame();
  if (!IsLeavingForTitle()) LeaveScene(change);
}

// If the fetch fails, `rewardsAreMissing` stays set, and the next scene tries again on its way out. A login fetches
// everything.
bool MustFetchResources(const String& after) {
  return VeldenManager::state->rewardsAreMissing && !arrival->mayLeaveUnfetched &&
         after != SceneName::MaintenanceCheck && after != SceneName::Title;
}

TaskOf<RunOutcome> FetchResources() {
  LoadingHold loading;
  auto call = UserRequest::Resources(PartsChangedByRewards);
  co_return co_await WebRequestManager::RunInOrder({VeldenManager::state->rewardsAreMissing.ClearedBy(call)});
}

Task FetchThenLeave(Ref<SceneChange> change) {
  if (MustFetchResources(change->after)) {
    RunOutcome fetched = co_await FetchResources();
    if (fetched.leadsToTitle) co_return;
    // The missions stay open, and the player can try again. Elsewhere a battle may have begun, so the change goes on.
    if (!fetched && change->before == SceneName::GameMission) {
      arrival->mayLeaveUnfetched = true;
      co_return;
    }
  }
  co_await LeaveWhenUntouched(change);
}

// A battle or a draw begins anyway, and the player is told of the new day when it is over.
bool IsNewDayStillToTell(const String& sceneName) {
  bool isSpared =
      sceneName == SceneName::Battle || sceneName == SceneName::GachaPerformance || sceneName == SceneName::GachaResult;
  return isSpared && HasNewDayBegun();
}

// The title shows nothing of the day before, and a login brings all of the new one.
bool MustTellOfNewDay(const String& sceneName) {
  return World::Current().activeScene().name != SceneName::Title &&
         Utility::HasNewDayBegun(sceneName, SceneHistory::state->changedAt);
}

}  // namespace

bool SceneHistory::SceneExists(const String& sceneName) {
  World& world = World::Current();
  return !world.scenePath || !world.scenePath(sceneName).IsNull();
}

bool SceneHistory::ReturnsTo(const String& sceneName) {
  return !state->history.empty() && state->history.back().name == sceneName;
}

Task GoToPreviousScene(Ptr<Component> owner) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  SceneHistory::LoadPreviousScene(owner);
  co_return;
}

SceneOpening TakeOpening() { return std::exchange(arrival->opening, {}); }
void OpenOnReturn(Func<SceneOpening> opening) { arrival->onReturn = std::move(opening); }

void LoadScene(Ptr<Component> owner, String scene, SceneOpening opening) {
  if (IsLeavingForTitle()) return;
  if (!SceneHistory::SceneExists(scene)) {
    Log::Warning(Format("there is no scene \"{0}\"", scene));
    return;
  }
  if (MustTellOfNewDay(scene)) {
    OpenDayChangePopup(opening.fadeTime);
    return;
  }
  if (scene == SceneName::Home && IsLoginBonusDue()) {
    scene = SceneName::LoginBonus;
    opening.isInHistory = false;
  }
  if (scene == SceneName::MaintenanceCheck) opening.clearsHistory = true;

  auto change = New<SceneChange>(World::Current().activeScene().name, scene, std::move(opening), /*isBack=*/false,
                                 InputLock(InputLockReason::LOAD_SCENE));
  if (owner)
    owner->StartTask(FetchThenLeave(change));
  else
    LeaveScene(change);

  if (!IsNewDayStillToTell(scene)) SceneHistory::state->changedAt = DateTime::Now();
  TellWhereThePlayerIs(scene);
  EventEffects::RefreshEffects();
}

void SceneHistory::LoadPreviousScene(Ptr<Component> owner) {
  if (IsLeavingForTitle()) return;
  PastScene previous{IsLoginBonusDue() ? SceneName::LoginBonus : SceneName::Home, {}};
  if (!state->history.empty()) previous = state->history.back();
  const String& scene = previous.name;
  auto change = New<SceneChange>(World::Current().activeScene().name, scene, previous.opening, /*isBack=*/true);
  if (owner && MustFetchResources(scene))
    owner->StartTask(FetchThenLeave(change));
  else
    LeaveScene(change);
  TellWhereThePlayerIs(scene);
}

}  // namespace velden
