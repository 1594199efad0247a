// The app goes to the background and comes back: nothing is touched by accident, and a new day is noticed.
#pragma once
#include "basics/date_time.h"
#include "frame/input/input_locks.h"

namespace velden {

class ApplicationPauseManager : public Component {
 public:
  void Paused(bool isPaused) override;

 private:
  void Leave();
  void Return();
  Task TellOnNewDay(DateTime leftAt);
  DateTime _leftAt = DateTime::Now();
  InputLock _lock;
  StartedTask _unlocking;
};

}  // namespace velden
