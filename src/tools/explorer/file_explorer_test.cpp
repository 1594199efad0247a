#include "tools/explorer/file_explorer.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "master/system/resource_images.h"
#include "master/testing/fill_table.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

class FileExplorerTest : public testing::Test {
 protected:
  FileExplorerTest() {
    AssetBundleManager::readsContent = true;
    std::filesystem::create_directories((folder + "/chapter").str());
    for (const char* name : {"b.pack", "a.bytes", "c.txt", "c.txt.meta", "d.png", "chapter/1.talk"})
      std::ofstream(Format("{0}/{1}", folder, name).str()) << name;
  }
  template <class Explorer, class From>
  void Open(const char* path, From from) {
    explorer = Templates::Create(Format("UI/Developer/Explorer/{0}", path), stage.canvas);
    explorer->Get<Explorer>()->AskFor(
        from, [this](bool isOpened, const String& what) { answers.emplace_back(isOpened, what); });
    stage.Step(2);
  }

  Stage stage{1600, 1200};
  TemporaryHome home;
  String folder = Platform::Current().paths.persistent + "/explored";
  Ptr<GameObject> explorer;
  std::vector<std::pair<bool, String>> answers;
};

TEST_F(FileExplorerTest, AFileIsFoundThroughFolders) {
  Open<FileExplorer>("FileExplorer", folder + "/");
  EXPECT_FALSE(stage.IsShown("c.txt.meta"));
  stage.Look("explorer_files");
  stage.Tap("chapter");
  stage.Step();
  stage.Tap("1.talk");
  EXPECT_EQ(explorer->Get<FileExplorer>()->CurrentFileName(), "1.talk");
  stage.Tap("_backButton");
  stage.Step();
  stage.Tap("a.bytes");
  stage.Tap("c.txt");
  stage.Tap("_openButton");
  EXPECT_THAT(answers, testing::ElementsAre(std::pair(true, folder + "/c.txt")));
  EXPECT_FALSE(explorer->activeSelf());

  // Up to the root and down again: the same paths.
  explorer->Get<FileExplorer>()->AskFor(
      folder, [this](bool isOpened, const String& what) { answers.emplace_back(isOpened, what); });
  while (!stage.IsShown("etc")) {
    stage.Tap("_backButton");
    stage.Step();
  }
  for (const String& name : folder.Substring(1).Split("/")) {
    stage.Find(name).GetInParents<Button>()->onClick.Invoke();
    stage.Step();
  }
  stage.Tap("_openButton");
  EXPECT_EQ(answers.back(), std::pair(true, folder + "/"));
}

TEST_F(FileExplorerTest, KeysAndADoubleClickFindAFileToo) {
  Open<FileExplorer>("FileExplorer", folder);
  for (int key :
       {Keyboard::DOWN, Keyboard::ENTER, Keyboard::BACKSPACE, Keyboard::DOWN, Keyboard::DOWN, Keyboard::DOWN}) {
    stage.PressKeys(key);  // into the folder and back, then to the second file
    stage.Step();
  }
  EXPECT_EQ(explorer->Get<FileExplorer>()->CurrentFileName(), "b.pack");
  stage.Tap("a.bytes");
  stage.Wait(1);
  stage.Tap("a.bytes");
  EXPECT_TRUE(answers.empty());
  stage.Tap("a.bytes");
  EXPECT_THAT(answers, testing::ElementsAre(std::pair(true, folder + "/a.bytes")));
}

TEST_F(FileExplorerTest, OnlyWhatWasChosenIsAnswered) {
  Open<ScriptFileExplorer>("TalkExplorer", folder);
  EXPECT_THAT(stage.Texts(), testing::IsSupersetOf({"b.pack", "a.bytes"}));
  EXPECT_FALSE(stage.IsShown("c.txt"));
  stage.Tap("_openButton");
  explorer->Destroy();

  FillTable<MasterResourceImageItem>("Id | Path\n手紙 | UI/Icon/Atlas/mail\n鍵 | UI/Icon/Atlas/lock");
  Open<ResourceFileExplorer>("ResourceExplorer", TalkResource::ITEM);
  stage.Tap("鍵");
  stage.PressKeys(Keyboard::ENTER);
  explorer->Get<ResourceFileExplorer>()->AskFor(
      TalkResource::ITEM, [this](bool isOpened, const String& what) { answers.emplace_back(isOpened, what); });
  stage.Step();
  stage.Tap("_openButton");
  EXPECT_THAT(answers, testing::ElementsAre(std::pair(false, String("")), std::pair(true, String("鍵")),
                                            std::pair(false, String(""))));
}

}  // namespace
}  // namespace velden
