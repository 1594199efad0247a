#include "engine/testing/stage.h"

#include <gmock/gmock-matchers.h>
#include <gtest/gtest-spi.h>

#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::ThrowsMessage;

Button* NewButton(GameObject& parent, const char* name, float y) {
  GameObject* object = parent.NewChild(name);
  object->transform.anchoredPosition = {0, y};
  return object->Add<Button>();
}

TEST(Stage, SaysWhyATouchIsNotPossible) {
  Stage stage;
  GameObject *shop = stage.canvas->NewChild("Shop"), *popup = stage.canvas->NewChild("Popup");
  Button *buy = NewButton(*shop, "Buy", 0), *low = NewButton(*shop, "OK", 300), *top = NewButton(*popup, "OK", -300);
  auto tapping = [&](const char* name) { return [&stage, name] { stage.Tap(name); }; };

  EXPECT_THAT(tapping("Sell"), ThrowsMessage<std::runtime_error>(
                                   AllOf(HasSubstr("stage_test.cpp:"), HasSubstr("there is no \"Sell\""))));
  EXPECT_THAT(tapping("OK"),
              ThrowsMessage<std::runtime_error>(AllOf(HasSubstr("Canvas/Shop/OK"), HasSubstr("Canvas/Popup/OK"))));
  int clicks = 0;
  top->onClick.Add([&] { ++clicks; });
  stage.Tap("Popup/OK");
  EXPECT_EQ(clicks, 1);
  low->gameObject().SetActive(false);
  stage.Tap("OK");  // only one is left
  EXPECT_EQ(clicks, 2);

  GameObject* blocker = stage.canvas->NewChild("Blocker");
  blocker->Add<Image>();
  EXPECT_THAT(tapping("Buy"), ThrowsMessage<std::runtime_error>(HasSubstr("it is covered by Canvas/Blocker")));
  blocker->SetActive(false);
  buy->targetGraphic->raycastTarget = false;
  EXPECT_THAT(tapping("Buy"), ThrowsMessage<std::runtime_error>(HasSubstr("meets nothing")));
  shop->Add<Image>();
  shop->transform.sizeDelta = {700, 700};
  EXPECT_THAT(tapping("Buy"), ThrowsMessage<std::runtime_error>(HasSubstr("it is covered by Canvas/Shop")));
  buy->targetGraphic->raycastTarget = true;
  InputDispatcher::SetEnabled(false);
  EXPECT_THAT(tapping("Buy"), ThrowsMessage<std::runtime_error>(HasSubstr("all touches are switched off")));
  buy->gameObject().SetActive(false);
  EXPECT_THAT(tapping("Buy"), ThrowsMessage<std::runtime_error>(HasSubstr("\"Buy\" is switched off")));
}

TEST(Stage, ReadsWhatThePlayerCanRead) {
  Stage stage;
  NewButton(*stage.canvas, "Seen", 0);
  GameObject* faded = stage.canvas->NewChild("Faded");
  faded->Add<CanvasGroup>()->alpha = 0;
  NewButton(*faded, "Unseen", 0);
  EXPECT_THAT(stage.Texts(), testing::ElementsAre("Seen"));
  EXPECT_TRUE(stage.IsShown("Seen"));
  EXPECT_FALSE(stage.IsShown("Unseen"));
  EXPECT_FALSE(stage.IsShown("Nobody"));
}

TEST(Stage, FailsATestWithAnExceptionThatItDidNotExpect) {
  auto fail = [] {
    Stage stage;
    NewButton(*stage.canvas, "Break", 0)->onClick.Add([] { throw std::runtime_error("broken"); });
    stage.Tap("Break");
    stage.Tap("Break");
    stage.ExpectLog(LogKind::EXCEPTION, "broken");  // once
  };
  EXPECT_NONFATAL_FAILURE(fail(), "callback: broken\n  at src/engine/testing/stage_test.cpp:");
}

TEST(Stage, PrintsOnlyTheWarningsThatLedToAFailure) {
  auto printed = [](const Action<Stage&>& play) {
    testing::internal::CaptureStderr();
    try {
      Stage stage;
      play(stage);
    } catch (const std::runtime_error&) {
    }
    return testing::internal::GetCapturedStderr();
  };
  auto warn = [](Stage&) {
    Log::Debug("a step");
    for (int i = 0; i < 3; ++i) Log::Warning("no rule");
  };
  EXPECT_EQ(printed(warn), "");
  EXPECT_EQ(printed([&](Stage& stage) {
              warn(stage);
              stage.Tap("Nobody");
            }),
            "The last warnings before the failure:\n  no rule\n");
}

TEST(Stage, ShowsTextsInFailures) {
  EXPECT_EQ(testing::PrintToString(String("アオイ")), "\"アオイ\"");
  EXPECT_EQ(testing::PrintToString(String()), "null");
}

}  // namespace
}  // namespace velden
