// On a full disk, a mark that can't be saved stops nobody, and whatever can't go on says why.
#include <gmock/gmock.h>

#include "boot/title/title_scene.h"
#include "client/testing/road.h"
#include "engine/platform/platform.h"

namespace velden {
namespace {

class FullDiskRoad : public Road {
 protected:
  static constexpr const char* TouchToStart = "画面をタッチしてスタート";

  // A file is first written as a draft. A folder in the draft's place prevents that, even for the system's
  // administrator.
  static void Obstruct(const String& file) { std::filesystem::create_directories((file + ".new/in_the_way").str()); }
  static void Clear(const String& file) { std::filesystem::remove_all((file + ".new").str()); }
};

TEST_F(FullDiskRoad, AFirstStartReachesTheTitleAndSaysWhyThereIsNoAccount) {
  Start();
  AppPaths& paths = Platform::Current().paths;
  paths.persistent = paths.cache = "/dev/null/home";
  Touch(TouchToStart);
  Touch("同意する");
  WaitFor("保存エラー");
  Look("title_save_error");
  EXPECT_EQ(CountCalls("api/user/login"), 0);
  Touch("タイトル");
  WaitForScene("MaintenanceCheck");
  WaitFor(TouchToStart);
}

TEST_F(FullDiskRoad, ATutorialPlayerIsToldThatTheDownloadListCannotBeSaved) {
  Start();
  Touch(TouchToStart);
  String list = Platform::Current().paths.persistent + "/DL_Asset/DlFileList.dat";
  Obstruct(list);
  Touch("同意する");
  WaitFor("保存エラー");
  Clear(list);
  Touch("タイトル");
  WaitForScene("MaintenanceCheck");
  Touch(TouchToStart);
  Touch("あとで");
  WaitForScene("Loading");
}

TEST_F(FullDiskRoad, TheNewsCloseThoughTheirMarkCannotBeSaved) {
  StartAs(SeasonedPlayer, Device::ACCOUNT_ONLY);
  Obstruct(Platform::Current().paths.cache + "/UserLocalSave/" + TitleScene::NoticeSkipFile);
  Touch(TouchToStart);
  Touch("ダウンロード");
  Touch("今日はもう表示しない");
  Touch("閉じる");
  WaitForScene("Loading");
  EXPECT_THAT(app->stage.Logged(LogKind::WARNING), testing::Contains(testing::HasSubstr("can't write")));
}

}  // namespace
}  // namespace velden
