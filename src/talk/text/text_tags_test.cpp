// The tags of text, flow, speakers and pages.
#include "engine/draw/text_tags.h"

#include <gmock/gmock.h>

#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/testing/talk_stage.h"
#include "talk/unused/talk_text.h"

namespace velden {
namespace {

class TalkTextTest : public TalkStage {
 protected:
  String TextAfter(const String& script) {
    Play(Header() + "<talkHeader>" + script);
    WaitForEnd();
    return Text();
  }
  static std::u32string Seen(const String& text) {
    std::u32string seen = ReadTags(text.view(), {}).chars;
    std::erase(seen, U'\u2060');
    return seen;
  }
};

TEST_F(TalkTextTest, TypesCharacterByCharacterWithItsColors) {
  Play(Header() + "<talkHeader>あ(color=赤色)いう(/color)え<touch>");
  std::vector<std::string> shown;
  WaitUntil([&] {
    if (shown.empty() || shown.back() != Text().view()) shown.push_back(Text().str());
    return WaitsForTouch();
  });
  EXPECT_THAT(shown, testing::ElementsAre("", "あ<color=#ff0000></color>", "あ<color=#ff0000>い</color>",
                                          "あ<color=#ff0000>いう</color>", "あ<color=#ff0000>いう</color>え"));
}

TEST_F(TalkTextTest, ATouchCompletesALineAndOnlyTheNextGoesOn) {
  Play(Header() + "<talkHeader><messageSpeed,5>ながい文<touch>");
  Touch();
  stage.Step(3);
  EXPECT_EQ(Text(), "ながい文");
  EXPECT_TRUE(WaitsForTouch());
}

TEST_F(TalkTextTest, ScriptsGiveTheirTexts) {
  VeldenManager::state->quests->talkData->SetTalkParameters({"七"});
  for (auto [script, text] : std::initializer_list<std::pair<const char*, const char*>>{
           {"<messageSpeed,0>あ<messageSpeed,-1>い", "あい"},
           {"<color,#00ff00>あ(color=赤色)い(/color)</color>う<color,みどり>え", "<color=#00ff00>あい</color>うえ"},
           {"[Param,0][Param,1][Param,][BreedUnit]", "七[Param,]セルディオン"},
           {"あ\n<wait>い\n", "あ\nい"},
           {"<label,x>X<goto,z></label><label,z>Z</label><goto,x>Y", "XZY"},
           {"<label,x>X</label><label,z>Z</label><randomGoto,x,0,z,3,x>Y", "Z"},
           {"<label,x>X</label><randomGoto,x,0>Y", "Y"}})
    EXPECT_EQ(TextAfter(script).view(), text) << script;
}

TEST_F(TalkTextTest, ThePlayersNameIsNeverMarkup) {
  VeldenManager::state->_playerName = "<b>(color=赤色)[BreedUnit]</b><color=red>";
  std::u32string name = U"<b>(color=赤色)[BreedUnit]</b><color=red>";
  Play(Header() + "<talkHeader,[高音][Player]>[Player]<touch><prologue,[Player]>");
  WaitForTouch();
  EXPECT_EQ(Seen(Text()), name);
  EXPECT_EQ(Seen(View().talkerNamePlate->text), name);
  Touch();
  EXPECT_EQ(Seen(View().pageTexts[0]->text), name);
  View().LogAndClearText();
  EXPECT_EQ(Seen(Variables().logList.back()->contentsText->text), name);
}

TEST_F(TalkTextTest, RandomJumpsFollowTheirWeights) {
  int seconds = 0;
  for (int round = 0; round < 200; ++round)
    seconds += TextAfter("<label,x>X</label><label,z>Z</label><randomGoto,x,1,z,3>") == "Z";
  EXPECT_NEAR(seconds, 150, 25);
}

TEST_F(TalkTextTest, AChoiceWaitsForItsAnswerOrASkip) {
  String choice =
      "<label,a>A</label><label,b>B<choice><answer,a>1</answer><answer,a>2</answer><answer,a>3</answer>"
      "<answer,a>4</answer></choice></label>"
      "<choice><answer,a>はい</answer><answer,b>いいえ</answer></choice>rest";
  Play(Header() + "<talkHeader>" + choice);
  stage.Wait(0.5);
  Touch();
  EXPECT_FALSE(stage.IsShown("selection2"));
  stage.Tap("いいえ");
  stage.Wait(1);
  EXPECT_FALSE(stage.IsShown("4"));
  stage.Tap("3");
  WaitForEnd();
  EXPECT_EQ(Text(), "BA");

  Play(Header() + choice);
  Skip();
  WaitForEnd();
  EXPECT_FALSE(stage.IsShown("はい"));
}

TEST_F(TalkTextTest, ASpeakersWindowIsOpenWhateverCameBefore) {
  for (const char* before :
       {"", "<talkHeader,,0,0,3>", "<talkHeader,x,0,0,1>a<wait,0.5>", "<talkHeader,x>a<talkHeaderOff>"})
    for (bool hurries : {false, true}) {
      Play(Header() + before + "<talkHeader,アオイ,0,2,0,50,4,赤色,#0000ff,000,1,603>ことば<touch>");
      WaitUntil([&] {
        if (hurries) View().OnClickedTouch();
        return WaitsForTouch();
      });
      View().ForgetTouch();
      stage.Wait(1);
      EXPECT_TRUE(stage.IsShown("ことば") && stage.IsShown("アオイ") && stage.IsShown("Style1")) << before << hurries;
      EXPECT_EQ(View().talkText->fontSize, 50);
      EXPECT_EQ(View().talkText->style->horizontal, HorizontalAlign::CENTER);
      EXPECT_EQ(View().talkerNamePlate->color.value, (Color{1, 0, 0, 1}));
      EXPECT_EQ(Variables().speakerPosition, TalkScriptVariables::SpeakerPosition::RIGHT);
      EXPECT_EQ(Variables().messageSoundId, 603);
      player->ReplaceRest("<talkHeaderOff>");
      WaitForEnd();
    }
}

TEST_F(TalkTextTest, ShowsEachWindowAndTheTitle) {
  Play(Header("", "<title,風読みのスズ>") +
       "<title>"
       "<talkHeader,アオイ,1,1,1,44,0,#FFFFFF,#CA5534>ミオさん、逆！　そっちは村！<touch>"
       "<talkHeader,スズ,1,1,2,44,0,#FFFFFF,#288876>"
       "（ぬれた草。雪どけの水。\n　焼きたてのパン……は、\n　アオイのかばんの中）<touch>"
       "<talkHeader,,0,0,3,44,4>竜は十年ぶりに、目を細めた。<touch>");
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("titleText"));
  EXPECT_EQ(stage.TextOf("titleText"), "風読みのスズ");
  for (const char* name : {"talk_window_jagged", "talk_window_cloud", "talk_window_info"}) {
    WaitForTouch();
    stage.Look(name);
    Touch();
  }
  WaitForEnd();
}

TEST_F(TalkTextTest, TheShakeVariantHasItsOwnWindowsAndArrow) {
  String script =
      Header() + "<talkHeader,アオイ,1,1,1,44,0,#FFFFFF,#CA5534>ゆれる窓。<touch><talkHeader,,0,0,3>語り。<touch>";
  Play({.file = "Talk/clb_001_01", .text = script});
  for (const char* window : {"StyleShake", "StyleShake2"}) {
    WaitForTouch();
    stage.Wait(0.5);
    EXPECT_TRUE(stage.IsShown(window) && stage.IsShown("arrowShakeAnim")) << window;
    EXPECT_FALSE(stage.IsShown("arrowAnim"));
    EXPECT_EQ(View().talkText->color.value, (Color{1, 1, 1, 1}));
    stage.Look(std::string("talk_window_") + window);
    Touch();
  }
  WaitForEnd();
}

TEST_F(TalkTextTest, ATalkTextShowsWhatIsTypedByATime) {
  auto* typist = stage.world.Create<TalkText>("Line");
  typist->text = String("あいう");
  typist->textSpeed = 0.1f;
  typist->startTime = 1.f;
  for (auto [time, shown] : {std::pair{1.f, ""}, {1.2f, "あい"}, {0.5f, "あい"}, {9.f, "あいう"}}) {
    typist->DrawText(time);
    EXPECT_EQ(typist->Get<TextElement>()->text->view(), shown) << time;
  }
}

TEST_F(TalkTextTest, APageShowsItsLinesAndWaitsForItsButtonInAutoModeToo) {
  VeldenManager::state->quests->talkData->IsAuto = true;
  Play(Header() + "<prologue,風の谷カゼノの夜。,,眠らぬ竜の影が空を渡った。,3><wait,0.5><epilogue,一,二,三>");
  stage.Wait(1.2);
  EXPECT_TRUE(stage.IsShown("風の谷カゼノの夜。"));
  EXPECT_FALSE(stage.IsShown("眠らぬ竜の影が空を渡った。"));
  stage.Wait(10);
  stage.Look("talk_prologue");
  stage.Tap("シナリオ開始");
  WaitUntil([this] { return !View().pageCanvas->IsActive(); });
  EXPECT_TRUE(View().fullScreenAnimator->IsIn("Wait"));
  EXPECT_TRUE(Variables().isAuto) << "the button is no touch";

  WaitUntil([this] { return stage.IsShown("一") && View().fullScreenAnimator->IsIn("Wait"); });
  stage.Step(2);
  Touch();
  stage.Wait(2);
  EXPECT_TRUE(stage.IsShown("三"));
  EXPECT_TRUE(ends.empty()) << "the touch that shows all lines does not press the button";
  stage.Tap("シナリオ終了");
  WaitForEnd();
  EXPECT_TRUE(View().fullScreenAnimator->IsIn("Stay"));
}

}  // namespace
}  // namespace velden
