#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/testing/stage.h"
#include "talk/script/script_file.h"
#include "tools/editor/edited_script.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

using testing::ElementsAre;

std::vector<std::string> TextsOf(const ScriptDocument& document) {
  std::vector<std::string> texts;
  for (const ScriptRow& row : document.rows()) texts.push_back(row.text.str());
  return texts;
}

TEST(ScriptDocument, ARowIsATagARunOfTextOrAWholeChoiceAndAllIsWrittenBackAsItWasRead) {
  constexpr auto Body = "<wait, 1.0>\r\nHi,\nyou<touch>\n<choice><answer,a>x y</answer>\n</choice><none, 1>end < \n\n";
  ScriptDocument document;
  document.OpenBody(Body);
  EXPECT_THAT(TextsOf(document),
              ElementsAre("<wait, 1.0>", "\r\nHi,\nyou", "<touch>", "<choice><answer,a>x y</answer>\n</choice>",
                          "<none, 1>", "end ", "< \n\n"));
  EXPECT_EQ(document.ExportBody(), Body);
  EXPECT_THAT(document.rows()[3].Arguments(), ElementsAre("a", "x y"));
}

// As the player shows it.
TEST(ScriptDocument, ATagThatIsNeverClosedIsText) {
  ScriptDocument document;
  document.OpenBody("<wait, 1><bg, a\n, 1");
  EXPECT_THAT(document.rows()[1].Arguments(), ElementsAre("<bg, a\n, 1"));
  EXPECT_EQ(PanelOf(document.rows()[1]).keyword, std::string());
  EXPECT_EQ(document.rows()[1].With(0, "bg"), "bg");
}

TEST(ScriptRow, OneArgumentChangesAndTheOthersStayAsTheyWereWritten) {
  struct Case {
    const char* text;
    std::size_t argument;
    const char *value, *after;
  } cases[] = {
      {"<fadeIn, #fff,1.0 ,0,1>", 1, "2", "<fadeIn, #fff,2,0,1>"},
      {"<fadeIn>", 1, "2", "<fadeIn, , 2>"},
      {"<wait, 1>", 0, "1>", "<wait, 1>"},
      {"<wait, 1, surplus>", 0, "2", "<wait, 2, surplus>"},
      {"<none>", 1, "2", "<none, , 2>"},
      {"a, b", 0, "a < b", "a, b"},
      {"a, b", 0, "c, d", "c, d"},
      {"<choice><answer,a>x y</answer></choice>", 3, "z", "<choice><answer,a>x y</answer></choice>"},
  };
  for (const Case& each : cases)
    EXPECT_EQ(ScriptRow{.text = each.text}.With(each.argument, each.value), each.after) << each.text;
}

TEST(ScriptDocument, TypedTagsBecomeRowsAndAnOpenOneStaysText) {
  ScriptDocument document;
  document.OpenBody("one<touch>");
  document.SetTyped(0, "行く？<choice><answer,a>はい</answer></choice><wait, 1>2 < 3");
  EXPECT_THAT(TextsOf(document),
              ElementsAre("行く？", "<choice><answer,a>はい</answer></choice>", "<wait, 1>", "2 ＜ 3", "<touch>"));
  EXPECT_EQ(document.selected, 3);
  while (document.Undo()) {
  }
  EXPECT_EQ(document.ExportBody(), "one<touch>");
}

TEST(ScriptDocument, AMovedRowTakesThePlaceOfAnotherInOneStep) {
  ScriptDocument document;
  document.OpenBody("<wait, 0><wait, 1><wait, 2><wait, 3>");
  document.Select(1);
  document.Move(3, 0);
  EXPECT_EQ(document.ExportBody(), "<wait, 3><wait, 0><wait, 1><wait, 2>");
  EXPECT_EQ(document.selected, 2);
  document.Move(2, 3);
  EXPECT_EQ(document.selected, 3);
  document.Move(3, 4);
  EXPECT_EQ(document.ExportBody(), "<wait, 3><wait, 0><wait, 2><wait, 1>");
  document.Undo();
  document.Undo();
  EXPECT_EQ(document.ExportBody(), "<wait, 0><wait, 1><wait, 2><wait, 3>");
}

TEST(ScriptDocument, MarkedRowsMoveTogetherAndInOneStep) {
  ScriptDocument document;
  constexpr auto Body = "abcdefg";
  struct Case {
    std::vector<int> marked;
    int row, by, to;  // `by` one place, or `to` another row's
    const char* after;
  };
  auto letters = [&] {
    std::string text;
    for (const ScriptRow& row : document.rows()) text += row.Arguments().at(0).view();
    return text;
  };
  for (const auto& [marked, row, by, to, after] :
       {Case{{1, 2}, 1, 1, 0, "adbcefg"}, Case{{1, 2}, 2, -1, 0, "bcadefg"}, Case{{1, 3}, 3, 1, 0, "acbedfg"},
        Case{{5, 6}, 5, 1, 0, "abcdefg"}, Case{{1, 2}, 4, 1, 0, "abcdfeg"},  // one that isn't marked goes alone
        Case{{0, 1, 4}, 1, 0, 5, "cdfabeg"}, Case{{4, 6}, 6, 0, 1, "aegbcdf"}, Case{{1, 2, 3}, 2, 0, 3, "abcdefg"}}) {
    std::string body;
    for (char letter : std::string_view(Body)) body += std::string("<goto,") + letter + ">";
    document.OpenBody(body);
    document.MarkNone();
    for (int each : marked) document.Mark(each, true);
    by ? document.MoveBy(row, by) : document.MoveTo(row, to);
    EXPECT_EQ(letters(), after);
    document.Undo();
    EXPECT_EQ(letters(), Body) << after;
  }
  document.HideWhere([](const ScriptRow& row) { return row.text == "<goto,c>"; });
  document.Select(1);
  document.MoveBy(1, 1);
  EXPECT_EQ(letters(), "acdbefg");
}

TEST(ScriptDocument, WhatWasDoneTogetherIsOneStepAndComesBackMarked) {
  ScriptDocument document;
  document.OpenBody("<wait, 0><wait, 1><wait, 2><wait, 3>");
  document.MarkRange(1, 2);
  document.Paste(document.Marked());
  document.MarkRange(0, 3);
  document.RemoveMarked();
  EXPECT_EQ(document.ExportBody(), "<wait, 2><wait, 3>");
  EXPECT_TRUE(document.Undo());
  EXPECT_EQ(document.MarkedText(), "<wait, 0><wait, 1><wait, 2><wait, 1>");
  EXPECT_TRUE(document.Undo());
  EXPECT_EQ(document.ExportBody(), "<wait, 0><wait, 1><wait, 2><wait, 3>");
  EXPECT_FALSE(document.Undo());
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(document.Redo());
  EXPECT_EQ(document.ExportBody(), "<wait, 2><wait, 3>");
  EXPECT_FALSE(document.Redo());
}

TEST(ScriptDocument, AllEditsCanBeTakenBackAndDoneAgain) {
  ScriptDocument document;
  document.OpenBody("<touch>\n<wait, 1>a");
  std::vector<String> texts{document.ExportBody()};
  std::uint32_t seed = 1;
  auto draw = [&](int count) { return static_cast<int>((seed = seed * 1664525 + 1013904223) >> 8) % count; };
  auto edit = [&] {
    int at = draw(document.Count() + 1);
    if (at == document.Count() || document.Count() < 3) return void(document.Insert(at, "<se, 1>b\n<wait, 2>"));
    switch (draw(6)) {
      case 0:
        return document.Remove(at);
      case 1:
        return document.Move(at, draw(document.Count()));
      case 2:
        document.MarkRange(at, at + draw(3));
        return document.RemoveMarked();
      case 3:
        document.MarkRange(at, at + draw(3));
        return document.Paste(document.Marked());
      default:
        return document.SetText(at, document.rows()[at].With(0, ToText(draw(9))));
    }
  };
  std::vector<std::size_t> steps{0};
  while (texts.size() < 500) {
    edit();
    if (document.Done().size() == steps.back()) continue;
    steps.push_back(document.Done().size());
    texts.push_back(document.ExportBody());
  }
  for (std::size_t i = texts.size(); i-- > 0;) {
    while (document.Done().size() > steps[i]) ASSERT_TRUE(document.Undo());
    ASSERT_EQ(document.ExportBody(), texts[i]) << i;
  }
  EXPECT_FALSE(document.Undo());
  while (document.Redo()) {
  }
  EXPECT_EQ(document.ExportBody(), texts.back());
  document.Undo();
  document.Insert(0, "c");
  EXPECT_FALSE(document.Redo());
}

class EditedScriptTest : public testing::Test {
  Stage stage;  // the effects of figures are asked for there
};

TEST_F(EditedScriptTest, EveryScriptOfTheGameIsWrittenBackAsItWasReadAndItsHeaderCanBeMadeAnew) {
  int count = 0;
  for (const std::string& path : Content::PathsBelow("Talk", ".talk")) {
    std::string text = Content::Read(path + ".talk").value();
    EditedScript script;
    script.fileName = path;
    script.Open(text);
    EXPECT_EQ(script.ExportText(), text) << path;
    EXPECT_FALSE(script.IsDirty());
    ScriptSettings settings = script.settings;
    script.Open(BodyOf(text));
    script.settings = settings;
    EXPECT_TRUE(script.IsDirty());
    std::string changed = script.ExportText().str();
    EXPECT_THAT(CheckTalkScript(changed), testing::IsEmpty()) << path << changed.substr(0, 1500);
    ++count;
  }
  EXPECT_GT(count, 20);
}

TEST_F(EditedScriptTest, OnlyThatPartOfAHeaderIsWrittenAnewWhichHasChanged) {
  constexpr auto Body = "<charaIn,aoi,0><bg,a,0><touch>\n";
  constexpr auto Header =
      "<header>\n<resources>\n<chara,aoi>\n<sprite, bg, a><sound,se,se><sound,spse,spse>\n</resources>\n"
      "<camera,2>\n</header>\n";
  struct Case {
    const char* what;
    void (*change)(EditedScript&);
    const char* after;
  };
  for (auto [what, change, after] :
       {Case{"a second figure", [](EditedScript& script) { script.Insert(1, "<charaIn,mio,1>"); },
             "<header>\n<resources>\n<chara,aoi><chara,mio>\n<sprite, bg, a><sound,se,se><sound,spse,spse>\n"
             "</resources>\n<camera,2>\n</header>\n"},
        Case{"the first tavrin", [](EditedScript& script) { script.Insert(1, "<monsterIn,homura(敵),1>"); },
             "<header>\n<resources>\n<chara,aoi>\n<sprite, bg, a><sound,se,se><sound,spse,spse>\n"
             "<monster,homura(敵)>\n</resources>\n<camera,2>\n</header>\n"},
        Case{"no figure and no picture",
             [](EditedScript& script) {
               script.Remove(0);
               script.Remove(0);
             },
             "<header>\n<resources>\n<sound,se,se><sound,spse,spse>\n</resources>\n<camera,2>\n</header>\n"},
        Case{"settings",
             [](EditedScript& script) { script.settings = {.title = "題", .isBlackout = false, .camera = 0}; },
             "<header>\n<resources>\n<chara,aoi>\n<sprite, bg, a><sound,se,se><sound,spse,spse>\n</resources>\n"
             "<camera, 0>\n<fullscreen-transparence>\n<title,題>\n</header>\n"}}) {
    EditedScript script;
    script.Open(std::string(Header) + Body);
    change(script);
    EXPECT_EQ(script.ExportHeader(), after) << what;
  }
  EditedScript script;  // one that has none gets its own line ends
  script.Open(Body);
  EXPECT_THAT(script.ExportHeader().str(), testing::Not(testing::HasSubstr("\r")));
}

TEST_F(EditedScriptTest, ItsHeaderNamesEachResourceOnceAndTheSettings) {
  EditedScript script;
  script.fileName = "one";
  script.Open(
      "<charaIn, aoi, 0><bg, a, 0, 1, 1, 1, #ffffff, #ffffff, 0, red><bg, a, 0, 1, 1, 1, #ffffff, #ffffff, 0, red>"
      "<image, a><se, 1><BGMFadeIn, 1, 0><monsterIn, homura(敵), 1>");
  auto header = [&] { return script.ExportHeader().str(); };
  std::string resources =
      "<header>\r\n<resources>\r\n<chara,aoi>\r\n<monster,homura(敵)>\r\n<sprite, bg,a><sprite, crystal,red>"
      "<sprite, item,a><sprite,[BreedBG]>\r\n<sound, bgm, bgm><sound, se, se><sound, spse, ";
  EXPECT_THAT(header(), testing::StartsWith(resources));
  EXPECT_THAT(header(), testing::EndsWith("> </resources>\r\n<fullscreen-blackout>\r\n<camera, 1>\r\n</header>\r\n"));
  script.settings = {.title = "題 名", .isBlackout = false, .camera = 2};
  EXPECT_THAT(header(),
              testing::EndsWith("<fullscreen-transparence>\r\n<camera, 2>\r\n<title,題 名>\r\n</header>\r\n"));
}

TEST_F(EditedScriptTest, ANewHeaderAddsNothingToTheBody) {
  EditedScript script;
  for (int camera : {0, 2, 0}) {
    script.Open(camera ? script.ExportText().str() : "<touch>\n");
    script.settings.camera = camera;
    EXPECT_THAT(ChangedPieces("<touch>\n", script.ExportText().view()), testing::IsEmpty());
    EXPECT_EQ(script.ExportBody(), "<touch>\n");
  }
}

TEST(TagPanel, ACaptionShowsChoicesByTheirTextsAndAWritersOwnAsPlainText) {
  EXPECT_EQ(CaptionOf({.text = "<wait, 1.50>"}), "1.50 秒待機");
  EXPECT_EQ(CaptionOf({.text = "<wait>"}), "0 秒待機");
  EXPECT_TRUE(CaptionOf({.text = "<b>"}).Contains("不明なタグ"));
}

}  // namespace
}  // namespace velden
