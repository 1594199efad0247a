// With three on the stage, whoever speaks is in the light, whatever was added, deleted or moved before him.
#include "tools/editor/speech_light.h"

#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "talk/script/script_reader.h"
#include "tools/editor/tag_panel.h"
#include "tools/editor/tag_search.h"
#include "tools/editor/testing/editor_test.h"

namespace velden {
namespace {

class SpeechLight : public EditorTest {
 protected:
  SpeechLight() { editor().preferences.useShortCut = true; }
  // Who speaks, and how each place is lit then, as the game plays the script; "-": nobody stands there.
  std::string Told(std::size_t answer = 0) {
    TalkScript script = ReadTalkScript(Body());
    ScriptQueue queue;
    queue.Replace(script.body);
    std::string lights = "---", told;
    while (Ref<const ScriptItem> item = queue.Take()) {
      std::vector<String> arguments = item->Arguments();
      auto number = [&](int argument) { return TalkScriptUtility::FirstInt(arguments[argument].view()); };
      if (item->keyword == "charaIn") lights[number(1)] = '1';
      if (item->keyword == "charaOut") lights[number(0)] = '-';
      if (item->keyword == "charaPriority" && lights[number(0)] != '-') lights[number(0)] = arguments[1].view().front();
      if (item->keyword == "talkHeader") told += arguments[0].str() + lights + " ";
      if (item->keyword == "goto") queue.PutInFront(script.labels[arguments[0]]);
      if (item->keyword == "choice") queue.Replace(script.labels[arguments[2 * answer]]);
    }
    return told;
  }
  void MarkRows(int from, int to) {
    editor().SelectRow(from);
    editor().Edit([&](EditedScript& script) { script.MarkRange(from, to); });
  }
  int RowOf(const char* text) {
    auto row = std::ranges::find(editor().Script().rows(), text, &ScriptRow::text);
    return static_cast<int>(row - editor().Script().rows().begin());
  }

  static constexpr auto Talk =
      "<charaIn,aoi,0><charaIn,ren,1><charaIn,kuro,2>"
      "<charaPriority,0,2><charaPriority,1,0><charaPriority,2,0><talkHeader,アオイ,1,1>一<touch>"
      "<charaPriority,0,0><charaPriority,1,2><talkHeader,レン,1,2>二<touch>"  // from row 9 to 13
      "<charaPriority,1,0><charaPriority,2,2><talkHeader,クロ,1,3>三<touch>"
      "<charaPriority,2,0><charaPriority,0,2><talkHeader,アオイ,1,1>四<touch>";
};

TEST_F(SpeechLight, FollowsWhatIsDoneToSpeeches) {
  struct Case {
    const char* told;
    Action<> edit;
    int steps = 1;
  };
  auto move = [this](int key, int times, int from = 9, int to = 13) {
    MarkRows(from, to);
    for (int i = 0; i < times; ++i) stage.PressKeys(key, {Keyboard::CONTROL, Keyboard::SHIFT});
  };
  auto paste = [this](const char* behind) {
    editor().CopyMarked();
    editor().SelectRow(RowOf(behind) + 1);
    editor().PasteRows();
  };
  for (auto& [told, edit, steps] : {
           Case{"アオイ200 クロ002 アオイ200 ", [&] { stage.PressKeys(Keyboard::DELETE); }},
           Case{"アオイ200 レン020 クロ002 レン020 アオイ200 ", [&] { paste("三"); }},
           Case{"アオイ200 クロ002 レン020 アオイ200 ", [&] { move(Keyboard::DOWN, 5); }, 5},
           Case{"レン020 アオイ200 クロ002 アオイ200 ", [&] { move(Keyboard::UP, 6); }, 6},
           // without the light in front of it
           Case{"アオイ200 クロ002 レン020 アオイ200 ", [&] { move(Keyboard::DOWN, 5, 11, 13); }, 5},
           Case{"アオイ200 クロ002 レン020 アオイ200 ", [&] { move(Keyboard::UP, 7, 16, 18); }, 7},
           Case{"レン020 アオイ200 クロ002 アオイ200 ", [&] { stage.Drag("9:", {0, 6 * 42}); }},
           Case{"アオイ200 レン020 アオイ200 クロ002 アオイ200 ",
                [&] {
                  editor().SelectRow(RowOf("二"));
                  AddTag("左・基本会話セット");
                }},
       }) {
    Open(Talk);
    MarkRows(9, 13);
    stage.Step(2);
    edit();
    stage.Step(2);
    EXPECT_EQ(Told(), told);
    for (int i = 0; i < steps; ++i) editor().Undo();
    EXPECT_EQ(Body(), Talk) << told;
  }
  Open(
      "<charaIn,aoi,0><charaIn,ren,1><charaPriority,0,2><charaPriority,1,0><talkHeader,アオイ,1,1>一<touch>"
      "<talkHeader,アオイ,1,1>二<touch>");
  MarkRows(2, 6);
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(Told(), "アオイ20- ") << "though no other light is left";
}

TEST_F(SpeechLight, StaysWhereNothingIsWrong) {
  constexpr auto Unlit = "<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一<touch><talkHeader,レン,1,2>二<touch>";
  constexpr auto Both =
      "<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>一<touch><charaPriority,0,2><charaPriority,1,2>"
      "<talkHeader,レン,1,2>二人<touch><talkHeader,アオイ,1,1>三<touch>";
  for (std::string script : {Unlit, Both}) {
    Open(script.c_str());
    MarkRows(2, 4);
    stage.PressKeys(Keyboard::DELETE);
    std::string speech = "<talkHeader,アオイ,1,1>一<touch>";
    EXPECT_EQ(Body(), std::string(script).erase(script.find(speech), speech.size()));
  }
  Open(Unlit);
  MarkRows(2, 4);
  editor().CopyMarked();
  editor().SelectRow(editor().Script().Count() - 1);
  editor().PasteRows();
  EXPECT_THAT(Body(), testing::Not(testing::HasSubstr("charaPriority")));
}

TEST_F(SpeechLight, ComesByAllWaysThatLeadToASpeech) {
  constexpr auto Question =
      "<charaIn,aoi,0><charaIn,ren,1><charaIn,kuro,2>"
      "<charaPriority,0,2><charaPriority,1,0><charaPriority,2,0><talkHeader,アオイ,1,1>一<touch>"
      "<choice><answer,a>A</answer><answer,b>B</answer></choice>"
      "<label,a><charaPriority,0,0><charaPriority,1,2><talkHeader,レン,1,2>二<touch><charaOut,2><goto,rest></label>"
      "<label,b><wait, 1><goto,rest></label>"
      "<label,rest><charaPriority,0,2><charaPriority,1,0><talkHeader,アオイ,1,1>三<touch></label>";
  for (bool isPasted : {false, true}) {
    Open(Question);
    editor().SelectRow(RowOf("<wait, 1>"));
    Platform::Current().SetClipboardText("【クロ】\n俺だ。");
    isPasted ? editor().PasteRows() : AddTag("中・基本会話セット");
    EXPECT_EQ(Told(0), "アオイ200 レン020 アオイ20- ") << isPasted;
    EXPECT_EQ(Told(1), "アオイ200 クロ002 アオイ200 ") << isPasted;
    editor().Undo();
    EXPECT_EQ(Body(), Question);
  }
}

TEST_F(SpeechLight, ComesToWhoEntersOnAllWays) {
  Open(
      "<charaIn,aoi,0><charaIn,ren,1><charaPriority,0,2><charaPriority,1,0><talkHeader,アオイ,1,1>一<touch>"
      "<choice><answer,a>A</answer><answer,b>B</answer></choice>"
      "<label,a><talkHeader,クロ,1,0>二<touch><charaOut,2><talkHeader,アオイ,1,1>三<touch></label>"
      "<label,b><talkHeader,クロ,1,0>四<touch><talkHeader,アオイ,1,1>五<touch></label>");
  editor().SelectRow(1);
  AddTag("キャラクター登場");
  EXPECT_EQ(Told(0), "アオイ200 クロ002 アオイ20- ");
  EXPECT_EQ(Told(1), "アオイ200 クロ002 アオイ200 ");
}

TEST_F(SpeechLight, ComesAtOnceWhereALabelLeadsToItself) {
  Open(
      "<charaIn,aoi,0><charaPriority,0,2><goto,a>"
      "<label,a><talkHeader,クロ,1,0>一<touch><goto,a><goto,a><talkHeader,クロ,1,0>二<touch></label>");
  editor().SelectRow(1);
  AddTag("キャラクター登場");
  EXPECT_THAT(Body(), testing::ContainsRegex("<charaPriority, 0, 0><charaPriority, 1, 2><talkHeader,クロ,1,2>一"));
}

TEST_F(SpeechLight, GoesWithItsSpeechAlsoWhileAFilterHidesIt) {
  using Word = WordFilter;
  auto touches = [this] { return std::ranges::count(editor().Script().rows(), "touch", &ScriptRow::Keyword); };
  Open(Talk);
  editor().Edit([](EditedScript& script) {
    FilterRows(script, {{"タッチ", Word::STATE::EXCLUDE}, {"描画優先度", Word::STATE::EXCLUDE}});
  });
  MarkRows(RowOf("二") - 1, RowOf("二"));
  stage.PressKeys('X', {Keyboard::CONTROL});
  EXPECT_TRUE(stage.IsShown("5行を切り取りました"));
  EXPECT_EQ(Told(), "アオイ200 クロ002 アオイ200 ");
  EXPECT_EQ(touches(), 3);
  EXPECT_THAT(Body(), testing::Not(testing::HasSubstr("<charaPriority,1,2>")));
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(Told(), "アオイ200 レン020 クロ002 アオイ200 ");
  EXPECT_EQ(touches(), 4);
  for (int i = 0; i < 2; ++i) editor().Undo();
  EXPECT_EQ(Body(), Talk);
  EXPECT_FALSE(editor().Script().rows()[editor().Script().selected].isHidden);

  MarkRows(RowOf("二") - 1, RowOf("二") - 1);
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(touches(), 4) << "the text is still there";
}

}  // namespace
}  // namespace velden
