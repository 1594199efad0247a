#include "tools/editor/script_files.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "tools/editor/tag_search.h"

namespace velden {
namespace {

using testing::ElementsAre;

class ScriptFilesTest : public testing::Test {
 protected:
  Stage stage;
  TemporaryHome home;
};

TEST_F(ScriptFilesTest, AScriptIsSavedBelowTheWritersFolderAndReadAgain) {
  for (const char* ending : {ScriptFiles::PACKED, ScriptFiles::PLAIN}) {
    String path = ScriptFiles::PathOf("chapter/a.b", ending);
    ASSERT_EQ(ScriptFiles::Save(path, "<touch>あ"), "");
    EXPECT_EQ(ScriptFiles::Load(path).text, "<touch>あ");
    EXPECT_EQ(ScriptFiles::NameOf(path), "chapter/a.b");
  }
  EXPECT_EQ(ScriptFiles::NameOf("/elsewhere/one.talk"), "one");
}

TEST_F(ScriptFilesTest, WhatCannotBeReadOrWrittenSaysSo) {
  std::ofstream(ScriptFiles::PathOf("broken").str()) << "no record";
  for (const char* name : {"broken", "missing"}) {
    ScriptFiles::Loaded loaded = ScriptFiles::Load(ScriptFiles::PathOf(name));
    EXPECT_FALSE(loaded.text) << name;
    EXPECT_NE(loaded.problem, "");
  }
  EXPECT_NE(ScriptFiles::Save(ScriptFiles::PathOf("broken.bytes/below"), "a"), "");  // a file is no folder
}

TEST_F(ScriptFilesTest, NoFileIsDestroyedByOpeningAndSavingIt) {
  namespace fs = std::filesystem;
  String folder = ScriptFiles::WritersFolder(), picture = folder + "picture.png", own = folder + "own.talk",
         link = folder + "link.talk";
  std::ofstream(picture.str()) << "\x89PNG\r\n\x1A\n";
  EXPECT_NE(ScriptFiles::Load(picture).problem, "");
  EXPECT_FALSE(ScriptFiles::IsScript(picture));

  ASSERT_EQ(ScriptFiles::Save(own, "one"), "");
  fs::create_symlink(own.str(), link.str());
  EXPECT_EQ(ScriptFiles::Save(link, "two"), "");
  EXPECT_TRUE(fs::is_symlink(link.str()));
  EXPECT_EQ(ScriptFiles::Load(own).text, "two");

  String other = folder + "other.talk";
  fs::create_hard_link(own.str(), other.str());
  EXPECT_EQ(ScriptFiles::Save(own, "both"), "");
  EXPECT_EQ(ScriptFiles::Load(other).text, "both");
  EXPECT_EQ(std::distance(fs::directory_iterator(folder.str()), {}), 4) << "a draft was left behind";

  constexpr auto Shared = fs::perms(0664), ReadOnly = fs::perms(0444);
  fs::permissions(own.str(), Shared);
  EXPECT_EQ(ScriptFiles::Save(own, "three"), "");
  EXPECT_EQ(fs::status(own.str()).permissions(), Shared);
  fs::permissions(own.str(), ReadOnly);
  for (const String& path : {own, link}) EXPECT_NE(ScriptFiles::Save(path, "four"), "") << path.view();
  EXPECT_EQ(ScriptFiles::Load(own).text, "three");
}

TEST_F(ScriptFilesTest, ANameLeadsNowhereElse) {
  for (const char* name : {"a", "a/b", "a.b", "日本"}) EXPECT_TRUE(ScriptFiles::IsSafeName(name)) << name;
  for (const char* name : {"", "/a", "../a", "a/../b", "a\\b", "a/", "..", "."})
    EXPECT_FALSE(ScriptFiles::IsSafeName(name)) << name;
}

TEST_F(ScriptFilesTest, ASearchNamesTheRowsOfEachScript) {
  ScriptFiles::Save(ScriptFiles::PathOf("one"), "<header></header>\r\n<bg, a, 1><wait, 1>wait here<bg, b, 0>");
  ScriptFiles::Save(ScriptFiles::PathOf("in/two", ScriptFiles::PLAIN), "<touch>\n<wait,2>");
  ScriptFiles::Save(ScriptFiles::PathOf("three"), "none<choice><answer,a>はい</answer></choice>");
  auto search = [](const char* pattern) {
    String folder = ScriptFiles::WritersFolder();
    String found = "";
    for (const String& file : ScriptSearch::FilesBelow(folder))
      found = found + ScriptSearch::HitsIn(file, folder, pattern);
    return found;
  };
  EXPECT_EQ(search("<wait>"), "\nin/two.talk\n1,\n\none.bytes\n1,\n");
  EXPECT_EQ(search("<bg, *, 0>"), "\none.bytes\n3,\n");
  EXPECT_EQ(search("wait"), "\none.bytes\n2,\n");
  for (const char* part : {"<choice>", "<answer, a>", "はい"}) EXPECT_EQ(search(part), "\nthree.bytes\n1,\n") << part;
}

// An administrator can read anything, so the test reads as the user "nobody".
struct AsNobody {
  AsNobody() { isSo = getuid() != 0 || seteuid(65534) == 0; }
  ~AsNobody() { isSo = seteuid(getuid()) == 0; }
  bool isSo = false;
};

TEST_F(ScriptFilesTest, AFolderThatIsClosedIsPassedOver) {
  String folder = ScriptFiles::WritersFolder(), closed = folder + "a/";
  ScriptFiles::Save(closed + "hidden.talk", "<touch>");
  ScriptFiles::Save(folder + "b.talk", "<touch>");
  for (const auto& above : {home.folder().parent_path(), home.folder()})
    std::filesystem::permissions(above, std::filesystem::perms(0055), std::filesystem::perm_options::add);
  std::filesystem::permissions(closed.str(), std::filesystem::perms(0));
  std::vector<String> found;
  {
    AsNobody reader;
    ASSERT_TRUE(reader.isSo);
    EXPECT_NO_THROW(found = ScriptSearch::FilesBelow(folder));
  }
  std::filesystem::permissions(closed.str(), std::filesystem::perms(0755));
  EXPECT_THAT(found, ElementsAre(folder + "b.talk"));
}

TEST(TagSearch, AFilterShowsRowsWithAllWordsAndFindsAlsoWhatItHides) {
  using Word = WordFilter;
  ScriptDocument document;
  document.OpenBody("AB<touch>A<touch>C");
  auto shown = [&] {
    std::vector<int> rows;
    for (int i = 0; i < document.Count(); ++i)
      if (!document.rows()[i].isHidden) rows.push_back(i);
    return rows;
  };
  FilterRows(document, {{"A"}, {"B", Word::STATE::EXCLUDE}});
  EXPECT_THAT(shown(), ElementsAre(2));
  document.MarkRange(4, 0);
  EXPECT_EQ(document.MarkedText(), "A");
  EXPECT_EQ(FindCaption(document, "C", 1), 4);
  EXPECT_EQ(FindCaption(document, "C", -1), -1);
  FilterRows(document, {});
  EXPECT_EQ(shown().size(), 5u);
}

TEST(ScriptDocument, MarkedRowsArePastedBehindTheSelectedOneAndRemovedTogether) {
  ScriptDocument document;
  document.OpenBody("<wait, 1><wait, 2><wait, 3>");
  document.MarkRange(0, 1);
  std::vector<ScriptRow> copied = document.Marked();
  document.Select(1);
  document.Paste("");
  document.Paste(copied);
  EXPECT_EQ(document.selected, 3);
  EXPECT_EQ(document.MarkedText(), "<wait, 1><wait, 2>");
  EXPECT_EQ(document.ExportBody(), "<wait, 1><wait, 2><wait, 1><wait, 2><wait, 3>");
  document.MarkRange(4, 2);
  document.RemoveMarked();
  EXPECT_EQ(document.ExportBody(), "<wait, 1><wait, 2>");
  EXPECT_EQ(document.selected, 1);
  document.MarkRange(0, 9);
  document.RemoveMarked();
  EXPECT_EQ(document.selected, -1);
  document.Paste(copied);
  for (int step = 0; step < 9; ++step) document.Undo();
  EXPECT_EQ(document.ExportBody(), "<wait, 1><wait, 2><wait, 3>");
}

}  // namespace
}  // namespace velden
