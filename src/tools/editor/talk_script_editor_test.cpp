#include <gmock/gmock.h>

#include <filesystem>

#include "engine/assets/content.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/testing/print.h"
#include "engine/testing/stage.h"
#include "tools/editor/script_files.h"
#include "tools/editor/talk_script_editor_controller.h"
#include "tools/editor/window/tag_sound_player.h"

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

TEST_F(TalkScriptEditorTest, SoundsAreHeardInTheirRowsAndPutIntoTheScript) {
  std::string text = Content::Read("Talk/story/100/mainstory_000_002_0030.talk").value();
  editor().Edit([&](EditedScript& script) {
    script.Open(text);
    script.fileName = "story/100/mainstory_000_002_0030";
  });
  stage.Step();
  const auto& rows = editor().Script().rows();
  auto rowOf = [&](const char* keyword) {
    return static_cast<int>(std::ranges::find(rows, keyword, &ScriptRow::Keyword) - rows.begin());
  };
  for (const char* keyword : {"chapterLimitedSound", "chapterLimitedSoundFadeIn", "charaVoice", "ENVFadeIn"}) {
    editor().TagJump(rowOf(keyword));
    stage.Step();
    TagSound sound = PanelOf(*(rows.begin() + rowOf(keyword))).sound(rows[rowOf(keyword)]).value();
    for (bool plays : {true, false}) {
      for (auto* cell : stage.world.FindAll<TagRowCell>())
        if (cell->gameObject().Find("Caption")->Get<TextElement>()->text.value == CaptionOf(rows[rowOf(keyword)]))
          stage.Tap(*cell->gameObject().Find("Sound"));
      stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(sound) == plays; });
    }
  }

  Templates::Create("UI/Developer/Editor/SoundTool", &stage.Find("ToolBar"));
  stage.Find("_paramView").SetActive(false);
  stage.Step(2);
  auto choose = [&](const char* list, int option) { stage.Get<Dropdown>(Format("Sound0/{0}", list)).SetValue(option); };
  auto options = [&](const char* list) { return stage.Get<Dropdown>(Format("Sound0/{0}", list)).Options().Length(); };
  choose("DropdownTag", 4);
  int all = options("DropdownCategory");
  stage.Tap("Sound0/Filter");
  EXPECT_LT(options("DropdownCategory"), all);
  EXPECT_GT(options("DropdownCategory"), 0);
  int count = editor().Script().Count();
  stage.Tap("Sound0/Add");  // where?
  EXPECT_EQ(editor().Script().Count(), count);
  stage.Get<InputField>("Sound0/Input").SetText("5");
  stage.Tap("Sound0/Add");
  EXPECT_EQ(rows.at(6).Keyword(), "charaVoice");
  EXPECT_EQ(editor().Script().selected, 6);

  // A row that goes takes its stream with it.
  int streams = rowOf("ENVFadeIn");
  TagSound stream = PanelOf(rows[streams]).sound(rows[streams]).value();
  TagSoundPlayer::Instance().Play(stream, rows[streams].id);
  stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(stream); });
  editor().Edit([&](EditedScript& script) { script.Remove(streams); });
  stage.WaitUntil([&] { return !TagSoundPlayer::Instance().IsPlaying(stream); });

  editor().Edit([&](EditedScript& script) {
    script.Open("<charaIn,aoi,1><BGMFadeIn,20,500><ENVFadeIn,11><charaVoice,001_001,1>");
  });
  stage.Step();
  stage.Tap(*stage.world.FindAll<TagSoundButton>().front());
  stage.Look("editor_sounds");
}

}  // namespace
}  // namespace velden
