// A status with the ones before and after it.
#pragma once
#include "engine/objects/world.h"

namespace velden {

// A change asked for counts from the next Update on: IsChanged is then true until the Update after that.
template <class T>
class StatusManager {
 public:
  explicit StatusManager(T aStatus) : nowStatus(aStatus), nextStatus(aStatus), prevStatus(aStatus), _since(Now()) {}

  void Change(T aStatus, bool isUpdate = false) {
    nextStatus = aStatus;
    if (isUpdate) Update();
  }
  void Update() {
    bChange = nowStatus != nextStatus || resetChanged;
    if (!bChange) return;
    resetChanged = false;
    prevStatus = nowStatus;
    nowStatus = nextStatus;
    _since = Now();
  }
  // Takes effect at once, and the time in the status stands still until the next change. With `aReset` the next Update
  // counts as a change, too.
  void Reset(T aStatus, bool aReset) {
    prevStatus = nowStatus;
    nowStatus = nextStatus = aStatus;
    bChange = resetChanged = aReset;
    _since = -1;
  }

  bool IsChanged() const { return bChange; }
  T GetStatus() const { return nowStatus; }
  T GetStatusAndMarkUsed() {
    resetChanged = false;
    return nowStatus;
  }
  T GetPreStatus() const { return prevStatus; }
  T GetNextStatus() const { return nextStatus; }
  float GetStayTime() const { return _since < 0 ? 0 : static_cast<float>((Now() - _since) * 1000); }  // milliseconds

 private:
  static double Now() { return World::Current().unscaledTime; }
  T nowStatus, nextStatus, prevStatus;
  bool bChange = false, resetChanged = false;
  double _since;  // below 0: stopped
};

}  // namespace velden
