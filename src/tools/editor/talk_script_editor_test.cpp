#include <gmock/gmock.h>

#include <filesystem>

#include "engine/assets/content.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/testing/print.h"
#include "engine/testing/stage.h"
#include "tools/editor/script_files.h"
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

TEST_F(TalkScriptEditorTest, WorkIsSavedUnderANameAndNeverLostUnasked) {
  std::filesystem::remove_all(ScriptFiles::FilePath().str());
  stage.Tap("タッチ待機");
  EXPECT_FALSE(Platform::Current().mayClose());
  stage.Step();
  stage.Tap("Dialog/_no");
  stage.Tap("_newButton");
  stage.Tap("Dialog/_no");
  EXPECT_EQ(editor().Script().Count(), 2);

  auto saveAs = [&](const char* name, std::initializer_list<const char*> answers) {
    stage.Tap("_saveButton");
    stage.Get<InputField>("Dialog/_input").SetText(name);
    stage.Tap("Dialog/_yes");
    for (const char* answer : answers) {
      stage.Step();
      stage.Tap(Format("Dialog/{0}", answer));
    }
  };
  saveAs("../out", {"_yes"});
  EXPECT_TRUE(editor().Script().IsDirty());
  saveAs("in/first", {"_yes"});
  EXPECT_FALSE(editor().Script().IsDirty());
  EXPECT_TRUE(Platform::Current().mayClose());
  stage.Tap("_newButton");
  EXPECT_EQ(editor().Script().Count(), 8);
  saveAs("in/first", {"_no"});  // it would replace the other one
  EXPECT_THAT(*ScriptFiles::Load(ScriptFiles::PathOf("in/first")).text, testing::EndsWith("1.0><touch>"));
}

}  // namespace
}  // namespace velden
