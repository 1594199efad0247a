// Usually the world runs one frame for each picture on the screen, and rests in between. While the player waits for the
// game, a Hurry makes it run extra frames without a picture as soon as something has arrived, such as an answer or a
// worker's result. So loading step by step isn't slowed down by the frame rate. Hold a Hurry while it lasts:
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

  // For the loop that runs the frames. True: this frame needs no picture; the call has waited, for `secondsToPicture`
  // at most. False: draw the picture; the call hasn't waited.
  static bool WaitInsteadOfDrawing(double secondsToPicture);
};

// While one of these lives, every frame has a picture despite any Hurry, for code that measures or shows frames.
class SteadyPace {
 public:
  SteadyPace();
  SteadyPace(const SteadyPace&) = delete;
  ~SteadyPace();
};

}  // namespace velden
