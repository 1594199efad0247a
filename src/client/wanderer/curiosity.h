// Chooses for the wanderer: above all what it hasn't tried, then what has led to untried things.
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
    std::string group = "";  // of similar controls: those that have led nowhere make the untried ones promise less
    bool isWayOut = false;   // seldom taken, and doesn't make a screen more promising: every screen has one
  };
  // Each call also learns where the previous choice has led. `restlessness` is the appeal of all ways out together;
  // that of something untried is 1.
  std::size_t Choose(const std::vector<Choice>& choices, double restlessness, Random& random);
  void NoteTaken(const Choice& choice) { _last = choice; }  // for a choice that was made without Choose
  void ForgetLast() { _last = {}; }                         // the next choices don't follow from the last one

 private:
  struct Siblings {
    int tried = 0;
    double promise = 0;  // the sum of those tried
  };
  double PromiseOf(const Choice& choice) const;
  void Learn(const Choice& choice, double promise);

  std::map<std::string, double> _promises;  // 0 to 1, for those that were tried
  std::map<std::string, Siblings> _siblings;
  Choice _last;
};

}  // namespace velden
