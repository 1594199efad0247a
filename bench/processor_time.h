// The processor time that a piece of work takes, since what else the machine does must not count: on all threads, or on
// the calling one alone.
#pragma once
#include <ctime>

namespace velden {

template <class Work>
double ProcessorMilliseconds(Work work) {
  std::clock_t start = std::clock();
  work();
  return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

template <class Work>
double ThreadProcessorMilliseconds(Work work) {
  auto now = [] {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
  };
  double start = now();
  work();
  return now() - start;
}

}  // namespace velden
