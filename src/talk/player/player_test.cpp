// The talk player: its runs and its controls.
#include <gmock/gmock.h>

#include "engine/audio/audio_source.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "sound/players/stream_player.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

using testing::ElementsAre;

Task Note(TaskOf<TalkEnd> script, Ref<TalkEnd> end) { *end = co_await script; }
Task PlayBoth(Ptr<TalkScriptManager> player, String first, String second) {
  co_await player->Play({.text = first}).IgnoringResult();
  Tell("お知らせ", "");
  co_await player->Play({.text = second}).IgnoringResult();
}

class TalkPlayerTest : public TalkStage {
 protected:
  std::vector<std::string> Backlog() const {
    std::vector<std::string> lines;
    for (auto& entry : Variables().logList)
      lines.push_back(Format("{0}:{1}", entry->authorName->text.value, entry->contentsText->text.value).str());
    return lines;
  }
  void WaitForControls() { stage.Wait(0.4); }
};

TEST_F(TalkPlayerTest, AScriptMayWaitForItsStartAndARunningOneIsNotReplaced) {
  StartWithoutWaiting({.text = Header() + "一<touch>", .waitsForStart = true});
  WaitUntil([this] { return player->State() == TalkScriptState::READY; });
  player->SetCameraDepth(5);
  stage.Step(5);
  EXPECT_FALSE(View().isShown);
  EXPECT_FLOAT_EQ(View().backgroundCamera->depth, 4.9f);

  player->StartOnceLoaded();
  WaitForTouch();
  auto other = New<TalkEnd>();
  player->StartTask(Note(player->Play({.text = "二"}), other));
  EXPECT_TRUE(other->hasFailed);
  Touch();
  WaitForEnd();
  stage.Step(5);
  EXPECT_EQ(Text(), "一");
  EXPECT_THAT(ends, ElementsAre(TalkEnd{}));
}

TEST_F(TalkPlayerTest, WhoHasHeardAScriptToItsEndMayPlayTheNext) {
  player->StartTask(PlayBoth(player, Header() + "一", Header() + "二<touch>"));
  WaitForTouch();
  EXPECT_EQ(Text(), "一二");
  EXPECT_TRUE(Variables().scriptPlayerSounds);
  EXPECT_TRUE(Popup::IsAnyOpen());
}

TEST_F(TalkPlayerTest, AScriptEndsWithWhoWaitsForIt) {
  for (bool isRunning : {false, true}) {
    StartWithoutWaiting({.text = Header() + "<forceAutoPlay>一<wait,60>", .showsTips = true});
    if (isRunning) WaitUntil([this] { return player->State() == TalkScriptState::RUNNING; });
    run.Stop();
    EXPECT_EQ(player->State(), TalkScriptState::STOP);
    EXPECT_FALSE(LoadingIndicators::IsTipsLoadingShown());
  }
  Play(Header() + "二<touch>");
  WaitForTouch();
  EXPECT_FALSE(Variables().isAuto);
  stage.PressBack();
  EXPECT_EQ(player->State(), TalkScriptState::PAUSE);
  run.Stop();
  EXPECT_EQ(player->State(), TalkScriptState::STOP);
  stage.Wait(0.5);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(TalkPlayerTest, WhoWaitsForAScriptEndsWithThePlayer) {
  for (bool isRunning : {false, true}) {
    player = TalkScriptManager::Instance();
    auto* caller = stage.world.Create<Component>("Caller");
    StartedTask wait = caller->StartTask(
        player->Play({.text = Header() + "<forceAutoPlay>一<wait,60>", .showsTips = true}).IgnoringResult());
    if (isRunning) WaitUntil([this] { return player->State() == TalkScriptState::RUNNING; });
    player->DestroyScriptPlayer();
    stage.Step(2);
    EXPECT_TRUE(wait.IsOver());
    EXPECT_FALSE(LoadingIndicators::IsTipsLoadingShown());
  }
}

TEST_F(TalkPlayerTest, AFileThatCannotBeReadEndsAsAFailure) {
  for (const char* path : {"", "Talk/story/100/nothing", "UI/Talk/Prefab/TalkLogEntry"}) {
    PlayFile(path);
    EXPECT_THAT(ends, ElementsAre(TalkEnd{.hasFailed = true})) << path;
  }
  Play("");  // their failure must not affect the next script
  WaitForEnd();
  EXPECT_THAT(ends, ElementsAre(TalkEnd{}));
}

TEST_F(TalkPlayerTest, AViewThatCannotBeLoadedEndsAsAFailure) {
  player->DestroyScriptPlayer();
  AssetBundleManager::readsContent = false;  // and nothing was downloaded
  player = TalkScriptManager::Instance();
  Play("一");
  EXPECT_THAT(ends, ElementsAre(TalkEnd{.hasFailed = true}));
  EXPECT_FALSE(player->View);
}

TEST_F(TalkPlayerTest, ATagThatThrowsIsDropped) {
  struct BrokenTag : BaseTalkTag {
    void UpdateHolding() override { throw std::runtime_error("broken tag"); }
  };
  Play(Header() + "<touch>つづき");
  Variables().currentTag = std::make_shared<BrokenTag>();
  WaitForEnd();
  EXPECT_EQ(Text(), "つづき");
  stage.ExpectLog(LogKind::EXCEPTION, "broken tag");
}

TEST_F(TalkPlayerTest, AutoModeReadsOnUntilATouchAndIsCarriedToTheNextScript) {
  Play(Header() + "一<touch>二<touch>三<touch>");
  WaitForTouch();
  WaitForControls();
  stage.Tap("オート");
  stage.Wait(1);
  EXPECT_EQ(Text(), "一二");
  EXPECT_EQ(stage.TextOf("autoButton"), "オートOFF");

  Touch();
  stage.Wait(3);
  EXPECT_TRUE(WaitsForTouch());
  EXPECT_EQ(Text(), "一二");

  stage.Tap("オート");
  WaitForEnd();
  Play(Header() + "四<touch>");
  EXPECT_TRUE(Variables().isAuto);
  Touch();
  WaitForTouch();
  Touch();
  WaitForEnd();
  EXPECT_THAT(ends, ElementsAre(TalkEnd{.wasAuto = true})) << "also where it was switched off again";
}

TEST_F(TalkPlayerTest, ForcedAutoTakesNoTouchAndEndsWithItsScript) {
  Play(Header() + "<talkHeader><forceAutoPlay>一<touch><forceAutoPlay>二<touch>");
  stage.Wait(0.5);
  Touch();
  EXPECT_TRUE(stage.IsShown("強制オート"));
  EXPECT_FALSE(stage.IsShown("autoButton"));
  WaitForEnd();
  Play(Header() + "<touch>");
  WaitForControls();
  EXPECT_TRUE(WaitsForTouch());
  EXPECT_TRUE(stage.IsShown("オート"));
}

TEST_F(TalkPlayerTest, TheBacklogPausesTheScriptAndListsItsLines) {
  String script =
      Header() + "<talkHeader,アオイ>(color=赤色)赤い(/color)花<touch>\n<talkHeaderOff><talkHeader>\n<talkHeader,ミオ>";
  Play(script + "ゆっくり話します<touch>");
  WaitForTouch();
  Touch();
  WaitUntil([this] { return Text().StartsWith("ゆ"); });
  stage.Tap("ログ");
  String typed = Text();
  stage.Wait(2);
  EXPECT_EQ(Text(), typed);
  EXPECT_THAT(Backlog(), ElementsAre("アオイ:赤い花"));
  EXPECT_TRUE(stage.IsShown("赤い花"));

  stage.PressBack();
  WaitForTouch();
  EXPECT_FALSE(Popup::IsAnyOpen()) << "that back key only closed the backlog";
  EXPECT_FALSE(stage.IsShown("赤い花"));
  player->ForgetAll();
  EXPECT_TRUE(Backlog().empty());
}

TEST_F(TalkPlayerTest, AMenuWakesNobodyWhoSleeps) {
  Play(Header("<monster,homura(タヴリン)>") + "<monsterIn,homura(タヴリン)><monsterFace,0,2><touch>");
  WaitForControls();
  stage.Tap("ログ");
  stage.PressBack();
  stage.Wait(1);
  EXPECT_TRUE(View().characterPosLeft->Child(0)->Find("lidon")->activeSelf());
}

TEST_F(TalkPlayerTest, MenusPauseTheMusicOnlyWhenAskedAndEveryWayOutResumesIt) {
  Play({.text = Header("<sound,bgm,bgm>") + "<touch>のこり", .keepsStreams = true});
  Variables().musicPlayer->PlayMusic(20);
  auto isMusicOn = [this] {
    return std::ranges::any_of(stage.world.FindAll<AudioSource>(),
                               [](auto* source) { return source->loop && source->IsPlaying(); });
  };
  WaitUntil(isMusicOn);
  auto ask = [&] {
    stage.Wait(0.5);
    stage.Tap("skipButton");
    stage.Wait(0.5);
  };
  ask();
  EXPECT_TRUE(isMusicOn());
  stage.Tap("キャンセル");

  player->PauseSoundsInMenu();
  ask();
  EXPECT_FALSE(isMusicOn());
  for (auto& voice : Audio::GetAudioManager()->SeVoices())
    EXPECT_FALSE(voice.isInUse && voice.state == AUDIO_SE_STATE::PAUSE) << "the menu's own sounds are heard in it";
  stage.Tap("キャンセル");
  stage.Step(2);
  EXPECT_TRUE(isMusicOn());
  EXPECT_FALSE(Variables().isSkipped);

  ask();
  stage.Tap("_button1");
  WaitForEnd();
  EXPECT_TRUE(isMusicOn());
  EXPECT_THAT(ends, ElementsAre(TalkEnd{.wasSkipped = true}));
  EXPECT_EQ(Text(), "");
}

TEST_F(TalkPlayerTest, ASkipLeavesAPageAndTheSceneCovered) {
  Play(Header() + "<prologue,一><fadeIn>のこり");
  stage.Wait(5);
  Skip();
  WaitUntil([this] { return !View().pageCanvas->IsActive(); });
  WaitUntil([this] {
    EXPECT_TRUE(View().fullScreenAnimator->IsIn("Stay"));
    return !ends.empty();
  });
}

TEST_F(TalkPlayerTest, AForcedQuitPlaysItsLastTag) {
  Play(Header() + "<label,end>おわり</label>一<touch>二<touch>");
  WaitForTouch();
  player->ReplaceRest("<goto, end>");
  WaitForEnd();
  EXPECT_EQ(Text(), "一おわり");
}

TEST_F(TalkPlayerTest, TheScenesLightsAreOffWhileItShows) {
  auto* sun = stage.world.Create<Light>("Sun");
  Play(Header() + "<touch>");
  EXPECT_FALSE(sun->enabled());
  EXPECT_TRUE(View().sceneLight->IsActive());
  player->DestroyScriptPlayer();
  EXPECT_TRUE(sun->enabled());
  EXPECT_FALSE(TalkScriptManager::Exists());
}

TEST_F(TalkPlayerTest, AStoryOnAutoWaitsWhileTheAppIsAway) {
  Play(Header() + "一<touch>二<touch>三<touch>四<touch>");
  WaitForTouch();
  WaitForControls();
  stage.Tap("オート");
  stage.Pause();
  String left = Text();
  stage.Wait(30);
  EXPECT_EQ(Text(), left);
  stage.Resume();
  WaitForEnd();
}

}  // namespace
}  // namespace velden
