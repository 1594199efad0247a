#include "models/timeline/timeline_phase.h"

#include <gtest/gtest.h>

#include "engine/motion/timeline_player.h"
#include "engine/testing/stage.h"

namespace velden {
namespace {

class PhaseControllerTest : public testing::Test {
 protected:
  // Its first track lasts two seconds, the whole three.
  TimelinePhase& Make(GameObject* object, TimelineWrap wrap = TimelineWrap::HOLD) {
    auto* player = object->Add<TimelinePlayer>();
    player->wrap = wrap;
    player->SetAsset(asset);
    auto* phase = object->Add<TimelinePhase>();
    phase->Init();
    return *phase;
  }
  static bool HasEndedAt(TimelinePhase& phase, double time) {
    phase.Get<TimelinePlayer>()->time = time;
    return phase.IsPastEnd();
  }

  Stage stage;
  GameObject& parent = *stage.world.New("Action");
  Ref<const TimelineAsset> asset = TimelineAsset::Parse(R"({"name": "jump", "duration": 3, "tracks": [
      {"clips": [{"duration": 2}]}, {"name": "イベント", "clips": [{"name": "land", "start": 1, "event": {}}]}]})");
};

TEST_F(PhaseControllerTest, TheEndDependsOnWhatItsObjectIs) {
  TimelinePhase &offset = Make(parent.NewChild("Offset")), &blended = Make(parent.NewChild("Blended"));
  offset.EndFramesEarlier(30);
  blended.SetMotionBlendOutTime(0.25f);
  blended.SetMotionBlendOutTime(0);
  blended.Init();
  const std::pair<TimelinePhase&, double> cases[] = {{Make(parent.NewChild("mot_Timeline")), 2 - 1 / 60.0},
                                                     {Make(parent.NewChild("ef_Timeline")), 3},
                                                     {Make(stage.world.New("Alone")), 3},
                                                     {offset, 2.5},
                                                     {blended, 1.75}};
  for (auto& [phase, end] : cases) {
    EXPECT_FALSE(HasEndedAt(phase, end - 0.001)) << phase.gameObject().name.view();
    EXPECT_TRUE(HasEndedAt(phase, end + 0.001)) << phase.gameObject().name.view();
  }
  offset.EndFramesEarlier(240);
  stage.ExpectLog(LogKind::WARNING, "見直してください。\njump");
  EXPECT_TRUE(HasEndedAt(offset, 0));
}

TEST_F(PhaseControllerTest, APauseHoldsAndALoopReportsItsFirstPassAtAnyFrameRate) {
  TimelinePhase &once = Make(stage.world.New("Once")), &loop = Make(stage.world.New("Loop"), TimelineWrap::LOOP);
  once.IsPaused = true;
  stage.Step(6, 0.7);
  EXPECT_TRUE(loop.HasPlayedOnce() && !loop.HasReachedEnd);
  EXPECT_EQ(once.Get<TimelinePlayer>()->time, 0);
  once.IsPaused = false;
  loop.Restart();
  stage.Step(2, 1);
  EXPECT_FALSE(loop.HasPlayedOnce() || once.HasReachedEnd);
  stage.Step(2, 1);
  EXPECT_TRUE(once.HasReachedEnd && once.HasPlayedOnce());
}

TEST_F(PhaseControllerTest, AnEventBelongsToTheOneWhoAskedForIt) {
  int calls = 0;
  TimelinePhase& first = Make(stage.world.New("First"));
  first.CallAtEvent("land", [&] { ++calls; });
  first.CallAtEvent("fly", [&] { calls += 100; });
  stage.ExpectLog(LogKind::ERROR, "指定のイベント名のアセットが見つかりませんでした");
  stage.Step(3, 0.7);
  EXPECT_EQ(calls, 1);
  first.gameObject().Destroy();
  Make(stage.world.New("Second"));
  stage.Step(3, 0.7);
  EXPECT_EQ(calls, 1) << "the asset is shared, the callback is not";

  asset = nullptr;
  TimelinePhase& empty = Make(stage.world.New("Empty"));
  EXPECT_TRUE(empty.HasReachedEnd);
  empty.CallAtEvent("land", [&] { ++calls; });
  stage.ExpectLog(LogKind::WARNING, "イベントトラックがありません");
  EXPECT_EQ(calls, 2);
}

}  // namespace
}  // namespace velden
