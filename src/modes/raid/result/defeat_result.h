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

// Formerly UICanvasRaidResultAttackController.
class DragonDefeatResult : public RaidResultScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidResultAttack";
  enum class RESULT_TYPE { SCORE, REWARDS, MEMBERS, NOT_ENTERED };

  DragonDefeatResult();
  ~DragonDefeatResult() override;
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

  Layout<Animator> _defeatScorePage{this, "_defeatScorePage"};
  Layout<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
  Layout<TotalScore> _totalScore{this, "_totalScore"};
  Layout<ScoreDetail> _scoreDetail{this, "_scoreDetail"};
  Layout<GameObject> _rankUpImgObj{this, "_rankUpImgObj"};
  Layout<GameObject> _updateHighScoreImgObj{this, "_updateHighScoreImgObj"};  // never shown

  Layout<Animator> _defeatRewardsPage{this, "_defeatRewardsPage"};
  Layout<RewardList> _missionRewards{this, "_missionRewards"};
  Layout<RewardList> _defeatRewards{this, "_defeatRewards"};
  Layout<RewardList> _returnedStamina{this, "_returnedStamina"};
  Layout<GameObject> _missionBlock{this, "_missionBlock"};
  Layout<TextElement> _noRewardBlock{this, "_noRewardBlock"};
  Layout<GameObject> _overflowNote{this, "_overflowNote"};
  Layout<GameObject> _nextGoalBlock{this, "_nextGoalBlock"};
  Layout<TextElement> _reachedGoalText{this, "_reachedGoalText"};
  Layout<TextElement> _pointsToNextGoalText{this, "_pointsToNextGoalText"};
  Layout<GameObject> _blockDamageRanking{this, "_blockDamageRanking"};
  Layout<RankingRewardRow> _rankingReward{this, "_rankingReward"};

  Layout<Animator> _defeatMembersPage{this, "_defeatMembersPage"};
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
// Formerly UICanvasRaidResultNoAttackController.
class MissedDragonDefeat : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidResultNoAttack";
  void FirstFrame() override;

 private:
  Layout<Button> _okButton{this, "_okButton"};
};

}  // namespace velden
