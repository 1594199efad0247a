// A seasoned player looks at the serial-code campaigns in the menu: copies codes, and takes up one that is still open.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/app/finder.h"
#include "engine/platform/platform.h"
#include "engine/ui/input/button.h"
#include "frame/input/input_locks.h"
#include "frame/lists/list_cell.h"
#include "frame/popups/popup.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

using testing::MatchesRegex;

class SerialCodeRoad : public Road {
 protected:
  enum Row { WALLPAPER, CHARM, SONGBOOK, POSTCARD };

  void OpenList() {
    ArriveAtHome();
    OpenMenu();
    Touch("_serialCampaignButton");
    WaitFor("確認");
    app->stage.Wait(0.2);
  }
  void OpenDetails(Row row) {
    WaitFor("確認");
    for (auto* cell : app->stage.Find("_verticalViewController").GetInChildren<ListCell>()) {
      if (cell->_dataIndex != row) continue;
      GameObject* complete = cell->gameObject().FindDeep("_confirmButtonComplete");
      app->stage.Tap(complete->activeSelf() ? *complete : *cell->gameObject().FindDeep("_confirmButtonNotComplete"));
    }
    WaitFor("閉じる");
  }
  std::string Copy(const char* button, const char* message) {
    Touch(button);
    WaitUntil([&] { return app->stage.IsShown(message); });
    Touch("OK");
    WaitUntil([] { return !Popup::IsAnyOpen(); });
    return Platform::Current().ClipboardText().str();
  }
  std::size_t NewMarks() const { return FindShown(app->stage.world, "SerialCodeRow/_newObj").size(); }
};

TEST_F(SerialCodeRoad, CodesAreCopiedOnlyWhereTheyWereWon) {
  StartAs(SeasonedPlayer);
  OpenList();
  WaitUntil([&] { return NewMarks() == 4; });

  OpenDetails(WALLPAPER);
  Look("serial_code_won");
  EXPECT_THAT(Copy("_codeCopyButton", "シリアルコードをコピーしました。"), MatchesRegex("....-....-...."));
  EXPECT_FALSE(app->stage.IsShown("挑戦する"));
  Touch("閉じる");
  WaitFor("確認");
  Look("serial_codes");
  EXPECT_EQ(NewMarks(), 3u);
  EXPECT_EQ(CountCalls("api/kpi/serial_code"), 1);

  OpenDetails(CHARM);
  Look("serial_code_with_tracking");
  EXPECT_THAT(Copy("_trackingCodeCopyButton", "管理番号をコピーしました。"), MatchesRegex("[0-9]{4}-[0-9]{4}"));
  Touch("閉じる");

  OpenDetails(POSTCARD);
  Look("serial_code_used_up");
  EXPECT_TRUE(app->stage.IsShown("_depletionCodeObj"));
  EXPECT_FALSE(IsTouchable("_codeCopyButton"));
  Touch("閉じる");

  OpenDetails(SONGBOOK);
  Look("serial_code_open");
  EXPECT_FALSE(IsTouchable("_codeCopyButton"));
  Touch("閉じる");
  WaitFor("確認");
  app->stage.PressBack();
  WaitFor("_serialCampaignButton");
}

TEST_F(SerialCodeRoad, TheJumpToAQuestOutlivesTheModal) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.quests.RemoveAll([](auto& quest) { return quest->id == "第1章_バトルクエスト_3_N"; });
    player.counters.RemoveAll([](auto& count) { return count->key.Contains("第1章_バトルクエスト_3_N"); });
  });
  OpenList();
  OpenDetails(WALLPAPER);
  app->stage.Wait(0.3);
  WaitFor("挑戦する");
  {
    TouchBlock busy;  // a change of scene waits for this
    app->stage.Get<Button>("_challengeButton").onClick.Invoke();
    WaitUntil([&] { return FindShown(app->stage.world, "SerialCodeMissionDetailModal").empty(); });
  }
  WaitForScene("QuestStorySelect");
  WaitUntil([&] { return app->stage.IsShown("灰狼の遠吠え"); });
  WaitUntil([] { return QuestManager::Current() && QuestManager::Current()->QuestId == "第1章_バトルクエスト_3_N"; });
}

}  // namespace
}  // namespace velden
