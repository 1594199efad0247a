// One mission in full, with the way to where it can be advanced. A beginner's mission is also received here.
#pragma once
#include "frame/screens/modal.h"
#include "home/missions/mission_master.h"
#include "roster/thumbnails/all_thumbnail.h"
#include "roster/views/parts/amounts.h"

namespace velden {

struct CommonGameMissionRecord;

// A regular mission's trophy among its rewards.
class TrophyThumbController : public Component {
 public:
  void Setup(EnumGameMissionTrophy trophy);  // unseen until its picture has come

 private:
  Layout<AtlasImage> _iconImg{this, "_iconImg"};
  Layout<TextElement> _itemAmountTxt{this, "_itemAmountTxt"};
  LatestSprite _icon;
};

struct MissionDetailCallbacks {         // the home screen's, for a beginner's mission
  Action<> callBack = {};               // after a reward, or the list of rewards, has been shown
  Action<> clearCallBack = {};          // after that of the last mission
  Action<> homeGreetCallBack = {};      // the player has closed the modal
  Action<> homeOrderOpenCallBack = {};  // a reward has opened the quest orders
  Action<> goToOrderCallBack = {};
};

// Each opening has a modal of its own.
class GameMissionDetailModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/GameMission/Prefab/GameMissionDetailModal";
  static constexpr auto BEGINNER_PREFAB = "UI/BeginnerMission/Prefab/GameMissionDetailModalBeginner";
  static constexpr std::uint32_t BEGINNERMISSION_NUM_MAX = 40;
  static constexpr auto BEGINNER_MISSION_ID_ORDER_OPEN = "初心者用ミッション23";

  // Creates the modal of that type, and sets it up.
  static Ptr<GameMissionDetailModalController> Open(EnumGameMissionType type, const Ref<CommonGameMissionRecord>& rcd,
                                                    MissionDetailCallbacks callbacks = {});
  void Setup(EnumGameMissionType type, const Ref<CommonGameMissionRecord>& rcd, MissionDetailCallbacks callbacks = {});
  using VeldenModalBaseController::Setup;
  void OnModalCloseAction() override;

  // ---- the ways to other scenes, which run on `owner` (mission_jump.cpp)
  static bool CanJump(EnumGameMissionJumpSceneType jumpType);
  static void Jump(Ptr<Component> owner, EnumGameMissionJumpSceneType jumpType,
                   EnumGameMissionConditionType conditionType, const String& conditionId);
  static Task ToTargetQuest(Ptr<Component> owner, EnumGameMissionConditionType missionConditionType,
                            String missionConditionId);

 private:
  void SetupBeginner();
  void OnClickedChallengeBtn();
  void OnClickedRewardListBtn();
  Task ReceiveBgnRwd();
  void CloseAtOnce();

  Layout<TextElement> _titleText{this, "_missionTitleText"}, _explanationText{this, "_explanationText"};
  Layout<ProgressBar> _progressBarCtrl{this, "_progressBarCtrl"};
  Layout<GameObject> _rewardContent{this, "_rewardContent"};
  Template<AllThumbnailController> _allThumbnailPrefab{this, "_allThumbnailPrefab"};
  Template<TrophyThumbController> _itemThumbPrefab{this, "_itemThumbPrefab"};
  Layout<Button> _challengeBtn{this, "_challengeBtn"};

  // Only the beginner's template has these.
  Optional<GameObject> _isClearMask{this, "_isClearMask"};
  Optional<Button> _rewardListBtn{this, "_rewardListBtn"};
  Optional<TextElement> _missionTipsText{this, "_missionTipsText"};
  Optional<TextElement> _moleculeText{this, "_moleculeText"}, _denominatorText{this, "_denominatorText"};
  Optional<Slider> _slider{this, "_slider"};

  Ref<CommonGameMissionRecord> _missionRcd;
  MissionMaster _master;
  MissionDetailCallbacks _callbacks;
};

}  // namespace velden
