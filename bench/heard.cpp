// Plays what a player hears, at a player's pace: the first session, a climb in the tower or a draw. It is only useful
// with a recorder, as scripts/loudness runs it:
//
//   VELDEN_RECORD=climb.wav bench_heard climb
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <utility>

#include "api/tutorial/tutorial_steps.h"
#include "client/testing/gacha_ways.h"
#include "client/testing/raid_ways.h"
#include "client/testing/tutorial_ways.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

constexpr double SecondsBeforeTouch = 1.5, ReadingSeconds = 20;

// Plays until the home screen is free, and listens to the first lines of each story scene.
class Session : public TutorialWays {
 public:
  void TestBody() override {
    Start();
    app->stage.Wait(10);
    Touch("画面をタッチしてスタート");
    String scene;
    FollowUntil([&] {
      bool isStory = SceneName() == "ScenarioQuest" || SceneName() == "MovieDataLoad" || SceneName() == "Movie";
      bool isNew = std::exchange(scene, SceneName()) != SceneName();
      app->stage.Wait(isNew && isStory ? ReadingSeconds : SceneName() == "Battle" ? 0 : SecondsBeforeTouch);
      return TutorialStep() >= TutorialComplete && IsTouchable("_partyButton");
    });
  }
};

class Climb : public RaidWays {
 public:
  void TestBody() override {
    constexpr double Seconds = 90;
    StartInTower(12, 0);
    for (double end = app->stage.world.time + Seconds; app->stage.world.time < end;) {
      app->stage.Wait(SecondsBeforeTouch);
      for (const char* next : {"先へ進む", "閉じる", "いいえ", "_staging", "_crossingButton"}) {
        if (!IsTouchable(next)) continue;
        app->stage.Tap(next);
        app->stage.Wait(next == std::string_view("_crossingButton") ? ReadingSeconds : 0);
        break;
      }
    }
  }
};

class GachaPresentation : public GachaWays {
 public:
  void TestBody() override {
    StartAtBanner("gacha_travel");
    app->stage.Wait(ReadingSeconds / 2);
    TouchDrawButton(1);
    app->stage.Wait(SecondsBeforeTouch);
    Touch("ガチャを引く");
    WaitForScene("GachaPerformance");
    WaitFor("_skipAllButton");
    while (app->stage.world.activeScene().name == "GachaPerformance") {
      app->stage.Wait(4);  // for each rider's entry
      if (IsTouchable("_skipCollision")) app->stage.Tap("_skipCollision");
    }
    app->stage.Wait(ReadingSeconds / 2);
  }
};

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  using namespace velden;
  std::string_view wanted = count > 1 ? arguments[1] : "";
  if (wanted == "session")
    Session().TestBody();
  else if (wanted == "climb")
    Climb().TestBody();
  else if (wanted == "draw")
    GachaPresentation().TestBody();
  else
    std::puts("Plays what scripts/loudness records: heard session | climb | draw");
}
