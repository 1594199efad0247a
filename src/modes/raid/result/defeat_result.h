// The group's guardian dragon has been defeated: what the player's part was worth, what it brings, and who did how
// much. Each OK leads on, the last one back to the tower.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/raid/result/raid_score.h"
#include "modes/raid/result/result_screen.h"
#include "sound/players/audio_request.h"
#include "state/modes/tower_rankings.h"

namespace velden {

class LikeAllButton;
class RewardList;
class ScoreDetail;
class TotalScore;
class RaidBossPanel;
class RaidOwnRankRow;
class RaidDamageRankingVerticalViewController;
class RankingRewardRow;

class UICanvasRaidResultAttackController : public RaidResultScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidResultAttack";
  enum class RESULT_TYPE { SCORE, REWARDS, MEMBERS, NOT_ENTERED };

  UICanvasRaidResultAttackController();
  ~UICanvasRaidResultAttackController() override;
  void Set(RESULT_TYPE type, const RaidDefeat& defeat);  // with which it begins
  void Setup() override;

 private:
  Task Tell();
  Task Show(RESULT_TYPE type);
  void ShowScore();
  void ShowRewards();
  void ShowMissionRewards(const RaidDefeatReward& reward) const;
  void ShowMembers();
  Array<String> OthersIds() const;

  Task OnOkButtonClicked() override;
  Task OnFollowButtonClicked();
  Task LeaveResult();

  Layout<GameObject> _calmSky{this, "CalmSky"}, _rays{this, "Rays"};  // without and with something to celebrate
  Layout<Button> _followButton{this, "_followButton"};
  Layout<AudioRequest> _towerAudioRequest{this, "_towerAudioRequest"};

  Layout<Animator> _blockB601_01{this, "_blockB601_01"};
  Layout<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
  Layout<TotalScore> _totalScore{this, "_totalScore"};
  Layout<ScoreDetail> _scoreDetail{this, "_scoreDetail"};
  Layout<GameObject> _rankUpImgObj{this, "_rankUpImgObj"};
  Layout<GameObject> _updateHighScoreImgObj{this, "_updateHighScoreImgObj"};  // never shown

  Layout<Animator> _blockB601_02{this, "_blockB601_02"};
  Layout<RewardList> _rewardList_mission{this, "_rewardList_mission"};
  Layout<RewardList> _rewardList_defeat{this, "_rewardList_defeat"};
  Layout<RewardList> _rewardList_stamina{this, "_rewardList_stamina"};
  Layout<GameObject> _missionBlock{this, "_missionBlock"};
  Layout<TextElement> _noRewardBlock{this, "_noRewardBlock"};
  Layout<GameObject> _overflowNote{this, "_overflowNote"};
  Layout<GameObject> _block_remain_next_point_B601_02{this, "_block_remain_next_point_B601_02"};
  Layout<TextElement> _defeat_point_text_B601_02{this, "_defeat_point_text_B601_02"};
  Layout<TextElement> _remain_next_point_text_B601_02{this, "_remain_next_point_text_B601_02"};
  Layout<GameObject> _blockDamageRanking{this, "_blockDamageRanking"};
  Layout<RankingRewardRow> _rankingReward{this, "_rankingReward"};

  Layout<Animator> _blockB601_03{this, "_blockB601_03"};
  Layout<RaidOwnRankRow> _raidOwnRankRow{this, "_raidOwnRankRow"};
  Layout<RaidDamageRankingVerticalViewController> _rankingVerticalController{this, "_rankingVerticalController"};
  Layout<LikeAllButton> _likeAllButton{this, "_likeAllButton"};  // likes all of them

  RaidDefeat _defeat;
  RESULT_TYPE _page = RESULT_TYPE::SCORE;
  TowerRankings::Members _members;
  Ref<CommonRaidDamageRankingSummary> _ownEntry;  // null: the player has no part in it
  bool _hasRisen = false;
};

// For who has not attacked: back to the raid. No door leads to it.
class UICanvasRaidResultNoAttackController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidResultNoAttack";
  void FirstFrame() override;

 private:
  Layout<Button> _okButton{this, "_okButton"};
};

}  // namespace velden
