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

class RaidDamageRankModalController : public VeldenModalBaseController {
 public:
  enum class TAB { MEMBER, DAMAGE_LOG, REWARD, DEFEAT_MISSION };
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidDamageRankModal";

  void Open();  // asks for the group anew, and opens in any case
  void Initialize() override;
  void UpdateFrame() override;

 private:
  Task Load();
  void ShowMembers();
  void ShowDamageLog();
  void ShowRewards();
  void ShowDefeatMissions();
  void ShowTab(int tab) const;
  Task SortByNext();

  TowerRankings::Members _memberList;                         // as the modal has opened; equal members keep this order
  Layout<HeldAmount> _groupTimeLeft{this, "_groupTimeLeft"};  // the time that is left
  Layout<TabBar> _tabs{this, "_tabs"};
  Layout<GameObject> _groupMember{this, "_groupMember"}, _damageLog{this, "_damageLog"};
  Layout<GameObject> _rankingReward{this, "_rankingReward"}, _defeatMission{this, "_defeatMission"};
  Layout<RaidDamageRankingVerticalViewController> _rankingVerticalController{this, "_rankingVerticalController"};
  Layout<RaidDamageLogVerticalViewController> _damageLogVerticalViewController{this,
                                                                               "_damageLogVerticalViewController"};
  Layout<RankingRewardVerticalViewController> _rewardVerticalController{this, "_rewardVerticalController"};
  Layout<RaidDefeatMissionVerticalViewController> _defeatMissionVerticalController{this,
                                                                                   "_defeatMissionVerticalController"};
  Layout<Button> _sortButton{this, "_sortButton"};
  Layout<LikeAllButton> _likeAllButton{this, "_likeAllButton"};  // likes all of them
  Layout<TextElement> _defeatNum{this, "_defeatNum"};
  Layout<TextElement> _totalDefeatMissionBonusText{this, "_totalDefeatMissionBonusText"};
};

// Tells how the places are rewarded.
class RaidDamageRankRewardModalController : public TowerPageModal {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidDamageRankRewardModal";
};

}  // namespace velden
