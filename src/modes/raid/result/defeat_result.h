// The group's guardian dragon has been defeated: what the player's part was worth, what it brings, and who did how
// much. Each OK leads on, the last one back to the tower.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/raid/result/raid_score.h"
#include "modes/raid/result/result_screen.h"
#include "sound/players/audio_request.h"

namespace velden {

class Btn097Controller;
class Package070Controller;
class Package102Controller;
class Package103Controller;
class Package150Controller;
class Package164Controller;
class RaidDamageRankingVerticalViewController;
class UIParts070Controller;

class UICanvasRaidResultAttackController : public RaidResultScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/B601UICanvasRaidResultAttack";
  enum class RESULT_TYPE { TYPE_B601_01, TYPE_B601_02, TYPE_B601_03, TYPE_NOT_ENTRY };  // score, rewards, members

  UICanvasRaidResultAttackController();
  ~UICanvasRaidResultAttackController() override;
  void Set(RESULT_TYPE type);  // with which it begins
  void Setup() override;

 private:
  Task Tell();
  Task Show(RESULT_TYPE type);
  void ShowScore();
  void ShowRewards();
  void ShowMissionRewards(const RaidDefeatReward& reward) const;
  void ShowMembers();
  Array<String> OthersIds() const;
  void TakeOverRelations() const;

  Task OnOkButtonClicked() override;
  Task OnFollowButtonClicked();
  Task ResultEnd();

  Layout<Button> _followButton{this, "_followButton"};
  Layout<AudioRequest> _towerAudioRequest{this, "_towerAudioRequest"};

  Layout<Animator> _blockB601_01{this, "_blockB601_01"};
  Layout<Package150Controller> _package150Controller{this, "_package150Controller"};
  Layout<Package103Controller> _package103Controller{this, "_package103Controller"};
  Layout<Package102Controller> _package102Controller{this, "_package102Controller"};
  Layout<GameObject> _rankUpImgObj{this, "_rankUpImgObj"};
  Layout<GameObject> _updateHighScoreImgObj{this, "_updateHighScoreImgObj"};  // never shown

  Layout<Animator> _blockB601_02{this, "_blockB601_02"};
  Layout<Package070Controller> _package070Controller_mission{this, "_package070Controller_mission"};
  Layout<Package070Controller> _package070Controller_defeat{this, "_package070Controller_defeat"};
  Layout<Package070Controller> _package070Controller_stamina{this, "_package070Controller_stamina"};
  Layout<GameObject> _missionBlock{this, "_missionBlock"}, _noRewardBlock{this, "_noRewardBlock"};
  Layout<GameObject> _block_remain_next_point_B601_02{this, "_block_remain_next_point_B601_02"};
  Layout<TextElement> _defeat_point_text_B601_02{this, "_defeat_point_text_B601_02"};
  Layout<TextElement> _remain_next_point_text_B601_02{this, "_remain_next_point_text_B601_02"};
  Layout<GameObject> _blockDamageRanking{this, "_blockDamageRanking"};
  Layout<UIParts070Controller> _uiParts123Controller{this, "_uiParts123Controller"};

  Layout<Animator> _blockB601_03{this, "_blockB601_03"};
  Layout<Package164Controller> _package164Controller{this, "_package164Controller"};
  Layout<RaidDamageRankingVerticalViewController> _rankingVerticalController{this, "_rankingVerticalController"};
  Layout<Btn097Controller> _btn097Controller{this, "_btn097Controller"};  // likes all of them

  RESULT_TYPE _resultType = RESULT_TYPE::TYPE_B601_01;
  TowerCommon::Members _rankingInfoArray;
  Ref<CommonRaidDamageRankingSummary> _myRankInfo;  // null: the player has no part in it
  bool _isUpdateRank = false;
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
