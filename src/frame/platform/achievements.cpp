#include "frame/platform/achievements.h"

#include "api/mission/game_mission_request.h"
#include "api/mission/mission_calls.h"
#include "engine/platform/platform.h"
#include "net/web_request_manager.h"

namespace velden {

VELDEN_COMPONENT(Achievements)

namespace {

GameServices& Services() { return Platform::Current().gameServices; }

// Waits for the platform's answer, which can take long.
TaskOf<bool> AskPlatform(Action<Action<bool>> ask) {
  auto answer = New<std::optional<bool>>();
  ask([answer](bool success) { *answer = success; });
  while (!*answer) co_await NextFrame();
  co_return **answer;
}

}  // namespace

void Achievements::Init() {
  _gpgsLocalData.Load();
  if (_gpgsLocalData._refusesLogin || Services().isSignedIn) return;
  Services().SignIn(Guard(this, [this](bool success) { NoteRefusal(!success || !Services().isSignedIn); }));
}

void Achievements::NoteRefusal(bool refusal) {
  _gpgsLocalData._refusesLogin = refusal;
  _gpgsLocalData.Save();
}

Task Achievements::ShowAchievementsUI() {
  if (!Services().isSignedIn) {
    bool isAccepted = co_await AskPlatform([](Action<bool> answer) { Services().SignIn(answer); });
    bool isRefused = !isAccepted || !Services().isSignedIn;
    NoteRefusal(isRefused);
    if (isRefused) co_return;
  }
  co_await SyncAndShow();
}

Task Achievements::SyncAndShow() {
  auto achievements = co_await Send(GameMissionRequest::AchievementsToUnlock());
  if (!achievements) co_return;
  const Array<String>& unlocked = achievements->GooglePlayIdListArray;
  if (!unlocked.IsNullOrEmpty()) {
    for (const String& id : unlocked)
      if (!co_await AskPlatform([id](Action<bool> answer) { Services().ReportProgress(id, 100, answer); })) co_return;
    if (!co_await WebRequestManager::RunInOrder({GameMissionRequest::ReportUnlocked(unlocked)})) co_return;
  }
  Services().ShowAchievements();
}

}  // namespace velden
