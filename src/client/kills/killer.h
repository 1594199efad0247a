// When and how the app is killed, and what outlives it.
#pragma once
#include <sys/inotify.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstring>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/objects/random.h"

namespace velden {

// A text in memory that processes share. If its writer is killed, it is either the old text or the new one.
template <std::size_t Size>
class LastingText {
 public:
  void Set(std::string_view text) {
    int next = !_current;
    _sizes[next] = std::min(text.size(), Size);
    std::memcpy(_texts[next], text.data(), _sizes[next]);
    std::atomic_signal_fence(std::memory_order_seq_cst);
    _current = next;
  }
  std::string_view Get() const { return {_texts[_current], _sizes[_current]}; }

 private:
  volatile int _current = 0;
  std::size_t _sizes[2] = {};
  char _texts[2][Size];
};

// What the next start of the app knows about the one that was killed.
struct SurvivingState {
  std::int64_t unixMilliseconds = 1'790'000'000'000;
  LastingText<1 << 23> player;          // the servers' record of him after their last answer
  LastingText<1 << 16> callInProgress;  // the one that the servers are working on, if any
  LastingText<64> activity;             // what the player was doing
  LastingText<1 << 16> messages;        // what the last start showed, one per line
  int faults = 0;
};

enum class Trigger { PAYMENT, CALL, SCENE, FILE, MOMENT, DOWNLOAD };

// When the app is killed: some time after the nth event of a kind.
struct KillPlan {
  Trigger trigger;
  int eventsBefore;  // events of that kind that pass before
  std::chrono::microseconds delay;
  bool isArmedFromStart;  // counts events from the launch on, not only once the player is at home
};

inline KillPlan DrawPlan(Random& random, bool isFight) {
  using enum Trigger;
  constexpr Trigger WeightedTriggers[] = {PAYMENT, PAYMENT, PAYMENT, PAYMENT, PAYMENT,
                                          CALL,    SCENE,   SCENE,   FILE,    MOMENT};
  constexpr int EventsBeforeLimits[] = {3, 15, 4, 12, 1};
  KillPlan plan{.trigger = WeightedTriggers[random.Range(0, static_cast<int>(std::size(WeightedTriggers)))]};
  plan.eventsBefore = random.Range(0, EventsBeforeLimits[static_cast<int>(plan.trigger)]);
  if (isFight && random.Range(0, 2))  // a fight writes a file in every turn
    plan = {.trigger = FILE, .eventsBefore = random.Range(0, 100)};
  plan.delay = std::chrono::microseconds(static_cast<int>(std::pow(10, random.Range(0.f, 5.3f))));
  if (plan.trigger == MOMENT) plan.delay = std::chrono::microseconds(random.Range(0, 3'000'000));
  plan.isArmedFromStart = random.Range(0, 8) == 0;
  return plan;
}

inline bool IsPayment(std::string_view path) {
  constexpr std::string_view Parts[] = {"execute", "decide",  "purchase/item", "levelup", "limit_break", "stamina_",
                                        "battle/", "receive", "exchange",      "hatch",   "_buy",        "skill_bulk"};
  return std::ranges::any_of(Parts, [&](auto part) { return path.find(part) != path.npos; });
}

// Kills this process in the middle of whatever it is doing.
class Killer {
 public:
  explicit Killer(const KillPlan& plan) : _plan(plan) {}
  void Arm() {
    _isArmed = true;
    NoteEvent(Trigger::MOMENT);
  }
  void NoteEvent(Trigger event) {
    if (_isArmed && event == _plan.trigger && _plan.eventsBefore-- == 0) KillAfter(_plan.delay);
  }
  // Changes that arrive together count as one event.
  void WatchFiles(const std::vector<std::string>& folders) {
    int watch = inotify_init1(IN_CLOEXEC);
    for (const std::string& folder : folders) inotify_add_watch(watch, folder.c_str(), IN_CREATE | IN_MODIFY);
    std::thread([this, watch] {
      for (char events[4096]; read(watch, events, sizeof events) > 0;) NoteEvent(Trigger::FILE);
    }).detach();
  }

 private:
  static void KillAfter(std::chrono::microseconds delay) {
    std::thread([delay] {
      std::this_thread::sleep_for(delay);
      kill(getpid(), SIGKILL);
    }).detach();
  }
  KillPlan _plan;
  std::atomic<bool> _isArmed = false;
};

}  // namespace velden
