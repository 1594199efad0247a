// A seasoned player looks at the proficiency of his tavrins, and buys a higher cap for one; also with failing servers.
#include <gmock/gmock.h>

#include "client/testing/belongings.h"
#include "client/testing/buildup_ways.h"
#include "engine/ui/input/toggle.h"
#include "frame/menu/footer_menu.h"
#include "master/enums/characters.h"
#include "master/tavrins/tavrins.h"
#include "roster/build_up/parts/step_row.h"
#include "roster/proficiency/level_bonuses.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "sandbox/player/roster.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;

class ProficiencyRoad : public BuildupWays {
 protected:
  // Gives each kind a little more than its level needs.
  void OpenWith(std::initializer_list<std::pair<const char*, std::uint32_t>> levels) {
    StartAs(SeasonedPlayer);
    app->server.game.Change([&](SandboxPlayer& player) {
      player.proficiencies.Clear();
      for (auto [kind, level] : levels)
        player.proficiencies.Add(New<sandbox::Proficiency>(kind, GrowthRules::ExpForProficiency(kind, level) + 1'000));
    });
    Open();
  }
  void Open() {
    ArriveAtHome();
    OpenBuildupEntry("_tavrinProficiencyButton");
    WaitFor(Grid);
  }
  void ChooseStep(const char* level) {
    WaitFor("_limitBreakTableController");
    for (auto* row : app->stage.Find("_limitBreakTableController").GetInChildren<BuildupStepRow>())
      if (row->IsActive() && app->stage.TextOf(*row->gameObject().FindDeep("_levelText")).view().ends_with(level))
        app->stage.Tap(*row->gameObject().FindDeep("_medalImage"));
    app->stage.Wait(0.6);
  }
  void Release() {
    Touch("解放する");
    Touch("_okButton");
  }
  std::uint32_t Stones() const { return app->server.game.player.AmountOf(EnumItemType::MISC, "heart_stone"); }

  static constexpr auto Grid = "_thumbnailListController";
};

TEST_F(ProficiencyRoad, TheListTellsWhatTheNextCapNeedsAndAKindShowsItsBonuses) {
  OpenWith({{"hayate", 10}, {"homura", 8}});
  Look("proficiency_unselected");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"熟練度Lvの上限：10", "解放条件：2種の熟練度をLv.10にする(あと1種)"}));
  EXPECT_FALSE(app->stage.Get<Button>("_decideButton").interactable);
  ChooseInGrid(Grid, "ホムラ");
  Look("proficiency_list");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"+2%", "+1%", "3050"}));

  Touch("決定");
  WaitFor("_confirmTableController");
  Look("proficiency_levels");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"タヴリン2種の熟練度Lvを10にする(あと1種)", "譲渡無料"}));
  EXPECT_FALSE(app->stage.Get<Toggle>("_limitBreakToggle").interactable);
  Touch("_limitBreakToggle/Lock");
  WaitFor("OK");
  EXPECT_THAT(app->stage.Texts(), Contains("熟練度Lvの上限が20になると、\n解放できるようになります。"));
  Touch("OK");
  WaitFor("_confirmTableController");

  LevelBonuses rows = LevelBonusesOf(*Owned::Proficiency("homura"));
  auto row = [&](std::uint32_t level) { return rows.at(30 - level); };
  EXPECT_EQ(row(8).Status, TavrinProficiencyStatus::REACHED);
  EXPECT_EQ(row(10).Status, TavrinProficiencyStatus::WITHIN_CAP);
  EXPECT_EQ(std::pair(row(20).CapBelow, row(20).CapCovering), std::pair(15u, 20u));
  EXPECT_EQ(row(25).CapToBuyFrom, 20u);
  EXPECT_EQ(row(26).CapToBuyFrom, 25u);
  EXPECT_EQ(InitialIndexOf(rows), 30 - 9);

  Touch("_sharersButton");
  WaitFor("閉じる");
  Look("proficiency_sharing");
  EXPECT_EQ(GridNamed("_verticalViewController").Count(), 2) << "コガネ shares it";
  Touch("閉じる");
  WaitFor("_confirmTableController");
  app->stage.PressBack();

  // If a filter hides the selected kind, nothing is selected any more.
  Touch("_sortButton");
  Touch("Window/タイプ・防御");
  Touch("OK");
  int defenders = 0;
  for (auto& kind : VeldenManager::state->roster->tavrinProficiencyList)
    defenders += MasterTavrinCategory::Instance().Get(kind->MasterTavrinCategoryId)->RoleType ==
                 static_cast<std::uint32_t>(EnumRoleType::DEFENCE);
  WaitUntil([&] { return GridNamed(Grid).Count() == defenders; }, 5);
  EXPECT_FALSE(app->stage.Get<Button>("TavrinProficiency/_decideButton").interactable);
}

TEST_F(ProficiencyRoad, ARiseOfTheCapIsToldAtHomeUntilItsNewsIsClosed) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) { player.unseenRiseFrom = 15; });
  EnterHome();
  WaitUntil([&] { return app->stage.IsShown("熟練度Lv上限解放"); });
  Look("home_proficiency_cap");
  Touch("閉じる");
  WaitUntil([&] { return app->server.game.player.unseenRiseFrom == 0; }, 5);
}

TEST_F(ProficiencyRoad, ACapIsBoughtOnceWhateverFails) {
  StartAs(SeasonedPlayer);
  Open();
  std::uint32_t stones = Stones();
  EXPECT_THAT(app->stage.Texts(), Contains("熟練度Lvの上限：最大30"));
  ChooseInGrid(Grid, "ヨル");
  EXPECT_TRUE(app->stage.IsShown("_levelMaxObj"));
  Touch("決定");
  WaitFor("_confirmTableController");
  Look("proficiency_levels_at_cap");
  Touch("_limitBreakToggle");
  ChooseStep("25");
  Look("proficiency_release");

  BreakCall("box/rider/tavrin/proficiency_limit_break");
  Release();
  Touch("OK");
  WaitFor("解放する");
  EXPECT_EQ(Stones(), stones);
  MendCall("box/rider/tavrin/proficiency_limit_break");

  BreakCall("user/resource");
  Release();
  Touch("OK");
  MendCall("user/resource");
  SkipBuildupShow();
  WaitUntil([&] { return app->stage.IsShown("熟練度Lvの上限\n20 → 25"); }, 5);
  Touch("閉じる");
  ChooseStep("25");
  EXPECT_FALSE(app->stage.Get<Button>("TavrinProficiencyLevelBonus/_buildupButton").interactable);
  EXPECT_EQ(Stones(), stones - 5);

  ChooseStep("30");
  Touch("解放する");
  WaitFor("_okButton");
  Look("proficiency_confirm");
  LoseAnswerAndCancel("box/rider/tavrin/proficiency_limit_break",
                      [this] { Touch("_okButton"); });  // it is released all the same
  SkipBuildupShow();
  Touch("閉じる");
  EXPECT_EQ(Stones(), stones - 15);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  EXPECT_EQ(sandbox::ProficiencyView(app->server.game.player, "yoru").LimitLevel, 30u);

  WaitFor("_limitBreakTableController");
  app->stage.PressBack();
  WaitFor(Grid);
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"ヨル", "次のLvまで"}));
}

}  // namespace
}  // namespace velden
