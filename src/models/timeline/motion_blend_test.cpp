#include "models/timeline/motion_blend.h"

#include <gtest/gtest.h>

#include "engine/motion/timeline_player.h"
#include "engine/platform/files.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"

namespace velden {
namespace {

class MotionBlendTest : public testing::Test {
 protected:
  TimelinePlayer* Motion(const char* name) {
    auto* player = stage.world.Create<TimelinePlayer>(name);
    player->SetAsset(New<TimelineAsset>(TimelineAsset{.name = name, .duration = 9}));
    player->blendIn = player->blendOut = 5;
    return player;
  }
  void FinishFiles() {
    Worker::WaitForAll();
    stage.Step();
  }
  Stage stage;
};

TEST_F(MotionBlendTest, TheFirstRuleThatFitsSetsTheTimes) {
  auto file = New<MotionBlendFile>("");
  file->MakeEmptyRuleSet("mo");
  file->RuleSet()->rules = {{"wait", "start", "loop", 3, 6, 9, 12}, {"", "start", "-", 0, 30, 0, 0}};
  const struct {
    const char *src, *dest;
    bool blendsOut, isBlended;
    float srcOut, destIn, destOut;
  } cases[] = {
      {.src = "tl_wait", .dest = "tl_start", .isBlended = true, .destIn = 0.2f},
      {.src = "tl_wait",
       .dest = "tl_start",
       .blendsOut = true,
       .isBlended = true,
       .srcOut = 0.1f,
       .destIn = 0.2f,
       .destOut = 0.3f},
      {.src = "tl_start", .dest = "tl_loop", .blendsOut = true, .isBlended = true, .srcOut = 0.3f, .destIn = 0.4f},
      {.src = "tl_run", .dest = "tl_start", .isBlended = true, .destIn = 1},
      {.src = "tl_run", .dest = "tl_wait"},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(std::string(c.src) + " " + c.dest);
    TimelinePlayer *src = Motion(c.src), *dest = Motion(c.dest);
    EXPECT_EQ(MotionBlender(file).Blend(src, dest, nullptr, c.blendsOut), c.isBlended);
    EXPECT_FLOAT_EQ(src->blendOut, c.srcOut);
    EXPECT_FLOAT_EQ(dest->blendIn, c.destIn);
    EXPECT_FLOAT_EQ(dest->blendOut, c.destOut);
  }
}

TEST_F(MotionBlendTest, KnowsWhereItComesInAndGoesOut) {
  TimelinePlayer* motion = Motion("tl_wait");  // 9 seconds long
  motion->blendIn = motion->blendOut = 2;
  EXPECT_EQ(MotionBlender::GetBlendInTime(motion), 2);
  for (auto [time, isIn, isOut] : {std::tuple{1.0, true, false}, {4.0, false, false}, {8.0, false, true}}) {
    motion->time = time;
    EXPECT_EQ(MotionBlender::IsBlendingIn(*motion), isIn) << time;
    EXPECT_EQ(MotionBlender::IsBlendingOut(*motion), isOut) << time;
  }
}

TEST_F(MotionBlendTest, AFileIsSavedAndLoadedAndABrokenOneLeavesNoRules) {
  String path = testing::TempDir() + "blend_" + std::to_string(getpid()) + ".json";
  MotionBlendFile saved(path);
  saved.MakeEmptyRuleSet("mo");
  saved.RuleSet()->rules = {{.DestMotionName = "b", .DestBlendTimeIn = 6}};
  saved.Save();
  FinishFiles();
  EXPECT_EQ(ReadFile(path),
            R"({"ModelName":"mo","BlendDatas":[{"SrcMotionName":"","DestMotionName":"b","LastMotionName":"",)"
            R"("SrcBlendTimeOut":0.0,"DestBlendTimeIn":6.0,"DestBlendTimeOut":0.0,"LastBlendTimeIn":0.0}]})");
  EXPECT_TRUE(saved.FileExists());
  MotionBlender rules(path);
  EXPECT_FALSE(rules.IsReady() || rules.Blend(Motion("a"), Motion("b")));
  FinishFiles();
  EXPECT_TRUE(rules.Blend(Motion("a"), Motion("b")));

  ReplaceFile(path, R"({"BlendDatas": 7})");
  MotionBlender broken(path);
  MotionBlender("no/such/file.json");  // gone before its answer comes
  FinishFiles();
  EXPECT_TRUE(broken.IsReady() && !broken.Blend(Motion("a"), Motion("b")));
  stage.ExpectLog(LogKind::ERROR, path.str() + ": BlendDatas");
  EXPECT_EQ(stage.Logged(LogKind::WARNING), std::vector<std::string>(2, "MotionBlend.Load : load failed"));
  std::remove(path.str().c_str());
}

}  // namespace
}  // namespace velden
