// The middle one of several times of the same work. What else the machine does seldom slows more than half of them.
#pragma once
#include <algorithm>
#include <vector>

inline double Median(std::vector<double> times) {
  std::ranges::sort(times);
  return times[times.size() / 2];
}
