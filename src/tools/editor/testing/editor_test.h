// The script editor's window on a desktop screen.
#pragma once
#include <gtest/gtest.h>

#include "engine/ui/input/button.h"
#include "frame/testing/game_stage.h"
#include "tools/editor/script_editor.h"

namespace velden {

class EditorTest : public testing::Test {
 protected:
  EditorTest() {
    ScriptBackup().Keep();  // clears the last test's backup
    Templates::Create("UI/Developer/Editor/Editor", stage.canvas);
    stage.Step(3);
  }
  ScriptEditor& editor() { return *ScriptEditor::Instance(); }
  void AddTag(const char* name) {
    for (Button* button : stage.Find("_tagList").GetInChildren<Button>())
      if (button->label->text == name) stage.Tap(*button);
  }
  std::string Body() { return editor().Script().ExportBody().str(); }
  void Open(const char* body) {
    editor().Edit([&](EditedScript& script) { script.Open(body); });
    stage.Step(2);
  }
  GameStage stage{"TalkScriptEditor", 1600, 1200};
};

}  // namespace velden
