#include "master/loading.h"

#include <gmock/gmock.h>

#include <fstream>

#include "basics/define.h"
#include "engine/objects/game_object.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"
#include "engine/testing/temporary_home.h"
#include "master/pack/table_text.h"
#include "master/table_define.h"

namespace velden {

struct MasterShelfRecord {
  std::uint32_t Id{};
};
struct MasterShelf : Table<MasterShelf, &MasterShelfRecord::Id> {};
struct MasterBookRecord {
  std::uint32_t Id{};
  String Name;
};
struct MasterBook : Table<MasterBook, &MasterBookRecord::Id> {};
VELDEN_TABLE(MasterShelf)
VELDEN_TABLE(MasterBook)

namespace {

using testing::ElementsAre;

class MasterLoadingTest : public testing::Test {
 protected:
  MasterLoadingTest() {
    Log::OnMessage().Add([this](LogKind kind, const String& text) {
      if (kind == LogKind::DEBUG) log.push_back(text.str());
      if (kind == LogKind::ERROR || kind == LogKind::WARNING) errors.push_back(text.str());
    });
    Write(TableFolders::DownloadedTablesPath(), "master_shelf", "Id\n1");
    Write(TableFolders::DownloadedTablesPath(), "master_book", "Id | Name\n1 | 風の谷の朝");
    Write(TableFolders::ShippedTablesPath(), "master_book", "Id\n1\n2");
  }
  static void Write(const String& folder, const std::string& table, std::string_view rows) {
    std::filesystem::create_directories(folder.str());
    std::ofstream(folder.str() + table + ".pack") << PackTable(table, rows);
  }
  World world;
  TemporaryHome home;
  std::vector<std::string> log, errors;
  Component& owner = *world.New("owner")->Add<Component>();
  MasterShelf& shelf = MasterShelf::Instance();
  MasterBook& book = MasterBook::Instance();
};

TEST_F(MasterLoadingTest, DownloadedTablesAreThereAtOnce) {
  owner.StartTask(MasterLoading::LoadTables(&owner, MasterLoading::LoadTasksOf<MasterShelf, MasterBook>()));
  EXPECT_EQ(book.Get(1)->Name, "風の谷の朝");
  EXPECT_THAT(log, ElementsAre("master_book is finish all.", "master_shelf is finish all."));
  log.clear();
  owner.StartTask(MasterLoading::LoadTogether(&owner, MasterLoading::LoadTasksOf<MasterShelf, MasterBook>()));
  EXPECT_THAT(log, ElementsAre("master_shelf is finish all.", "master_book is finish all."));
  log.clear();
  owner.StartTask(MasterLoading::LoadInOrder(MasterLoading::LoadTasksOf<MasterShelf, MasterBook>()));
  EXPECT_THAT(log, ElementsAre("master_shelf is finish all.", "master_book is finish all."));
  EXPECT_TRUE(errors.empty());
}

TEST_F(MasterLoadingTest, AMissingOrDamagedFileLeavesAnEmptyTable) {
  owner.StartTask(MasterLoading::LoadTable(MasterBook::TableName));
  TableFolders::DeleteDownloadedTables();
  owner.StartTask(MasterLoading::LoadTable(MasterBook::TableName));
  EXPECT_EQ(book.Count(), 0);
  EXPECT_TRUE(*MasterLoading::hasErrors);
  ASSERT_EQ(errors.size(), 4u);
  EXPECT_EQ(errors[0], "※Could not read file!!※: master_book.pack   LoadType.DEFAULT");
  EXPECT_EQ(errors[2], "※DeserializeError!※: master_book.pack: ");

  std::ofstream(TableFolders::DownloadedTablesPath().str() + "master_book.pack") << "\x81\x01\x02";
  owner.StartTask(MasterLoading::LoadTable(MasterBook::TableName));
  EXPECT_EQ(errors[4], "※DeserializeError!※: master_book.pack: {1: 2}");
}

TEST_F(MasterLoadingTest, ShippedTablesComeInALaterFrame) {
  *MasterLoading::source = ContentSource::SHIPPED;
  owner.StartTask(MasterLoading::LoadTables(&owner, MasterLoading::LoadTasksOf<MasterShelf, MasterBook>()));
  EXPECT_EQ(book.Count(), 0);
  Worker::WaitForAll();
  world.Frame(0.01);
  world.Frame(0.01);
  EXPECT_EQ(book.Count(), 2);
  EXPECT_THAT(errors, ElementsAre("LoadTable failed : master_shelf"));
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
