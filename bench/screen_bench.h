// For benchmarks of the whole client, by touches: the work until a screen takes touches, and that of a frame while it
// moves or scrolls.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>
#include <vector>

#include "bench/processor_time.h"
#include "client/testing/road.h"
#include "engine/draw/draw_list.h"
#include "engine/platform/allocator.h"
#include "engine/ui/canvas.h"

namespace velden {

template <class Ways>
class ScreenBench : public Ways {
 protected:
  ScreenBench() { AvoidPageFaults(); }  // as the client does
  void StepAndDraw() {
    this->app->stage.Step();
    Interface::Draw(_drawing, 1080, 2400);
  }
  void MeasureFrames(const char* what, const Func<bool>& isOver) {
    std::vector<double> frames;
    while (!isOver()) frames.push_back(ThreadProcessorMilliseconds([this] { StepAndDraw(); }));
    std::ranges::sort(frames);
    std::printf("%s: a frame takes %.2f ms (median), %.2f ms (99th percentile), %.2f ms (worst of %zu)\n", what,
                frames[frames.size() / 2], frames[frames.size() * 99 / 100], frames.back(), frames.size());
  }
  void MeasureScrolling(const char* what, const char* list) {
    int frames = 600;
    this->app->stage.Press(list);
    MeasureFrames(what, [&] {
      this->app->stage.Move({0, frames > 300 ? -60.f : 60.f}, 0);
      return --frames < 0;
    });
    this->app->stage.Release();
  }
  struct Arrival {
    double all = 0, longestFrame = 0;
    int callCount = 0;
  };
  // The servers work in the same thread, and don't count.
  Arrival TimeArrival(const std::function<void()>& begin, const Func<bool>& hasArrived) {
    StepAndDraw();  // ends what the last touch has begun
    double serversTime = 0;
    Arrival arrival{.callCount = -this->CountCalls("api/")};
    this->app->server.OnOthers([&](const FakeCall& call) {
      FakeAnswer answer;
      serversTime += ThreadProcessorMilliseconds([&] { answer = this->app->server.Answer(call); });
      return answer;
    });
    auto measure = [&](const std::function<void()>& work) {
      serversTime = 0;
      double time = ThreadProcessorMilliseconds(work) - serversTime;
      arrival.all += time;
      arrival.longestFrame = std::max(arrival.longestFrame, time);
    };
    measure(begin);
    for (int frames = 0; !hasArrived(); ++frames) {
      if (frames == 7200) throw std::runtime_error("it never arrives");
      measure([this] { StepAndDraw(); });
    }
    this->app->server.OnOthers([this](const FakeCall& call) { return this->app->server.Answer(call); });
    arrival.callCount += this->CountCalls("api/");
    return arrival;
  }
  Arrival TimeArrival(const char* target, const Func<bool>& hasArrived) {
    this->WaitFor(target);
    return TimeArrival([&] { this->app->stage.Tap(target); }, hasArrived);
  }
  void MeasureArrival(const char* what, const char* target, const Func<bool>& hasArrived) {
    Print(what, TimeArrival(target, hasArrived));
  }
  static void Print(const char* what, const Arrival& arrival) {
    std::printf("%s: %.0f ms, the longest frame %.1f ms, %d calls\n", what, arrival.all, arrival.longestFrame,
                arrival.callCount);
  }
  void MeasureArrival(const char* what, const char* target, const char* awaited) {
    MeasureArrival(what, target, [this, awaited] { return this->IsTouchable(awaited); });
  }
  // From the end of the battle that is being fought.
  void MeasureResult(const char* what, const char* scene) {
    this->FightBattle();
    Print(what, TimeArrival([this] { StepAndDraw(); },
                            [this, scene] {
                              return this->app->stage.world.activeScene().name == scene &&
                                     this->IsTouchable("_okButton");
                            }));
  }
  // Opens a screen for the first time, and then five times more, of which the quickest counts.
  void MeasureOpening(const char* what, const char* target, const char* awaited) {
    auto open = [&] { return TimeArrival(target, [&] { return this->IsTouchable(awaited); }); };
    Arrival first = open(), again{.all = INFINITY, .longestFrame = INFINITY};
    for (int i = 0; i < 5; ++i) {
      this->app->stage.Wait(1);
      this->app->stage.PressBack();
      Arrival next = open();
      again = {std::min(again.all, next.all), std::min(again.longestFrame, next.longestFrame), next.callCount};
    }
    this->app->stage.Wait(1);
    std::printf("%s: first %.0f ms, the longest frame %.1f ms, %d calls; again %.0f and %.1f ms\n", what, first.all,
                first.longestFrame, first.callCount, again.all, again.longestFrame);
  }

 private:
  DrawList _drawing;
};

}  // namespace velden
