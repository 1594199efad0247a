#include "tools/effect_viewer/effect_viewer.h"

#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

TEST(EffectViewerTest, AFigureIsFilmedAtEachPlace) {
  Album::Open();
  GameStage stage;
  Templates::ServeScenes(stage.world);
  stage.world.LoadScene("EffectViewer");
  stage.Step();
  auto ready = [&] {
    Worker::Finish();
    return stage.Get<TalkEffectCamera>("TalkCharacterCamera").State() == TalkEffectCamera::STATE::READY;
  };
  stage.WaitUntil(ready, 30);
  EXPECT_TRUE(stage.Get<RawImage>("TalkImage").texture);
  stage.Get<TalkEffectViewer>("Viewer").Position = TalkPosition::LEFT;
  stage.Step();
  EXPECT_FLOAT_EQ(stage.Find("TalkImage").transform.anchorMin.x, 0.2125f);
  stage.Get<TalkEffectViewer>("Viewer").Position = TalkPosition::CENTER;
  stage.Wait(0.5);
  stage.Look("effect_viewer");
}

}  // namespace
}  // namespace velden
