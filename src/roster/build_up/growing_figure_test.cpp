#include "roster/build_up/growing_figure.h"

#include <gtest/gtest.h>

#include "engine/motion/screen_painter.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "frame/sprites/render_atlas.h"
#include "models/timeline/timeline_phase.h"
#include "sound/audio.h"

namespace velden {
namespace {

TEST(BuildupSpriteTest, AGrowingTavrinPlaysToItsEndAlsoWhileTheGameStands) {
  Stage stage;
  auto* show =
      Templates::Create<GrowingFigure>(Templates::Parse("part", R"({"components": {"UIBuildupSpriteBaseController": {}},
      "children": {
        "SpriteTimeline": {"components": {"TimelinePlayer": {"timeline": {"duration": 0.5}, "playsWhenEnabled": false}}},
        "_phaseControllerSound": {"components": {"PhaseController": {}, "TimelinePlayer": {"timeline": {"duration": 9}},
                                                 "AudioStreamRequest": {}}},
        "_renderAtlas": {"components": {"RenderAtlas": {}, "SpriteRenderer": {}},
                         "children": {"monAd": {"components": {"RenderAtlas": {}, "SpriteRenderer": {}}}}}}})"),
                                       stage.canvas);
  auto first = New<Sprite>(), second = New<Sprite>();
  auto* copy = show->gameObject().Find("_renderAtlas/monAd")->Get<SpriteRenderer>();
  stage.world.timeScale = 0;
  show->Play(first, LevelUpMotion::SHAKE);
  show->Play(second, LevelUpMotion::NORMAL);
  EXPECT_EQ(copy->sprite, first);
  EXPECT_EQ(show->gameObject().Find("_renderAtlas")->Get<SpriteRenderer>()->sprite, second);
  stage.Step(4, 0.1);
  EXPECT_FALSE(show->IsOver());
  stage.Step(4, 0.1);
  EXPECT_TRUE(show->IsOver());
  show->Close();
  EXPECT_EQ(Audio::RequestedSounds()[0], String("_phaseControllerSound stop all"));
}

}  // namespace
}  // namespace velden
