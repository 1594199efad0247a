// The world goes on once for each picture, and rests between two. While the player waits for the game it goes on as
// soon as something has come for it: no frame rate holds up what loads step by step. Hold one for as long as that
// takes:
//
//   Hurry hurry;
//   co_await LoadTexts();
#pragma once

namespace velden {

class Hurry {
 public:
  Hurry();
  Hurry(const Hurry&) = delete;
  ~Hurry();

  // For whoever runs the frames: rests at most so long. False, and at once: the next frame needs its picture first.
  static bool RestWithoutPicture(double secondsToPicture);
};

// While it lives each frame has its picture after all: for whoever measures them.
class SteadyPace {
 public:
  SteadyPace();
  SteadyPace(const SteadyPace&) = delete;
  ~SteadyPace();
};

}  // namespace velden
