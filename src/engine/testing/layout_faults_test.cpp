#include "engine/testing/layout_faults.h"

#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// "@" in `children` stands for the components of a button.
GameObject& LayOut(Stage& stage, const char* children) {
  String text = String(children).Replace("@", R"("components": {"Image": {}, "Button": {}})");
  return *Templates::Create(Templates::Parse("S", R"({"children": {)" + text.str() + "}}"), stage.canvas);
}

TEST(LayoutFaultsTest, FindsEachKindOfFault) {
  struct {
    const char *children, *fault;
  } cases[] = {
      {R"("A": {"rect": {"position": [500, 0]}, @})", "Canvas/S/A reaches beyond the screen"},
      {R"("A": {"rect": {}, @}, "B": {"rect": {"position": [60, 0]}, @})", "Canvas/S/B overlaps Canvas/S/A"},
      {R"("A": {"rect": {}, @}, "Lid": {"rect": {}, "components": {"Image": {}}})",
       "A is reached by no touch; it meets Canvas/S/Lid"},
      {R"("A": {"rect": {}, @}, "Lid": {"rect": "stretch", "components": {"Image": {"color": "clear"}}})",
       "A is reached by no touch"},
      {R"("G": {"components": {"CanvasGroup": {"blocksRaycasts": false}}, "children": {"A": {"rect": {}, @}}})",
       "it meets nothing"},
      {R"("T": {"rect": {}, "components": {"TextElement": {"text": "あいうえおかきく"}}})", "T doesn't fit"},
      {R"("T": {"rect": {}, "components": {"TextElement": {"text": "あいう", "style": {"overflow": "OVERFLOW"}}}})",
       "T doesn't fit"},
      {R"("T": {"rect": {}, "components": {"TextElement": {"text": "あいうえお", "style": {"overflow": "TRUNCATE"}}}})",
       "T doesn't fit"},
      {R"("V": {"rect": {"size": [500, 0]}, "components": {"ScrollRect": {}}})", "V is a scroll view without room"},
      {R"("T": {"rect": {"position": [0, 980]}, "components": {"TextElement": {"text": "あ"}}})",
       "T reaches beyond the screen"},
      {R"("T": {"rect": {}, "components": {"TextElement": {"text": "あ\udbff\udffd"}}})",
       "characters that no font has"},
      {R"("T": {"rect": {}, "components": {"TextElement": {"text": "あ", "fontSize": 26}}})",
       "T is a text of 26 units"},
      {R"("T": {"rect": {}, "scale": [0.5, 0.5, 1], "components": {"TextElement": {"text": "あ", "fontSize": 30}}})",
       "T has shrunk to 15 units"},
      {R"("T": {"rect": {}, "components": {"TextElement": {"text": "-1234", "fontSize": 30}}})",
       "T shows 1234 without commas"},
  };
  for (auto& each : cases) {
    Stage stage;
    LayOut(stage, each.children);
    EXPECT_THAT(ScreenFaults(), ElementsAre(HasSubstr(each.fault))) << each.children;
  }
}

TEST(LayoutFaultsTest, LeavesAloneWhatIsMeantClippedOrBehindAWindow) {
  for (
      const char* children : {
          R"("A": {"rect": {}, @}, "B": {"rect": {"position": [100, 0]}, @})",
          R"("A": {"rect": {}, @, "children": {"B": {"rect": {"size": [40, 40]}, @}}})",
          R"("All": {"rect": "stretch", @}, "A": {"rect": {}, @})",
          R"("A": {"rect": {}, @}, "G": {"components": {"MayOverlap": {}}, "children": {"B": {"rect": {}, @}}})",
          R"("A": {"rect": {"position": [0, -100]}, @},
              "View": {"rect": {}, "components": {"RectMask": {}}, "children": {
                "B": {"rect": {"position": [0, -50]}, @}, "C": {"rect": {"position": [0, -2000]}, @}}})",
          R"("A": {"rect": {"position": [500, 0]}, @},
              "Dim": {"rect": "stretch", "components": {"Image": {"color": "night 68%"}}}, "B": {"rect": {}, @})",
          R"("A": {"rect": {}, @}, "Modal": {"rect": "stretch", "children": {"B": {"rect": {}, @}},
              "components": {"Canvas": {"sortingOrder": 3}, "Image": {"color": "clear"}}})",
          R"("G": {"components": {"CanvasGroup": {"alpha": 0}}, "children": {"A": {"rect": {"position": [500, 0]}, @}}})",
          R"("T": {"rect": {"size": [900, 50]}, "components": {
              "TextElement": {"text": "999 0012 1.2345 ab1234 2026年 2100/9/1 <color=#123456>1</color>"}}})",
          R"("_gameIdText": {"rect": {"size": [300, 50]}, "components": {"TextElement": {"text": "100000001"}}})",
          R"("T": {"rect": {"size": [300, 50]}, "components": {
              "TextElement": {"text": "12345", "style": {"groupsDigits": true}}}})",
      }) {
    Stage stage;
    LayOut(stage, children);
    EXPECT_THAT(ScreenFaults(), IsEmpty()) << children;
  }
}

TEST(LayoutFaultsTest, LooksThroughATouchBlocker) {
  Stage stage;
  LayOut(stage, R"("A": {"rect": {}, @}, "B": {"rect": {"position": [500, 0]}, @},
    "Blocker": {"rect": "stretch", "components": {"Canvas": {"sortingOrder": 9}, "Image": {"color": "clear"}}})");
  EXPECT_THAT(ScreenFaults(), ElementsAre(HasSubstr("B reaches beyond")));
}

struct WantsAButton : Component {
  Part<Button> button{this, "_okButton"};
};

TEST(LayoutFaultsTest, ATemplateIsJudgedAlsoWhereItIsNotSeenYet) {
  Stage stage;
  GameObject& root = LayOut(stage, R"(
    "G": {"components": {"CanvasGroup": {"alpha": 0}}, "children": {"A": {"rect": {"position": [500, 0]}, @}}},
    "T": {"active": false, "components": {"TextElement": {"text": "\udbff\udffd"}}})");
  root.Add<WantsAButton>();
  EXPECT_THAT(TemplateFaults(root), ElementsAre(HasSubstr("_okButton is a stand-in"), HasSubstr("T has characters"),
                                                HasSubstr("A reaches beyond")));
  EXPECT_THAT(ScreenFaults(), testing::Contains(HasSubstr("_okButton is a stand-in")));
}

struct SlidesIn : Component {
  void Update() override { transform().anchoredPosition.x = std::max(transform().anchoredPosition.x - 20, 0.f); }
};

TEST(LayoutFaultsTest, ALookWaitsForRestAndTriesBothShapes) {
  Stage stage;
  LayOut(stage, R"("A": {"rect": {"position": [1200, 0]}, @})").Find("A")->Add<SlidesIn>();
  stage.Look("slid in");
  EXPECT_EQ(Interface::ScreenSize().y, 1920);

  LayOut(stage, R"("B": {"rect": {"anchor": "top", "position": [0, -1150]}, @})");
  EXPECT_NONFATAL_FAILURE(stage.Look("tall"), "B overlaps Canvas/S/A [9:20]");
}

TEST(LayoutFaultsTest, ALookTellsOfMissingContent) {
  Stage stage;
  LayOut(stage, R"("A": {"components": {"Image": {"sprite": "UI/Icon/Atlas/nothing"}}})");
  EXPECT_NONFATAL_FAILURE(stage.Look("sprite"), "there is no sprite \"UI/Icon/Atlas/nothing\"");
  stage.Look("told once");
}

}  // namespace
}  // namespace velden
