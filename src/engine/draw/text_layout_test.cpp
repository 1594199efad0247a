#include "engine/draw/text_layout.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/draw/font.h"
#include "engine/draw/line_break.h"
#include "engine/draw/text_tags.h"
#include "engine/draw/texture.h"
#include "engine/testing/temporary_folder.h"

namespace velden {
namespace {

std::string Utf8(std::u32string_view text) {
  std::string bytes;
  for (char32_t c : text) {
    if (c < 0x80) {
      bytes += char(c);
    } else if (c < 0x800) {
      bytes += {char(0xC0 | c >> 6), char(0x80 | (c & 63))};
    } else {
      bytes += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
    }
  }
  return bytes;
}

TEST(TextTags, ReadsNestedTagsAndShowsTheRest) {
  struct {
    const char* text;
    const char* shown;
  } cases[] = {
      {"<color=#ff0000>赤</color>と<b><i>x</i></b>", "赤とx"},
      {"<color=red><size=30>a</size></color>", "a"},
      {"<color=\"#11223344\">a</color>", "a"},
      {"1 < 2 > 0, <3, <>", "1 < 2 > 0, <3, <>"},
      {"<u>a</u>", "<u>a</u>"},
      {"<b>open", "<b>open"},
      {"close</b>", "close</b>"},
      {"<b><i>a</b>", "<i>a"},
      {"<b>a</i>b</b>", "a</i>b"},
      {"<color=#12345>a</color>", "<color=#12345>a</color>"},
      {"<color=nocolor>a</color>", "<color=nocolor>a</color>"},
      {"<size=-3>a</size>", "<size=-3>a</size>"},
      {"<<b>a</b>>", "<a>"},
      {"a\r\nb", "a\nb"},
      {"\xE3\x81 \xFF\xC0\x80", "\uFFFD \uFFFD\uFFFD\uFFFD"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(Utf8(ReadTags(text, {}).chars), shown) << text;
}

TEST(TextTags, ThousandsArePartedInWholeNumbersOnly) {
  struct {
    const char* text;
    const char* shown;
  } cases[] = {
      {"999", "999"},
      {"1000", "1,000"},
      {"-1234567/99999個", "-1,234,567/99,999個"},
      {"<color=#123456>12<b>3456</b></color>", "123,456"},
      {"1234.56789", "1,234.56789"},
      {"No.00012345", "No.00012345"},
      {"なし", "なし"},
  };
  for (const auto& [text, shown] : cases) {
    StyledText grouped = ReadTags(text, {});
    GroupDigits(grouped);
    EXPECT_EQ(Utf8(grouped.chars), shown);
    EXPECT_EQ(grouped.styleOf.size(), grouped.chars.size()) << text;
  }
}

TEST(TextTags, InnerTagsAddToOuterOnes) {
  StyledText text = ReadTags("a<color=#01020304>b<size=30><b>c</b></size>d</color>e", {});
  auto styleAt = [&](int i) { return text.styles[text.styleOf[i]]; };
  EXPECT_EQ(styleAt(1), (CharStyle{0, false, false, {1, 2, 3, 4}}));
  EXPECT_EQ(styleAt(2), (CharStyle{30, true, false, {1, 2, 3, 4}}));
  EXPECT_EQ(styleAt(3), styleAt(1));
  EXPECT_EQ(styleAt(4), styleAt(0));
}

TEST(TextTags, AccentsAreLighterInALightText) {
  for (const char* accent : {"raised", "stressed"}) {
    std::string text = "<color=" + std::string(accent) + ">a</color>";
    auto brightness = [&](Rgba base) {
      CharStyle style = ReadTags(text, {.color = base}).styles.back();
      return style.color.r + style.color.g + style.color.b;
    };
    EXPECT_GT(brightness({255, 248, 232, 255}), brightness({58, 50, 68, 255}) + 150) << accent;
  }
}

TEST(LineBreak, FollowsJapaneseRules) {
  // "|" stands where a line may break.
  for (std::u32string_view marked : {U"今|日|は、|晴|れ。", U"「は|い」|と|言|う", U"ラ|イ|ダー|が|きゃっ|と",
                                     U"HP|を|50%|回|復", U"two |words |と|test", U"待|つ……|今", U"(50)|を"}) {
    std::u32string text, found;
    for (char32_t c : marked) {
      if (c != '|') text += c;
    }
    for (std::size_t i = 0; i < text.size(); ++i) {
      if (i > 0 && CanBreakBetween(text[i - 1], text[i])) found += '|';
      found += text[i];
    }
    EXPECT_EQ(Utf8(found), Utf8(marked));
  }
}

TEST(LineBreak, FindsWherePhrasesBegin) {
  for (std::u32string_view marked : {U"味方に|効果を|付与|(3ターン)", U"レベルを|上げるための|書。", U"受け取る",
                                     U"は、|「いいえ」と|言う", U"風の|谷で、|また", U"もう一度、|手に入る",
                                     U"また、|お問い合わせ", U"走り出して|いる", U"割合だけ|スコアが|増える"}) {
    std::u32string text, found;
    for (char32_t c : marked) {
      if (c != '|') text += c;
    }
    for (std::size_t i = 0; i < text.size(); ++i) {
      if (i > 0 && StartsPhrase(text[i - 1], text[i])) found += '|';
      found += text[i];
    }
    EXPECT_EQ(Utf8(found), Utf8(marked));
  }
}

std::vector<std::string> fontLog;

class TextLayoutTest : public testing::Test {
 protected:
  TextLayoutTest() { fontLog.clear(); }

  // Has no font files, so all glyphs are boxes: full-width ones as wide as the text's size, Latin ones half as wide.
  static FontSettings Boxes() {
    return {.regular = {}, .bold = {}, .log = [](const std::string& line) { fontLog.push_back(line); }};
  }
  static std::size_t QuadCount(const TextLayout& layout) {
    std::size_t count = 0;
    for (const auto& layer : layout.Layers()) count += layer.shape.indices.size() / 6;
    return count;
  }

  Font boxes{Boxes()};
  TextStyle style{.size = 20};
};

TEST_F(TextLayoutTest, BreaksAndMeasures) {
  struct {
    const char* text;
    float width;
    int lines;
  } cases[] = {
      {"あいうえお", 100, 1}, {"あいうえおか", 100, 2}, {"あいうえお。", 100, 2},   {"a\n\nb", 100, 3},
      {"a\n", 100, 2},        {"word another", 80, 2},  {"unbreakableword", 60, 3}, {"あ", 1, 1},
      {"あい", 1, 2},         {"word     ", 40, 1},
  };
  for (const auto& [text, width, lines] : cases) {
    SCOPED_TRACE(text);
    EXPECT_EQ(TextLayout(boxes, text, style, {0, 0, width, 100}).LineCount(), lines);
    float lineHeight = TextLayout::PreferredHeight(boxes, "a", style, width);
    EXPECT_FLOAT_EQ(TextLayout::PreferredHeight(boxes, text, style, width), lines * lineHeight);
  }
  EXPECT_FLOAT_EQ(TextLayout::PreferredWidth(boxes, "あいab\nあ", style), 60);
  EXPECT_FLOAT_EQ(TextLayout::PreferredWidth(boxes, "あ<size=40>あ</size>", style), 60);
  EXPECT_FLOAT_EQ(TextLayout::PreferredWidth(boxes, "", style), 0);
}

TEST_F(TextLayoutTest, KeepsPhrasesTogetherWhereThatCostsNoLine) {
  auto firstLine = [&](const char* text, float characters) {
    TextLayout layout(boxes, text, style, {0, 0, characters * style.size, 500});
    return layout.TextArea().width / style.size;  // the width of the longer of two lines
  };
  style.vertical = VerticalAlign::MIDDLE;
  EXPECT_FLOAT_EQ(firstLine("回復する効果を付与", 8), 7);  // 付与 stays whole
  EXPECT_FLOAT_EQ(firstLine("上げるための書。", 7), 6);    // 書。 stays whole
  const char* torn = "効果を付与効果付与";
  EXPECT_FLOAT_EQ(firstLine(torn, 5), 5);  // keeping the phrase whole would need a third line
  style.vertical = VerticalAlign::TOP;     // here a third line is allowed
  EXPECT_EQ(TextLayout(boxes, torn, style, {0, 0, 5 * style.size, 500}).LineCount(), 3);
}

TEST_F(TextLayoutTest, AWebPageOfOneParagraphHoldsUpNobody) {
  std::string words;
  for (int i = 0; i < 300000; ++i) words += "a b ";
  style.vertical = VerticalAlign::TOP;
  std::clock_t begun = std::clock();
  TextLayout::PreferredHeight(boxes, words, style, 1000);
  EXPECT_LT((std::clock() - begun) / CLOCKS_PER_SEC, 3);  // it took ten
}

TEST_F(TextLayoutTest, AlignsInItsArea) {
  Area area{-50, -50, 100, 100};
  style.horizontal = HorizontalAlign::RIGHT;
  style.vertical = VerticalAlign::BOTTOM;
  Area set = TextLayout(boxes, "あ", style, area).TextArea();
  EXPECT_FLOAT_EQ(set.Right(), 50);
  EXPECT_FLOAT_EQ(set.y, -50);
  style.horizontal = HorizontalAlign::CENTER;
  style.vertical = VerticalAlign::MIDDLE;
  set = TextLayout(boxes, "あ", style, area).TextArea();
  EXPECT_FLOAT_EQ(set.x, -10);
  EXPECT_NEAR(set.y + set.Top(), 0, 1e-4);
}

TEST_F(TextLayoutTest, TruncatesToWholeLinesAndFitsTheBestSize) {
  style.overflow = TextOverflow::TRUNCATE;
  TextLayout cut(boxes, "あいうえおかきくけこさしすせそ", style, {0, 0, 100, 50});
  EXPECT_EQ(cut.LineCount(), 2);
  EXPECT_TRUE(cut.IsTruncated());
  EXPECT_EQ(QuadCount(cut), 10u);
  EXPECT_EQ(TextLayout(boxes, "あ", style, {0, 0, 100, 5}).LineCount(), 1);

  style.bestFitMin = 10;
  style.bestFitMax = 40;
  style.overflow = TextOverflow::OVERFLOW;
  EXPECT_EQ(TextLayout(boxes, "あいうえお", style, {0, 0, 102, 100}).FontSize(), 20);
  EXPECT_EQ(TextLayout(boxes, "あ", style, {0, 0, 102, 100}).FontSize(), 40);
  EXPECT_EQ(TextLayout(boxes, "あいうえおかきくけこさしすせそ", style, {0, 0, 102, 100}).FontSize(), 10);
}

TEST_F(TextLayoutTest, LineBreaksDoNotDependOnTheScreen) {
  Font font;
  const char* text = "竜と共に空を駆ける騎手たちの物語。HP 1,200 / 3,400";
  for (float pixelsPerUnit : {0.31f, 0.72f, 1.f, 2.13f}) {
    TextLayout layout(font, text, style, {0, 0, 133, 500}, pixelsPerUnit);
    EXPECT_EQ(layout.LineCount(), TextLayout(font, text, style, {0, 0, 133, 500}).LineCount());
  }
}

TEST_F(TextLayoutTest, OutlineAndShadowLieBelowTheText) {
  style.color = {1, 2, 3, 255};
  style.outlineColor = {4, 5, 6, 255};
  style.outlineWidth = 2;
  style.shadowColor = {7, 8, 9, 255};
  style.shadowY = -3;
  Font font;
  auto layers = TextLayout(font, "竜の巣", style, {0, 0, 200, 50}).Layers();
  ASSERT_EQ(layers.size(), 3u);
  EXPECT_EQ(layers[0].shape.vertices[0].color, style.shadowColor);
  EXPECT_EQ(layers[1].shape.vertices[0].color, style.outlineColor);
  EXPECT_EQ(layers[2].shape.vertices[0].color, style.color);
}

TEST_F(TextLayoutTest, NamesABrokenFontAndShowsBoxes) {
  TemporaryFolder home;
  const auto& folder = home.path;
  std::string broken = folder / "broken.ttf";
  std::ofstream(broken) << "OTTO this is no font at all, however it begins";
  FontSettings settings = Boxes();
  settings.regular = {folder / "missing.ttf", broken};
  Font font(settings);
  TextLayout layout(font, "あ b", style, {0, 0, 100, 100});
  EXPECT_EQ(QuadCount(layout), 2u);
  EXPECT_THAT(fontLog, testing::ElementsAre(testing::HasSubstr("missing.ttf"), testing::HasSubstr("broken.ttf"),
                                            testing::HasSubstr("boxes")));
}

}  // namespace
}  // namespace velden
