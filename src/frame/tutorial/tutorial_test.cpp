// The overlay, first views and announcements, on a stage without servers.
#include "master/system/tutorial.h"

#include <gmock/gmock.h>

#include "basics/define.h"
#include "engine/app/finder.h"
#include "engine/assets/shipped.h"
#include "engine/audio/audio_source.h"
#include "engine/testing/fake_server.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/testing/game_stage.h"
#include "frame/tutorial/content_release_popups.h"
#include "frame/tutorial/help_pages.h"
#include "frame/tutorial/tutorial_guide.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "net/connection.h"
#include "sound/audio_access.h"
#include "sound/data/audio_tables.h"
#include "sound/engine/audio_manager.h"
#include "state/content_release.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class TutorialTest : public testing::Test {
 protected:
  TutorialTest() {
    std::filesystem::create_directory(LocalSaveManager::SavePath().str());
    VeldenManager::state->tutorialStep = 1300;
    Templates::Create("UI/Kit/Backdrop", stage.canvas);
    for (const char* name : {"Target", "Other"}) {
      auto* button = Templates::Create<Button>("UI/Kit/Button", stage.canvas);
      button->gameObject().name = button->label->text = name;
      button->transform().anchoredPosition = {0, name == String("Target") ? -100.0f : -600.0f};
      button->onClick.Add([this, name] { presses.push_back(name); });
    }
    FillTable<MasterTutorialIntroductionForcedOperation>("TutorialStep | ForcedOperationProgress\n1300 | home");
    FillTable<MasterTutorialForcedOperationProgress>("Id | Progress | Explanation\nhome | 1 | hello");
    FillTable<MasterTutorialExplanation>(
        "Id | Number | Sentence | TargetObjectName | ArrowPosition | MarkUpPosition | TapType\n"
        "hello | 1 | ようこそ、風の谷へ！ | | 0 | 2 | 1\n"
        "hello | 2 | これが旅の入り口です。 | Target | 1 | 1 | 1\n"
        "hello | 3 | さっそく押してみましょう。 | Target | 2 | 1 | 2");
  }
  void LoadOverlay() {
    StartedTask load = tutorial->StartTask(TutorialOverlay::Load());
    stage.WaitUntil([&] { return load.IsOver(); });
  }
  void TouchWhere(const char* element) {
    stage.WaitUntil([] { return !TouchCover::IsUp(); });
    stage.Step();
    stage.PressAt(stage.MiddleOf(element));
    stage.Release();
    stage.Wait(0.6);
  }

  GameStage stage;
  Ptr<TutorialManager> tutorial = TutorialManager::Instance();
  std::vector<std::string> presses;
};

TEST_F(TutorialTest, AGroupLeadsToItsTarget) {
  LoadOverlay();
  StartedTask guide = tutorial->StartGuide(1);
  stage.WaitUntil([&] { return stage.IsShown("ようこそ、風の谷へ！"); });
  TouchWhere("Other");
  stage.TakeSounds();
  TouchWhere("Target");                                               // anywhere will do, and the target is not pressed
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 8"));  // frame and comment stay
  EXPECT_EQ(stage.TextOf("_tutorialText"), "さっそく押してみましょう。");
  stage.Look("tutorial_overlay");
  TouchWhere("Other");
  EXPECT_FALSE(guide.IsOver());
  TouchWhere("Target");
  EXPECT_THAT(presses, ElementsAre("Target"));
  EXPECT_TRUE(guide.IsOver());
  EXPECT_FALSE(TouchCover::IsUp());
}

TEST_F(TutorialTest, ADoubleTapDoesNotPassAnExplanationUnread) {
  LoadOverlay();
  FillTable<MasterTutorialExplanation>(
      "Id | Number | Sentence | TargetObjectName | MarkUpPosition | TapType\n"
      "hello | 1 | 道案内は、これでおしまい。 | | 2 | 1\n"
      "hello | 2 | ここからは、きみの旅だよ。 | | 2 | 1");
  StartedTask guide = tutorial->StartGuide(1);
  stage.WaitUntil([&] { return stage.IsShown("道案内は、これでおしまい。"); });
  stage.WaitUntil([] { return !TouchCover::IsUp(); });
  for (int tap = 0; tap < 2; ++tap) {
    stage.Wait(0.1);
    stage.PressAt(stage.MiddleOf("Other"));
    stage.Release();
  }
  stage.Wait(0.6);
  EXPECT_FALSE(guide.IsOver());
  EXPECT_EQ(stage.TextOf("_tutorialText"), "ここからは、きみの旅だよ。");
  TouchWhere("Other");
  EXPECT_TRUE(guide.IsOver());
}

TEST_F(TutorialTest, AGuideFallsSilentWhereThePlayerGoesOn) {
  LoadOverlay();
  auto voices =
      Shipped::Load<AudioRequestTableAsset>("Sound/se/demo/voice/pl/pl001_tutorial/snd_plvo001_tutorial_srqr");
  auto recorded = std::ranges::find_if(
      voices->rows, [](auto& row) { return !row->note.IsNullOrEmpty() && !row->note.Contains("\n"); });
  ASSERT_NE(recorded, voices->rows.end());
  FillTable<MasterTutorialExplanation>(Format("Id | Number | Sentence | TargetObjectName | MarkUpPosition | TapType\n"
                                              "hello | 1 | {0} | | 2 | 1\nhello | 2 | まだ録音していない。 | | 2 | 1\n",
                                              (*recorded)->note)
                                           .view());
  tutorial->StartGuide(1);
  stage.WaitUntil([&] { return stage.IsShown((*recorded)->note); });
  auto isSpeaking = [] {
    return std::ranges::any_of(Audio::GetAudioManager()->SeVoices(), [](auto& voice) {
      return voice.isInUse && voice.audioSource->clip && voice.audioSource->clip->isPart;
    });
  };
  stage.WaitUntil([] { return !TouchCover::IsUp(); });
  stage.Step();
  EXPECT_TRUE(isSpeaking());
  stage.PressAt(stage.MiddleOf("Other"));
  stage.Release();
  stage.Wait(0.2);
  EXPECT_FALSE(isSpeaking());
}

Task CountEnd(StartedTask guide, Ref<int> ends) {
  co_await guide;
  ++*ends;
}

TEST_F(TutorialTest, ABattleIsQuieterWhileItIsExplained) {
  FillTable<MasterTutorialExplanation>(
      "Id | Number | Sentence | TargetObjectName | MarkUpPosition | TapType\nhello | 1 | ようこそ、風の谷へ！ | | 2 | "
      "1");
  stage.world.LoadScene("Battle");
  stage.Step();
  LoadOverlay();
  auto mixer = Audio::GetAudioMixerManager();
  const AudioMixerSnapshot* usual = mixer->CurrentSnapshot();
  auto ends = New<int>(0);
  for (bool isTouched : {true, false}) {
    tutorial->StartTask(CountEnd(tutorial->StartGuide(1), ends));
    stage.WaitUntil([&] { return stage.IsShown("ようこそ、風の谷へ！"); });
    EXPECT_NE(mixer->CurrentSnapshot(), usual);
    if (isTouched)
      TouchWhere("_tutorialText");
    else
      stage.world.FindOne<TutorialGuide>()->Reset();  // the step has been reported meanwhile
    EXPECT_EQ(mixer->CurrentSnapshot(), usual) << isTouched;
  }
  stage.Wait(1);
  EXPECT_EQ(*ends, 1) << "nobody goes on from a guide that was reset";
}

TEST_F(TutorialTest, TheBackgroundStandsInForTheTarget) {
  tutorial->StartTask(TutorialOverlay::Load());  // the guide waits for it
  StartedTask guide = tutorial->StartGuide(1, {[this] { presses.push_back("Background"); }}, /*closesAtOnce=*/true);
  stage.WaitUntil([&] { return stage.IsShown("ようこそ、風の谷へ！"); });
  for (int explanation = 0; explanation < 3; ++explanation) TouchWhere("Other");
  EXPECT_THAT(presses, ElementsAre("Background"));
  EXPECT_TRUE(guide.IsOver());
  EXPECT_FALSE(stage.world.FindOne<TutorialGuide>()) << "it is switched off";
}

TEST_F(TutorialTest, TheHoleFollowsItsTargetInTheSizeOfItsRow) {
  FillTable<MasterTutorialExplanation>(
      "Id | Number | Sentence | TargetObjectName | MarkUpPosition | TapType | AdditionalFlag | PositionX | PositionY | "
      "SizeVertical | SizeWidth\n"
      "hello | 1 | これが旅の入り口です。 | Target | 3 | 1 | 0 | 7 | 7 | 7 | 7\n"
      "hello | 2 | こちらも見てください。 | Target | 3 | 1 | 1 | 10 | 20 | 300 | 400");
  LoadOverlay();
  tutorial->StartGuide(1);
  stage.WaitUntil([&] { return stage.IsShown("これが旅の入り口です。"); });
  stage.Wait(1);
  const Transform& hole = stage.Find("_unMaskObject").transform;
  Transform& target = stage.Find("Target").transform;
  EXPECT_EQ(stage.Find("_tutorialCommentBlockAnimator").transform.anchoredPosition, (Vector2{0, -450}));
  Vector2 before = hole.anchoredPosition, size = hole.sizeDelta;
  EXPECT_GE(size.x, target.LocalRect().width);
  target.anchoredPosition.x += 100;
  stage.Step(2);
  EXPECT_NEAR(hole.anchoredPosition.x, before.x + 100, 1);
  EXPECT_EQ(hole.sizeDelta, size);
  TouchWhere("Other");
  EXPECT_NEAR(hole.anchoredPosition.x, before.x + 110, 1);
  EXPECT_NEAR(hole.anchoredPosition.y, before.y + 20, 1);
  EXPECT_EQ(hole.sizeDelta, (Vector2{400, 300}));
}

TEST_F(TutorialTest, ATargetIsWaitedForButNotForEver) {
  LoadOverlay();
  GameObject& target = stage.Find("Target");
  for (bool comes : {true, false}) {
    target.SetActive(false);
    StartedTask guide = tutorial->StartGuide(1);
    TouchWhere("Other");
    stage.Wait(1);
    EXPECT_TRUE(TouchCover::IsUp());
    target.SetActive(comes);
    TouchWhere("Other");
    TouchWhere(comes ? "Target" : "Other");
    EXPECT_TRUE(guide.IsOver()) << comes;
  }
  EXPECT_THAT(presses, ElementsAre("Target"));
}

TEST_F(TutorialTest, TheFooterReportsTheStepThatWaitsForIt) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  server.On("tutorial/step", {.body = "\x91\xcd\x2a\x30"});  // 10800, which is played in "Party"
  VeldenManager::state->tutorialStep = 10700;
  FooterMenu::Instance()->Show();
  stage.Wait(0.5);
  stage.Tap("_shopButton");
  stage.WaitUntil([&] { return stage.Scene() != "Home"; });
  EXPECT_EQ(stage.Scene(), "Party");
}

TEST_F(TutorialTest, WithNothingToShowItIsOverAtOnce) {
  EXPECT_TRUE(tutorial->StartGuide(1).IsOver());  // no overlay
  EXPECT_TRUE(tutorial->StartOperationGuide(1, 1).IsOver());
  EXPECT_FALSE(TouchCover::IsUp());

  LoadOverlay();
  for (std::uint32_t step : {1300, 450}) {  // past its groups; without a row
    VeldenManager::state->tutorialStep = step;
    StartedTask guide = tutorial->StartGuide(2);
    stage.WaitUntil([&] { return guide.IsOver(); });
    stage.Wait(1);
    EXPECT_FALSE(TouchCover::IsUp());
  }
}

TEST_F(TutorialTest, TheOverlayMayComeAfterTheGuideWasAskedFor) {
  FillTable<MasterTutorialForcedOperation>("Id | ForcedOperationProgress\n1 | home");
  FillTable<MasterTutorialForcedOperationProgress>("Id | Progress | Explanation\nhome | 1 | hello\nhome | 2 | again");
  FillTable<MasterTutorialExplanation>(
      "Id | Number | Sentence | TargetObjectName | ArrowPosition | MarkUpPosition | TapType\n"
      "hello | 1 | ようこそ、風の谷へ！ | | 0 | 2 | 1\nagain | 1 | こちらも見てください。 | | 0 | 2 | 1");
  tutorial->StartTask(TutorialOverlay::Load());
  tutorial->StartOperationGuide(1, 2);
  stage.WaitUntil([&] { return stage.IsShown("_tutorialText"); });
  EXPECT_EQ(stage.TextOf("_tutorialText"), "こちらも見てください。");
}

TEST_F(TutorialTest, AnOperationTakesTheBackKeyOnlyWhileItExplains) {
  FillTable<MasterTutorialForcedOperation>("Id | ForcedOperationProgress\n1 | home");
  LoadOverlay();
  VeldenManager::state->tutorialStep = TutorialComplete;
  FooterMenu::Instance()->Show();
  int presses = 0;
  OpenList::EntryOf(stage.Find("Target")).back = [&] { ++presses; };
  auto isKeyHeard = [&] {
    stage.PressBack();
    stage.Wait(0.1);
    return std::exchange(presses, 0) > 0;
  };
  stage.Wait(0.5);
  EXPECT_TRUE(isKeyHeard());
  for (bool isFollowed : {true, false}) {
    tutorial->StartOperationGuide(1, 1);
    stage.WaitUntil([&] { return stage.IsShown("ようこそ、風の谷へ！") && !TouchCover::IsUp(); });
    EXPECT_FALSE(isKeyHeard());
    if (isFollowed)
      for (int explanation = 0; explanation < 3; ++explanation) TouchWhere("Target");
    else
      TutorialOverlay::Destroy();  // on the way to the title
    stage.Wait(1);
    EXPECT_FALSE(TouchCover::IsUp());
    EXPECT_TRUE(isKeyHeard()) << isFollowed;
  }
}

Task Report(Ptr<TutorialManager> tutorial, Ref<RunOutcome> outcome) {
  *outcome = co_await tutorial->ReportForcedOperation(1);
}

TEST_F(TutorialTest, AReportThatFailsSaysWhetherItLeadsToTheTitle) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  for (auto [errorAction, button, leadsToTitle] : {std::tuple(3, "OK", false), {4, "タイトル", true}}) {
    server.On("tutorial/forced_operation",
              {.status = 400, .body = R"({"code": 7, "action": )" + std::to_string(errorAction) + "}"});
    auto outcome = New<RunOutcome>();
    StartedTask report = tutorial->StartTask(Report(tutorial, outcome));
    stage.WaitUntil([&] { return stage.IsShown(button); });
    stage.Wait(1);
    stage.Tap(button);
    stage.WaitUntil([&] { return report.IsOver(); });
    EXPECT_FALSE(*outcome);
    EXPECT_EQ(outcome->leadsToTitle, leadsToTitle) << button;
  }
}

Task Read(ShownHelpPages pages, Ref<bool> hasGoneOn) {
  co_await pages;
  *hasGoneOn = true;
}

TEST_F(TutorialTest, WhoWaitsForAnExplanationGoesOnBeforeWhatLiesBelowIsClicked) {
  FillAllFromContent();
  auto hasGoneOn = New<bool>(false);
  tutorial->StartTask(Read(HelpPages::Show(HelpPages::Kind::RAID), hasGoneOn));
  stage.WaitUntil([&] { return stage.IsShown("_buttonClose"); });
  stage.Wait(0.5);
  stage.Tap("_buttonClose");
  stage.WaitUntil([&] { return WhyNoTouch(stage.Find("Other")).IsNull(); });
  EXPECT_TRUE(*hasGoneOn);
}

TEST_F(TutorialTest, EveryKindExplainsItselfOnce) {
  EXPECT_TRUE(HelpPages::ShowOnce(HelpPages::Kind::RAID).IsOver()) << "without rows";

  FillAllFromContent();
  for (int number = 1; number < static_cast<int>(HelpPages::Kind::MAX); ++number) {
    auto kind = static_cast<HelpPages::Kind>(number);
    ShownHelpPages pages = HelpPages::ShowOnce(kind);
    stage.PressAt(stage.MiddleOf("Other"));  // while their pictures come
    stage.Release();
    stage.WaitUntil([&] { return stage.IsShown("_buttonClose"); });
    stage.Wait(0.4);
    EXPECT_TRUE(stage.Get<Image>("_dispImage").sprite) << number;
    stage.Look(Format("first_view_{0}", NameOf(kind)).str());
    stage.Tap("_buttonClose");
    stage.WaitUntil([&] { return pages.IsOver(); });
    EXPECT_TRUE(HelpPages::HasBeenShown(kind));
  }
  EXPECT_TRUE(presses.empty());
  EXPECT_TRUE(HelpPages::ShowOnce(HelpPages::Kind::RAID).IsOver());
  stage.Wait(1);
  EXPECT_FALSE(stage.IsShown("_buttonClose"));
}

TEST_F(TutorialTest, AnAnnouncementJumpsOnlyWhereItsTypeSays) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  server.On("content/view", {.body = "\x90"});
  FillTable<MasterContentRelease>(
      "Id | PopTitle | PopMessage | PopBanner | TransitionType | DestinationScene\n"
      "odd | 題 | 文 | | 7 | 1\ntells | 題 | 文 | | 0 | 1\nleads | 題 | 文 | | 1 | 3");
  for (const char* id : {"odd", "tells", "leads"}) VeldenManager::state->contentRelease[id] = 0;
  struct Screen : AnnouncingScreen {
    Task Tell() { JumpToContent(co_await AnnounceRelease(), /*comesBack=*/true); }
  };
  auto* screen = stage.world.Create<Screen>("Screen");
  for (int due = 1; due <= 3; ++due) {
    EXPECT_EQ(stage.Scene(), "Home");
    ASSERT_TRUE(screen->IsReleaseDue());
    StartedTask telling = screen->StartTask(screen->Tell());
    stage.Wait(1);
    if (due > 1) stage.Tap("OK");
    stage.WaitUntil([&] { return telling.IsOver(); });
    stage.Step(3);
  }
  EXPECT_EQ(stage.Scene(), "Party");
  EXPECT_EQ(ContentRelease::FirstAtStage(0), "");
}

TEST(TutorialOverlayTest, TheFirstStepsReadWhatTheAppShips) {
  Stage stage;
  struct Case {
    std::uint32_t step;
    bool isMoviePlaying, isShippedSet;
  };
  for (auto [step, isMoviePlaying, isShippedSet] :
       {Case{1099, true, true}, {1099, false, true}, {1100, true, false}, {1100, false, true}, {1101, false, false}}) {
    VeldenManager::state->tutorialStep = step;
    TutorialOverlay::ChooseDataByStep(isMoviePlaying);
    EXPECT_FALSE(ResourceLoading::SwitchSource(isShippedSet ? ContentSource::SHIPPED : ContentSource::DOWNLOADED))
        << step << isMoviePlaying;
  }
}

}  // namespace
}  // namespace velden
