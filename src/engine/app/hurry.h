// Usually the world runs one frame for each picture on the screen, and rests in between. While the player waits for the
// game, it runs further frames without a picture as soon as something has arrived for it, such as an answer or a
// worker's result. So the frame rate doesn't slow down what loads step by step. Hold a Hurry for as long as that takes:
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

  // For whoever runs the frames. True: this frame needs no picture, and it has rested for at most so long. False: draw
  // the picture, it hasn't rested.
  static bool WaitInsteadOfDrawing(double secondsToPicture);
};

// While one of these lives, each frame has its picture in spite of any Hurry: for whoever measures or shows them.
class SteadyPace {
 public:
  SteadyPace();
  SteadyPace(const SteadyPace&) = delete;
  ~SteadyPace();
};

}  // namespace velden
