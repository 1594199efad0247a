// What the editor does by itself, as a writer would: who enters and speaks next, and what becomes of a copied text.
#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "tools/editor/script_preview.h"
#include "tools/editor/tag_panel.h"
#include "tools/editor/testing/editor_test.h"

namespace velden {
namespace {

class EditorGuesses : public EditorTest {
 protected:
  EditorGuesses() { editor().preferences.useShortCut = true; }
  std::string Told() {  // who enters, goes, poses and speaks, with their places
    std::string all;
    for (const ScriptRow& row : editor().Script().rows()) {
      std::string_view keyword = row.Keyword();
      if (keyword == "charaIn" || keyword == "monsterIn")
        all += Format("+{0}{1} ", ValueOf(row, 0), ValueOf(row, 1)).view();
      if (keyword == "anyoneOut" || keyword == "charaPose")
        all += Format("{0}{1} ", keyword == "charaPose" ? "!" : "-", ValueOf(row, 0)).view();
      if (keyword == "talkHeader") all += Format("{0}{1} ", ValueOf(row, 0), ValueOf(row, 2)).view();
    }
    return all;
  }
  void AddBehind(const char* button) {
    editor().SelectRow(editor().Script().Count() - 1);
    AddTag(button);
    stage.Step(2);
  }
  void Rename(const char* name, std::initializer_list<int> rows) {
    editor().SelectRow(*rows.begin());
    editor().Edit([&](EditedScript& script) {
      for (int row : rows) script.Mark(row, true);
    });
    stage.Step(2);
    stage.Tap(*stage.Find("_paramView").GetInChildren<InputField>()[0]);
    stage.PressKey(KeyCommand::SELECT_ALL);
    stage.Type(name);
    stage.PressKey(KeyCommand::ENTER);
    stage.Step(2);
  }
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

TEST_F(EditorGuesses, WhoIsMissingEntersWhereThereIsRoom) {
  struct Case {
    const char *script, *button, *told;
  };
  for (auto [script, button, told] : {
           Case{"<touch>", "キャラクター登場", "+aoi0 "},
           Case{"<charaIn,aoi,0>", "キャラクター登場", "+aoi0 +ren1 "},
           Case{"<charaIn,aoi,1><talkHeader,アオイ,1,2>一<talkHeader,クロ,1,0>二", "キャラクター登場",
                "+aoi1 アオイ2 クロ0 +kuro0 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><charaOut,0>", "キャラクター登場", "+aoi0 +ren1 +aoi0 "},
           Case{"<cameraType,0>", "キャラクター登場", "+aoi2 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><talkHeader,レン,1,2>行く。", "汎用退場", "+aoi0 +ren1 レン2 -1 "},
           Case{"<charaIn,ren,1>", "キャラクターポーズ変更", "+ren1 !1 "},
           Case{"<charaIn,aoi,0><talkHeader,ホムラ,1,0>ガオ", "モンスター登場", "+aoi0 ホムラ0 +homura(敵)1 "},
           Case{"<charaIn,aoi,0><choice><answer,a>A</answer><answer,b>B</answer></choice>"
                "<label,a><charaIn,ren,1></label><label,b><touch>",
                "キャラクター登場", "+aoi0 +ren1 +ren1 "},
       }) {
    Open(script);
    AddBehind(button);
    EXPECT_EQ(Told(), told);
  }
}

TEST_F(EditorGuesses, TheOtherOfTwoSpeaks) {
  struct Case {
    const char *script, *told;
  };
  for (auto [script, told] : {
           Case{"<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一", "+aoi0 +ren1 アオイ1 レン2 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><charaIn,kuro,2><talkHeader,クロ,1,3>一<talkHeader,アオイ,1,1>二",
                "+aoi0 +ren1 +kuro2 クロ3 アオイ1 クロ3 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一<talkHeader,レン,1,2>二<charaIn,suzu,2>",
                "+aoi0 +ren1 アオイ1 レン2 +suzu2 スズ3 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一<talkHeader,レン,1,2>二<charaIn,suzu,2>"
                "<talkHeader,レン,1,2>三",
                "+aoi0 +ren1 アオイ1 レン2 +suzu2 レン2 スズ3 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一<talkHeader,レン,1,2>二<charaOut,1>"
                "<charaIn,suzu,1>",
                "+aoi0 +ren1 アオイ1 レン2 +suzu1 スズ2 "},
           Case{"<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一"
                "<choice><answer,a>A</answer><answer,b>B</answer></choice>"
                "<label,a><talkHeader,レン,1,2>二</label><label,b><touch>",
                "+aoi0 +ren1 アオイ1 レン2 レン2 "},
           Case{"<talkHeader,漁師,1,0>一<talkHeader,女将,1,0>二", "漁師0 女将0 漁師0 "},
           Case{"<touch>", "0 "},
       }) {
    Open(script);
    AddBehind("新規会話ウィンドウ");
    EXPECT_EQ(Told(), told);
  }
}

TEST_F(EditorGuesses, AConversationIsTypedWithoutLeavingItsText) {
  Open("<charaIn,aoi,0><charaIn,ren,1>");
  editor().SelectRow(1);
  for (const char* text : {"一", "二", "三"}) {
    Press(Keyboard::ENTER, KeyCommand::ENTER);
    stage.Type(text);
  }
  stage.PressKey(KeyCommand::ENTER, /*isShiftHeld=*/true);
  std::string texts;
  for (const ScriptRow& row : editor().Script().rows())
    if (!row.IsTag()) texts += row.text.view();
  EXPECT_EQ(texts, "一二三") << "and no line breaks";
  EXPECT_EQ(Told(), "+aoi0 +ren1 アオイ1 レン2 アオイ1 ");
  EXPECT_EQ(FaultsOf(editor().Script()).message, "");
  stage.PressKeys(Keyboard::LEFT, {Keyboard::CONTROL});
  EXPECT_EQ(InputDispatcher::Selected()->Get<Button>()->label->text, "右・基本会話セット");
}

TEST_F(EditorGuesses, ASceneMayBeWrittenBeforeAnybodyEnters) {
  Open("<touch>");
  for (const char* name : {"アオイ", "クロ", "", ""}) {
    editor().AddNextSpeech();
    stage.Step(2);
    if (*name) {
      stage.Type(name);
      Press(Keyboard::ENTER, KeyCommand::ENTER, Keyboard::ENTER);
    }
    stage.Type("……。");
    stage.Step();
    auto* row = stage.Find(Format("{0}:", editor().Script().selected)).GetInParents<TagRowCell>();
    EXPECT_EQ(row->gameObject().Find("Caption")->Get<TextElement>()->text, "……。") << "while it is typed";
  }
  EXPECT_EQ(Told(), "アオイ1 クロ2 アオイ1 クロ2 ");
  EXPECT_THAT(FaultsOf(editor().Script()).message.str(),
              testing::AllOf(testing::HasSubstr("「アオイ」は一度も"), testing::HasSubstr("「クロ」は一度も"),
                             testing::Not(testing::HasSubstr("だれも立っていません"))));
  editor().SelectRow(0);
  for (int i = 0; i < 2; ++i) AddTag("キャラクター登場");
  EXPECT_THAT(Told(), testing::StartsWith("+aoi0 +kuro1 "));
  EXPECT_EQ(FaultsOf(editor().Script()).message, "");

  Open("<wait, 1><talkHeader, クロ>……。<charaOut, 1><talkHeader, クロ>……。<talkHeader, アオイ>……。");
  for (int i = 0; i < 2; ++i) AddTag("キャラクター登場");
  EXPECT_EQ(Told(), "+kuro0 +aoi1 クロ1 クロ1 アオイ0 ") << "who has gone by then moves no lips";
}

TEST_F(EditorGuesses, ANewNameAloneLeavesTheFigureAsHeIs) {
  Open("<charaIn,suzu,2><charaIn,ren,1><touch>");
  editor().Edit(
      [](EditedScript& script) { script.Insert(2, "<talkHeader,スズ>一<talkHeader,レン>二<talkHeader,スズ>三"); });
  String before = Body();
  Rename("ミナ", {2, 6});
  EXPECT_EQ(Body(), before.Replace("スズ", "ミナ").str());
  editor().Undo();
  Rename("レン", {2, 6});
  EXPECT_EQ(Told(), "+suzu2 +ren1 レン2 レン2 レン2 ");
  editor().Undo();
  Rename("漁師", {2});
  EXPECT_EQ(Told(), "+suzu2 +ren1 漁師0 レン2 スズ3 ") << "she still speaks herself";
}

TEST_F(EditorGuesses, ARenamedFigureKeepsHerTypingSoundThroughAnotherProgram) {
  auto sounds = [this] {
    std::string all;
    for (const ScriptRow& row : editor().Script().rows())
      if (row.Keyword() == "talkHeader") all += (ValueOf(row, 0) + ValueOf(row, 10)).str() + " ";
    return all;
  };
  Open("<charaIn,suzu,2><talkHeader,スズ,1,3,0,44,0,#FFFFFF,#288876,000,1,603>一\n二<touch>");
  Rename("ミナ", {1});
  EXPECT_EQ(sounds(), "ミナ603 ");
  String elsewhere = editor().Script().ExportText().Replace("\r\n", "\n").Replace(",", ", ").Replace("\n", "\r\n");
  Open(elsewhere.str().c_str());
  EXPECT_EQ(sounds(), "ミナ603 ");
  Open("<charaIn,suzu,2><touch>");
  Platform::Current().SetClipboardText(elsewhere);
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(sounds(), "ミナ603 ");
  AddBehind("中・基本会話セット");
  EXPECT_EQ(sounds(), "ミナ603 ミナ603 ");
  Rename("漁師", {editor().Script().selected - 1});
  EXPECT_EQ(sounds(), "ミナ603 漁師0 ") << "somebody else";
}

TEST_F(EditorGuesses, ACopiedScriptBecomesRowsWhateverHasTheFocus) {
  constexpr auto Scenario = "【クロ】\r\n足をぬらすぞ。\r\n\r\n【アオイ】\r\n鐘の音を聞きたいの。";
  constexpr auto Line = "クロ：足をぬらすぞ。";
  constexpr auto Script = "\xEF\xBB\xBF<header><camera, 2><title,灯台></header>\n<talkHeader,クロ,1,0>足を。<touch>";
  for (const char* copied : {Scenario, Line, Script})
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
    }

  stage.Tap("1:");
  stage.Step(2);
  stage.Tap("_paramView/_input");
  Platform::Current().SetClipboardText("<color, #FF0000>船だ。</color>");
  Press('V', KeyCommand::PASTE);
  stage.PressKey(KeyCommand::ENTER, /*isShiftHeld=*/true);
  EXPECT_THAT(Body(), testing::HasSubstr("大漁だ。<color, #FF0000>船だ。</color><touch>")) << "a piece of a speech";
}

TEST_F(EditorGuesses, NamesOfAPastedTextMayStandInFrontOfTheWords) {
  for (auto [text, told] :
       {std::pair(
            "海が光る。\r\n\r\n　アオイ「鐘の音を、\r\n聞きたいの。」\r\nクロ：そうか。\r\nよし。\r\n\r\n波が来る。",
            "[]海が光る。/[アオイ]鐘の音を、\n聞きたいの。/[クロ]そうか。\nよし。/[]波が来る。/"),
        {"老人「海だ。」\n// メモ\nホムラ「きゅう。」\n彼は「海だ」と言った。",
         "[老人]海だ。/[ホムラ]きゅう。/[]彼は「海だ」と言った。/"},
        {"持ち物：剣\n看板「立入禁止」", "持ち物：剣\n看板「立入禁止」/"},
        {"ア：行く\nイ：帰る", "ア：行く\nイ：帰る/"},
        {"【ミオ】\nアオイ「海よ。」だって。\n看板「立入禁止」", "[ミオ]アオイ「海よ。」だって。\n看板「立入禁止」/"}})
    for (bool isConvertedFirst : {false, true}) {
      Open("<wait, 1>");
      editor().SelectRow(0);
      Platform::Current().SetClipboardText(text);
      if (isConvertedFirst) stage.PressKeys(Keyboard::F3, {Keyboard::CONTROL});
      stage.PressKeys('V', {Keyboard::CONTROL});
      std::string all;
      for (const ScriptRow& row : std::span(editor().Script().rows()).subspan(1))
        all += row.Keyword() == "talkHeader" ? "[" + ValueOf(row, 0).str() + "]"
               : row.Keyword() == "touch"    ? "/"
                                             : row.text.str();
      EXPECT_EQ(all, told) << isConvertedFirst;
    }
}

TEST_F(EditorGuesses, WhatWasCopiedLastIsPasted) {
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
