#include "client/wanderer/curiosity.h"

#include <algorithm>
#include <cmath>

namespace velden {

double Curiosity::PromiseOf(const std::string& choice) const {
  auto known = _promises.find(choice);
  return known == _promises.end() ? 1 : known->second;
}

std::size_t Curiosity::Choose(const std::vector<std::string>& choices, Random& random) {
  constexpr double PerStep = 0.85;  // what is left of a promise one touch further away
  constexpr double Sharpness = 6, Whim = 0.02;

  double best = 0;
  for (const std::string& choice : choices)
    if (choice != _last) best = std::max(best, PromiseOf(choice));
  if (!_last.empty()) {
    bool hasStayed = std::ranges::count(choices, _last);
    _promises[_last] = (hasStayed ? PerStep / 2 : PerStep) * best;
  }

  std::vector<double> sums;
  double sum = 0;
  for (const std::string& choice : choices) {
    double share = 1.0 / static_cast<double>(std::ranges::count(choices, choice));  // a list's cells are one choice
    double appeal = best > 0 ? std::min(PromiseOf(choice) / best, 1.0) : 1;
    sums.push_back(sum += share * (std::pow(appeal, Sharpness) + Whim));
  }
  auto chosen =
      std::min<std::size_t>(std::ranges::lower_bound(sums, sum * random.Value()) - sums.begin(), sums.size() - 1);
  _last = choices[chosen];
  return chosen;
}

}  // namespace velden
