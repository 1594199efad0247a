// Prevents accidental touches when the app comes back from the background, and notices a new day.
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
