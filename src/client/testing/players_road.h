// For roads through lists of other players: the rows in sight, by their place in the list.
#pragma once
#include "client/testing/road.h"
#include "engine/ui/input/toggle.h"
#include "frame/input/input_locks.h"
#include "frame/lists/list_cell.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/open_list.h"

namespace velden {

class PlayersRoad : public Road {
 protected:
  const char* list = "_verticalController";
  void WaitForRows() {
    WaitFor("_profileButton");
    app->stage.Wait(0.5);
  }
  void Settle() {
    app->stage.Wait(0.3);
    WaitUntil([] { return !LoadingIndicators::IsMiniLoadingShown() && !TouchCover::IsUp(); });
  }
  void PressBack() {
    Settle();
    app->stage.PressBack();
  }
  void ReturnToMenu() {
    PressBack();
    WaitFor("_userProfileButton");
    app->stage.Step(3);
    EXPECT_EQ(OpenList::Names(), "");
    EXPECT_TRUE(GameHeader::Instance()->IsShown());
  }

  GameObject& Row(int index) const {
    for (auto* cell : app->stage.Find(list).GetInChildren<ListCell>())
      if (cell->IsActive() && cell->_dataIndex == index) return cell->gameObject();
    throw std::runtime_error("there is no such row");
  }
  void TouchInRow(int row, const char* element) {
    WaitUntil([&] { return Row(row).FindDeep(element)->activeInHierarchy(); });
    app->stage.Tap(*Row(row).FindDeep(element));
    Settle();
  }
  bool IsOnInRow(int row, const char* toggle) const {
    return Row(row).FindDeep(toggle)->GetInChildren<Toggle>()[0]->IsOn();
  }
  bool IsControlShownInRow(int row, const char* element) const {
    auto* found = Row(row).FindDeep(element);
    return found && found->activeInHierarchy() && found->GetInChildren<Selectable>().size() > 0;
  }
  String TextInRow(int row, const char* element) const { return Row(row).FindDeep(element)->Get<TextElement>()->text; }
  String PlayerNameInRow(int row) const { return TextInRow(row, "_playerNameText"); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

}  // namespace velden
