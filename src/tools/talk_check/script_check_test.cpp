#include "tools/talk_check/script_check.h"

#include "engine/platform/files.h"
#include "frame/state/velden_manager.h"
#include "frame/testing/game_stage.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_script_manager.h"
#include "talk/script/script_file.h"
#include "talk/view/talk_script_view.h"
#include "tools/csv_importer.h"

namespace velden {
namespace {

class TalkCheckTest : public testing::Test {
 protected:
  void Open(const char* scene) {
    Templates::ServeScenes(stage.world);
    stage.world.LoadScene(scene);
    stage.Step(2);
  }
  GameStage stage;
};

TEST_F(TalkCheckTest, AScriptPlaysWithTestNamesWhichTheGameNeverSees) {
  Open("ScriptCheck");
  TalkSceneData& data = *VeldenManager::state->talkData;
  data.SetTalkParameters({"本物"});
  stage.Tap("_startButton");
  auto player = TalkScriptManager::Instance();
  stage.WaitUntil([&] { return player->View && player->View->Text().Contains("風見ハルさん"); }, 30);
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("1 / 2"));
  stage.Look("script_check");
  stage.Tap("_backButton");
  stage.WaitUntil([&] { return data.GetTalkParameters(0) == "本物"; }, 30);
  EXPECT_TRUE(player->IsStateEnd());
  stage.Tap("_startButton");
  stage.WaitUntil([&] { return player->State() == TalkScriptState::RUNNING; }, 30);
  stage.world.LoadScene("TalkTest");
  stage.Step(2);
  EXPECT_EQ(data.GetTalkParameters(0), "本物");
}

TEST_F(TalkCheckTest, TheSampleBringsEverybodyOnStage) {
  Open("TalkTest");
  for (const ScriptFault& fault : CheckTalkScript(SampleTalkScript().view())) ADD_FAILURE() << fault.what.view();
  stage.Look("talk_test");
  stage.Tap("_initButton");
  stage.Tap("_prepareButton");
  stage.Tap("_startButton");
  auto player = TalkScriptManager::Instance();
  stage.WaitUntil([&] { return player->State() == TalkScriptState::RUNNING; }, 60);
}

TEST_F(TalkCheckTest, ATableKeepsTheRowsThatHaveAllColumns) {
  String path = Platform::Current().paths.persistent + "/table.csv";
  ReplaceFile(path, "a,b,c\r\n1,\"2,3\"\r\n4,5\r\n6,7,8,9\r\n");
  auto table = CsvImporter::LoadCsv(path);
  ASSERT_EQ(table->param.size(), 1u);
  EXPECT_EQ(table->param[0][1], "\"2");
  EXPECT_EQ(stage.Logged(LogKind::WARNING).size(), 2u);
  EXPECT_FALSE(CsvImporter::LoadCsv(path + "x"));
}

}  // namespace
}  // namespace velden
