#include <gmock/gmock.h>

#include <set>

#include "engine/assets/asset.h"
#include "talk/script/script_file.h"
#include "talk/script/tag_kinds.h"

namespace velden {
namespace {

using testing::ElementsAre;
using Texts = std::vector<std::string>;

Texts TextsOf(const std::vector<String>& texts) {
  Texts plain;
  for (const String& text : texts) plain.push_back(text.str());
  return plain;
}
Texts ItemsOf(const Ref<const ScriptBlock>& block) {
  Texts items;
  for (const ScriptItem& item : block->items) items.emplace_back(item.text);
  return items;
}
Texts FaultsOf(std::string_view script) {
  Texts faults;
  for (const ScriptFault& fault : CheckTalkScript(script))
    faults.push_back(Format("{0}: {1}", fault.line, fault.What()).str());
  return faults;
}

TEST(ScriptReader, TakesHeaderAndLabelsOutOfTheBody) {
  TalkScript script = ReadTalkScript(
      "<label, a b>one two</label>A<header>\n<resources><sprite, bg, 谷></resources><camera, 2></header>B<goto, a b>"
      "<label,c>old</label><label,c>new<touch></label><choice><answer,c>x</answer></choice> C");
  EXPECT_THAT(ItemsOf(script.body), ElementsAre("AB", "<goto, a b>", "<choice><answer,c>x</answer></choice>", " C"));
  EXPECT_THAT(ItemsOf(script.labels.at("ab")), ElementsAre("onetwo"));
  EXPECT_THAT(ItemsOf(script.labels.at("c")), ElementsAre("new", "<touch>"));
  ASSERT_EQ(script.resources.size(), 1u);
  EXPECT_EQ(script.resources[0].text, "<sprite,bg,谷>");
  ASSERT_EQ(script.settings.size(), 1u);
  EXPECT_EQ(script.settings[0].keyword, "camera");
  ASSERT_EQ(script.faults.size(), 1u);
  EXPECT_EQ(script.faults[0].problem, ScriptProblem::SECOND_LABEL);
}

TEST(ScriptReader, AnswersThatWouldNotBeShownAreFaults) {
  std::string label = "<label,a>A</label>\n", answer = "<answer,a>x</answer>";
  EXPECT_THAT(FaultsOf(label + "<choice><answer,a>x" + answer + "</choice>"),
              ElementsAre("2: an <answer> is not closed, or has no label"));
  EXPECT_THAT(FaultsOf(label + "<choice>" + answer + answer + answer + answer + "</choice>"),
              ElementsAre("2: <choice> shows only 3 answers"));
}

TEST(ScriptReader, SplitsArguments) {
  auto block =
      ReadScriptBlock("< touch><emblemIn, a b ,,c><choice><answer, l 1>は い</answer><answer, >no</answer></choice>");
  EXPECT_EQ(block->items[0].keyword, " touch");
  EXPECT_THAT(TextsOf(block->items[1].Arguments()), ElementsAre("ab", "", "c"));
  EXPECT_THAT(TextsOf(block->items[1].Arguments(/*keepsInnerSpaces=*/true)), ElementsAre("a b", "", "c"));
  EXPECT_THAT(TextsOf(block->items[2].Arguments()), ElementsAre("l1", "は い"));
}

TEST(ScriptReader, GoesOnAfterWhatIsNotClosed) {
  for (auto [text, items] : std::initializer_list<std::pair<const char*, Texts>>{{"a<wait,1", {"a", "<wait,1"}},
                                                                                 {"<label,x>a", {"a"}},
                                                                                 {"<header>a", {"a"}},
                                                                                 {"<choice>a<choice>b", {"a", "b"}}}) {
    TalkScript script = ReadTalkScript(text);
    EXPECT_EQ(ItemsOf(script.body), items) << text;
    EXPECT_FALSE(script.faults.empty()) << text;
  }
}

TEST(ScriptCheck, NamesEachFaultWithItsLine) {
  EXPECT_THAT(FaultsOf("<label,first>\n"
                       "<jump></label><header>\n"
                       "<resources><sprite,bg,谷><picture,x>\n"
                       "</resources></header>\n"
                       "<prologue,a,b,c,1,1,1,谷><size,30>大</size>\n"
                       "<label,second>\n"
                       "<goto,nowhere></label><randomGoto,first,1,third,2>\n"
                       "<epilogue,a,b,c,1,1,1,森>\n"
                       "<choice></choice><choice><answer,fourth>はい</answer></choice>\n"
                       "<wait,1 こんにちは<touch>\n"
                       "<touch"),
              ElementsAre("2: there is no tag <jump>", "3: there is no tag <picture>", "7: there is no label \"third\"",
                          "7: there is no label \"nowhere\"", "8: the header lacks <sprite,bg,森>",
                          "9: <choice> has no answers", "9: there is no label \"fourth\"", "10: \"<\" is not closed",
                          "11: \"<\" is not closed"));
}

TEST(ScriptCheck, TellsWhatWouldBeSeenOtherwiseThanItIsMeant) {
  struct Case {
    const char *script, *fault;
  };
  for (auto [script, fault] : {
           Case{"<bg, , 0>", "<bg> has nothing to show or to play"},
           Case{"<charaIn>", "<charaIn> has nothing to show or to play"},
           Case{"<title>", "the header lacks a <title,...>"},
           Case{"<wait, abc>", "\"abc\" is no number"},
           Case{"<wait, .5>", "\".5\" is no number"},
           Case{"<fadeIn, みどり, 1>", "\"みどり\" is no color"},
           Case{"<silhouetteIn, , 0><charaPose, 1, 2>", "nobody stands at \"右\""},
           Case{"<silhouetteIn, , 2><anyoneOut, 2, 1><characterEffectStart, 2, 0, 0>", "nobody stands at \"中\""},
           Case{"<label, a><charaFace, 0, 1></label><goto, a>", "nobody stands at \"左\""},
           Case{"<talkHeader, アオイ, 1, 2>ここよ。", "nobody stands at \"右\""},
           Case{"<header><camera, wide></header>", "there is no camera \"wide\""},
           Case{"<cameraType, 3>", "there is no camera \"3\""},
           Case{"<header><resources><chara, aoi></resources></header>", "\"aoi\" never enters"},
           Case{"[Player]、[Plyaer]", "\"[Plyaer]\" stands for nothing"},
       })
    EXPECT_THAT(FaultsOf(script), testing::Contains(Format("1: {0}", fault).str())) << script;
  constexpr std::string_view Entry = "<header><camera, 2><resources><chara,aoi></resources></header><charaIn, aoi, 2>";
  for (const char* script :
       {"<prologue, a, , , 1, 1, 1, >", "<wait, 1.5><fadeIn, 黒色, 1>", "<charaPriority, 1, 2><charaGray, 1, 1>",
        "<label, a><charaIn, aoi, 0></label><goto, a><charaPose, 0, 1>",
        "<label, a><charaPose, 0, 1></label><charaIn, aoi, 0><goto, a>", "<talkHeader, , 1, 1>だれの声？",
        "<talkHeader, 漁師, 1, 0>こっちだ。<talkHeader, アオイ, 1, 3>今行く。<cameraType, 0>"})
    EXPECT_THAT(FaultsOf(std::string(Entry) + script), testing::IsEmpty()) << script;
}

TEST(ScriptCheck, TellsWhatIsNeverRead) {
  const std::string labels =
      "<label,a>A</label><label,ask><choice><answer,a>x</answer></choice></label><label,x><goto,y></label>"
      "<label,y><goto,x></label>";
  for (auto [script, keyword] : std::initializer_list<std::pair<const char*, const char*>>{
           {"<choice><answer,a>x</answer></choice>\n\n<touch><touch>", "choice"},
           {"<goto,ask>\n\n<touch>", "goto"},
           {"<randomGoto,a,1>\n\n<touch>", "randomGoto"},
           {"<label,b><goto,ask>\n\nB</label>", "goto"}})
    EXPECT_THAT(FaultsOf(labels + script), ElementsAre(Format("3: what follows <{0}> is never read", keyword).str()));
  for (const char* script : {"<choice><answer,a>x</answer></choice>\n <label,b>B</label>\n", "<goto,a><touch>",
                             "<randomGoto,a,0><touch>", "<goto,x><touch>"})
    EXPECT_THAT(FaultsOf(labels + script), testing::IsEmpty()) << script;
  EXPECT_THAT(FaultsOf("<label,a>1</label>\n<label, a>2</label>"), ElementsAre("2: a second label \"a\""));
  EXPECT_THAT(FaultsOf("a\n<label,a>1\n\n<label,b>2</label>"), ElementsAre("2: <label> is not closed"));
}

TEST(ScriptFile, IsCheckedAndPackedForPublishing) {
  std::string text = std::string(500, 'a') + "\n<tuoch>";
  AssetSource asset{"scene", "talk", "Talk/scene.talk", text};
  Texts problems;
  PackTalkScript(asset, problems);
  EXPECT_THAT(problems, ElementsAre("Talk/scene.talk:2: there is no tag <tuoch>"));
  EXPECT_LT(asset.bytes.size(), text.size());
  Ref<MasterTalkScriptRecord> record;
  ReadAsset(asset, record);
  EXPECT_EQ(record->TalkScript.view(), text);
}

TEST(TagKinds, EachHasItsOwnKeywordAndAFormThatFitsItsFields) {
  std::set<std::string_view> keywords;
  for (const TagKind* kind : AllTagKinds()) {
    EXPECT_TRUE(keywords.insert(kind->Keyword()).second) << kind->form;
    auto block = ReadScriptBlock(kind->form);
    ASSERT_THAT(ItemsOf(block), ElementsAre(kind->form));
    for (std::size_t i = 0; i < block->items[0].Arguments().size(); ++i) EXPECT_TRUE(kind->ArgumentAt(i)) << kind->form;
  }
}

struct SampleArgs {
  std::int32_t Count = 7;
  Color Tint{1, 1, 1, 1};
  WaitFlag Waits{true};
  StrictFlag Strict;
  TalkPosition Position{};
  std::optional<float> Speed;
};

TEST(TagArguments, AMissingOneKeepsItsDefaultAndAnEmptyOneDoesNot) {
  auto read = [](std::vector<String> texts) { return ReadTagArguments<SampleArgs>(texts); };
  SampleArgs missing = read({}), empty = read({"", "", "", "", "", ""}),
             given = read({"x3", "赤色", "0", "1", "9", "1.5", "more"});
  EXPECT_TRUE(missing.Count == 7 && missing.Tint.g == 1 && missing.Waits && !missing.Speed);
  EXPECT_TRUE(empty.Count == 0 && empty.Tint.r == 0 && empty.Waits && !empty.Strict && empty.Speed == 0.f);
  EXPECT_TRUE(given.Count == 3 && given.Tint.r == 1 && given.Tint.g == 0 && !given.Waits && given.Strict);
  EXPECT_TRUE(given.Position == TalkPosition(9) && given.Speed == 1.5f);
}

TEST(TalkScriptUtility, ReadsNumbersAndColorsLeniently) {
  using Read = TalkScriptUtility;
  for (auto [text, number] : std::initializer_list<std::pair<const char*, std::int32_t>>{
           {"-12px", -12}, {"x3y4", 3}, {"1.9", 1}, {"", 0}, {"99999999999", INT32_MAX}, {"-99999999999", INT32_MIN}})
    EXPECT_EQ(Read::FirstInt(text), number) << text;
  EXPECT_EQ(Read::FirstUint("-7"), 7u);
  EXPECT_EQ(Read::FirstFloat("+2.50"), 2.5f);
  EXPECT_EQ(Read::FirstFloat(".5"), 5);
  constexpr Color Black{0, 0, 0, 1};
  EXPECT_EQ(Read::ReadColor("x#12#FF800040"), (Color{1, 128 / 255.f, 0, 1}));
  EXPECT_EQ(Read::ReadColor("#FF800"), Black);
  EXPECT_EQ(Read::ReadRgba("#FF000080"), (Color{1, 0, 0, 128 / 255.f}));
  EXPECT_EQ(Read::ReadRgba("赤色"), Black);
}

TEST(TalkScriptUtility, MatchesAndSplitsTagText) {
  EXPECT_TRUE(TalkScriptUtility::MatchesTag("<se, 3>", {"se", "*"}));
  EXPECT_TRUE(TalkScriptUtility::MatchesTag("<se>", {"se", "*"}));
  EXPECT_FALSE(TalkScriptUtility::MatchesTag("<se, 3>", {"se", "4"}));
  EXPECT_THAT(TextsOf(TalkScriptUtility::SplitTags("a<b>c<d")), ElementsAre("a", "<b>", "c", "<d"));
  EXPECT_EQ(TalkScriptUtility::HeaderOf("a<header>b</header>c"), "<header>b</header>");
  EXPECT_EQ(TalkScriptUtility::HeaderOf("</header><header>"), "");
}

TEST(TalkScriptUtility, BuildsThePathsOfSounds) {
  EXPECT_EQ(TalkScriptUtility::RiderVoicePath("001_001"), "Sound/se/demo/voice/pl/pl001/snd_plvo001_demo_srqr");
  EXPECT_EQ(TalkScriptUtility::RiderVoicePath("001_002"), "Sound/se/demo/voice/pl/pl001_002/snd_plvo001_002_demo_srqr");
  EXPECT_EQ(TalkPlayerSounds::TableOf(TalkPlayerSounds::NameFor("clb_001_01")),
            "Sound_clb/clb001/se/demo/se/demo_call/snd_se_demo_call_clb001_srqr");
  EXPECT_EQ(TalkPlayerSounds::NameFor("100101"), "spse");
  ChapterSounds chapter("Talk/mainstory_010_001_01");
  EXPECT_EQ(chapter.TablePath(ChapterSounds::DataType::SE),
            "Sound/se/demo/Episode/mainstory/Ep_010_001/se/snd_mainstory_10_001_demo_srqr");
  EXPECT_EQ(chapter.MusicTablePath(), "Sound/bgm/demo_sp/Ep_010_001/snd_mainstory_10_001_demo_sp_stqr");
  EXPECT_EQ(ChapterSounds("Talk/eventstory_005_002_03").SoundName(), "snd_eventstory_005_002");
  EXPECT_EQ(ChapterSounds("Talk/abc_1").SoundName(), "snd_abc_");
}

TEST(ScenarioText, BecomesTags) {
  auto header = [](const char* name, int window) {
    return Format("<talkHeader,{0},1,0,{1},44,0,#FFFFFF,#88735d,000,1,0>", name, window);
  };
  for (auto [text, script] : std::initializer_list<std::pair<const char*, String>>{
           {"【ナレーション】\r\n遠い昔の話。\r\n\r\n【旅人】笑顔\nこんにちは、元気？\n",
            header("", 3) + "遠い昔の話。<touch>" + header("旅人", 0) + "こんにちは、<wait,0.2>元気？<touch>"},
           {"\n\n【名札ナシ】\nあ\n// メモ\n/\n\n\nえっ！？そう",
            header("　", 0) + "あ\n/<touch>" + header("　", 0) + "えっ！？<wait,0.2>そう\n"},
           {"【アオイ・ミオ】\nhi!\n\nまた。", "【アオイ・ミオ】\nhi!<touch>また。\n<wait,0.2>"}})
    EXPECT_EQ(TalkScriptUtility::ScriptOfPlainText(text).view(), script.view());
}

}  // namespace
}  // namespace velden
