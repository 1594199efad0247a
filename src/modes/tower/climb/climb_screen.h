// The climb's screen, over its animated scene (progress/progress_timeline.h). A tap on the lantern starts a walk,
// another one stops it. The servers have said beforehand what its steps will bring, and settle it afterwards.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/kit/count_badge.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/modal.h"
#include "frame/screens/sub_screen.h"
#include "frame/sprites/atlas_image.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/raid/parts/boss_panel.h"
#include "modes/tower/climb/item_strip.h"
#include "modes/tower/friends/support_modals.h"
#include "modes/tower/parts/other_climbers.h"

namespace velden {

class TowerMenuPanel;
class TowerProgressTimeline;
struct CommonAllItem;
struct CommonTowerFloorEvent;
struct OutputTowerTopClimber;
struct TowerEndInfo;
enum class EnumTowerFloorEventType : std::int32_t;

class ClimbScreen : public Component {
 public:
  struct News {                              // what the player hasn't been told yet
    Ref<OutputTowerTopClimber> topClimbers;  // null: nothing to tell
    LoanThanks thanks;
    std::uint32_t announcedTags = 0;  // how many could join the team when the player was last told
  };
  Task Begin(News news);  // once it can be seen: the floor opens, and the notices follow

  void Created() override;
  void Update() override;

 private:
  static constexpr std::uint32_t FullRate = 10000;
  enum class Lantern { READY, BURNING, OUT };  // waiting for a tap, during a walk, without stamina

  // ---- what the servers have said (climb_screen.cpp)
  void ResetWalk();
  void ShowFloor();
  void UpdateTexts();
  std::uint32_t RemainingStamina() const;  // what this walk has left of the stamina that the servers know
  bool CanStep() const { return RemainingStamina() >= _stepCost; }
  void Show();
  void Hide();
  void SetLantern(Lantern state);
  void BecomeReady();
  static Ptr<TowerMenuPanel> TowerMenu();  // null: none

  // ---- the ways to other screens (climb_doors.cpp)
  void BindButtons();
  template <class Screen, class... Arguments>
  Task Open(String path, Arguments... arguments) {                     // for the screen's Open
    constexpr bool isWindow = std::derived_from<Screen, ModalWindow>;  // the climb is seen behind it
    SubScreen<Screen> screen(path, {.opener = isWindow ? nullptr : &gameObject()});
    screen->Open(arguments...);
    co_await screen.Closed();
  }
  template <class Screen>
  void OpenOnClick(const Part<Button>& button, const char* path);
  Task OpenRaidParty();
  Task OpenRaid();
  void OpenLog();

  // ---- a walk (climb_walk.cpp)
  void OnLanternClicked();
  Task Depart();
  Task Walk();
  bool MustEndWalk() const;
  int NextEventIndex() const;  // skips the event that marks a floor's start, which takes no step
  float StepSpeed() const;
  void TakeStep();
  void QueueStep(const Ref<CommonTowerFloorEvent>& event);
  void CountFind(EnumTowerFloorEventType kind, const Ref<CommonTowerFloorEvent>& event);

  // ---- what follows it (climb_settling.cpp). False: the screen is being left.
  TaskOf<bool> OpenFloor();                         // as the floor's first event says
  TaskOf<bool> SettleWalk(bool isOpening = false);  // and goes on with what it brought
  struct SettledWalk {
    Ref<TowerEndInfo> walk;     // null: it may not be settled, or the title follows
    bool isFloorKnown = false;  // everything about the floor has been fetched, too
  };
  TaskOf<SettledWalk> SendWalk();
  Task ShowFinds(Ref<TowerEndInfo> walk);
  TaskOf<bool> AnswerEncounter();
  Task ResumeTimeline();
  Task LeaveFloor(Ref<TowerEndInfo> walk, bool isForBoss);
  void Reload(bool isInHistory = false);

  // ---- the notices (climb_notices.cpp), one after another
  Task ShowNotices(bool mayTellOfTop, bool hasLost);
  Task ShowTopNotices();
  Task ShowTopClimbers();

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<Button> _lanternButton{this, "_crossingButton"}, _howToButton{this, "_howToButton"};
  Part<Button> _menuButton{this, "_menuButton"}, _raidButton{this, "_raidButton"};
  Part<RaidButton> _raidBoss{this, "_raidButton"};  // what that button shows
  Part<Button> _raidGroupButton{this, "_raidMemberBtn"}, _blessingsButton{this, "_protectionListButton"};
  Part<Button> _raidPartyButton{this, "_raidPartyButton"}, _explorationTeamButton{this, "_towerPartyButton"};
  Part<Button> _towerStaminaRecoveryButton{this, "_towerBreakPowerRecoveryButton"};
  Part<Button> _towerFloorRewardButton{this, "_towerFloorRewardButton"}, _shopButton{this, "_shopButton"};
  Part<Button> _logButton{this, "_logButton"}, _storyButton{this, "_storyButton"};
  Part<Button> _rankingButton{this, "_rankingButton"};
  Part<GameObject> _sideButtons{this, "_sideButtons"};        // all but the lantern; not to be seen during a walk
  Part<GameObject> _towerLogTicker{this, "_towerLogTicker"};  // what others do in the tower
  Part<CountBadge> _menuBadge{this, "_menuInfo"};

  Part<AtlasImage> _floorAtlas{this, "_floorAtlas"};
  Part<TextElement> _floorNumText{this, "_floorNumText"}, _explorationRateText{this, "_effectAreaText"};
  Part<Image> _explorationGauge{this, "_horizontalFillAtlas"}, _stepGauge{this, "_gaugeFillAtlas"};
  Part<TextElement> _progressPerStepText{this, "_progressPerStepText"};
  Part<TextElement> _explorationPowerText{this, "_progressPowerText"},
      _recommendedPowerText{this, "_recommendPowerText"};
  Part<GameObject> _lowPowerNote{this, "_blockStepPowerLow"}, _highPowerNote{this, "_blockStepPowerHigh"};
  Part<GameObject> _holdingPeriodBlock{this, "_blockHoldingPeriod"};
  Part<TextElement> _holdingPeriodText{this, "_holdingPeriodText"};
  Part<TextElement> _towerStaminaText{this, "_towerStaminaText"};
  Part<TextElement> _towerStaminaCountdown{this, "_towerStaminaRecoveryIntervalText"};

  Part<Animator> _lanternAnimator{this, "_lanternAnim"};
  Part<Animator> _findsAnimator{this, "_blockRewardsListAnimator"};  // the finds of this walk
  Part<TextElement> _treasureCountText{this, "_getTreasureNumText"}, _blessingCountText{this, "_getBlessNumText"};
  Part<TextElement> _friendCountText{this, "_getFriendNumText"};
  Part<Animator> _treasureAnimator{this, "_getTreasureAnim"}, _blessingAnimator{this, "_getBlessAnim"};
  Part<Animator> _friendAnimator{this, "_getFriendAnim"}, _climbGaugeAnimator{this, "_climbGaugeAnimator"};
  Part<FoundItemStrip> _foundItemStrip{this, "_horizontalViewController"};
  Part<GameObject> _staminaPopBlock{this, "_staminaPopBlock"};
  Template<StaminaPop> _staminaPopTemplate{this, "_staminaPopPrefab", "UI/Parts/Prefab/StaminaPop"};

  Ptr<TowerProgressTimeline> _progress;
  News _news;
  LatestSprite _floorSprite;
  std::uint32_t _stepCost = 0;
  std::uint32_t _spentStamina = 0;  // by steps that the servers don't know yet
  std::uint32_t _shownStamina = 0;
  std::uint32_t _floorProgress = 0;
  float _shownProgress = 0, _rateFrom = 0, _rateSeconds = 0, _rateDuration = 0;  // the shown rate follows the true one
  float _walkSpeed = 1;                                                          // rises with the first walk
  int _eventCount = 0;                                                           // events since the walk began
  int _treasures = 0, _blessings = 0, _friends = 0;
  List<Ref<CommonAllItem>> _foundItems = List<Ref<CommonAllItem>>::Empty();
  bool _isWalking = false, _shallStop = false;
  bool _isSettling = false;  // the servers are being told
  std::optional<LoadingHold> _loading;
  std::optional<GroupHidden> _hidden;
  bool _isEncounter = false, _isAtBoss = false, _isAtGoal = false;
  bool _closesAfterEncounter = false;  // the encounter came with the step that completed the floor
  bool _isHelpDue = true;
  Lantern _lantern = Lantern::OUT;  // until the floor has opened
};

}  // namespace velden
