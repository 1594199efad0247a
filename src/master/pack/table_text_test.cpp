#include "master/pack/table_text.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"
#include "master/table_define.h"
#include "master/testing/fill_table.h"

namespace velden {

VELDEN_ENUM(EnumNotePaper, NONE, WHITE, BLUE = 7)
VELDEN_VALUES(EnumNotePaper)

struct MasterNoteRecord {
  String Id;
  std::uint32_t Paper{};
  std::uint32_t At{};
  String Text;
};
struct MasterNote : Table<MasterNote, &MasterNoteRecord::Id> {};
VELDEN_TABLE(MasterNote)

namespace {

class TableTextTest : public testing::Test {
 protected:
  std::string ProblemsOf(std::string_view text) {
    try {
      FillTable<MasterNote>(text);
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "";
  }
  World world;
  MasterNote& notes = MasterNote::Instance();
};

TEST_F(TableTextTest, ATextTellsTheNumbersOfItsRow) {
  FillTable<MasterNote>("Id | Paper | Text\na | 1500 | {Paper%}%, or {Paper}\nb | 5 | {0} {Other} {");
  EXPECT_EQ(notes.Get("a")->Text, "15%, or 1500");
  EXPECT_EQ(notes.Get("b")->Text, "{0} {Other} {");
  EXPECT_EQ(ProblemsOf("Id | Paper | Text\na | 1250 | {Paper%}%"), "line 2, Paper: 1250 is no whole percent");
}

TEST_F(TableTextTest, RowsAreReadAsTheyAreWritten) {
  FillTable<MasterNote>(
      "# notes\n"
      "\n"
      "Text              | Id  | At               | Paper:EnumNotePaper\r\n"
      " two  words \\     | a   | 2026-01-01 05:00 | BLUE\n"
      "~                 | b   |                  | 300\n"
      "                  | c   | 1970-01-02       |\n"
      "a\\nb\\|\\\\\\~      | d e | 4294967295       | WHITE\n"
      "\\~                | f   | 0                | 0");
  EXPECT_EQ(notes.Count(), 5);
  EXPECT_EQ(notes.Get("a")->Text, "two  words  ");
  EXPECT_EQ(notes.Get("a")->At, 1767211200u);  // 2025-12-31 20:00 in London
  EXPECT_EQ(notes.Get("a")->Paper, 7u);
  EXPECT_TRUE(notes.Get("b")->Text.IsNull());
  EXPECT_EQ(notes.Get("b")->Paper, 300u);
  EXPECT_FALSE(notes.Get("c")->Text.IsNull());
  EXPECT_EQ(notes.Get("c")->At, 54000u);
  EXPECT_EQ(notes.Get("d e")->Text, "a\nb|\\~");
  EXPECT_EQ(notes.Get("d e")->At, 4294967295u);
  EXPECT_EQ(notes.Get("f")->Text, "~");

  FillTable<MasterNote>("Id\nonly");
  EXPECT_EQ(notes.Get("only")->Text, "");
}

TEST_F(TableTextTest, MistakesAreNamedWithTheirPlace) {
  EXPECT_EQ(ProblemsOf("Id | Color | Id | At:EnumNothing"),
            "line 1, Color: there is no such column\n"
            "line 1, Id: the column is there twice\n"
            "line 1, At: there is no such enumeration");
  EXPECT_EQ(ProblemsOf("Id | Paper:EnumNotePaper | At\n"
                       "a | GREEN | 2026-02-30 05:00\n"
                       "\n"
                       "a | -1\n"
                       "a | 1 | 4294967296\n"
                       "a | 1x | ~"),
            "line 2, Paper: \"GREEN\" is no member of EnumNotePaper\n"
            "line 2, At: \"2026-02-30 05:00\" is no number\n"
            "line 4: 2 values for 3 columns\n"
            "line 5, At: \"4294967296\" is no number\n"
            "line 6, Paper: \"1x\" is no member of EnumNotePaper\n"
            "line 6, At: \"~\" is no number");
  EXPECT_THROW(PackTable("master_nothing", "Id"), std::runtime_error);
}

}  // namespace
}  // namespace velden
