#include "frame/platform/gpgs_manager.h"

#include "api/mission/game_mission_request.h"
#include "api/mission/mission_calls.h"
#include "engine/platform/platform.h"
#include "net/web_request_manager.h"

namespace velden {

VELDEN_COMPONENT(GPGSManager)

static GameServices& Services() { return Platform::Current().gameServices; }

void GPGSManager::Init() {
  _gpgsLocalData.Load();
  if (_gpgsLocalData._refusalLogin || Services().isSignedIn) return;
  Services().SignIn(Guard(this, [this](bool success) { Refuse(!success || !Services().isSignedIn); }));
}

void GPGSManager::Refuse(bool refusal) {
  _gpgsLocalData._refusalLogin = refusal;
  _gpgsLocalData.Save();
}

bool GPGSManager::EndWaitFunc::IsOver() { return GPGSManager::Instance()->_isProcEnd; }

Action<bool> GPGSManager::Ask() {
  _isProcEnd = _isProcSuccess = false;
  return Guard(this, [this](bool success) { CallbackFunc(success); });
}

Task GPGSManager::ShowAchievementsUI() {
  if (!Services().isSignedIn) {
    Services().SignIn(Ask());
    co_await EndWaitFunc();
    bool isRefused = !_isProcSuccess || !Services().isSignedIn;
    Refuse(isRefused);
    if (isRefused) co_return;
  }
  co_await SyncAchievements();
}

Task GPGSManager::SyncAchievements() {
  auto achievements = co_await Send(this, GameMissionRequest::AchievementsToUnlock());
  if (!achievements) co_return;
  const Array<String>& unlocked = achievements->GooglePlayIdListArray;
  if (!unlocked.IsNullOrEmpty()) {
    for (const String& id : unlocked) {
      Services().ReportProgress(id, 100, Ask());
      co_await EndWaitFunc();
      if (!_isProcSuccess) co_return;
    }
    if (!co_await WebRequestManager::OrderExecute(this, {GameMissionRequest::ReportUnlocked(unlocked)})) co_return;
  }
  Services().ShowAchievements();
}

}  // namespace velden
