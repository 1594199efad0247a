// The animated scene behind the climb: the player's tag runs up the tower's stairs, past what its steps bring. Its
// template, Tower/Prefab/TowerProgress, is made by art/tower.
//
// The climb screen drives it, one event for each step:
//
//   timeline->Enqueue(TIMELINE_STEP::STEP_LOOP, floorEvent, [this] { ++_treasures; });
//
// Events that are queued while one plays follow it without a pause. An encounter, the floor's boss and the goal are
// held half-way, until the servers have answered for the step and it may `GoOn`.
#pragma once
#include <deque>

#include "engine/motion/timeline_player.h"
#include "modes/tower/progress/running_tag.h"
#include "modes/tower/progress/stairway.h"

namespace velden {

class UICanvasClimbHomeController;
struct CommonRaidBossInfo;
struct CommonTowerFloorEvent;
struct TowerEndInfo;
enum class EnumTowerFloorEventType : std::int32_t;

VELDEN_ENUM(TowerProgressTimelineController_TIMELINE_STEP, STEP_START, STEP_WAIT, STEP_LOOP, STEP_ENCOUNT,
            STEP_BOSS_ENCOUNT, STEP_GOAL, STEP_LOSE, STEP_STOP)

class TowerProgressTimelineController : public Component {
 public:
  using TIMELINE_STEP = TowerProgressTimelineController_TIMELINE_STEP;

  static Ptr<TowerProgressTimelineController> Find();                   // null: the scene has none
  bool IsReady() const { return _isBegun && !_mainUnit->IsLoading(); }  // it takes events, and the player's tag is seen
  void SetHomeController(Ptr<UICanvasClimbHomeController> controller) { _homeController = std::move(controller); }

  // Plays a section as soon as those before it are over. The end action comes when it has been played.
  void Enqueue(TIMELINE_STEP section, Ref<CommonTowerFloorEvent> floorEvent, Action<> endAction = {},
               Action<> startAction = {});
  bool IsEndTimeline() const { return !_isPlayTimeline; }  // nothing plays, or what plays is held
  bool WantsNextEvent() const;                             // the queue is empty, and the last step nearly run

  void Enter(TIMELINE_STEP section);  // at once
  void SetWait();                     // nothing happens: the others of the group pass by
  TIMELINE_STEP TimelineStep() const { return _timelineStep; }

  // The section that has been entered is held no longer. At the goal, what the floor has brought is shown then.
  // Formerly IsPlayRestart.
  Task GoOn(Ref<TowerEndInfo> finishedFloor = nullptr);

  float towerLoopAnimationNormalizedTime() const;  // how much of the present step has been run, from 0 to 1

  void Created() override;
  void FirstFrame() override;

 private:
  struct TimelineEventData {
    TIMELINE_STEP Section{};
    Ref<CommonTowerFloorEvent> FloorEvent;
    Action<> EventEndAction, EventStartAction;
  };
  // What a step brings, as it lies ahead, as it is picked up, and as it is left behind.
  struct Props {
    Props(Component* owner, const char* item, const char* friendly, const char* blessing)
        : item(owner, item), friendTag(owner, friendly), blessing(owner, blessing) {}
    void Show(EnumTowerFloorEventType kind) const;
    Layout<GameObject> item, friendTag, blessing;
  };

  void UpdateTowerColor();
  const TimelineClip& Section() const { return *_sections[static_cast<std::size_t>(_timelineStep)]; }
  void ShowTime(double time);
  Task PlayTo(double time);   // of the section; from its end, where it is negative
  Task PlayTail();            // the rest of the section, once it may go on
  bool CheckNextStepEvent();  // false: there is none
  void CallEndAction();
  void PinProps();
  void UpdateRivalUnit();
  void ShowGuardian(int index, const Ref<CommonRaidBossInfo>& boss) const;
  void SetSpeed(float speed);
  float StepSpeed() const;
  void LeaveFor(const String& scene, bool isHistorySave);

  Task PlayStart();
  Task PlayWait();
  Task PlayLoop();
  Task PlayEncounter();
  Task PlayBossEncounter();
  Task PlayGoal();
  Task PlayLose();

  Layout<TimelinePlayer> _all{this, "_all"};
  Layout<Stairway> _stairway{this, "_stairway"};
  Layout<TimelineRiderUnitData> _mainUnit{this, "_mainUnit"}, _rivalUnit{this, "_rivalUnit"};
  Layout<TimelineRiderUnitData> _beforeUnit{this, "BeforeUnit"}, _afterUnit{this, "AfterUnit"};
  Layout<GameObject> _before{this, "_before"}, _after{this, "_after"};
  Props _beforeProps{this, "BeforeItem", "BeforeUnit", "BeforeOnkei"};
  Props _afterProps{this, "AfterItem", "AfterUnit", "AfterOnkei"};
  Props _getProps{this, "GetItem", "GetFriend", "GetOnkei"};
  Layout<GameObject> _moveEft{this, "_moveEft"}, _brakeEft{this, "_brakeEft"};
  Layout<GameObject> _gate{this, "_gate"};
  Layout<TextElement> TextFloors{this, "TextFloors"};
  Layouts<Image> _guardians{this, "_guardian"};  // the dragon that is met, as a shadow

  std::array<const TimelineClip*, 7> _sections{};  // by TIMELINE_STEP
  TIMELINE_STEP _timelineStep = TIMELINE_STEP::STEP_STOP;
  Started _section;  // the task that plays it
  float _timelineSpeed = 1;
  bool _isPlayTimeline = false, _isBegun = false;
  bool _mayGoOn = false;  // this section
  Ref<TowerEndInfo> _finishedFloor;
  std::deque<TimelineEventData> _stepEventQueue;
  TimelineEventData _nowEventData;
  Ref<CommonTowerFloorEvent> _oldFloorEventData;  // passed by the last step
  int _rivalUnitCounter = 0;
  Ptr<UICanvasClimbHomeController> _homeController;
};

}  // namespace velden
