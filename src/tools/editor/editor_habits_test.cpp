// What a writer does all day with the keyboard. Nothing is changed or lost that he didn't intend.
#include <gmock/gmock.h>

#include <random>

#include "engine/assets/content.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_dispatcher.h"
#include "tools/editor/pages/script_tools.h"
#include "tools/editor/script_files.h"
#include "tools/editor/script_preview.h"
#include "tools/editor/testing/editor_test.h"

namespace velden {
namespace {

class EditorHabits : public EditorTest {
 protected:
  EditorHabits() { editor().preferences.useShortCut = true; }
  // As on a desktop, where a field gets the key first.
  void PressTyped(int key, KeyCommand code, const char* text = "", bool isShiftHeld = false) {
    FrameInput input;
    input.keyboard.pressed.set(key);
    input.keyboard.held.set(key);
    input.keyboard.held[Keyboard::SHIFT] = isShiftHeld;
    if (*text)
      input.text = text;
    else
      input.keys.push_back(code);
    Input::Feed(input);
    stage.world.Frame(1.0 / 60);
    stage.Step();
  }
  int Selected() { return editor().Script().selected; }
};

TEST_F(EditorHabits, ThePaletteIsReachedByKeysAndGoesRound) {
  Open("<touch><touch>");
  stage.PressKeys(Keyboard::LEFT, {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::UP);
  EXPECT_EQ(InputDispatcher::Selected()->Get<Button>()->label->text, "メニュー選択時BGMストップ");
  stage.Look("editor_palette");
  stage.PressKeys(Keyboard::DOWN);
  for (int i = 0; i < 3; ++i) stage.PressKey(KeyCommand::DOWN);  // repeated while it is held
  EXPECT_EQ(Selected(), 0);
  for (int i = 0; i < 2; ++i) stage.PressKeys(Keyboard::ENTER);
  EXPECT_EQ(Body(), "<touch><wait, 0.2><wait, 0.2><touch>");
  stage.PressKeys(Keyboard::RIGHT);
  stage.PressKeys(Keyboard::DOWN);
  EXPECT_EQ(Selected(), 3);
  stage.PressKeys(Keyboard::LEFT, {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::ENTER);
  EXPECT_THAT(Body(), testing::EndsWith("<touch><wait, 0.2>")) << "it remembers the button";
  AddTag("タッチ待機");
  stage.PressKeys(Keyboard::UP);
  EXPECT_EQ(Selected(), 4) << "after a click the arrows go on in the rows";
}

TEST_F(EditorHabits, TheOpenPageIsWalkedThroughAndWhatHasTheFocusIsSeen) {
  Open("<charaIn, suzu, 0><touch>");
  for (int i = 0; i < 2; ++i) stage.PressKeys(Keyboard::TAB);
  auto focus = [] { return InputDispatcher::Selected(); };
  Ptr<GameObject> first = focus();
  stage.PressKeys(Keyboard::UP);
  stage.Step(2);
  EXPECT_TRUE(stage.IsShown(*focus())) << "the last of 14";
  stage.PressKeys(Keyboard::DOWN);
  EXPECT_EQ(focus(), first);
  stage.PressKeys(Keyboard::DOWN);
  stage.PressKeys(Keyboard::DOWN);
  stage.PressKeys(Keyboard::ENTER);  // opens the list of places
  stage.Look("editor_list");
  stage.PressKeys(Keyboard::DOWN);
  stage.PressKeys(Keyboard::ENTER);
  stage.Step(2);
  EXPECT_THAT(Body(), testing::StartsWith("<charaIn, suzu, 1"));
  EXPECT_EQ(Selected(), 0);
}

TEST_F(EditorHabits, ArrowsLeadThroughAllPagesAndAround) {
  auto& tools = stage.Get<ToolPages>("_toolManager");
  stage.PressKeys(Keyboard::TAB);
  for (int i = 1; i <= 6; ++i) {
    PressTyped(Keyboard::RIGHT, KeyCommand::RIGHT);
    EXPECT_EQ(int(tools.ToolType), i % 6);
  }
  PressTyped(Keyboard::LEFT, KeyCommand::LEFT);
  EXPECT_EQ(tools.ToolType, ToolPages::TOOL_TYPE::HISTORY);
}

TEST_F(EditorHabits, NobodyIsAskedWhenAllIsSaved) {
  stage.PressKeys(Keyboard::ESCAPE);
  EXPECT_FALSE(stage.IsShown("Dialog"));
  EXPECT_FALSE(Platform::Current().hasQuit) << "Escape is pressed to cancel something";
  stage.Tap("_endButton");
  EXPECT_FALSE(stage.IsShown("Dialog"));
  EXPECT_TRUE(Platform::Current().hasQuit);
}

TEST_F(EditorHabits, EnterAloneNeverLosesWork) {
  AddTag("タッチ待機");
  stage.PressKeys(Keyboard::ESCAPE);
  EXPECT_TRUE(stage.IsShown("Dialog/_save"));
  stage.Look("editor_quit");
  stage.PressKeys(Keyboard::ENTER);
  stage.Step();
  EXPECT_FALSE(stage.IsShown("Dialog"));
  EXPECT_FALSE(Platform::Current().hasQuit);

  // The window's button, again and again, and over another question.
  stage.Tap("_saveButton");
  for (int i = 0; i < 2; ++i) {
    EXPECT_FALSE(Platform::Current().mayClose());
    stage.Step(2);
  }
  EXPECT_THAT(stage.TextOf("Dialog/_text").str(), testing::StartsWith("エディタを終了"));
  stage.PressKeys(Keyboard::LEFT);
  stage.PressKeys(Keyboard::ENTER);
  EXPECT_TRUE(Platform::Current().hasQuit);
}

TEST_F(EditorHabits, DeletingTakesOnlyWhatIsSeenToBeMarked) {
  Open("one<wait, 1>two<touch>three");
  editor().SelectRow(1);
  stage.PressKeys(Keyboard::DELETE);
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Selected(), 1);
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(Body(), "onetwo<touch>three") << "the row that was marked meanwhile stays";
  stage.PressKeys('Z', {Keyboard::CONTROL});

  stage.PressKeys('H', {Keyboard::CONTROL});
  stage.Type("待機");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER, "", true);
  EXPECT_EQ(stage.world.FindAll<TagRowCell>().size(), 2u);
  stage.PressKeys('H', {Keyboard::CONTROL});
  PressTyped(' ', KeyCommand::ENTER, " ", true);
  EXPECT_EQ(stage.world.FindAll<TagRowCell>().size(), 3u) << "all others";
  EXPECT_EQ(stage.Get<InputField>("_pages/_inputField").Text(), "待機");
  PressTyped(Keyboard::ESCAPE, KeyCommand::BACK);
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(editor().Script().Count(), 5) << "the selected row is hidden";
  stage.PressKeys(Keyboard::UP, {Keyboard::CONTROL, Keyboard::SHIFT});
  EXPECT_EQ(Body(), "one<wait, 1>two<touch>three") << "nor is it moved unseen";
  stage.PressKeys('H', {Keyboard::CONTROL});
  PressTyped(Keyboard::BACKSPACE, KeyCommand::BACKSPACE, "", true);
  EXPECT_EQ(stage.world.FindAll<TagRowCell>().size(), 5u);
}

TEST_F(EditorHabits, AHeldKeyActsOnceAndThenAsItIsRepeated) {
  std::string body;
  for (int i = 0; i < 60; ++i) body += "<touch>";
  Open(body.c_str());
  auto repeat = [this](int key, KeyCommand code, std::initializer_list<int> held) {  // as a desktop does after a pause
    FrameInput input;
    for (int each : held) input.keyboard.held.set(each);
    input.keyboard.held.set(key);
    input.keys.push_back(code);
    Input::Feed(input);
    stage.world.Frame(1.0 / 60);
    stage.Step();
  };
  stage.PressKeys(Keyboard::RIGHT, {}, 9);
  EXPECT_EQ(Selected(), 10);
  repeat(Keyboard::RIGHT, KeyCommand::RIGHT, {});
  EXPECT_EQ(Selected(), 20);
  stage.PressKeys(Keyboard::LEFT, {}, 9);
  EXPECT_EQ(Selected(), 10);

  for (int i = 0; i < 3; ++i) stage.PressKeys(Keyboard::DELETE);
  stage.PressKeys('Z', {Keyboard::CONTROL, Keyboard::SHIFT}, 9);
  EXPECT_EQ(editor().Script().Count(), 58);
  repeat('Z', KeyCommand::UNDO, {Keyboard::CONTROL, Keyboard::SHIFT});
  EXPECT_EQ(editor().Script().Count(), 59);
  stage.PressKeys('Y', {Keyboard::CONTROL, Keyboard::SHIFT}, 9);
  EXPECT_EQ(editor().Script().Count(), 58);
}

TEST_F(EditorHabits, APassageIsCutMovedAndPutBackInOneStepEach) {
  constexpr auto Script = "<wait, 0><wait, 1><wait, 2><wait, 3><wait, 4>";
  Open(Script);
  auto mark = [this](int from, int to) {
    editor().SelectRow(from);
    editor().Edit([&](EditedScript& script) { script.MarkRange(from, to); });
  };
  mark(1, 2);
  stage.PressKeys('C', {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(Body(), "<wait, 0><wait, 3><wait, 4>");
  stage.PressKeys(Keyboard::DOWN, {Keyboard::CONTROL});
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<wait, 0><wait, 3><wait, 4><wait, 1><wait, 2>");
  for (int i = 0; i < 2; ++i) stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), Script);

  for (int i = 0; i < 2; ++i) stage.PressKeys(Keyboard::DOWN, {Keyboard::CONTROL, Keyboard::SHIFT});
  EXPECT_EQ(Body(), "<wait, 0><wait, 3><wait, 4><wait, 1><wait, 2>") << "the rows came back marked";
  EXPECT_EQ(editor().Script().MarkedText(), "<wait, 1><wait, 2>");
  stage.Drag("4:", {0, 168});
  stage.Step();
  EXPECT_EQ(Body(), "<wait, 1><wait, 2><wait, 0><wait, 3><wait, 4>");
  EXPECT_EQ(editor().Script().MarkedText(), "<wait, 1><wait, 2>");
  for (int i = 0; i < 3; ++i) stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), Script);

  AddTag("左・基本会話セット");
  EXPECT_EQ(editor().Script().Count(), 10);
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), Script);
}

TEST_F(EditorHabits, AFigureGetsAnotherNameInAllHisSpeechesAtOnce) {
  constexpr auto Script = "<talkHeader,漁師>一<talkHeader,アオイ>二<talkHeader,漁師>三<talkHeader,漁師>四";
  auto speakers = [this] {
    std::string names;
    for (const ScriptRow& row : editor().Script().rows())
      if (row.Keyword() == "talkHeader") names += row.Arguments()[0].str() + " ";
    return names;
  };
  auto rename = [&](int to) {
    editor().SelectRow(0);
    editor().Edit([&](EditedScript& script) { script.MarkRange(0, to); });
    stage.Step(2);
    stage.Tap(*stage.Find("_paramView").GetInChildren<InputField>()[0]);
    stage.PressKey(KeyCommand::SELECT_ALL);
    stage.Type("船頭");
    PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  };
  Open(Script);
  editor().Edit([](EditedScript& script) { FilterRows(script, {{.Text = "漁師"}}); });
  rename(6);
  EXPECT_EQ(stage.TextOf("_tagNameText").str().substr(0, 1), "3");
  EXPECT_EQ(speakers(), "船頭 アオイ 船頭 船頭 ");
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), Script);

  Open(Script);
  rename(6);
  EXPECT_EQ(speakers(), "船頭 アオイ 漁師 漁師 ") << "there are texts among the marked rows";
}

TEST_F(EditorHabits, ACaptionFitsIntoItsRowAlsoBesideASoundsButton) {
  std::string body;
  for (int second : {1, 6, 11, 12, 21}) body += Format("<charaVoice,001_001,{0}><BGMFadeIn,{0},1500>", second).view();
  Open(body.c_str());
  for (int width = 1200; width <= 1600; width += 40) {
    Interface::SetScreenSize(width, 1200);
    stage.Step(3);
    for (auto* cell : stage.world.FindAll<TagRowCell>()) {
      auto& caption = *cell->gameObject().Find("Caption")->Get<TextElement>();
      EXPECT_GE(caption.transform().Size().y, caption.PreferredHeight()) << width << ": " << caption.text->view();
    }
  }
}

TEST_F(EditorHabits, AClickWithControlOrShiftMarksRows) {
  Open("a<touch>b<wait, 1>c");
  auto click = [&](int row, int held) {
    FrameInput input;
    input.keyboard.held.set(held);
    Input::Feed(input);
    stage.world.Frame(1.0 / 60);
    editor().OnClickedRow(row);
    return editor().Script().MarkedText();
  };
  editor().SelectRow(2);
  EXPECT_EQ(click(0, Keyboard::SHIFT), "a<touch>b");
  EXPECT_EQ(click(3, Keyboard::SHIFT), "b<wait, 1>");
  EXPECT_EQ(click(0, Keyboard::CONTROL), "ab<wait, 1>");
  EXPECT_EQ(click(2, Keyboard::CONTROL), "a<wait, 1>");
  EXPECT_EQ(Selected(), 2);
  stage.Step();
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(Body(), "<touch>bc");
  editor().MoveRow(3, -1);  // the last row went while the mouse was down on it
  click(3, Keyboard::CONTROL);
  EXPECT_EQ(Body(), "<touch>bc");
}

TEST_F(EditorHabits, ShiftWithAnArrowMarksOneMoreOrOneLess) {
  Open("a<touch>b<wait, 1>c<wait, 2>");
  editor().SelectRow(2);
  editor().Edit(
      [](EditedScript& script) { FilterRows(script, {{.Text = "タッチ", .State = WordFilter::STATE::EXCLUDE}}); });
  auto press = [this](int key) {
    stage.PressKeys(key, {Keyboard::SHIFT});
    stage.Wait(0.2f);
    return editor().Script().MarkedText();
  };
  EXPECT_EQ(press(Keyboard::DOWN), "b<wait, 1>");
  EXPECT_EQ(press(Keyboard::DOWN), "b<wait, 1>c");
  EXPECT_EQ(press(Keyboard::UP), "b<wait, 1>");
  EXPECT_EQ(press(Keyboard::UP), "b");
  EXPECT_EQ(press(Keyboard::UP), "ab") << "without what is hidden";
  EXPECT_EQ(press(Keyboard::UP), "ab");
  EXPECT_EQ(Selected(), 2);
  stage.PressKeys('A', {Keyboard::CONTROL});
  EXPECT_EQ(editor().Script().MarkedText(), "ab<wait, 1>c<wait, 2>");
}

TEST_F(EditorHabits, ADoubleClickMarksAllSpeechesOfTheSameName) {
  Open("<talkHeader,漁師>一<talkHeader,アオイ>二<talkHeader,漁師>三<touch>");
  for (int i = 0; i < 2; ++i) stage.Tap("4:");
  stage.Step(2);
  EXPECT_EQ(editor().Script().MarkedText(), "<talkHeader,漁師><talkHeader,漁師>");
  EXPECT_TRUE(stage.IsShown("同じ2行を選びました : まとめて変更できます"));
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.Type("船頭");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  EXPECT_THAT(Body(), testing::ContainsRegex("船頭.*アオイ.*船頭"));
  stage.Wait(1);
  stage.Tap("4:");
  EXPECT_EQ(editor().Script().Marked().size(), 1u);
}

TEST_F(EditorHabits, KeysLeadIntoAPagesControlAndBackWithoutAQuestion) {
  for (auto [row, back] :
       {std::pair("<bg, , 0>", int(Keyboard::ESCAPE)), std::pair("<charaIn, aoi, 0>", int(Keyboard::ESCAPE)),
        std::pair("<charaIn, aoi, 0>", int(Keyboard::ENTER))}) {
    Open("<touch>");
    AddTag("タッチ待機");  // so that something is unsaved
    editor().Edit([row](EditedScript& script) { script.Insert(2, row); });
    stage.PressKeys(Keyboard::ENTER);
    stage.PressKeys(Keyboard::ENTER);
    stage.Step();
    EXPECT_TRUE(editor().AreKeysTaken()) << "the chooser or the list is open";
    stage.PressKeys(Keyboard::ESCAPE);
    stage.Step();
    EXPECT_TRUE(InputDispatcher::Selected());
    stage.PressKeys(back, {back == Keyboard::ENTER ? Keyboard::SHIFT : Keyboard::ESCAPE});
    EXPECT_FALSE(stage.IsShown("Dialog"));
    stage.PressKeys(Keyboard::UP);
    EXPECT_EQ(Selected(), 1) << row;
  }
  stage.PressKeys(Keyboard::ESCAPE);
  EXPECT_TRUE(stage.IsShown("Dialog"));
}

TEST_F(EditorHabits, AKeyThatIsSwitchedOffSaysSo) {
  editor().preferences.useShortCut = false;
  stage.PressKeys('S', {Keyboard::CONTROL});
  EXPECT_TRUE(stage.IsShown("このキーは「設定」の「ショートカットキーを使う」で使えます"));
  stage.Tap("編集");
  EXPECT_TRUE(stage.IsShown("コピー"));
  editor().preferences.useShortCut = true;
  stage.Step(2);
  EXPECT_TRUE(stage.IsShown("コピー　Ctrl+C"));
}

TEST_F(EditorHabits, TheWindowSaysWhetherAllIsSaved) {
  stage.PressKeys('S', {Keyboard::CONTROL});
  stage.Type("state");
  stage.PressKeys(Keyboard::ENTER);
  stage.Step();
  stage.PressKeys(Keyboard::ENTER);
  stage.Step();
  EXPECT_TRUE(stage.IsShown("state　保存済み"));
  AddTag("タッチ待機");
  stage.Step();
  EXPECT_TRUE(stage.IsShown("state　未保存"));
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_TRUE(stage.IsShown("state　保存済み"));
  stage.Tap("_newButton");
  stage.Step(2);
  stage.Type("灯台");
  EXPECT_EQ(editor().Script().settings.title, "灯台") << "what a new script needs first";
}

TEST_F(EditorHabits, WhatWasToldAndPlayedIsNotToldAgain) {
  Open("<header><resources><chara, nobody></resources><camera, wide></header><bg, , 0><touch>");
  auto play = [this] {
    stage.PressKeys(Keyboard::F3);
    stage.Step();
    return stage.IsShown("Dialog");
  };
  auto end = [this] {
    editor().OnClickedEndPreview();
    stage.WaitUntil([this] { return Worker::WaitForAll(), editor().IsActive; });
  };
  ASSERT_TRUE(play());
  std::string told = stage.TextOf("Dialog/_text").str();
  EXPECT_THAT(told,
              testing::AllOf(testing::HasSubstr("「wide」というカメラ"), testing::HasSubstr("「nobody」は一度も")));
  stage.PressKeys(Keyboard::ESCAPE);
  stage.Step(2);
  EXPECT_TRUE(editor().Script().IsDirty());
  EXPECT_TRUE(stage.IsShown("ヘッダーを、いまの行と設定に合わせて書き直しました"));
  ASSERT_TRUE(play());
  EXPECT_THAT(stage.TextOf("Dialog/_text").str(), testing::EndsWith("\n\n0行 : 背景変更 : 何も選ばれていません"));
  stage.PressKeys(Keyboard::ENTER);
  stage.Step();
  end();
  stage.Step();
  editor().Edit([](EditedScript& script) { script.Insert(0, "<touch>"); });
  EXPECT_FALSE(play());
  end();
  stage.Step();
  editor().Edit([](EditedScript& script) { script.Insert(0, "<talkHeader, アオイ>ここよ。"); });
  ASSERT_TRUE(play());
  EXPECT_THAT(stage.TextOf("Dialog/_text").str(), testing::HasSubstr("0行 : 「アオイ」は一度も登場しません"));
  stage.PressKeys(Keyboard::ESCAPE);
  stage.Step();
  Open("<bg, , 0><touch>");
  EXPECT_TRUE(play()) << "it is another script";
}

TEST_F(EditorHabits, ARowIsMovedByItsButtonsByKeysAndByItsNumber) {
  Open("<wait, 0><wait, 1><wait, 2><wait, 3>");
  auto press = [&](const char* number, const char* button) {
    stage.Tap(*stage.Find(number).GetInParents<TagRowCell>()->gameObject().Find(button));
    stage.Step();
  };
  press("3:", "Up");
  press("3:", "Up");  // on the same spot: the same row goes on
  EXPECT_EQ(Body(), "<wait, 0><wait, 3><wait, 1><wait, 2>");
  press("0:", "Down");
  EXPECT_EQ(Body(), "<wait, 3><wait, 0><wait, 1><wait, 2>");
  editor().SelectRow(0);
  for (int i = 0; i < 2; ++i) stage.PressKeys(Keyboard::DOWN, {Keyboard::CONTROL, Keyboard::SHIFT});
  EXPECT_EQ(Body(), "<wait, 0><wait, 1><wait, 3><wait, 2>");
  EXPECT_EQ(Selected(), 2);
  stage.Drag("2:", {0, 84});
  stage.Step();
  EXPECT_EQ(Body(), "<wait, 3><wait, 0><wait, 1><wait, 2>");
  EXPECT_EQ(Selected(), 0);
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<wait, 0><wait, 1><wait, 3><wait, 2>") << "a drag is one step";

  editor().SelectRow(3);
  stage.Press("3:");
  stage.Move({0, 30}, 4);
  stage.PressKeys(Keyboard::DELETE);
  stage.Move({0, 90}, 4);
  stage.Release();
  stage.Step();
  EXPECT_EQ(Body(), "<wait, 0><wait, 1><wait, 3>") << "the row has gone from under the finger";
  EXPECT_TRUE(stage.IsShown("Gap")) << "where it was, and where the next one would go";
  editor().SelectRow(0);
  stage.Step();
  EXPECT_FALSE(stage.IsShown("Gap"));
}

TEST_F(EditorHabits, APreviewLeavesTheListWhereItWas) {
  std::string body;
  for (int i = 0; i < 200; ++i) body += "<wait, 0>";
  Open(body.c_str());
  editor().JumpToRow(150);
  editor().SelectRow(152);
  stage.Step(2);
  float& scrolled = stage.Get<ScrollRect>("_mainEditor").content->transform.anchoredPosition.y;
  float before = scrolled;
  std::pair size{1600, 1200};  // a desktop gives it a frame later
  Platform::Current().desktop.resizeWindow = [&](int width, int height) { size = {width, height}; };
  Platform::Current().desktop.keepWindowSize = [&]() -> Action<> { return [&size, before = size] { size = before; }; };
  stage.PressKeys(Keyboard::F3);
  stage.WaitUntil(
      [&] {
        Worker::WaitForAll();
        Interface::SetScreenSize(size.first, size.second);
        return editor().IsActive;
      },
      60);
  Interface::SetScreenSize(1600, 1200);
  stage.Wait(1);
  EXPECT_NEAR(scrolled, before, 1);
  EXPECT_EQ(Selected(), 152);
}

TEST_F(EditorHabits, EnterLeadsFromARowToItsFirstFieldAndShiftEnterBack) {
  Open("<touch>これは<touch>");
  stage.Tap("絞込");
  stage.Tap("1:");
  stage.Step(2);
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.Type("本。");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER, "", true);
  EXPECT_EQ(Body(), "<touch>これは本。<touch>");
  stage.PressKeys(Keyboard::DOWN);
  EXPECT_EQ(Selected(), 2);
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);  // it has no fields
  stage.PressKeys(Keyboard::UP);
  EXPECT_EQ(Selected(), 1);
}

TEST_F(EditorHabits, ASpeechIsAClickAKeyAndItsText) {
  Open("<charaIn,aoi,0><charaIn,kuro,1>");
  editor().SelectRow(1);
  for (auto [set, text] :
       {std::pair("左・基本会話セット", "鐘の音よ。"), std::pair("右・基本会話セット", "聞こえるか。")}) {
    AddTag(set);
    stage.Step(2);
    stage.Type(text);
  }
  AddTag("左・基本会話セット");
  std::string told;
  for (const ScriptRow& row : editor().Script().rows())
    if (!row.Keyword().starts_with("chara")) told += row.Arguments().empty() ? "/" : row.Arguments()[0].str() + ":";
  EXPECT_EQ(told, "アオイ:鐘の音よ。:/クロ:聞こえるか。:/アオイ::/");

  Open("<touch>");
  AddTag("左・基本会話セット");
  stage.Step(2);
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<touch>") << "nothing has been typed yet";
  AddTag("左・基本会話セット");
  stage.Step(2);
  stage.Type("漁師");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.Step(2);
  stage.Type("大漁だ。");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER, "", true);
  EXPECT_THAT(Body(), testing::ContainsRegex("<talkHeader, 漁師.*>大漁だ。<touch>$")) << "nobody stands there";
}

TEST_F(EditorHabits, ACopiedTextBecomesTagsAndThenRows) {
  Open("<charaIn,aoi,0><charaIn,kuro,1><wait, 1>");
  Platform::Current().SetClipboardText("【クロ】\n海か。\n\n丘か。\n\n【漁師】\n船だ。\n\n【アオイ】\n海よ。");
  stage.PressKeys(Keyboard::F3, {Keyboard::CONTROL});
  stage.Step();
  EXPECT_TRUE(stage.IsShown("4つのセリフをタグにしました : Ctrl+F2 で貼り付け"));
  editor().SelectRow(1);
  stage.PressKeys(Keyboard::F2, {Keyboard::CONTROL});
  EXPECT_THAT(Body(), testing::ContainsRegex("クロ.*>海か。<touch>.*>海よ。<touch><wait, 1>$"));
}

TEST_F(EditorHabits, AQuestionIsReadyToPlay) {
  Open("<touch>");
  for (int i = 0; i < 2; ++i) {
    AddTag("選択肢");
    stage.Step();
    EXPECT_EQ(Selected(), 1);
    stage.Look("editor_question");
    editor().SelectRow(0);
  }
  EXPECT_EQ(FaultsOf(editor().Script()).message, "") << "the labels have names of their own";
}

TEST_F(EditorHabits, WhatFollowsAQuestionIsPlayedAfterItsAnswers) {
  constexpr auto Script = "<talkHeader,漁師,1,0>一<touch><wait, 1><label, a><wait, 2></label><wait, 3>";
  auto answers = [](const char* number) {
    return Format(
        "<choice><answer,はい{0}>はい</answer><answer,いいえ{0}>いいえ</answer></choice>{1}"
        "<label, はい{0}><goto, 続き{0}></label><label, いいえ{0}><goto, 続き{0}></label><label, 続き{0}>",
        number, *number ? "</label>" : "");
  };
  Open(Script);
  editor().SelectRow(0);
  AddTag("選択肢");
  String speech = "<talkHeader,漁師,1,0>一<touch>", other = "</label><label, a><wait, 2></label>";
  EXPECT_EQ(Body(), (speech + answers("") + "<wait, 1><wait, 3>" + other).str());
  for (int row = 0; row < editor().Script().Count(); ++row)
    if (editor().Script().rows()[row].text == "<wait, 1>") editor().SelectRow(row);
  AddTag("選択肢");
  EXPECT_EQ(Body(), (speech + answers("") + "<wait, 1>" + answers("2") + "<wait, 3>" + other).str());
  EXPECT_EQ(FaultsOf(editor().Script()).message, "");
  for (int i = 0; i < 2; ++i) editor().Undo();
  EXPECT_EQ(Body(), Script);
}

TEST_F(EditorHabits, EscapeLeadsOutOfWritingAndNoFurther) {
  Open("<touch><touch>");
  editor().AddNextSpeech();
  stage.Step(2);
  stage.Type("漁師");
  for (int i = 0; i < 4; ++i) PressTyped(Keyboard::ESCAPE, KeyCommand::BACK);
  EXPECT_TRUE(editor().Script().IsDirty());
  EXPECT_FALSE(stage.IsShown("Dialog"));
  stage.PressKeys(Keyboard::UP);
  stage.PressKeys(Keyboard::ESCAPE);
  EXPECT_TRUE(stage.IsShown("Dialog")) << "he has left what he wrote";
}

TEST_F(EditorHabits, WhatIsCutGoesBackToWhereItWas) {
  constexpr auto Script = "<wait, 0><wait, 1><wait, 2><wait, 3>";
  for (auto [from, to] : {std::pair(1, 2), std::pair(2, 3), std::pair(0, 3)}) {
    Open(Script);
    editor().Edit([&](EditedScript& script) { script.MarkRange(from, to); });
    stage.PressKeys('X', {Keyboard::CONTROL});
    stage.Step();
    EXPECT_EQ(stage.IsShown("Gap"), editor().Script().Count() > 0);
    stage.PressKeys('V', {Keyboard::CONTROL});
    EXPECT_EQ(Body(), Script) << from;
  }
  editor().SelectRow(1);
  stage.PressKeys(Keyboard::DELETE);
  editor().SelectRow(1);
  AddTag("タッチ待機");
  EXPECT_EQ(Body(), "<wait, 0><wait, 2><touch><wait, 3>") << "another row was chosen meanwhile";
}

TEST_F(EditorHabits, ADraggedRowScrollsTheListAtItsEdge) {
  std::string body;
  for (int i = 0; i < 100; ++i) body += Format("<wait, {0}>", i).view();
  Open(body.c_str());
  stage.Press("2:");
  Vector2 held = stage.MiddleOf("2:"), edge = stage.MiddleOf("_keysText");
  stage.Move(edge - held, 10);
  stage.Wait(3);
  stage.Move({0, 400}, 5);  // back into the list
  float& scrolled = stage.Get<ScrollRect>("_mainEditor").content->transform.anchoredPosition.y;
  float before = scrolled;
  stage.Wait(1);
  EXPECT_EQ(scrolled, before);
  EXPECT_TRUE(stage.IsShown("Gap"));
  stage.Release();
  stage.Step(2);
  EXPECT_GT(Selected(), 40);
  EXPECT_EQ(editor().Script().rows()[Selected()].text, "<wait, 2>");
  EXPECT_TRUE(stage.IsShown(Format("{0}:", Selected())));
}

TEST_F(EditorHabits, WhatWasNotSavedComesBackAfterACrash) {
  auto crash = [this] {
    editor().gameObject().Destroy();
    stage.Step(2);
    Templates::Create("UI/Developer/Editor/Editor", stage.canvas);
    stage.Step(3);
  };
  struct Case {
    const char* script;
    int row;
    const char *field, *typed, *after;
  };
  for (auto [script, row, field, typed, after] :
       {Case{"<touch>first", 1, "_paramView/_input", ", and more", "<touch>first, and more"},
        Case{"<goto,a><goto,a>", 0, "_paramView/_input", "b", "<goto,ab><goto,ab>"},
        Case{"<choice><answer,a>b</answer></choice>", 0, "1/Value", "c", "<choice><answer,a>bc</answer></choice>"}}) {
    Open(script);
    editor().MarkAlike(row);
    stage.Step(2);
    stage.Tap(field);
    stage.Type(typed);  // and he is still in the field
    stage.Wait(3);
    crash();
    EXPECT_THAT(stage.TextOf("Dialog/_text").str(), testing::HasSubstr("new_talkScript"));
    EXPECT_FALSE(stage.IsShown("Dialog/_save"));
    if (row == 1) stage.Look("editor_backup");
    stage.PressKeys(Keyboard::ESCAPE);
    stage.Step(2);
    EXPECT_EQ(Body(), after);
    EXPECT_TRUE(editor().Script().IsDirty());
  }

  stage.Wait(3);
  crash();
  stage.Tap("Dialog/_yes");  // throws it away
  stage.Wait(3);
  crash();
  EXPECT_FALSE(stage.IsShown("Dialog"));

  AddTag("タッチ待機");
  stage.Wait(3);
  stage.Tap("_endButton");
  stage.Tap("Dialog/_yes");
  stage.Step();
  crash();
  EXPECT_FALSE(stage.IsShown("Dialog")) << "it was lost on purpose";
}

TEST_F(EditorHabits, ANumberReachedByKeysIsReplaced) {
  Open("<wait, 0.2>");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.Type("1.5");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  EXPECT_EQ(Body(), "<wait, 1.5>");
}

TEST_F(EditorHabits, ATextGivesOneRowForEachSpeech) {
  Open("<wait, 1>");
  Platform::Current().SetClipboardText("【クロ】\nさて、どうする。\n海か、丘か。\n\nそう、海だ。\n");
  stage.PressKeys(Keyboard::F3, {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::F2, {Keyboard::CONTROL});
  std::vector<std::string> rows;
  for (const ScriptRow& row : editor().Script().rows())
    rows.push_back(row.IsTag() ? std::string(row.Keyword()) : row.text.str());
  EXPECT_THAT(rows, testing::ElementsAre("wait", "talkHeader", "さて、どうする。\n海か、丘か。", "touch", "talkHeader",
                                         "そう、海だ。", "touch"));
}

TEST_F(EditorHabits, WhatIsTypedAfterAPasteGoesIntoTheCopy) {
  Open("<talkHeader,クロ>one<touch><wait, 1>");
  editor().Edit([](EditedScript& script) { script.MarkRange(0, 2); });
  stage.PressKeys('C', {Keyboard::CONTROL});
  editor().SelectRow(1);  // and yet it parts no speech
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(editor().Script().MarkedText(), "<talkHeader,クロ>one<touch>");
  stage.PressKeys(Keyboard::UP);
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.Type(" more");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER, "", true);
  EXPECT_EQ(Body(), "<talkHeader,クロ>one<touch><talkHeader,クロ>one more<touch><wait, 1>");
}

TEST_F(EditorHabits, PastedRowsAreSeenWithTheRowAboveThem) {
  std::string body;
  for (int i = 0; i < 100; ++i) body += "<touch>";
  Open(body.c_str());
  editor().Edit([](EditedScript& script) { script.MarkRange(0, 4); });
  editor().CopyMarked();
  editor().SelectRow(99);
  stage.PressKeys('V', {Keyboard::CONTROL});
  stage.Step(2);
  EXPECT_EQ(Selected(), 104);
  EXPECT_TRUE(stage.IsShown("99:") && stage.IsShown("104:"));
}

TEST_F(EditorHabits, AStepBackShowsWhatItChanged) {
  std::string body;
  for (int i = 0; i < 200; ++i) body += "<touch>";
  Open(body.c_str());
  editor().MoveRow(150, 1);
  editor().SelectRow(0);
  editor().Undo();
  stage.Step(2);
  EXPECT_EQ(Selected(), 150);
  EXPECT_TRUE(stage.IsShown("150:"));
}

TEST_F(EditorHabits, ATextThatIsHigherThanTheWindowIsSeenFromItsBeginning) {
  std::string lines;
  for (int i = 0; i < 60; ++i) lines += "あ\n";
  Open(("<touch><touch>" + lines + "<touch>").c_str());
  float& scrolled = stage.Get<ScrollRect>("_mainEditor").content->transform.anchoredPosition.y;
  editor().JumpToRow(2);
  float top = scrolled;
  for (int row : {0, 2, 2, 3, 2}) {
    editor().SelectRow(row);
    if (row == 2) EXPECT_EQ(scrolled, top);
  }
}

TEST_F(EditorHabits, WhatIsCopiedOrTypedBreaksNoScript) {
  Open("a<color, #FF0000>b</color>\n<color, #00FF00>c</color><touch>");
  editor().Edit([](EditedScript& script) { script.MarkRange(1, 6); });
  stage.PressKeys(Keyboard::F1, {Keyboard::CONTROL});
  EXPECT_EQ(Platform::Current().ClipboardText(), "<color, #FF0000>b</color>\n<color, #00FF00>c</color>")
      << "the line break between two tags is seen in the game";
  stage.PressKeys('C', {Keyboard::CONTROL});
  editor().SelectRow(7);
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_THAT(Body(), testing::EndsWith("<touch><color, #FF0000>b</color>\n<color, #00FF00>c</color>"));

  Open("<touch>");
  Platform::Current().SetClipboardText("<header><camera, 2></header>\n<wait, 1>");
  stage.PressKeys(Keyboard::F2, {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<touch><wait, 1>");
  Platform::Current().SetClipboardText("next");
  stage.PressKeys(Keyboard::F2, {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<touch><wait, 1>next") << "piece by piece, in their order";

  Open("one<touch>");
  stage.Tap("0:");
  stage.Tap("_paramView/_input");
  stage.Type("!");
  stage.PressKeys(Keyboard::F5);
  stage.Type("!");
  stage.PressKeys(Keyboard::F2, {Keyboard::CONTROL});
  stage.Type("!");
  PressTyped(Keyboard::ESCAPE, KeyCommand::BACK);
  EXPECT_THAT(Body(), testing::StartsWith("one!!!")) << "what is being typed stays";

  Open("one");
  stage.Tap("0:");
  stage.Tap("_paramView/_input");
  stage.Type("<touch>two");
  stage.PressKeys('S', {Keyboard::CONTROL});  // a question takes the focus
  stage.PressKeys(Keyboard::ESCAPE);
  EXPECT_EQ(Body(), "one<touch>two");

  stage.Tap("_talkScriptTitle");
  stage.Type("一<,>話");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  EXPECT_THAT(editor().Script().ExportHeader().str(), testing::HasSubstr("一話>\r\n"));
}

TEST_F(EditorHabits, ThePagesKeysWorkWhileAFieldIsTypedIn) {
  Open("<touch><wait, 1><touch><wait, 2>");
  stage.Tap("検索");
  stage.Type("秒");
  for (int row : {1, 3}) {
    PressTyped(Keyboard::DOWN, KeyCommand::DOWN, "", true);
    EXPECT_EQ(Selected(), row);
  }
  editor().SelectRow(0);
  stage.Tap("_stringInput");
  for (int row : {1, 3}) {
    PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
    EXPECT_EQ(Selected(), row) << "the field keeps the focus";
  }
  stage.Tap("_indexInput");
  stage.Type("2");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  EXPECT_EQ(Selected(), 2);
  stage.Tap("絞込");
  stage.Type("秒");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  EXPECT_TRUE(stage.IsShown("絞り込み中 : 2 / 4 行"));
  stage.Type("2");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  EXPECT_TRUE(stage.IsShown("絞り込み中 : 1 / 4 行")) << "one word after the other";
  stage.Tap("_allDeleteButton");
  stage.Tap("音");
  stage.Tap("Sound0/Input");
  stage.Type("10");
  PressTyped(Keyboard::LEFT, KeyCommand::LEFT);
  PressTyped(Keyboard::BACKSPACE, KeyCommand::BACKSPACE);
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER, "", true);
  EXPECT_EQ(stage.Get<InputField>("Sound0/Input").Text(), "0");
  EXPECT_THAT(Body(), testing::StartsWith("<touch><BGMFadeIn,"));
  EXPECT_EQ(InputDispatcher::Selected()->name, "DropdownTag");
}

TEST_F(EditorHabits, EveryScriptOfTheGameComesBackFromItsFileAndFromTheClipboard) {
  constexpr std::size_t BeforeSounds = 8;  // whoever speaks in a pasted row gets his own
  auto meaningsOf = [](const EditedScript& script, std::size_t ofSpeakers = 11) {
    std::vector<std::pair<std::string, std::vector<String>>> meanings;
    for (const ScriptRow& row : script.rows()) {
      auto& arguments = meanings.emplace_back(row.Keyword(), row.Arguments()).second;
      if (row.Keyword() == "talkHeader") arguments.resize(std::min(arguments.size(), ofSpeakers), "");
    }
    return meanings;
  };
  for (const std::string& path : Content::PathsBelow("Talk", ".talk")) {
    EditedScript script, again, pasted;
    script.Open(Content::Read(path + ".talk").value());
    script.settings.title = "another";  // so that the header is written anew
    String file = ScriptFiles::PathOf("copy");
    ASSERT_EQ(ScriptFiles::Save(file, script.ExportText().view()), "");
    again.Open(ScriptFiles::Load(file).text.value());
    EXPECT_EQ(meaningsOf(again), meaningsOf(script)) << path;
    EXPECT_EQ(again.settings, script.settings) << path;
    script.MarkRange(0, script.Count());
    pasted.Paste(script.MarkedText().view());
    EXPECT_EQ(meaningsOf(pasted, BeforeSounds), meaningsOf(script, BeforeSounds)) << path;
  }
}

TEST_F(EditorHabits, WhatOthersHaveSavedMeanwhileIsNotOverwrittenUnasked) {
  String path = ScriptFiles::PathOf("shared", ScriptFiles::PLAIN);
  auto save = [&] {
    stage.PressKeys('S', {Keyboard::CONTROL});
    stage.Step();
  };
  ASSERT_EQ(ScriptFiles::Save(path, "\xEF\xBB\xBF<touch>"), "");  // as other editors begin a file
  editor().StartTask(editor().OpenScript(path));
  stage.Step();
  EXPECT_FALSE(stage.IsShown("Dialog")) << "nothing has changed";
  ASSERT_EQ(ScriptFiles::Save(path, "<touch>theirs"), "");
  AddTag("タッチ待機");
  save();
  stage.Tap("Dialog/_no");
  stage.Step();
  EXPECT_EQ(ScriptFiles::Load(path).text, "<touch>theirs");
  EXPECT_TRUE(editor().Script().IsDirty());
  save();
  stage.Tap("Dialog/_yes");
  stage.Step();
  EXPECT_THAT(*ScriptFiles::Load(path).text, testing::EndsWith("<touch><touch>"));
  AddTag("タッチ待機");
  save();
  EXPECT_FALSE(stage.IsShown("Dialog"));
  EXPECT_FALSE(editor().Script().IsDirty());
}

TEST_F(EditorHabits, ASearchThroughAllScriptsSaysThatItHasFoundNothing) {
  stage.PressKeys('Q', {Keyboard::CONTROL});
  stage.Type("nowhere");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.WaitUntil([this] { return stage.IsShown("Dialog") && editor().IsActive; });
  stage.Look("editor_found_nothing");
  EXPECT_THAT(stage.Texts(), testing::Contains(testing::HasSubstr("見つかりませんでした。")));
}

TEST_F(EditorHabits, ALongResultLeavesRoomForItsButton) {
  stage.PressKeys('Q', {Keyboard::CONTROL});
  stage.Type("、");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.WaitUntil([this] { return stage.IsShown("Dialog") && editor().IsActive; });
  stage.Look("editor_found");
  PressTyped(Keyboard::ENTER, KeyCommand::ENTER);
  stage.Step();
  EXPECT_FALSE(stage.IsShown("Dialog"));
}

// Random keys and clicks from a seed.
TEST_F(EditorHabits, WhateverIsPressedCanBeTakenBack) {
  constexpr std::pair<int, KeyCommand> Keys[] = {{Keyboard::UP, KeyCommand::UP},
                                                 {Keyboard::DOWN, KeyCommand::DOWN},
                                                 {Keyboard::LEFT, KeyCommand::LEFT},
                                                 {Keyboard::RIGHT, KeyCommand::RIGHT},
                                                 {Keyboard::TAB, KeyCommand::TAB},
                                                 {Keyboard::ENTER, KeyCommand::ENTER},
                                                 {Keyboard::ESCAPE, KeyCommand::BACK},
                                                 {Keyboard::DELETE, KeyCommand::DELETE},
                                                 {Keyboard::BACKSPACE, KeyCommand::BACKSPACE}};
  constexpr int WithControl[] = {'C', 'V', 'Z', 'Y', 'H', Keyboard::UP, Keyboard::LEFT, Keyboard::F1, Keyboard::F2};
  constexpr auto Script =
      "<touch>one<charaIn, aoi, 0><choice><answer,a>x</answer></choice>\n<bg, a, 0>two<randomGoto, a, 1><se, 1>";
  for (unsigned seed = 1; seed <= 8; ++seed) {
    std::minstd_rand random(seed);
    auto oneOf = [&](const auto& choices) { return choices[random() % std::size(choices)]; };
    Open(Script);
    for (int i = 0; i < 150; ++i) {
      unsigned kind = random() % 10;
      if (kind < 5) {
        auto [key, code] = oneOf(Keys);
        PressTyped(key, code, "", random() % 4 == 0);
      } else if (kind < 7) {
        stage.PressKeys(oneOf(WithControl), {Keyboard::CONTROL});
      } else if (kind < 8) {
        stage.Type("3");
      } else {
        Vector2 place = stage.MiddleOf(*oneOf(stage.Find("Areas").GetInChildren<Button>()));
        if (place.y < 50 || place.y > 1070) continue;  // scrolled away: others are there
        stage.PressAt(place);
        stage.Release();
      }
    }
    for (int i = 0; i < 4; ++i) PressTyped(Keyboard::ESCAPE, KeyCommand::BACK);
    EXPECT_GT(editor().Script().Done().size(), 0u) << seed;
    editor().Edit([](EditedScript& script) {
      while (script.Undo()) {
      }
    });
    EXPECT_EQ(Body(), Script) << seed;
  }
}

TEST_F(EditorHabits, AnOpenedScriptIsSeenFromItsBeginning) {
  String folder = ScriptFiles::GameFolder() + "story/100/";
  auto open = [&](const char* name) {
    editor().StartTask(editor().OpenScript(folder + name));
    stage.Step(2);
  };
  open("mainstory_000_003_0030.talk");
  editor().JumpToRow(190);
  stage.Step();
  open("mainstory_000_003_0020.talk");
  EXPECT_TRUE(stage.IsShown("0:"));
  stage.Tap("_openButton");
  stage.Step();
  EXPECT_TRUE(stage.IsShown("mainstory_000_003_0030.talk")) << "the chooser begins beside the open script";
  stage.Look("editor_open");
}

}  // namespace
}  // namespace velden
