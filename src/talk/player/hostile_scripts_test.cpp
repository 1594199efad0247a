// Whatever a script contains, it plays to its end or can be skipped.
#include "frame/popups/popup.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

class HostileScripts : public TalkStage {
 protected:
  static String Circle(const String& tags) { return "<label,a>" + tags + "<goto,a></label><goto,a>"; }
};

TEST_F(HostileScripts, BrokenScriptsPlayToTheirEnd) {
  for (const char* script : {"<nothing,1>a", "a<wait,1", "<choice>a", "<label,x>a", "<goto,nowhere><randomGoto,x,1>a",
                             "<choice></choice>a", "<choice><answer,>x</answer></choice>a", "(color=)a(color=赤",
                             "<talkHeader,x,1,99,99,-99999999999,-5>a<talkHeader>b<talkHeaderOff>",
                             "<charaVoice,x,1><talkHeader>a", "<label,a><goto,a>.</label><messageSpeed,0><goto,a>"}) {
    Play(Header("<chara,nobody><monster,none(敵)><sprite,bg,none><sprite><bgEffect,none><sound,trust_voice,none>") +
         script);
    WaitForEnd(60);
    EXPECT_TRUE(WasPlayed()) << script;
  }
  stage.ExpectLog(LogKind::WARNING, "解析不能タグ : nothing");
}

TEST_F(HostileScripts, JumpsInACircleCanBeSkippedAlsoUnderTheCover) {
  for (const String& header : {Header(), String("")}) {
    Play(header + "<label,a><goto,b></label><label,b><randomGoto,a,1></label><goto,a>");
    stage.Step(30);
    EXPECT_TRUE(ends.empty());
    Skip();
    WaitForEnd();
    stage.Wait(0.5);
    EXPECT_FALSE(Popup::IsAnyOpen());
  }
}

TEST_F(HostileScripts, FadesWithoutAnEndCanBeSkipped) {
  for (const String& fades : {String("<fadeIn,#000000,0.000001>"), Circle("<fadeOut,#000000,1,1,0>"),
                              Circle("<fadeOut,#000000,0.2><fadeIn,#000000,0.2>")}) {
    SCOPED_TRACE(fades.view());
    Play(Header() + fades);
    stage.Step(5, 0.1);
    stage.PressBack();
    EXPECT_FALSE(Popup::IsAnyOpen()) << "a fade of the usual length is waited for";
    stage.Step(60, 0.1);
    Skip();
    WaitForEnd(2);
    stage.Wait(0.5);
  }
}

TEST_F(HostileScripts, AHeaderReachesNothingOutsideTheContent) {
  // This path leaves the content and comes back to a file that exists.
  String roundabout = "../../../content/UI/Talk/Prefab/TalkLogEntry";
  Play(Header("<bgEffect," + roundabout +
              "><effect,/etc/passwd>"
              "<effect,Talk/debug/tag_sampler><effect,><sprite,silhouette,Prefab/TalkStage><sprite,crystal,/..>"
              "<sound,spse,../clb><sound,monster_sound,..><sound,chapterLimitedFade,.._.._..><chara,\xff\xfe>") +
       "\xe3\x81<talkHeader,\xff>\xf0(color=\x80");
  EXPECT_FALSE(Variables().backgroundEffects.FindById(roundabout));
  WaitForEnd();
  EXPECT_TRUE(WasPlayed());
}

TEST_F(HostileScripts, EveryTagTakesAnyArguments) {
  // What one script has loaded stays for the next ones.
  Play(Header("<chara,aoi><monster,iwao(タヴリン)><sprite,[BreedBG]><sprite,2d,map><bgEffect,ef_rain>") + "<touch>");
  player->ReplaceRest("");
  WaitForEnd();
  String sounds = "<sound,bgm,bgm><sound,se,se><sound,env,env>";
  for (const TagKind* kind : AllTagKinds()) {
    if (kind->Keyword() == "prologue" || kind->Keyword() == "epilogue") continue;  // these wait for their button
    // First all arguments are wild, then all but the first, which names something.
    String tags = "";
    for (const char* first : {"", ",0", ",aoi,0", ",iwao(タヴリン),1", ",[BreedBG],1", ",map", ",ef_rain"})
      for (const char* wild : {",", ",-99999999999", ",99999999999999999999999999999999999999999", ",0.000001"}) {
        tags += Format("<{0}{1}", kind->Keyword(), first);
        for (int i = 0; i < 14; ++i) tags += wild;
        tags += ">";
      }
    SCOPED_TRACE(kind->form);
    Play(Header(sounds) + "<charaIn,aoi,0,0,1,0><monsterIn,iwao(タヴリン),1,0,1,0>" + Circle(tags));
    for (int frame = 0; frame < 30; ++frame) {
      if (frame % 2) View().OnClickedTouch();
      stage.Step(1, 0.1);
    }
    player->SkipRest();
    stage.Step(15, 0.1);
    ASSERT_TRUE(WasPlayed());
  }
}

}  // namespace
}  // namespace velden
