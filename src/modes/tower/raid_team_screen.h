// The screen of a raid's team: its members, and friends who could join. The servers know no teams yet, so it shows the
// player himself in every row, and no door leads to it.
#pragma once
#include "frame/kit/tab_bar.h"
#include "players/rows/team_row.h"

namespace velden {

class RaidTeamScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TeamTop";
  void Open();  // fetches the player's entry in the ranking

 private:
  Task Load();
  void AddRow(GameObject& parent, const TeamRow::Options& options);

  Setting<std::uint32_t> TEST_MEMBER_NUM{this, "TEST_MEMBER_NUM", 10}, TEST_PAGE_INDEX{this, "TEST_PAGE_INDEX", 1};
  Setting<std::uint32_t> TEST_MUTUAL_FOLLOW_NUM{this, "TEST_MUTUAL_FOLLOW_NUM", 20};
  Setting<std::uint32_t> TEST_NOW_STRATUM_NUM{this, "TEST_NOW_STRATUM_NUM", 999999};
  Setting<bool> TEST_IS_MINE_TEAM{this, "TEST_IS_MINE_TEAM", true};

  Template<TeamRow> _rowTemplate{this, "_teamRowPrefab", "UI/Parts/Prefab/TeamRow"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<GameObject> _matchingGroup{this, "_matchingGroup"}, _mutualFollow{this, "_mutualFollow"};
  Part<Button> _howToButton{this, "_howtoButton"}, _createTeamButton{this, "_createTeamButton"};
  Ref<CommonCombatPowerRankingInfo> _own;
};

}  // namespace velden
