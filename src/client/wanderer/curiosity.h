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
    bool isWayOut = false;  // taken seldom, and it makes no screen more promising: each of them has some
  };
  // Each call also teaches where the choice before it has led.
  std::size_t Choose(const std::vector<Choice>& choices, Random& random);
  void Insist(const std::string& name) { _last = name; }  // it was taken without asking
  void Interrupt() { _last.clear(); }                     // the next choices don't follow from the last one

 private:
  double PromiseOf(const Choice& choice) const;

  std::map<std::string, double> _promises;  // 0 to 1, of those that were tried
  std::string _last;
};

}  // namespace velden
