// What a broken disk, a cleaner or a kill may leave on the device.
#include <fcntl.h>
#include <gmock/gmock.h>
#include <linux/fs.h>
#include <sys/ioctl.h>
#include <unistd.h>

#include <fstream>

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "client/testing/quest_ways.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "frame/scenes/scene_opening.h"
#include "master/loading.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

namespace fs = std::filesystem;

enum class Damage : std::uint8_t { HALVED, FLIPPED, GONE, FOLDER };
using enum Damage;

void Harm(const fs::path& file, Damage damage) {
  std::string bytes = ReadFile(file.string()).value();
  if (damage == HALVED) bytes.resize(bytes.size() / 2);
  if (damage == FLIPPED) bytes[bytes.size() / 2] ^= 0x5a;
  fs::remove_all(file);
  if (damage == FOLDER)
    fs::create_directories(file / "in the way");
  else if (damage != GONE)
    std::ofstream(file, std::ios::binary) << bytes;
}

class DamagedDeviceRoad : public QuestWays {
 protected:
  static constexpr auto TouchToStart = "画面をタッチしてスタート";
  static fs::path Device() { return Platform::Current().paths.persistent.str(); }
};

TEST_F(DamagedDeviceRoad, OneGoodFileOfTheAccountIsEnough) {
  StartAs(SeasonedPlayer);
  String id = app->server.game.player.id;
  for (const char* file : {"account.dat", "accountCopy.dat"})
    for (Damage damage : {HALVED, FLIPPED, GONE, FOLDER}) {
      SCOPED_TRACE(std::string(file) + " " + std::to_string(static_cast<int>(damage)));
      Harm(Device() / file, damage);
      Start();
      ArriveAtHome();
      EXPECT_EQ(VeldenManager::state->userId, id);
      EXPECT_TRUE(fs::is_regular_file(Device() / file)) << "it is whole again";
    }
}

TEST_F(DamagedDeviceRoad, WhoseAccountCannotBeReadIsNotTakenForANewPlayer) {
  StartAs(SeasonedPlayer);
  SaveLocal(TotalCombatPowerLocalData{.highestShownPower = 9999});
  for (const char* file : {"account.dat", "accountCopy.dat"}) Harm(Device() / file, HALVED);
  std::string damaged = ReadFile((Device() / "account.dat").string()).value();
  Start();
  Touch(TouchToStart);
  WaitFor("データ引き継ぎ");
  Look("title_unreadable_account");
  Touch("データ引き継ぎ");
  WaitFor("_guideButton");
  Touch("DataMigrateModal/_closeButton");
  Touch(TouchToStart);
  Touch("キャンセル");
  Touch(TouchToStart);
  Touch("新しく始める");
  Touch("同意しない");
  EXPECT_EQ(CountCalls("api/user/register"), 0);
  EXPECT_EQ(ReadFile((Device() / "account.dat").string()), damaged);

  Touch(TouchToStart);
  Touch("新しく始める");
  Touch("同意する");
  WaitUntil([] { return bool(LoadAccount()); });
  EXPECT_EQ(ReadFile((Device() / "account.dat.damaged").string()), damaged) << "the support may still read it";
  for (const char* marks : {"contentFirstViewTutorial.dat", "UserLocalSave/totalCombatPowerLocal.dat"})
    EXPECT_FALSE(fs::exists(Device() / marks)) << marks << " tells of the old player";
}

TEST_F(DamagedDeviceRoad, DamagedDownloadsAreFetchedAgainUnasked) {
  StartAs(SeasonedPlayer);
  const char* index = "DL_Asset/Android";
  struct {
    const char* file;
    Damage damage;
  } cases[] = {{index, FLIPPED}, {index, HALVED}, {index, GONE}, {"DL_Asset/message/jpn", HALVED}};
  for (auto& [file, damage] : cases) {
    SCOPED_TRACE(std::string(file) + " " + std::to_string(static_cast<int>(damage)));
    std::string whole = ReadFile((Device() / file).string()).value();
    Harm(Device() / file, damage);
    Start();
    ArriveAtHome();
    EXPECT_EQ(ReadFile((Device() / file).string()), whole);
    EXPECT_FALSE(AssetBundleManager::HasFlag(AssetBundleManager::Flag::DAMAGE_FOUND));
  }
}

TEST_F(DamagedDeviceRoad, ADamagedTableIsFetchedAgainAtTheNextTitle) {
  StartAs(SeasonedPlayer);
  expectsMasterError = true;
  fs::path table = Device() / "DL_Master/master_rider.pack";
  std::string whole = ReadFile(table.string()).value();
  Harm(table, HALVED);
  Start();
  Touch(TouchToStart);
  WaitFor("タイトル");
  EXPECT_THAT(app->stage.Texts(), testing::Contains(testing::HasSubstr("自動的に修復します")));
  Touch("タイトル");
  WaitForScene("Title");
  ArriveAtHome();
  EXPECT_EQ(ReadFile(table.string()), whole);
}

// The files aren't checked before one of them can't be read.
TEST_F(DamagedDeviceRoad, AScreenThatCannotBeReadLeadsToTheTitleWhichMendsIt) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
  struct {
    const char *bundle, *scene;
    Damage damage;
  } cases[] = {{"ui/questcommon/prefab", "QuestResult", HALVED},
               {"ui/battlearena/prefab", "BattleArena", GONE},
               {"ui/shop/prefab", "Shop", HALVED}};
  for (auto& [bundle, scene, damage] : cases) {
    SCOPED_TRACE(scene);
    fs::path file = Device() / "DL_Asset" / bundle;
    std::string whole = ReadFile(file.string()).value();
    if (scene == String("QuestResult")) {
      StartOpenedQuest();
      Harm(file, damage);
      FightBattle();
    } else {
      Harm(file, damage);
      LoadScene(nullptr, scene);
    }
    WaitForScene(scene);
    WaitFor("タイトル");
    EXPECT_THAT(app->stage.Texts(), testing::Contains(testing::HasSubstr("自動的に修復します")));
    app->stage.ExpectLog(LogKind::EXCEPTION, "a missing object was used");
    Look(std::string("unreadable_") + scene);
    Touch("タイトル");
    Touch(TouchToStart);
    if (scene == String("QuestResult")) {
      Touch("はい");
      PageThroughResult();
      Touch("クエスト一覧");
      WaitForList();
    } else {
      WaitForScene("Home");
      SettleAtHome();
    }
    EXPECT_EQ(ReadFile(file.string()), whole);
  }
}

TEST_F(DamagedDeviceRoad, ADamagedTableOfAModeIsToldOfAtHomeAndOnlyThere) {
  StartAs(SeasonedPlayer);
  expectsMasterError = true;
  ArriveAtHome();
  fs::path table = Device() / "DL_Master/master_quest_battle_arena_quest.pack";
  std::string whole = ReadFile(table.string()).value();
  Harm(table, HALVED);
  OpenQuestMap();
  EXPECT_TRUE(*MasterLoading::hasErrors);
  GoByFooter("_homeButton");
  Touch("タイトルへ");
  WaitForScene("Title");
  ArriveAtHome();
  EXPECT_EQ(ReadFile(table.string()), whole);
}

// Gives false if the file system can't do it.
bool Protect(const fs::path& path, bool isProtected) {
  int file = open(path.c_str(), O_RDONLY | O_CLOEXEC), flags = 0;
  bool isDone = ioctl(file, FS_IOC_GETFLAGS, &flags) == 0;
  flags = isProtected ? flags | FS_IMMUTABLE_FL : flags & ~FS_IMMUTABLE_FL;
  isDone = isDone && ioctl(file, FS_IOC_SETFLAGS, &flags) == 0;
  close(file);
  return isDone;
}

TEST_F(DamagedDeviceRoad, ARedownloadThatBrokeOffGoesOnAtTheNextLogin) {
  StartAs(SeasonedPlayer);
  WaitFor("メニュー");
  fs::path stubborn = Device() / "DL_Asset/Android";
  ReplaceFile(stubborn.string(), ReadFile(stubborn.string()).value());  // a file of its own, as after a download
  if (!Protect(stubborn, true)) GTEST_SKIP() << "every file can be deleted here";
  Touch("メニュー");
  Touch("_redownloadButton");
  Touch("OK");
  WaitUntil([this] { return app->stage.IsShown("ゲームデータ再ダウンロードエラー"); });
  Touch("閉じる");
  Protect(stubborn, false);
  Touch(TouchToStart);
  Touch("ダウンロード");
  WaitFor("閉じる");  // the news
  EXPECT_GT(CountCalls("dl/"), 100);
}

}  // namespace
}  // namespace velden
