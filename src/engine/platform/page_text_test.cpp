#include "engine/platform/page_text.h"

#include <gmock/gmock.h>

namespace velden {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// "HEADING text", with [links>where] and *stressed* words.
std::vector<std::string> Read(std::string_view html) {
  constexpr const char* Kinds[] = {"TITLE", "HEADING", "SUBHEADING", "PARAGRAPH", "ITEM", "PICTURE", "LINE"};
  std::vector<std::string> said;
  for (PagePart& part : ReadPage(html)) {
    for (std::size_t i = part.spans.size(); i--;) {
      PageSpan& span = part.spans[i];
      part.text.insert(span.to, span.link.IsNull() ? "*" : ">" + span.link.str() + "]");
      part.text.insert(span.from, span.link.IsNull() ? "*" : "[");
    }
    said.push_back(Kinds[part.kind] + (part.text.empty() ? "" : " " + part.text));
  }
  return said;
}

TEST(PageTextTest, KeepsWhatAReaderSees) {
  EXPECT_THAT(Read(R"(<!doctype html><html lang="ja"><meta charset=utf-8><title>not here</title>
      <style>h1 { color: red }</style><script>if (1 < 2) document.write("<p>no</p>")</script>
      <h1 class='a>b'>題</h1>
      <p>一行目
         二行目 and
         three<br>four</p><!-- <p>no</p> -->
      loose <b>words</b>
      <ul><li>first<li>see <a href="x.html?a=1&amp;b=2">here</a>!</ul>
      <hr/><IMG alt="" SRC="a.png">)"),
              ElementsAre("TITLE 題", "PARAGRAPH 一行目二行目 and three\nfour", "PARAGRAPH loose *words*", "ITEM first",
                          "ITEM see [here>x.html?a=1&b=2]!", "LINE", "PICTURE a.png"));
}

TEST(PageTextTest, TextsHaveNoTagsOfOurOwn) {
  EXPECT_THAT(Read("<p>&lt;color=red&gt; 1 < 2 &amp;&#x3042;&#12356; &unknown; &</p>"),
              ElementsAre("PARAGRAPH ＜color=red> 1 ＜ 2 &あい &unknown; &"));
}

TEST(PageTextTest, BrokenPagesEndSomewhere) {
  for (const char* html : {"<", "<p", "<a href=", "<a href=\"x", "<script>", "<script></scr", "<!--", "</",
                           "&#xFFFFFFFFF;", "<a href=x><a href=y>", "<p><b></p></b>", "\xE3\x81", "&#0;"})
    EXPECT_LE(ReadPage(html).size(), 1u) << html;
  std::string many;
  for (int i = 0; i < 100000; ++i) many += "<p>a";
  EXPECT_THAT(ReadPage(many), SizeIs(testing::Le(2001u)));
}

}  // namespace
}  // namespace velden
