#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/text_element.h"
#include "frame/screens/ui_utility.h"

namespace velden {
namespace {

using enum EffectTextMark;
using testing::ElementsAre;
using testing::HasSubstr;

class EffectTextTest : public testing::Test {
 protected:
  EffectTextTest() { text->fontSize = 20; }
  std::string Fit(const char* effect, float width, EffectTextMark type) {
    text->transform().sizeDelta = {width, 200};
    std::string fitted = UiUtility::FitEffectText(effect, text, type).str();
    EXPECT_EQ(text->text->str(), fitted);
    return fitted;
  }
  Stage stage;
  TextElement* text = stage.canvas->NewChild("Text")->Add<TextElement>();
};

TEST_F(EffectTextTest, LinesFitTheirBox) {
  EXPECT_EQ(Fit("攻撃力が上がる\n\n敵に毒", 105, TURN), "攻撃力が上\nがる\n敵に毒");
  EXPECT_EQ(Fit("攻撃力が上が", 105, TURN), "攻撃力が上が") << "no letter stands alone";
  EXPECT_EQ(Fit("味方全体のSPを5回復", 115, TURN), "味方全体の\nSPを5回復") << "words stay whole";
  EXPECT_EQ(Fit("減少する効果を付与", 105, TURN), "減少する\n効果を付与");
  EXPECT_EQ(Fit("味方の守り(3ターン)上昇", 125, TURN), "味方の守り\n(3ターン)上昇");
  EXPECT_EQ(Fit("", 100, TURN), "");
}

TEST_F(EffectTextTest, TagsStayWholeAndInPlaceAtAnyWidth) {
  std::string effect = "攻撃力を上げる(10ターン)(解除不可)。さらに(3ターン)、(3ターン)の間、敵の技を防ぐ(2回)";
  for (float width = 30; width < 900; width += 7) {
    SCOPED_TRACE(width);
    std::string fitted = Fit(effect.c_str(), width, TURN | CAN_NOT_REMOVE | USES);
    for (const char* tag : {"(解除不可)", "(3ターン)", "(2回)"}) EXPECT_THAT(fitted, HasSubstr(tag));
    if (fitted.find("(1\n0") == fitted.npos) EXPECT_THAT(fitted, HasSubstr("(10ターン)"));
    std::erase(fitted, '\n');
    EXPECT_EQ(fitted, effect);
  }
}

TEST_F(EffectTextTest, AFreeTextIsSplitAtItsNumbers) {
  std::vector<std::string> items;
  for (const String& item : UiUtility::SplitNumberedText("①攻撃\n力が上がる\n\n②毒を防ぐ\n③守る"))
    items.push_back(item.str());
  EXPECT_THAT(items, ElementsAre("①攻撃力が上がる", "②毒を防ぐ", "③守る"));
  EXPECT_EQ(UiUtility::SplitNumberedText("攻撃\n①毒").Count(), 0);
}

}  // namespace
}  // namespace velden
