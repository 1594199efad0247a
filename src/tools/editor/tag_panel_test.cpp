#include "tools/editor/tag_panel.h"

#include <gmock/gmock.h>

#include <set>

#include "engine/assets/content.h"
#include "engine/testing/stage.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/script/script_file.h"
#include "tools/editor/edited_script.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/tag_palette.h"

namespace velden {
namespace {

class TagPanelTest : public testing::Test {
 protected:
  TagPanelTest() {
    AssetBundleManager::readsContent = true;
    TalkScriptEditorLists::state->Load();
  }
  Stage stage;
};

TEST_F(TagPanelTest, EachTagOfThePlayerHasAPanelWithALabelForEachArgument) {
  for (const TagKind* kind : AllTagKinds()) {
    const TagPanel& panel = PanelOfKeyword(kind->Keyword());
    ASSERT_EQ(std::string_view(panel.keyword), kind->Keyword());
    // A wipe picture has only one way to come and to go.
    std::size_t unshown = kind->Keyword().starts_with("image") ? 1 : 0;
    EXPECT_EQ(panel.params.size(), kind->Keyword() == "choice" ? 1 : kind->fields().size() - unshown) << panel.keyword;
    for (std::size_t i = 0; i < panel.params.size(); ++i) {
      const ArgumentKind* argument = kind->ArgumentAt(i);
      if (!argument || !argument->members || panel.params[i].choices.empty()) continue;
      for (const ParamChoice& choice : ChoicesOf(panel.params[i], {}))
        EXPECT_TRUE(std::ranges::count(argument->members(), TalkScriptUtility::FirstInt(choice.written.view()),
                                       [](const Member& member) { return static_cast<std::int32_t>(member.value); }))
            << panel.keyword << ": " << choice.text.view();
    }
  }
}

TEST_F(TagPanelTest, ANewTagHoldsWhatItsWidgetsShowAndTheGameKnows) {
  EditedScript whole;
  whole.OpenBody("");
  for (const PaletteCategory& category : TagPalette()) {
    for (const PaletteButton& button : category.buttons) {
      AddFromPalette(whole, button);
      EditedScript script;
      script.OpenBody("");
      AddFromPalette(script, button);
      ASSERT_GT(script.Count(), 0) << button.name;
      for (const ScriptRow& row : script.rows()) {
        const TagPanel& panel = PanelOf(row);
        EXPECT_NE(CaptionOf(row), "") << button.name;
        for (std::size_t i = 0; i < panel.params.size(); ++i)
          if (panel.WidgetOf(i) == ParamWidget::DROP_DOWN && !ChoicesOf(panel.params[i], row).empty())
            EXPECT_TRUE(std::ranges::count(ChoicesOf(panel.params[i], row), ValueOf(row, i), &ParamChoice::written))
                << button.name << ' ' << panel.params[i].label << ": " << ValueOf(row, i).view();
      }
    }
  }
  std::set<std::string_view> withoutButton;
  for (const TagKind* kind : AllTagKinds())
    if (!std::ranges::count(whole.rows(), kind->Keyword(), &ScriptRow::Keyword)) withoutButton.insert(kind->Keyword());
  EXPECT_THAT(withoutButton,
              testing::UnorderedElementsAre("randomGoto", "color", "/color", "2dImageIn", "2dImageOut", "levelUp"))
      << "a new tag gets its button in tag_palette.cpp; these are typed or pasted";
  constexpr ScriptProblem LeftToTheWriter[] = {ScriptProblem::NOTHING_CHOSEN, ScriptProblem::NO_TITLE,
                                               ScriptProblem::NOBODY_THERE, ScriptProblem::NEVER_READ};
  for (const ScriptFault& fault : CheckTalkScript(whole.ExportText().view()))
    if (!std::ranges::count(LeftToTheWriter, fault.problem)) ADD_FAILURE() << fault.line << ": " << fault.What().view();
}

// Whatever a writer chooses can be read back from the script, and choosing the old value restores the old text.
TEST_F(TagPanelTest, EachValueIsWrittenReadAndTakenBack) {
  for (std::span<const TagPanel> list : AllTagPanels()) {
    for (const TagPanel& panel : list) {
      ScriptRow row{.text = panel.NewTag()};
      for (std::size_t i = 0; i < panel.params.size(); ++i) {
        std::vector<String> values = {"7"};
        if (panel.WidgetOf(i) == ParamWidget::HIDDEN) continue;
        if (panel.WidgetOf(i) == ParamWidget::CHECK_BOX) values = {"0", "1"};
        if (panel.params[i].HasChoices()) values.clear();
        for (const ParamChoice& choice : ChoicesOf(panel.params[i], row)) values.push_back(choice.written);
        for (const String& value : values) {
          EditedScript script;
          script.OpenBody(TextWith(row, i, value).view());
          ASSERT_EQ(script.Count(), 1) << panel.keyword << ' ' << i;
          EXPECT_EQ(&PanelOf(script.rows()[0]), &panel);
          EXPECT_EQ(ValueOf(script.rows()[0], i), value) << panel.keyword << ' ' << i;
          EXPECT_EQ(TextWith(script.rows()[0], i, ValueOf(row, i)), row.text) << panel.keyword << ' ' << i;
        }
      }
    }
  }
}

TEST_F(TagPanelTest, AChangeBringsWhatBelongsToIt) {
  struct Case {
    const char* tag;
    int param;
    const char *value, *changed;
  };
  for (auto [tag, param, value, changed] : {
           Case{"<bg, x, 1, 2.0>", 2, " ", "<bg, x, 1, 1.0>"},
           Case{"<bg, [BreedBG], 1, 2.0>", 2, "", "<bg, [BreedBG], 1, 0.1>"},
           Case{"<bgBivStart, 1, 2>", 1, "", "<bgBivStart, 1, 1.0>"}, Case{"<wait, 1>", 0, ".5", "<wait, 0.5>"},
           Case{"<charaVoice, 001_001, 3>", 0, "003", "<charaVoice, 003, 3>"},
           Case{"<charaVoice, 001, 99>", 0, "003", "<charaVoice, 003, 99>"},  // it was nobody's, and is left alone
           Case{"<monsterSound,0001,4>", 0, "?", "<monsterSound,?,4>"},
           Case{"<monsterIn,homura(敵),0,0,1,1,1>", 0, "kogane(敵)", "<monsterIn,kogane(敵),0,0,1,1,1>"},
           Case{"<goto, a>", 0, "b,c", "<goto, a>"},
           Case{"<epilogue,a>", 6, "x", "<epilogue,a, , , 2.5, 2.5, 2.5, x>"},  // as the player has waited before
       })
    EXPECT_EQ(TextWith({.text = tag}, param, value), changed) << tag;
  EXPECT_EQ(CaptionOf({.text = "<charaIn,aoi,,1.0>"}), "ライダー登場 [左]に[アオイ]が[フェードイン]で登場");
  EXPECT_EQ(CaptionOf({.text = "<vignette, 2,#000000,1>"}), "ビネット[Out , #000000,Loop]");
  EXPECT_EQ(CaptionOf({.text = "<charaPose, 0, 500>"}).Contains("異議あり！！"), true);
}

TEST_F(TagPanelTest, ASpeakersSoundAndColorComeWithHisName) {
  constexpr auto Usual = "#88735d", Aoi = "#CA5534", Kuro = "#5A4690", Chosen = "#123456";
  ScriptDocument script;
  script.OpenBody("<talkHeader,漁師,1,0,0,44,0,#FFFFFF,#88735D><talkHeader,漁師,1,0,0,44,0,#FFFFFF,#123456>");
  struct Case {
    const char *before, *color, *name, *after, *sound;
  };
  for (auto [before, color, name, after, sound] :
       {Case{"", Usual, "アオイ", Aoi, "603"}, Case{"アオイ", Aoi, "クロ", Kuro, "601"},
        Case{"アオイ", Aoi, "だれか", Usual, "0"}, Case{"アオイ", Chosen, "クロ", Chosen, "601"},
        Case{"", Usual, "漁師", Chosen, "0"},       // as another of his speeches has it
        Case{"漁師", Chosen, "船頭", Chosen, "0"},  // he has only got another name
        Case{"アオイ", Aoi, "アオイ[低音]", Usual, "601"}}) {
    ScriptRow header{.text = Format("<talkHeader,{0},1,0,0,44,0,#FFFFFF,{1},000,1,0>", before, color)};
    ScriptRow changed{.text = TextWith(header, 0, name, script.rows())};
    EXPECT_EQ(ValueOf(changed, 7), after) << before << " → " << name;
    EXPECT_EQ(ValueOf(changed, 10), sound) << name;
  }
}

TEST_F(TagPanelTest, ASpeakersLipsAreFoundWhereHeStands) {
  ScriptDocument script;
  script.OpenBody("<charaIn,aoi,2><charaIn,kuro,0><fadeOut,2,1><anyoneOut,0,1><charaIn,mio,1><monsterIn,homura(敵),0>");
  constexpr auto New = "<talkHeader, , 1,0, 0, 44, 0, #FFFFFF,#88735d,000,1,0>", OnTheLeft = "<talkHeader, , 1, 1>",
                 Aoi = "<talkHeader,アオイ,1,3,0,44,0,#FFFFFF,#CA5534>",
                 Painted = "<talkHeader,アオイ,1,3,0,44,0,#FFFFFF,#123456>";
  struct Case {
    const char *header, *name, *lips;
  };
  for (auto [header, name, lips] :
       {Case{New, "アオイ", "3"}, Case{New, "クロ", "0"}, Case{New, "ホムラ", "0"}, Case{OnTheLeft, "クロ", "1"},
        Case{Aoi, "ミオ", "2"}, Case{Aoi, "漁師", "3"}, Case{Painted, "ミオ", "2"}, Case{Painted, "漁師", "3"},
        Case{Aoi, "レン", "3"}})  // who aren't on the stage
    EXPECT_EQ(ValueOf({.text = TextWith({.text = header}, 0, name, script.rows())}, 2), lips) << header << name;
}

TEST_F(TagPanelTest, TheListsNameWhatTheGamesScriptsUse) {
  std::set<std::string> unknown;
  for (const std::string& path : Content::PathsBelow("Talk", ".talk")) {
    EditedScript script;
    script.Open(Content::Read(path + ".talk").value());
    for (const ScriptRow& row : script.rows()) {
      const TagPanel& panel = PanelOf(row);
      std::vector<String> arguments = row.Arguments();
      if (row.Keyword().starts_with("chapterLimited")) continue;  // its sounds come with the script's chapter
      for (std::size_t i = 0; i < std::min(arguments.size(), panel.params.size()); ++i) {
        if (!panel.params[i].HasChoices() || ShownValue(row, i) != arguments[i]) continue;
        auto choices = ChoicesOf(panel.params[i], row);
        if (!std::ranges::count(choices, arguments[i], &ParamChoice::written))
          unknown.insert(Format("{0} {1}: {2}", panel.keyword, panel.params[i].label, arguments[i]).str());
      }
    }
  }
  EXPECT_THAT(unknown, testing::ElementsAre("BGMFadeIn フェードイン時間: 800"));  // it is kept as it is
  EXPECT_THAT(stage.Logged(LogKind::WARNING), testing::IsEmpty()) << "each monster has its sounds";
}

TEST(TagPanel, AClearedNumberOrColorIsANewTags) {
  Stage stage;
  struct {
    const char* text;
    std::size_t param;
    const char* after;
  } cases[] = {{"<talkHeader, a, 1, 0, 0, 30>", 4, "<talkHeader, a, 1, 0, 0, 44>"},
               {"<talkHeader, a, 1, 0, 0, 30>", 0, "<talkHeader, , 1, 0, 0, 30"},
               {"<wait, 3>", 0, "<wait, 0.2>"},
               {"<messageSpeed, 1>", 0, "<messageSpeed, 0.05>"},
               {"<charaVibrate, 0, 0, 3>", 2, "<charaVibrate, 0, 0, 1.0>"},
               {"<fadeIn, #123456, 3>", 1, "<fadeIn, #123456, 1.0>"},
               {"<fadeIn, #123456, 3>", 0, "<fadeIn, #000000, 3>"}};
  for (auto& [text, param, after] : cases)
    EXPECT_THAT(TextWith({.text = text}, param, "").str(), testing::StartsWith(after)) << text;
}

}  // namespace
}  // namespace velden
