// The player's group against its guardian dragon: who has done what, the attacks, and what they bring.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/tab_bar.h"
#include "modes/raid/ranking/raid_lists.h"
#include "modes/tower/results/floor_modals.h"
#include "players/ranking/ranking_reward_list.h"
#include "roster/views/parts/amounts.h"
#include "state/modes/tower_rankings.h"

namespace velden {

class RaidGroupModal : public ModalWindow {
 public:
  enum class TAB { MEMBER, DAMAGE_LOG, REWARD, DEFEAT_MISSION };
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidDamageRankModal";

  void Open();  // fetches the group first; if that fails, it shows what was last known
  void Initialize() override;
  void UpdateFrame() override;

 private:
  Task Load();
  void ShowMembers();
  void ShowDamageLog();
  void ShowRewards();
  void ShowDefeatMissions();
  void ShowTab(int tab) const;
  Task SwitchSortOrder();

  TowerRankings::Members _memberList;  // in the order at opening, which equal members keep when sorted
  Part<HeldAmount> _groupTimeLeft{this, "heldAmount"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<GameObject> _groupMember{this, "_groupMember"}, _damageLog{this, "_damageLog"};
  Part<GameObject> _rankingReward{this, "_rankingReward"}, _defeatMission{this, "_defeatMission"};
  Part<RaidRankingList> _rankingList{this, "_rankingVerticalController"};
  Part<RaidDamageLogList> _damageLogList{this, "_damageLogVerticalViewController"};
  Part<RankingRewardList> _rewardList{this, "_rewardVerticalController"};
  Part<RaidDefeatMissionList> _defeatGoalList{this, "_defeatMissionVerticalController"};
  Part<Button> _sortButton{this, "_sortButton"};
  Part<LikeAllButton> _likeAllButton{this, "_likeAllButton"};
  Part<TextElement> _defeatCountText{this, "_defeatNum"};
  Part<TextElement> _totalDefeatMissionBonusText{this, "_totalDefeatMissionBonusText"};
};

// Tells how the places are rewarded.
class RaidRankingRewardModal : public TowerPageModal {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidDamageRankRewardModal";
};

}  // namespace velden
