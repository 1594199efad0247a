// The group's guardian dragon has been defeated: what the player's part was worth, what it brings, and who did how
// much. Each OK leads on, the last one back to the tower.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/raid/result/raid_score.h"
#include "modes/raid/result/result_screen.h"
#include "sound/players/sound_player.h"
#include "state/modes/tower_rankings.h"

namespace velden {

class LikeAllButton;
class RewardList;
class ScoreDetail;
class TotalScore;
class RaidBossPanel;
class RaidOwnRankRow;
class RaidRankingList;
class RankingRewardRow;

class RaidDefeatScreen : public RaidResultScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidResultAttack";
  enum class RESULT_TYPE { SCORE, REWARDS, MEMBERS, HAS_NOT_FOUGHT };

  RaidDefeatScreen();
  ~RaidDefeatScreen() override;
  void Set(RESULT_TYPE type, const RaidDefeat& defeat);  // `type`: the first page
  void Setup() override;

 private:
  Task TellOfDefeat();
  Task Show(RESULT_TYPE type);
  void ShowScore();
  void ShowRewards();
  void ShowMissionRewards(const RaidDefeatReward& reward) const;
  void ShowMembers();
  Array<String> OthersIds() const;

  Task OnOkButtonClicked() override;
  Task OnFollowButtonClicked();
  Task ReturnFromResult();

  Part<GameObject> _calmSky{this, "CalmSky"}, _rays{this, "Rays"};  // without and with something to celebrate
  Part<Button> _followButton{this, "_followButton"};
  Part<SoundPlayer> _towerSoundPlayer{this, "_towerAudioRequest"};

  Part<Animator> _defeatScorePage{this, "_blockB601_01"};
  Part<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
  Part<TotalScore> _totalScore{this, "_totalScore"};
  Part<ScoreDetail> _scoreDetail{this, "_scoreDetail"};
  Part<GameObject> _rankUpMark{this, "_rankUpImgObj"};
  Part<GameObject> _newHighScoreMark{this, "_updateHighScoreImgObj"};  // never shown

  Part<Animator> _defeatRewardsPage{this, "_blockB601_02"};
  Part<RewardList> _missionRewards{this, "_rewardList_mission"};
  Part<RewardList> _defeatRewards{this, "_rewardList_defeat"};
  Part<RewardList> _returnedStamina{this, "_rewardList_stamina"};
  Part<GameObject> _missionBlock{this, "_missionBlock"};
  Part<TextElement> _noRewardBlock{this, "_noRewardBlock"};
  Part<GameObject> _overflowNote{this, "_overflowNote"};
  Part<GameObject> _nextGoalBlock{this, "_block_remain_next_point_B601_02"};
  Part<TextElement> _reachedGoalText{this, "_defeat_point_text_B601_02"};
  Part<TextElement> _pointsToNextGoalText{this, "_remain_next_point_text_B601_02"};
  Part<GameObject> _damageRankingBlock{this, "_blockDamageRanking"};
  Part<RankingRewardRow> _rankingReward{this, "_rankingReward"};

  Part<Animator> _defeatMembersPage{this, "_blockB601_03"};
  Part<RaidOwnRankRow> _raidOwnRankRow{this, "_raidOwnRankRow"};
  Part<RaidRankingList> _rankingList{this, "_rankingVerticalController"};
  Part<LikeAllButton> _likeAllButton{this, "_likeAllButton"};

  RaidDefeat _defeat;
  RESULT_TYPE _page = RESULT_TYPE::SCORE;
  TowerRankings::Members _members;
  Ref<CommonRaidGroupMember> _ownEntry;  // null: the player has not fought
  bool _hasRisen = false;
};

// For a player who hasn't attacked: leads back to the raid. Nothing opens it.
class MissedRaidDefeatScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidResultNoAttack";
  void FirstFrame() override;

 private:
  Part<Button> _okButton{this, "_okButton"};
};

}  // namespace velden
