// One mission in full, with a button that leads to where it can be advanced. Beginner missions are also received here.
#pragma once
#include "frame/screens/modal.h"
#include "home/missions/mission_master.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/views/parts/amounts.h"
#include "state/economy/rewards.h"

namespace velden {

struct CommonGameMissionRecord;

// A regular mission's trophy among its rewards.
class TrophyThumbnail : public Component {
 public:
  void Setup(EnumGameMissionTrophy trophy);  // invisible until its picture has loaded

 private:
  Part<AtlasImage> _iconImage{this, "_iconImg"};
  Part<TextElement> _amountText{this, "_itemAmountTxt"};
  LatestSprite _icon;
};

// What the player did in the window of a beginner mission. All empty: he has only closed it.
struct MissionOutcome {
  bool asksForRewardList = false;  // he wants to see the rewards of the whole chain
  Rewards received = {};
  bool overflows = false;                     // some of it had no room, and went to the present box
  std::vector<String> finishedMissions = {};  // the names of the missions that brought it
  bool unlocksOrders = false;
};

// A new modal is created for each opening.
class MissionDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/GameMission/Prefab/GameMissionDetailModal";
  static constexpr auto BeginnerPrefab = "UI/BeginnerMission/Prefab/GameMissionDetailModalBeginner";

  Ref<MissionOutcome> result = New<MissionOutcome>();
  static TaskOf<MissionOutcome> Open(EnumGameMissionType type, Ref<CommonGameMissionRecord> mission);

  // ---- the ways to other scenes, which run on `owner` (mission_jump.cpp)
  static bool CanJump(EnumGameMissionJumpSceneType jumpType);
  static void Jump(Ptr<Component> owner, EnumGameMissionJumpSceneType jumpType,
                   EnumGameMissionConditionType conditionType, const String& conditionId);
  static Task JumpToTargetQuest(Ptr<Component> owner, EnumGameMissionConditionType missionConditionType,
                                String missionConditionId);

 private:
  void Show(EnumGameMissionType type, const Ref<CommonGameMissionRecord>& mission);
  void SetupBeginner();
  void OnClickedChallengeButton();
  void OnClickedRewardListButton();
  Task ReceiveFinishedMissions();

  Part<TextElement> _titleText{this, "_missionTitleText"}, _explanationText{this, "_explanationText"};
  Part<ProgressBar> _progressBar{this, "_progressBarCtrl"};
  Part<GameObject> _rewardContent{this, "_rewardContent"};
  Template<AnyThumbnail> _thumbnailTemplate{this, "_allThumbnailPrefab"};
  Template<TrophyThumbnail> _trophyTemplate{this, "_itemThumbPrefab"};
  Part<Button> _challengeButton{this, "_challengeBtn"};

  // Only the beginner's template has these.
  OptionalPart<GameObject> _clearedMask{this, "_isClearMask"};
  OptionalPart<Button> _rewardListButton{this, "_rewardListBtn"};
  OptionalPart<TextElement> _missionTipsText{this, "_missionTipsText"};
  OptionalPart<TextElement> _missionNumberText{this, "_moleculeText"}, _missionCountText{this, "_denominatorText"};
  OptionalPart<Slider> _slider{this, "_slider"};

  Ref<CommonGameMissionRecord> _mission;
  MissionMaster _master;
};

}  // namespace velden
