// The median of several times for the same work. Other work on the machine seldom slows more than half of them.
#pragma once
#include <algorithm>
#include <vector>

inline double Median(std::vector<double> times) {
  std::ranges::sort(times);
  return times[times.size() / 2];
}
