// A new player's first hour.
#include <gmock/gmock.h>

#include "client/testing/tutorial_ways.h"

namespace velden {
namespace {

class TutorialRoad : public TutorialWays {};

TEST_F(TutorialRoad, Try) {
  looksAtGuides = true;
  StartAt(std::atoi(getenv("FROM")));
  try {
    FollowTo(std::atoi(getenv("TO")));
  } catch (const std::exception&) {
    Look("tutorial_stuck");
    throw;
  }
}

}  // namespace
}  // namespace velden
