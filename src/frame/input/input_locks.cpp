#include "frame/input/input_locks.h"

#include "engine/ui/touches.h"

namespace velden {

void EventSystemManager::Note(const char* pattern, CALLER caller) const {
  Log::Debug("EventSystemManager " + Format(pattern, _callerList.size(), NameOf(caller), InputDispatcher::IsEnabled(),
                                            _callerBackupList.size()));
}

void EventSystemManager::Disable(CALLER caller) {
  if (caller == CALLER::APP_PAUSE && IsDisable(caller)) return;
  (_callerBackupList.empty() ? _callerList : _callerBackupList).push_back(caller);
  InputDispatcher::SetEnabled(false);
  Note("Disable!! Count:{0} Add:{1} Enabled:{2} Backup:{3}", caller);
}

void EventSystemManager::Enable(CALLER caller) {
  auto& list = _callerBackupList.empty() ? _callerList : _callerBackupList;
  if (auto first = std::find(list.begin(), list.end(), caller); first != list.end()) list.erase(first);
  if (_callerList.empty()) InputDispatcher::SetEnabled(true);
  Note("Enable!! Count:{0} Remove:{1} Enabled:{2} Backup:{3}", caller);
}

void EventSystemManager::ForceEnable(CALLER caller) {
  _callerList.clear();
  _callerBackupList.clear();
  InputDispatcher::SetEnabled(true);
  Note("ForceEnable!!! Count:{0} Caller:{1}", caller);
}

void EventSystemManager::ForceEnableBackup(CALLER caller) {
  _callerBackupList = std::exchange(_callerList, {});
  InputDispatcher::SetEnabled(true);
  Note("ForceEnableBackup!!! Count:{0} Caller:{1} Backup:{3}", caller);
}

void EventSystemManager::RestoreDisable(CALLER caller) {
  _callerList = std::exchange(_callerBackupList, {});
  if (!_callerList.empty()) InputDispatcher::SetEnabled(false);
  Note("RestoreDisable!!! Count:{0} Caller:{1} Backup:{3}", caller);
}

void EventSystemManager::ParkNewLocks(CALLER caller) {
  _callerBackupList.insert(_callerBackupList.end(), _callerList.begin(), _callerList.end());
  _callerList.clear();
  InputDispatcher::SetEnabled(true);
  Note("ParkNewLocks!!! Count:{0} Caller:{1} Backup:{3}", caller);
}

bool EventSystemManager::IsDisable(CALLER caller) const {
  return std::find(_callerList.begin(), _callerList.end(), caller) != _callerList.end();
}

namespace {
struct Blocker {
  Ptr<GameObject> object;
  int shown = 0, parked = 0;
  int round = 0;
  bool isParked = false;

  void SetVisible(bool visible) const {
    if (object) object->SetActive(visible);
  }
};
constinit Global<Blocker> blocker;
constexpr auto TouchLock = EventSystemManager_CALLER::TOUCH_INVALID;

// When the game ends, tasks let go of the blocker after the managers have gone.
template <class Use>
void WithLocks(Use use) {
  if (auto locks = EventSystemManager::Instance()) use(*locks);
}
}  // namespace

InputLock::InputLock(EventSystemManager::CALLER caller) : _caller(caller) {
  WithLocks([caller](auto& locks) { locks.Disable(caller); });
}

void InputLock::Release() {
  auto caller = std::exchange(_caller, EventSystemManager::CALLER::NONE);
  if (caller != EventSystemManager::CALLER::NONE) WithLocks([caller](auto& locks) { locks.Enable(caller); });
}

Ptr<GameObject>& TouchInvalidController::TouchInvalid() { return blocker->object; }
bool TouchInvalidController::IsShow() { return blocker->shown > 0; }

void TouchInvalidController::Show() {
  if (blocker->isParked) ++blocker->parked;
  ++blocker->shown;
  blocker->SetVisible(true);
  WithLocks([](auto& locks) { locks.Disable(TouchLock); });
  Log::Debug(Format("タッチ無効 TouchInvalidController.Show() cnt:{0}", blocker->shown));
}

void TouchInvalidController::Hide() {
  if (blocker->isParked && blocker->parked > 0) --blocker->parked;
  if (--blocker->shown < 1) {
    blocker->shown = 0;
    blocker->SetVisible(false);
  }
  WithLocks([](auto& locks) { locks.Enable(TouchLock); });
  Log::Debug(Format("タッチ有効 TouchInvalidController.Hide() cnt:{0}", blocker->shown));
}

void TouchInvalidController::ForceHide() {
  blocker->shown = blocker->parked = 0;
  blocker->SetVisible(false);
  WithLocks([](auto& locks) { locks.ForceEnable(TouchLock); });
  Log::Debug("タッチ有効 TouchInvalidController.ForceHide()");
}

void TouchInvalidController::EndHolds() {
  ForceHide();
  ++blocker->round;
}

void TouchInvalidController::ForceHideBackup() {
  blocker->isParked = true;
  blocker->parked = std::exchange(blocker->shown, 0);
  blocker->SetVisible(false);
  WithLocks([](auto& locks) { locks.ForceEnableBackup(TouchLock); });
  Log::Debug("タッチ有効 TouchInvalidController.ForceHideBackup()");
}

void TouchInvalidController::RestoreShow() {
  if (!blocker->isParked || blocker->parked <= 0) return;
  blocker->shown = std::exchange(blocker->parked, 0);
  blocker->isParked = false;
  blocker->SetVisible(true);
  WithLocks([](auto& locks) { locks.RestoreDisable(TouchLock); });
  Log::Debug("タッチ無効 TouchInvalidController.RestoreShow()");
}

void TouchInvalidController::StandAside() {
  blocker->shown = 0;
  blocker->SetVisible(false);
  WithLocks([](auto& locks) { locks.ParkNewLocks(TouchLock); });
}

TouchBlock::TouchBlock() : _round(blocker->round) { TouchInvalidController::Show(); }

void TouchBlock::Release() {
  if (std::exchange(_round, Released) != blocker->round) return;
  TouchInvalidController::Hide();
}

}  // namespace velden
