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

// A text that outlives the process: the old one or the new one, whenever it ends.
template <std::size_t Size>
class LastingText {
 public:
  void Set(std::string_view text) {
    int next = !_now;
    _sizes[next] = std::min(text.size(), Size);
    std::memcpy(_texts[next], text.data(), _sizes[next]);
    std::atomic_signal_fence(std::memory_order_seq_cst);
    _now = next;
  }
  std::string_view Get() const { return {_texts[_now], _sizes[_now]}; }

 private:
  volatile int _now = 0;
  std::size_t _sizes[2] = {};
  char _texts[2][Size];
};

// What the next start knows of the one that was killed.
struct Memory {
  std::int64_t clock = 1'790'000'000'000;
  LastingText<1 << 23> player;  // as the servers had him after their last answer
  LastingText<1 << 16> call;    // that they were working on; empty between two
  LastingText<64> doing;
  LastingText<1 << 16> news;  // of the last start, a line each
  int faults = 0;
};

enum class Trigger { PAYMENT, CALL, SCENE, FILE, MOMENT, DOWNLOAD };

// When he is killed: some time after the nth event of a kind.
struct Plan {
  Trigger trigger;
  int passed;  // events before it
  std::chrono::microseconds delay;
  bool isAtStart;  // counts from the launch on
};

inline Plan DrawPlan(Random& random, bool isFight) {
  using enum Trigger;
  constexpr Trigger Often[] = {PAYMENT, PAYMENT, PAYMENT, PAYMENT, PAYMENT, CALL, SCENE, SCENE, FILE, MOMENT};
  constexpr int MostPassed[] = {3, 15, 4, 12, 1};
  Plan plan{.trigger = Often[random.Range(0, static_cast<int>(std::size(Often)))]};
  plan.passed = random.Range(0, MostPassed[static_cast<int>(plan.trigger)]);
  if (isFight && random.Range(0, 2)) plan = {.trigger = FILE, .passed = random.Range(0, 100)};  // in every turn
  plan.delay = std::chrono::microseconds(static_cast<int>(std::pow(10, random.Range(0.f, 5.3f))));
  if (plan.trigger == MOMENT) plan.delay = std::chrono::microseconds(random.Range(0, 3'000'000));
  plan.isAtStart = random.Range(0, 8) == 0;
  return plan;
}

inline bool IsPayment(std::string_view path) {
  constexpr std::string_view Parts[] = {"execute", "decide",  "purchase/item", "levelup", "limit_break", "stamina_",
                                        "battle/", "receive", "exchange",      "hatch",   "_buy",        "skill_bulk"};
  return std::ranges::any_of(Parts, [&](auto part) { return path.find(part) != path.npos; });
}

// Ends this process in the middle of whatever it does then.
class Killer {
 public:
  explicit Killer(const Plan& plan) : _plan(plan) {}
  void Arm() {
    _isArmed = true;
    Note(Trigger::MOMENT);
  }
  void Note(Trigger event) {
    if (_isArmed && event == _plan.trigger && _plan.passed-- == 0) StrikeAfter(_plan.delay);
  }
  void WatchFiles(const std::vector<std::string>& folders) {
    int watch = inotify_init1(IN_CLOEXEC);
    for (const std::string& folder : folders) inotify_add_watch(watch, folder.c_str(), IN_CREATE | IN_MODIFY);
    std::thread([this, watch] {
      for (char events[4096]; read(watch, events, sizeof events) > 0;) Note(Trigger::FILE);
    }).detach();
  }

 private:
  static void StrikeAfter(std::chrono::microseconds delay) {
    std::thread([delay] {
      std::this_thread::sleep_for(delay);
      kill(getpid(), SIGKILL);
    }).detach();
  }
  Plan _plan;
  std::atomic<bool> _isArmed = false;
};

}  // namespace velden
