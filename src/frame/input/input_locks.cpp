#include "frame/input/input_locks.h"

#include "engine/ui/input_dispatcher.h"

namespace velden {
namespace {

struct Locks {
  struct Held {
    int number;
    InputLockReason reason;
  };
  std::vector<Held> held;
  std::vector<int> pauses;
  int latestNumber = 0;  // locks and pauses are numbered as they come
  Ptr<GameObject> cover;

  bool HasLock(auto matches) const {
    int pause = pauses.empty() ? 0 : std::ranges::max(pauses);
    return std::ranges::any_of(held, [&](auto& lock) {
      // The touches that brought the app back don't answer a question.
      bool ignoresPauses = lock.reason == InputLockReason::APP_PAUSE;
      return (lock.number > pause || ignoresPauses) && matches(lock.reason);
    });
  }
  bool IsScreenCovered() const {
    return HasLock([](InputLockReason reason) { return reason == InputLockReason::TOUCH_BLOCK; });
  }
  void Apply() const {
    bool isOn = !HasLock([](InputLockReason) { return true; });
    if (InputDispatcher::IsEnabled() != isOn) InputDispatcher::SetEnabled(isOn);
    if (cover) cover->SetActive(IsScreenCovered());
  }
};
constinit Global<Locks> locks;

}  // namespace

InputLock::InputLock(InputLockReason reason) : _number(++locks->latestNumber) {
  locks->held.push_back({_number, reason});
  locks->Apply();
  Log::Debug(Format("タッチ無効 {0} cnt:{1}", NameOf(reason), locks->held.size()));
}

void InputLock::Release() {
  int number = std::exchange(_number, 0);
  if (!number || !std::erase_if(locks->held, [=](auto& lock) { return lock.number == number; })) return;
  locks->Apply();
  Log::Debug(Format("タッチ有効 cnt:{0}", locks->held.size()));
}

InputLockPause::InputLockPause() : _number(++locks->latestNumber) {
  locks->pauses.push_back(_number);
  locks->Apply();
}

InputLockPause::~InputLockPause() {
  std::erase(locks->pauses, _number);
  locks->Apply();
}

void InputLockPause::IncludeNewLocks() {
  if (_number == locks->latestNumber) return;
  std::ranges::replace(locks->pauses, _number, ++locks->latestNumber);
  _number = locks->latestNumber;
  locks->Apply();
}

void TouchCover::SetCover(Ptr<GameObject> cover) {
  locks->cover = std::move(cover);
  locks->Apply();
}
bool TouchCover::IsUp() { return locks->IsScreenCovered(); }

}  // namespace velden
