// Of several times of the same work: what else the machine does seldom slows half of them.
#pragma once
#include <algorithm>
#include <vector>

inline double Median(std::vector<double> times) {
  std::ranges::sort(times);
  return times[times.size() / 2];
}
