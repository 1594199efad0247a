#include "tools/talk_check/script_check.h"

#include <gtest/gtest.h>

#include "engine/platform/files.h"
#include "engine/ui/input/input_field.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_history.h"
#include "frame/testing/game_stage.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_script_manager.h"
#include "talk/script/script_file.h"
#include "talk/view/talk_script_view.h"
#include "tools/unused/csv_importer.h"

namespace velden {
namespace {

class TalkCheckTest : public testing::Test {
 protected:
  void Open(const char* scene) {
    Templates::ProvideScenes(stage.world);
    stage.world.LoadScene(scene);
    stage.Step(2);
  }
  GameStage stage;
};

TEST_F(TalkCheckTest, AScriptPlaysWithTestNamesWhichTheGameNeverSees) {
  Open("ScriptCheck");
  TalkSceneData& data = *VeldenManager::state->quests->talkData;
  data.SetTalkParameters({"本物"});
  stage.Tap("_backButton");  // from a script that isn't running
  auto player = TalkScriptManager::Instance();
  EXPECT_TRUE(player->HasStopped());
  stage.Tap("_startButton");
  stage.WaitUntil([&] { return player->View && player->View->Text().Contains("風見ハルさん"); }, 30);
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("1 / 2"));
  stage.Look("script_check");
  stage.Tap("_backButton");
  stage.WaitUntil([&] { return data.TalkParameter(0) == "本物"; }, 30);
  EXPECT_TRUE(player->HasStopped());
  stage.Tap("_startButton");
  stage.WaitUntil([&] { return player->State() == TalkScriptState::RUNNING; }, 30);
  stage.world.LoadScene("TalkTest");
  stage.Step(2);
  EXPECT_EQ(data.TalkParameter(0), "本物");
}

TEST_F(TalkCheckTest, TheScriptPlaysByTouchAutomaticallyAndBySkipping) {
  Open("ScriptCheck");
  auto player = TalkScriptManager::Instance();
  auto play = [&](const Action<>& begin, const Action<>& act) {
    stage.Tap("_startButton");
    stage.WaitUntil([&] { return player->View && player->View->Text().Contains("風見ハルさん"); }, 30);
    begin();
    stage.WaitUntil([&] { return act(), player->HasStopped(); }, 60);
    stage.Step();
    EXPECT_TRUE(player->View->fullScreenAnimator->IsIn("Stay")) << "the label at its end covers the screen";
  };
  auto nothing = [] {};
  play(nothing, [&] {
    stage.PressAt({540, 1000});
    stage.Release();
  });
  play([&] { stage.Tap("autoButton"); }, nothing);
  play(
      [&] {
        stage.PressBack();
        stage.Wait(0.5);
        stage.Tap(*Popup::Top()->FindDeep("_button1"));
      },
      nothing);
  EXPECT_TRUE(player->Variables.isSkipped);
}

TEST_F(TalkCheckTest, OnlyCancellingTheTrustCheckAnswers) {
  Interface::SetScreenSize(1600, 1200);  // a desktop's
  auto* panel = Templates::Create<TrustCheckWindow>("UI/Developer/TalkCheck/TrustCheck", stage.canvas);
  std::vector<std::pair<bool, String>> answers;
  auto open = [&] {
    panel->AskFor(TalkResource::BG, [&](bool isOpened, const String& what) { answers.emplace_back(isOpened, what); });
    stage.Step();
  };
  open();
  stage.Look("trust_check");
  stage.Tap("_openButton");
  EXPECT_FALSE(panel->IsOpen());
  EXPECT_TRUE(answers.empty());
  open();
  answers.clear();  // the first question's, which will never be answered otherwise
  stage.Tap("_cancelButton");
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_EQ(answers[0], std::pair(false, String("")));
}

TEST_F(TalkCheckTest, TheSampleBringsEverybodyOnStage) {
  Open("TalkTest");
  for (const ScriptFault& fault : CheckTalkScript(SampleTalkScript().view())) ADD_FAILURE() << fault.What().view();
  stage.Look("talk_test");
  stage.Tap("_initButton");
  stage.Tap("_prepareButton");
  stage.Tap("_startButton");
  auto player = TalkScriptManager::Instance();
  stage.WaitUntil([&] { return player->State() == TalkScriptState::RUNNING; }, 60);
  std::set<const GameObject*> seen;
  auto playOn = [&] {
    if (auto& anchor = *player->View->characterPosCenter; anchor.ChildCount() > 0) seen.insert(anchor.Child(0));
    stage.PressAt({540, 1000});
    stage.Release();
    return !player->View->isShown;
  };
  stage.WaitUntil(playOn, 120);
  EXPECT_EQ(std::ssize(seen), SampleTalkScript().Split("<touch>").Length() - 1);
}

TEST_F(TalkCheckTest, AFileIsPlayedByHandAndThenLeadsHome) {
  Open("TalkTest");
  auto player = TalkScriptManager::Instance();
  auto play = [&](const char* file) {
    stage.Get<InputField>("input").SetText(file);
    stage.Tap("_prepareFileButton");
    stage.Tap("_startButton");
  };
  auto isRefused = [&] {
    stage.WaitUntil([] { return Popup::IsAnyOpen(); }, 30);
    EXPECT_EQ(player->State(), TalkScriptState::STOP);
    stage.Wait(0.5);
    stage.Tap("_button1");
    stage.Wait(0.5);
  };
  play("");
  isRefused();
  play("Talk/rider/1003/200301201");
  stage.WaitUntil([&] { return player->View->Text().Contains("聞こえる"); }, 30);
  stage.Wait(1);
  stage.Look("talk_test_playing");
  player->ReplaceRest("<goto, end>");
  stage.WaitUntil([&] { return !player->View->isShown; }, 30);
  play("Talk/nobody");
  isRefused();
  stage.Tap("_backButton");
  stage.WaitUntil([&] { return stage.Scene() == "Home"; });
  EXPECT_EQ(SceneHistory::state->history.size(), 1u);
}

TEST_F(TalkCheckTest, ATableKeepsTheRowsThatHaveAllColumns) {
  String path = Platform::Current().paths.persistent + "/table.csv";
  ReplaceFile(path,
              "\xEF\xBB\xBF"
              "a,b,c\r\n1,\"2,3\"\r\n4,5\r\n6,7,8,9\r\n");
  auto table = CsvImporter::LoadCsv(path);
  EXPECT_EQ(table->columnNames[0], "a");
  ASSERT_EQ(table->rows.size(), 1u);
  EXPECT_EQ(table->rows[0][1], "\"2");
  EXPECT_EQ(stage.Logged(LogKind::WARNING).size(), 2u);
  EXPECT_FALSE(CsvImporter::LoadCsv(path + "x"));
}

}  // namespace
}  // namespace velden
