// Speeches, as writers type and paste them.
#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "tools/editor/script_preview.h"
#include "tools/editor/tag_panel.h"
#include "tools/editor/testing/editor_test.h"

namespace velden {
namespace {

class EditorSpeeches : public EditorTest {
 protected:
  EditorSpeeches() { editor().preferences.useShortCut = true; }
  void Press(int key, KeyCommand code, int held = Keyboard::CONTROL) {  // a field hears of it first
    FrameInput input;
    input.keyboard.held.set(held);
    input.keyboard.pressed.set(key);
    input.keys.push_back(code);
    Input::Feed(input);
    stage.world.Frame(1.0 / 60);
    stage.Step(2);
  }
};

TEST_F(EditorSpeeches, AConversationIsTypedWithoutTheMouse) {
  Open("<charaIn,aoi,0><charaIn,ren,1>");
  editor().SelectRow(1);
  for (auto [name, text] : {std::pair("レン", "一"), std::pair("アオイ", "二"), std::pair("漁師", "三")}) {
    Press(Keyboard::ENTER, KeyCommand::ENTER);
    stage.Type(name);
    Press(Keyboard::ENTER, KeyCommand::ENTER, Keyboard::ENTER);
    stage.Type(text);
    stage.Step();
    auto* row = stage.Find(Format("{0}:", editor().Script().selected)).GetInParents<TagRowCell>();
    EXPECT_EQ(row->gameObject().Find("Caption")->Get<TextElement>()->text, text) << "while it is typed";
  }
  stage.PressKey(KeyCommand::ENTER, /*isShiftHeld=*/true);
  std::string told;  // who speaks, whose lips move, and what he says
  for (const ScriptRow& row : editor().Script().rows()) {
    if (row.Keyword() == "talkHeader") told += (ValueOf(row, 0) + ValueOf(row, 2)).str();
    if (!row.IsTag()) told += row.text.str() + " ";
  }
  EXPECT_EQ(told, "レン2一 アオイ1二 漁師0三 ") << "and no line breaks";
  EXPECT_EQ(editor().Script().Count(), 2 + 3 * 3);
  EXPECT_EQ(FaultsOf(editor().Script()).message, "");
}

TEST_F(EditorSpeeches, AnInventedNameKeepsItsTypingSoundThroughAnotherProgram) {
  auto sounds = [this] {
    std::string all;
    for (const ScriptRow& row : editor().Script().rows())
      if (row.Keyword() == "talkHeader") all += (ValueOf(row, 0) + ValueOf(row, 10)).str() + " ";
    return all;
  };
  Open("<charaIn,suzu,2><talkHeader,ミナ,1,3,0,44,0,#FFFFFF,#288876,000,1,603>一\n二<touch>");
  String elsewhere = editor().Script().ExportText().Replace("\r\n", "\n").Replace(",", ", ").Replace("\n", "\r\n");
  Open(elsewhere.str().c_str());
  EXPECT_EQ(sounds(), "ミナ603 ");
  Open("<charaIn,suzu,2><touch>");
  Platform::Current().SetClipboardText(elsewhere);
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(sounds(), "ミナ603 ");
  editor().SelectRow(editor().Script().Count() - 1);
  AddTag("中・基本会話セット");
  EXPECT_EQ(sounds(), "ミナ603 ミナ603 ");
}

TEST_F(EditorSpeeches, ACopiedScriptBecomesRowsWhateverHasTheFocus) {
  constexpr auto Scenario = "【クロ】\r\n足をぬらすぞ。\r\n\r\n【アオイ】\r\n鐘の音を聞きたいの。";
  constexpr auto Script = "\xEF\xBB\xBF<header><camera, 2><title,灯台></header>\n<talkHeader,クロ,1,0>足を。<touch>";
  for (const char* copied : {Scenario, Script})
    for (const char* focus : {"", "_talkScriptTitle", "_paramView/_input"}) {
      editor().preferences.useShortCut = *focus;
      Open("<talkHeader,漁師,1,0>大漁だ。<touch><wait, 1>");
      stage.Tap("1:");
      stage.Step(2);
      if (*focus) stage.Tap(focus);
      Platform::Current().SetClipboardText(copied);
      Press('V', KeyCommand::PASTE);
      EXPECT_THAT(Body(), testing::ContainsRegex("大漁だ。<touch><talkHeader, ?クロ.*<touch><wait, 1>$")) << focus;
      EXPECT_EQ(editor().Script().settings.title, copied == Script ? "灯台" : "") << focus;
      editor().Undo();
      EXPECT_EQ(Body(), "<talkHeader,漁師,1,0>大漁だ。<touch><wait, 1>") << "in one step";
      EXPECT_EQ(editor().Script().settings, ScriptSettings()) << focus;
      editor().Redo();
      EXPECT_EQ(editor().Script().settings.title, copied == Script ? "灯台" : "") << focus;
    }

  stage.Tap("1:");
  stage.Step(2);
  stage.Tap("_paramView/_input");
  Platform::Current().SetClipboardText("<color, #FF0000>船だ。</color>");
  Press('V', KeyCommand::PASTE);
  stage.PressKey(KeyCommand::ENTER, /*isShiftHeld=*/true);
  EXPECT_THAT(Body(), testing::HasSubstr("大漁だ。<color, #FF0000>船だ。</color><touch>")) << "a piece of a speech";
}

TEST_F(EditorSpeeches, ACopiedThoughtStillMovesNobodysLips) {
  constexpr auto Thought = "<talkHeader,アオイ,1,0,2,44,0,#FFFFFF,#88735d,000,1,603>";
  for (auto [copy, paste] : {std::pair<int, int>('C', 'V'), {Keyboard::F1, Keyboard::F2}}) {
    Open(("<charaIn,aoi,0>" + std::string(Thought) + "海か。<touch>").c_str());
    editor().SelectRow(1);
    stage.PressKeys(copy, {Keyboard::CONTROL});
    stage.PressKeys(paste, {Keyboard::CONTROL});
    EXPECT_EQ(std::ranges::count(editor().Script().rows(), String(Thought), &ScriptRow::text), 2) << Body();
  }
}

TEST_F(EditorSpeeches, WhatWasCopiedLastIsPasted) {
  Open("<wait, 1><touch>");
  editor().SelectRow(0);
  stage.PressKeys('C', {Keyboard::CONTROL});
  EXPECT_EQ(Platform::Current().ClipboardText(), "<wait, 1>") << "for other programs as well";
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<wait, 1><wait, 1><touch>");
  Platform::Current().SetClipboardText("<wait, 2>");
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<wait, 1><wait, 1><wait, 2><touch>");
  stage.PressKeys('C', {Keyboard::CONTROL});
  editor().ForgetCopied();
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(editor().Script().Count(), 4);
}

}  // namespace
}  // namespace velden
