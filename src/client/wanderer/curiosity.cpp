#include "client/wanderer/curiosity.h"

#include <algorithm>
#include <cmath>

namespace velden {

double Curiosity::PromiseOf(const Choice& choice) const {
  if (auto known = _promises.find(choice.name); known != _promises.end()) return known->second;
  auto siblings = _siblings.find(choice.group);
  return siblings == _siblings.end() ? 1 : (1 + siblings->second.promise) / (1 + siblings->second.tried);
}

void Curiosity::Learn(const Choice& choice, double promise) {
  auto [known, isNew] = _promises.try_emplace(choice.name, 0);
  Siblings& siblings = _siblings[choice.group];
  siblings.tried += isNew;
  siblings.promise += promise - known->second;
  known->second = promise;
}

std::size_t Curiosity::Choose(const std::vector<Choice>& choices, double restlessness, Random& random) {
  constexpr double KeptPerTouch = 0.85;  // how much of a promise is left one touch further away
  constexpr double Sharpness = 3, LeastAppeal = 0.03;
  constexpr double MostAppealOfLeaving = 4;  // times that of all others, since the only thing to touch may be a guide's

  double best = 0;
  for (const Choice& choice : choices)
    if (!choice.isWayOut && choice.name != _last.name) best = std::max(best, PromiseOf(choice));
  bool hasStayed = std::ranges::count(choices, _last.name, &Choice::name);
  if (!_last.name.empty()) Learn(_last, (hasStayed ? KeptPerTouch / 2 : KeptPerTouch) * best);

  auto appealOf = [&](const Choice& choice) { return std::pow(PromiseOf(choice), Sharpness) + LeastAppeal; };
  std::vector<double> appeals;
  double waysOut = 0, others = 0;
  for (const Choice& choice : choices) {
    auto sameNameCount =
        static_cast<double>(std::ranges::count(choices, choice.name, &Choice::name));  // such as the cells of a list
    appeals.push_back(choice.isWayOut ? appealOf(choice) : appealOf(choice) / std::sqrt(sameNameCount));
    (choice.isWayOut ? waysOut : others) += appeals.back();
  }
  double appealOfLeaving = others ? std::min(restlessness, MostAppealOfLeaving * others) : 1;

  std::vector<double> sums;
  double sum = 0;
  for (std::size_t i = 0; i < choices.size(); ++i) {
    sum += choices[i].isWayOut ? appeals[i] * appealOfLeaving / waysOut : appeals[i];
    sums.push_back(sum);
  }
  std::size_t chosen = std::ranges::lower_bound(sums, sum * random.Fraction()) - sums.begin();
  _last = choices[chosen];
  return chosen;
}

}  // namespace velden
