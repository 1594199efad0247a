// Times a piece of work in processor time, on all threads: what else the machine does must not count.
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
double ThreadMilliseconds(Work work) {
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
