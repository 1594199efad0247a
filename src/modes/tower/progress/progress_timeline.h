// The animated scene behind the climb: the player's tag runs up the tower's stairs, past what its steps bring. Its
// template, Tower/Prefab/TowerProgress, is made by art/tower.
//
// The climb screen drives it, one event for each step:
//
//   timeline->Enqueue({ClimbSection::STEP_LOOP, floorEvent, [this] { ++_treasures; }});
//
// Events that are queued while one plays follow it without a pause. An encounter, the floor's boss and the goal are
// held half-way, until the servers have answered for the step: `Resume` plays the rest.
#pragma once
#include <deque>

#include "engine/motion/timeline_player.h"
#include "modes/tower/progress/stairway.h"
#include "roster/views/parts/running_tag.h"

namespace velden {

struct CommonRaidBossInfo;
struct CommonTowerFloorEvent;
enum class EnumTowerFloorEventType : std::int32_t;

VELDEN_ENUM(ClimbSection, STEP_START, STEP_WAIT, STEP_LOOP, STEP_ENCOUNTER, STEP_FLOOR_BOSS, STEP_GOAL, STEP_LOSE,
            STEP_STOP)

class TowerProgressTimeline : public Component {
 public:
  static Ptr<TowerProgressTimeline> Find();                            // null: the scene has none
  bool IsReady() const { return _hasBegun && !_ownTag->IsLoading(); }  // it takes events, and the player's tag is seen

  struct StepEvent {
    ClimbSection Section{};
    Ref<CommonTowerFloorEvent> FloorEvent = {};
    Action<> OnEnd = {};  // once a step has been run
    Action<> OnStart = {};
    float Speed = 1;  // for steps
  };
  void Enqueue(StepEvent event);  // it plays as soon as those before it are over
  bool HasEnded() const { return !_isPlaying || _sectionTask.IsOver(); }  // also true while a section is held
  bool WantsNextEvent() const;  // the queue is empty, and the last step nearly run

  void Enter(ClimbSection section);  // at once
  void StandStill();                 // nothing happens: the others of the group pass by
  ClimbSection PresentSection() const { return _presentSection; }

  Task Play(ClimbSection section);  // the start or a defeat, once the fade is over; then the tag waits
  Task Resume();                    // the rest of a section that is held.

  float StepProgress() const;  // of the present step, from 0 to 1

  void Created() override;
  void FirstFrame() override;

 private:
  // What a step brings, as it lies ahead, as it is picked up, and as it is left behind.
  struct Props {
    Props(Component* owner, const char* item, const char* friendly, const char* blessing)
        : item(owner, item), friendTag(owner, friendly), blessing(owner, blessing) {}
    void Show(EnumTowerFloorEventType kind) const;
    Part<GameObject> item, friendTag, blessing;
  };

  void LightFloor();
  const TimelineClip& PresentClip() const { return *_clips[static_cast<std::size_t>(_presentSection)]; }
  void ShowTime(double time);
  Task PlayTo(double time);  // in the section; if negative, from its end
  Task HoldUntilResumed();
  bool BeginNextEvent();  // false: there is none
  void PinProps();
  void ShowNextMember();
  void ShowGuardian(int index, const Ref<CommonRaidBossInfo>& boss) const;
  void SetSpeed(float speed);

  Task PlayStart();
  Task PlayWait();
  Task PlayLoop();
  Task PlayEncounter();
  Task PlayBossEncounter();
  Task PlayGoal();
  Task PlayLose();

  Part<TimelinePlayer> _all{this, "_all"};
  Part<Stairway> _stairway{this, "_stairway"};
  Part<RunningTag> _ownTag{this, "_mainUnit"}, _passingTag{this, "_rivalUnit"};
  Part<RunningTag> _beforeUnit{this, "BeforeUnit"}, _afterUnit{this, "AfterUnit"};
  Part<GameObject> _before{this, "_before"}, _after{this, "_after"};
  Props _beforeProps{this, "BeforeItem", "BeforeUnit", "BeforeOnkei"};
  Props _afterProps{this, "AfterItem", "AfterUnit", "AfterOnkei"};
  Props _collectedProps{this, "GetItem", "GetFriend", "GetOnkei"};
  Part<GameObject> _runEffect{this, "_moveEft"}, _brakeEffect{this, "_brakeEft"};
  Part<GameObject> _gate{this, "_gate"};
  Part<TextElement> _floorTitle{this, "TextFloors"};
  PartList<Image> _guardians{this, "_guardian"};  // the dragon that is met, as a shadow

  std::array<const TimelineClip*, 7> _clips{};  // by ClimbSection
  ClimbSection _presentSection = ClimbSection::STEP_STOP;
  StartedTask _sectionTask;  // the task that plays it
  float _timelineSpeed = 1;
  bool _isPlaying = false, _hasBegun = false;
  bool _mayResume = false;  // the held section may go on
  std::deque<StepEvent> _stepEventQueue;
  StepEvent _event;
  Ref<CommonTowerFloorEvent> _passedFloorEvent;  // passed by the last step
  int _nextMember = 0;
};

}  // namespace velden
