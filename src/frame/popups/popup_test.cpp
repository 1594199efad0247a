#include <gmock/gmock.h>

#include "engine/app/finder.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/input/input_locks.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"
#include "storage/assets/resource_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

Task Fail() {
  ADD_FAILURE() << "the popup is above it";
  co_return;
}

class Asker : public Component {
 public:
  Task Ask(Popup popup, Action<const char*> note) {
    constexpr const char* Names[] = {" none", " yes", " no", " cancel"};
    PopupAnswer answer = co_await AnswerTo(std::move(popup));
    note(Names[static_cast<int>(answer)]);
  }
};

class PopupTest : public testing::Test {
 protected:
  void Ask(std::string name, Popup popup) {
    asker->StartTask(
        asker->Ask(std::move(popup), [this, name](const char* answer) { answers.push_back(name + answer); }));
    stage.Wait(0.5);
  }
  void Open(const char* title, PopupOptions options = {}) { Ask(title, Popup::YesNo(title, "?", options)); }
  std::vector<std::string> TakeAnswers() {
    stage.Wait(0.5);
    return std::exchange(answers, {});
  }

  GameStage stage;
  Ptr<Asker> asker = stage.world.Create<Asker>("Asker");
  std::vector<std::string> answers;
};

TEST_F(PopupTest, EachKindHasItsButtonsAndAnswersTheBackKey) {
  const struct {
    Func<Popup> open;
    std::vector<const char*> buttons;
    const char* back;
  } kinds[] = {
      {[] { return Popup::Ok("t", "m"); }, {"OK"}, " yes"},
      {[] { return Popup::YesNo("t", "m"); }, {"はい", "いいえ"}, " no"},
      {[] { return Popup::YesNoCancel("t", "m"); }, {"はい", "いいえ", "キャンセル"}, " cancel"},
      {[] { return Popup::WithPicture("t", "m", "", /*asksYesNo=*/true); }, {"はい", "いいえ"}, " no"},
      {[] { return Popup::WithPicture("t", "m", "", /*asksYesNo=*/false); }, {"はい"}, " yes"},
      {[] { return Popup::OkFrom({"UI/Common/Prefab/PopupOk", {}}, "t", "m", {.okText = "許可"}); }, {"許可"}, " yes"},
  };
  constexpr const char* Answers[] = {" yes", " no", " cancel"};
  for (const auto& kind : kinds) {
    for (std::size_t i = 0; i < kind.buttons.size(); ++i) {
      Ask("", kind.open());
      std::vector<std::string> shown{"t", "m"};
      for (const char* button : kind.buttons) shown.insert(shown.begin() + 2, button);  // the first stands on the right
      EXPECT_EQ(stage.Texts(), shown);
      stage.Tap(kind.buttons[i]);
      EXPECT_THAT(TakeAnswers(), ElementsAre(Answers[i]));
    }
    Ask("", kind.open());
    stage.PressBack();
    EXPECT_THAT(TakeAnswers(), ElementsAre(kind.back));
    EXPECT_FALSE(Popup::IsAnyOpen());
    EXPECT_THAT(stage.Texts(), IsEmpty());
  }
}

TEST_F(PopupTest, WhatLiesBelowIsCoveredFromTheStart) {
  auto& below = *Templates::Create("UI/Kit/Button", stage.canvas)->Get<Button>();
  Popup popup = Popup::Ok("t", "m");
  for (int frame = 0; frame < 3; ++frame) {
    EXPECT_FALSE(WhyNoTouch(below.gameObject()).IsNull()) << frame;
    stage.Step();
  }
}

TEST_F(PopupTest, ErrorsLieAboveAllOthers) {
  Open("first");
  EXPECT_FALSE(Popup::IsErrorOpen());
  Open("error", {.isError = true});
  Open("late");
  EXPECT_TRUE(Popup::IsErrorOpen());
  std::vector<std::int32_t> orders;
  for (OpenLayer layer : {OpenLayer::POPUPS, OpenLayer::ERRORS})
    for (auto& popup : OpenList::In(layer)) orders.push_back(popup->Get<Canvas>()->sortingOrder);
  EXPECT_THAT(orders, ElementsAre(351, 353, 1002));

  for (int i = 0; i < 3; ++i) {
    stage.Tap(*Popup::Top()->FindDeep("_button1"));
    stage.Wait(0.5);
  }
  EXPECT_THAT(answers, ElementsAre("error yes", "late yes", "first yes"));
}

// What goes on behind it may block touches anew. That waits for the answer.
TEST_F(PopupTest, AnErrorCanAlwaysBeAnswered) {
  for (bool wasBlocked : {false, true}) {
    SCOPED_TRACE(wasBlocked);
    std::optional<TouchBlock> before;
    if (wasBlocked) before.emplace();
    Open("error", {.isError = true});
    TouchBlock later;
    stage.Step();
    stage.Tap("はい");
    stage.Wait(0.5);
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre("error yes"));
    before.reset();
    EXPECT_TRUE(TouchCover::IsUp());
    later.Release();
    EXPECT_TRUE(!TouchCover::IsUp() && InputDispatcher::IsEnabled());
    stage.Wait(0.5);
  }
}

// One press of the key answers one question, and a popup that is closing has its answer.
TEST_F(PopupTest, TheBackKeyBelongsToWhatIsDrawnOnTop) {
  Open("below");
  Open("above");
  stage.PressBack();
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), ElementsAre("above no"));

  GameObject* window = stage.world.New("a window that opened later, below it");
  OpenList::EntryOf(*window).back = [] { return Fail(); };
  GameObject* page = stage.world.New("a page above it");
  OpenList::EntryOf(*page, OpenLayer::PAGES);
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), IsEmpty());
  Open("error", {.isError = true});
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), ElementsAre("error no"));
  page->Destroy();
  {
    TouchBlock block;
    stage.PressBack();
    EXPECT_THAT(TakeAnswers(), IsEmpty());
  }
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), ElementsAre("below no"));
}

TEST_F(PopupTest, TheBackKeyIsNoAnswerWhereANoCantBeTakenBack) {
  int presses = 0;
  Open("lost", {.onBackKey = [&] { ++presses; }});
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), IsEmpty());
  stage.Tap("いいえ");
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), ElementsAre("lost no"));
  EXPECT_EQ(presses, 1) << "it was closing";
}

TEST_F(PopupTest, OneThatClosesByItselfLeavesWhatLiesAboveIt) {
  Ask("news", Popup::Ok("news", "m", {.closesItself = true, .closeDelay = 1}));
  Tell("notice", "m");
  stage.Wait(2);
  EXPECT_THAT(TakeAnswers(), ElementsAre("news yes"));
  EXPECT_EQ(stage.TextOf("Title"), "notice");
  stage.Tap("OK");
  stage.Wait(0.5);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(PopupTest, AQuestionEndsWithItsAsker) {
  Open("asked");
  asker->gameObject().Destroy();
  stage.Wait(0.5);
  EXPECT_FALSE(Popup::IsAnyOpen());
  EXPECT_THAT(answers, IsEmpty());
}

TEST_F(PopupTest, WithoutItsSceneAQuestionHasNoAnswer) {
  asker->gameObject().KeepAcrossScenes();
  Open("here");
  stage.world.LoadScene("Party");
  EXPECT_THAT(TakeAnswers(), ElementsAre("here none"));
  EXPECT_FALSE(Popup::IsAnyOpen());
  Open("there");
  EXPECT_EQ(Popup::Top()->Get<Canvas>()->sortingOrder, 351);
}

TEST_F(PopupTest, OneThatIsHeldStaysAndCanBeAnsweredAgain) {
  Popup store = Popup::Ok("t", "m");
  for (int i = 0; i < 2; ++i) {
    stage.Wait(0.5);
    auto answer = store.Answer();
    EXPECT_FALSE(answer.IsOver());
    stage.Tap("OK");
    EXPECT_TRUE(answer.IsOver() && store.IsOpen());
    EXPECT_EQ(answer.await_resume(), PopupAnswer::YES);
  }
  store.Close();
  stage.Wait(0.5);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(PopupTest, ButtonsMayComeLaterAndAnswersByThemselves) {
  stage.world.timeScale = 0;
  Ask("", Popup::Ok("t", "m",
                    {.buttonDelay = 2, .additionalSe = Se::SND_SYSTEM_PAPER, .closesItself = true, .closeDelay = 3}));
  stage.Wait(1.4);
  EXPECT_FALSE(stage.IsShown("_button1"));
  stage.PressBack();  // it is to be read first
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 6", "SeSystemRequest 7"));
  stage.Wait(0.2);
  EXPECT_TRUE(stage.IsShown("_button1"));
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 10"));
  EXPECT_THAT(answers, IsEmpty());
  stage.Wait(5);
  EXPECT_THAT(answers, ElementsAre(" yes"));
}

TEST_F(PopupTest, ABannerIsAwaited) {
  for (bool isThere : {true, false}) {
    Popup popup = Popup::WithPicture("t", "m", isThere ? "UI/Common/Atlas/star" : "UI/Common/Atlas/none", false);
    stage.Wait(1);
    EXPECT_EQ(stage.IsShown("_messageText/Image"), isThere);
    EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 6"));
    popup.Close();
    stage.Wait(0.5);
  }
}

// A long message scrolls, and the window stays on the screen.
TEST_F(PopupTest, TheWindowGrowsWithItsMessage) {
  auto heightOf = [&](const String& message) {
    Tell("t", message);
    stage.Wait(0.5);
    float height = stage.Find("Window").transform.Size().y;
    EXPECT_EQ(stage.IsShown("_scrollObject"), height > 1100);
    stage.Tap("OK");
    stage.Wait(0.5);
    return height;
  };
  float one = heightOf("一行"), three = heightOf("一\n二\n三");
  String lines = "";
  for (int i = 0; i < 60; ++i) lines += "行\n";
  EXPECT_LT(one + 60, three);
  EXPECT_LT(heightOf(lines), 1700);
}

TEST_F(PopupTest, TheReleasePopupComesThroughTheResourceLoader) {
  Ask("", Popup::WithPicture("塔", "開きました", "", /*asksYesNo=*/false));
  EXPECT_TRUE(ResourceManager::Instance()->GetCachedObject<TemplateFile>("ui/common/prefab", "PopupYesNoContent"));
  stage.Tap("はい");
  EXPECT_THAT(TakeAnswers(), ElementsAre(" yes"));
}

}  // namespace
}  // namespace velden
