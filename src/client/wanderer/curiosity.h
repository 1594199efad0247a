// What the wanderer chooses: above all what it hasn't tried, then what has led to such things.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/objects/random.h"

namespace velden {

class Curiosity {
 public:
  struct Choice {
    std::string name;
    std::string group = "";  // its siblings: who has tried some filters of a list expects little of the others
    bool isWayOut = false;   // taken seldom, and it makes no screen more promising: each of them has some
  };
  // Each call also teaches where the choice before it has led. `restlessness` is the appeal of all ways out together,
  // beside 1 for something untried.
  std::size_t Choose(const std::vector<Choice>& choices, double restlessness, Random& random);
  void NoteTaken(const Choice& choice) { _last = choice; }  // it was taken without asking
  void ForgetLast() { _last = {}; }                         // the next choices don't follow from the last one

 private:
  struct Siblings {
    int tried = 0;
    double promise = 0;  // of those, in all
  };
  double PromiseOf(const Choice& choice) const;
  void Learn(const Choice& choice, double promise);

  std::map<std::string, double> _promises;  // 0 to 1, of those that were tried
  std::map<std::string, Siblings> _siblings;
  Choice _last;
};

}  // namespace velden
