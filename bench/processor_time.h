// Times a piece of work in processor time, on all threads: what else the machine does must not count.
#pragma once
#include <ctime>

namespace velden {

template <class Work>
double Milliseconds(Work work) {
  std::clock_t start = std::clock();
  work();
  return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

}  // namespace velden
