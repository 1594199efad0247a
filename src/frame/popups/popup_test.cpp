#include "frame/popups/popup.h"

#include <gmock/gmock.h>

#include "boot/web_view_manager.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/touches.h"
#include "frame/popups/popup_controller.h"
#include "frame/testing/game_stage.h"
#include "quest/quest_manager.h"
#include "storage/assets/resource_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PopupTest : public testing::Test {
 protected:
  Action<> Note(std::string what) {
    return [this, what] { answers.push_back(what); };
  }
  Action<> NoteAndClose(std::string what) {
    return [this, what] {
      answers.push_back(what);
      Popup::DestroyPopup();
    };
  }
  void Open(const char* title, PopupOptions options = {}) {
    Popup::GeneratePopupYesNo(title, "?", NoteAndClose(std::string(title) + " yes"),
                              NoteAndClose(std::string(title) + " no"), options);
    stage.Wait(0.5);
  }
  std::vector<std::string> TakeAnswers() { return std::exchange(answers, {}); }
  static std::int32_t OrderOf(int place) { return Popup::state->popupList[place]->Get<Canvas>()->sortingOrder; }

  GameStage stage;
  std::vector<std::string> answers;
};

TEST_F(PopupTest, EachKindHasItsButtonsAndAnswersTheBackKey) {
  const struct {
    Action<> open;
    std::vector<const char*> buttons;
    const char* back;
  } kinds[] = {
      {[&] { Popup::GeneratePopupOk("t", "m", Note("OK")); }, {"OK"}, "OK"},
      {[&] { Popup::GeneratePopupYesNo("t", "m", Note("はい"), Note("いいえ")); }, {"はい", "いいえ"}, "いいえ"},
      {[&] { Popup::GeneratePopupYesNoCancel("t", "m", Note("はい"), Note("いいえ"), Note("キャンセル")); },
       {"はい", "いいえ", "キャンセル"},
       "キャンセル"},
      {[&] { Popup::GeneratePopupContentRelease("t", "m", "", Note("はい"), Note("いいえ")); },
       {"はい", "いいえ"},
       "いいえ"},
      {[&] { Popup::GeneratePopupContentRelease("t", "m", "", Note("はい")); }, {"はい"}, "はい"},
      {[&] {
         Popup::GeneratePopupRuntimePermission({"UI/Common/Prefab/PopupOk", {}}, "t", "m", Note("許可"),
                                               {.okText = "許可"});
       },
       {"許可"},
       "許可"},
  };
  for (const auto& kind : kinds) {
    kind.open();
    stage.Wait(0.5);
    std::vector<std::string> shown{"t", "m"}, pressed;
    for (const char* button : kind.buttons) {
      stage.Tap(button);
      shown.insert(shown.begin() + 2, button);  // the first answer stands on the right
      pressed.push_back(button);
    }
    EXPECT_EQ(stage.Texts(), shown);
    EXPECT_EQ(TakeAnswers(), pressed);
    stage.PressBack();
    EXPECT_THAT(TakeAnswers(), ElementsAre(kind.back));
    EXPECT_TRUE(Popup::IsOpenPopup());
    bool isClosed = false;
    Popup::DestroyPopup([&] { isClosed = true; });
    stage.WaitUntil([&] { return isClosed; });
    EXPECT_FALSE(Popup::IsOpenPopup());
    EXPECT_THAT(stage.Texts(), IsEmpty());
  }
}

TEST_F(PopupTest, ErrorsLieAboveAllOthers) {
  Open("first");
  EXPECT_FALSE(Popup::IsOpenErrorPopup());
  Open("error", {.isErrorPop = true});
  Open("late");
  EXPECT_TRUE(Popup::IsOpenErrorPopup());
  EXPECT_THAT(std::vector({OrderOf(0), OrderOf(1), OrderOf(2)}), ElementsAre(351, 353, 1002));

  for (int i = 0; i < 3; ++i) {
    stage.Tap(*Popup::state->popupList[2 - i]->FindDeep("_button1"));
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
    TouchInvalidController::ForceHideBackup();
    Open("error", {.isErrorPop = true});
    TouchBlock later;
    stage.Step();
    stage.Tap("はい");
    EXPECT_THAT(TakeAnswers(), ElementsAre("error yes"));
    TouchInvalidController::RestoreShow();
    before.reset();
    EXPECT_TRUE(TouchInvalidController::IsShow());
    later.Release();
    EXPECT_TRUE(!TouchInvalidController::IsShow() && InputDispatcher::IsEnabled());
    stage.Wait(0.5);
  }
}

// One press of the key answers one question, and a popup that is closing has its answer.
TEST_F(PopupTest, TheBackKeyBelongsToTheTopPopup) {
  Open("below");
  Open("above");
  stage.PressBack();
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), ElementsAre("above no"));
  stage.Wait(0.5);

  auto& quest = *stage.world.Create<QuestManager>("QuestManager");
  DontDestroyObjectManager::Instance()->Set(quest.gameObject(), Array<String>::Empty());
  quest.IsDispAutoRewardModal = true;
  stage.PressBack();
  quest.IsDispAutoRewardModal = false;
  {
    TouchBlock block;
    stage.PressBack();
  }
  WebViewManager::Instance()->_isWebViewOpen = true;
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), IsEmpty());
  Open("error", {.isErrorPop = true});
  stage.PressBack();
  EXPECT_THAT(TakeAnswers(), ElementsAre("error no"));
}

TEST_F(PopupTest, OneThatOpensWhileAnotherClosesStaysInTheList) {
  Open("old");
  stage.Tap("はい");
  Popup::DestroyPopup([] { ADD_FAILURE() << "it is closing already"; });
  Popup::GeneratePopupOk("new", "", Note("new"));
  stage.Wait(0.5);
  EXPECT_TRUE(Popup::IsOpenPopup());
  EXPECT_EQ(stage.TextOf("Title"), "new");
}

TEST_F(PopupTest, PopupsGoWithTheirScene) {
  Open("here");
  stage.world.LoadScene("Party");
  stage.Step();
  EXPECT_FALSE(Popup::IsOpenPopup());
  Popup::DestroyPopup();
  Open("there");
  EXPECT_EQ(OrderOf(0), 351);
  Popup::DestroyPopup({}, true);
  EXPECT_FALSE(Popup::IsOpenPopup());
}

TEST_F(PopupTest, ButtonsMayComeLaterAndAnswersByThemselves) {
  stage.world.timeScale = 0;
  Popup::GeneratePopupOk("t", "m", Note("OK"),
                         {.buttonDelayDispTime = 2, .additionalSe = 7, .isAutoClose = true, .autoCloseDelayTime = 3});
  stage.Wait(1.9);
  EXPECT_FALSE(stage.IsShown("_button1"));
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 6", "SeSystemRequest 7"));
  stage.Wait(0.2);
  EXPECT_TRUE(stage.IsShown("_button1"));
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 10"));
  EXPECT_THAT(answers, IsEmpty());
  stage.Wait(5);
  EXPECT_THAT(answers, ElementsAre("OK"));
}

TEST_F(PopupTest, ABannerIsAwaited) {
  for (bool isThere : {true, false}) {
    Popup::GeneratePopupContentRelease("t", "m", isThere ? "UI/Common/Atlas/star" : "UI/Common/Atlas/none",
                                       Note("yes"));
    stage.Wait(1);
    EXPECT_EQ(stage.IsShown("_messageText/Image"), isThere);
    EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 6"));
    stage.Tap("はい");
    Popup::DestroyPopup({}, true);
    stage.Step();
  }
}

// A long message scrolls, and the window stays on the screen.
TEST_F(PopupTest, TheWindowGrowsWithItsMessage) {
  auto heightOf = [&](const String& message) {
    Popup::GeneratePopupOk("t", message, Note("OK"));
    stage.Wait(0.5);
    stage.Tap("OK");
    float height = stage.Find("Window").transform.Size().y;
    EXPECT_EQ(stage.IsShown("_scrollObject"), height > 1100);
    Popup::DestroyPopup({}, true);
    stage.Step();
    return height;
  };
  float one = heightOf("一行"), three = heightOf("一\n二\n三");
  String lines = "";
  for (int i = 0; i < 60; ++i) lines += "行\n";
  EXPECT_LT(one + 60, three);
  EXPECT_LT(heightOf(lines), 1700);
}

TEST_F(PopupTest, TheReleasePopupComesThroughTheResourceLoader) {
  Popup::GeneratePopupContentRelease("塔", "開きました", "", NoteAndClose("yes"));
  EXPECT_TRUE(ResourceManager::Instance()->GetCachedObject<TemplateFile>("ui/common/prefab", "PopupYesNoContent"));
  stage.Wait(1);
  stage.Tap("はい");
  EXPECT_THAT(answers, ElementsAre("yes"));
}

}  // namespace
}  // namespace velden
