#include "client/wanderer/curiosity.h"

#include <algorithm>
#include <cmath>

namespace velden {

double Curiosity::PromiseOf(const Choice& choice) const {
  auto known = _promises.find(choice.name);
  return known == _promises.end() ? 1 : known->second;
}

std::size_t Curiosity::Choose(const std::vector<Choice>& choices, Random& random) {
  constexpr double PerStep = 0.85;  // what is left of a promise one touch further away
  constexpr double Sharpness = 3, Whim = 0.03;
  constexpr double WaysOut = 0.35;  // all of them together, beside 1 for something untried

  double best = 0;
  for (const Choice& choice : choices)
    if (!choice.isWayOut && choice.name != _last) best = std::max(best, PromiseOf(choice));
  bool hasStayed = std::ranges::count(choices, _last, &Choice::name);
  if (!_last.empty()) _promises[_last] = (hasStayed ? PerStep / 2 : PerStep) * best;

  auto appealOf = [&](const Choice& choice) { return std::pow(PromiseOf(choice), Sharpness) + Whim; };
  double appealOfWaysOut = 0;
  for (const Choice& choice : choices) appealOfWaysOut += choice.isWayOut ? appealOf(choice) : 0;

  std::vector<double> sums;
  double sum = 0;
  for (const Choice& choice : choices) {
    auto alike = static_cast<double>(std::ranges::count(choices, choice.name, &Choice::name));  // a list's cells
    sum += appealOf(choice) * (choice.isWayOut ? WaysOut / appealOfWaysOut : 1 / std::sqrt(alike));
    sums.push_back(sum);
  }
  std::size_t chosen = std::ranges::lower_bound(sums, sum * random.Value()) - sums.begin();
  _last = choices[chosen].name;
  return chosen;
}

}  // namespace velden
