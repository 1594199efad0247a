#include "storage/local_save_manager.h"

#include <gtest/gtest.h>

#include <fstream>

#include "net/connection.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/records/home_records.h"
#include "storage/testing/saves.h"

namespace velden {
namespace {

class LocalSaveTest : public testing::Test, protected Saves {
 protected:
  std::string FileOf(const char* name) { return (home.folder() / "data" / name).string(); }
  std::string Bytes(const char* name) {
    std::ifstream file(FileOf(name), std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
  }
  void Write(const char* name, const std::string& bytes) { std::ofstream(FileOf(name), std::ios::binary) << bytes; }
};

TEST_F(LocalSaveTest, KeepsBytesUnderTheirName) {
  for (std::size_t size : {0, 96, 100}) {
    std::string data(size, 'x');
    LocalSaveManager::Save("a.dat", data);
    std::string first = Bytes("a.dat");
    EXPECT_EQ(first.size(), 24 + size / 16 * 16 + 16);
    EXPECT_EQ(LocalSaveManager::Load("a.dat"), data);
    LocalSaveManager::Save("a.dat", data);
    EXPECT_NE(Bytes("a.dat"), first);
  }
  Connection::state->hostName = "dev";
  EXPECT_EQ(LocalSaveManager::Load("a.dat"), "");
  LocalSaveManager::Delete("a.dat");
  Connection::state->hostName = "";
  EXPECT_NE(LocalSaveManager::Load("a.dat"), "");
  EXPECT_ANY_THROW(LocalSaveManager::Save("a.dat", "", "/nowhere"));
}

TEST_F(LocalSaveTest, ABrokenFileReadsAsNone) {
  LocalSaveManager::Save("a.dat", "data");
  std::string whole = Bytes("a.dat");
  Write("a.dat", whole + "more");
  EXPECT_EQ(LocalSaveManager::Load("a.dat"), "data");
  for (std::size_t size = 0; size < whole.size(); ++size) {
    Write("a.dat", whole.substr(0, size));
    EXPECT_EQ(LocalSaveManager::Load("a.dat"), "") << size;
  }
  std::string other = whole;
  other[0] = 12;
  Write("a.dat", other);
  EXPECT_EQ(LocalSaveManager::Load("a.dat"), "");
}

TEST_F(LocalSaveTest, ARecordThatCannotBeReadIsMadeAnew) {
  LocalSaveManager::Save(LocalGachaReviewData::SAVE_DATA_NAME, "\x91\xA1x", LocalSaveManager::SavePath());
  EXPECT_FALSE(LoadLocal<LocalGachaReviewData>()->hasDrawnFiveStars);
}

// Whenever the app is killed, they are whole: no other file takes their place.
TEST_F(LocalSaveTest, WhatBelongsToTheDeviceIsNotTouchedWithThePlayersData) {
  auto links = [&](const char* name) { return std::filesystem::hard_link_count(FileOf(name)); };
  const char *option = "UserLocalSave/option.dat", *users = "userLocal.dat", *emblems = "UserLocalSave/emblem.dat";
  SaveLocal(OptionLocalData{.VolumeBGM = -7});
  LocalSaveManager::Save("userLocal.dat", "x");
  LocalSaveManager::Save("emblem.dat", "x", LocalSaveManager::SavePath());
  for (const char* file : {option, users}) std::filesystem::create_hard_link(FileOf(file), FileOf(file) + "2");
  LocalSaveManager::DeletePlayersData();
  EXPECT_EQ(links(option) + links(users), 4);
  EXPECT_FALSE(std::filesystem::exists(FileOf(emblems)));
}

TEST_F(LocalSaveTest, WhatThePlayerHasBegunGoesOnlyWithHim) {
  const char* begun[] = {"battle_interruption.dat", "UserLocalSave/auto_quest_restart.dat",
                         "UserLocalSave/order_difficulty.dat"};
  for (const char* file : begun) Write(file, "x");
  LocalSaveManager::DeleteMarks();
  for (const char* file : begun) EXPECT_TRUE(std::filesystem::exists(FileOf(file))) << file;
  LocalSaveManager::DeletePlayersData();
  for (const char* file : begun) EXPECT_FALSE(std::filesystem::exists(FileOf(file))) << file;
}

}  // namespace
}  // namespace velden
