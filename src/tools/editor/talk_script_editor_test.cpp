#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/objects/templates.h"
#include "engine/testing/print.h"
#include "engine/testing/stage.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {
namespace {

class TalkScriptEditorTest : public testing::Test {
 protected:
  TalkScriptEditorTest() {
    Templates::Create("UI/Developer/Editor/Editor", stage.canvas);
    stage.Step(3);
  }
  TalkScriptEditorController& editor() { return *TalkScriptEditorController::Instance(); }
  Stage stage{1600, 1200};
};

TEST_F(TalkScriptEditorTest, ATagIsAddedChangedAndTakenBack) {
  stage.Tap("一定時間待機");
  EXPECT_EQ(editor().Script().ExportBody(), "<fadeIn, #000000, 1.0><wait, 0.2>");
  stage.Tap("_paramView/_input");
  stage.Type("5");
  stage.PressKey(KeyCode::ENTER);
  EXPECT_EQ(editor().Script().ExportBody(), "<fadeIn, #000000, 1.0><wait, 0.25>");
  stage.Look("editor_first");
  std::string text = Content::Read("Talk/story/100/mainstory_000_000_0010.talk").value();
  editor().Edit([&](EditedScript& script) { script.Open(text); });
  stage.Wait(0.1);
  EXPECT_LT(stage.world.FindAll<TagRowCell>().size(), 40u);  // of 196 rows
}

}  // namespace
}  // namespace velden
