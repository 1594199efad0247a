// The battle's staging director: for each shot it chooses the camera work and places the units. It plays no motions,
// effects or interface. For a cue::Shot:
//
//   director->StartShot(shot.type, shot.subject, shot.isForced);
//   // in later frames: once IsReady(), Play() once; then wait for HasEnded()
//
// Every shot ends, even if the rig or a part of it is missing.
#pragma once
#include "battle/shots/battle_unit_positions.h"

namespace velden {

class ShotDirector : public BattleUnitPositions {
 public:
  VELDEN_ENUM_IN(STATE, NOT_LOADED, TO_BEGIN, CAMERA_MOVES, READY, TO_PLAY, PLAYS, END)
  ShotDirector();

  static ShotDirector* Current();  // the last that was initialized; null: no battle is staged

  // Loads the rigs, once. Place the units in `onLoaded`.
  void Init(bool isRaidBattle, Action<> onLoaded);

  // `subject` is as in cue::Shot. If the same shot is already on, it just goes on, unless `isForced`. A new one begins
  // with the next update.
  void StartShot(SHOT_TYPE type, int subject, bool isForced = false);
  void StartDamageShot(int subject) { StartShot(SHOT_TYPE::DAMAGE, subject); }
  void StartSkillShot(int subject) { StartShot(SHOT_TYPE::SKILL_ACTIVATE, subject); }
  bool IsReady() const { return _state >= STATE::READY; }
  bool Play();  // true: it was ready and not yet playing
  bool HasEnded() const { return _state == STATE::END; }

  SHOT_TYPE ShotType() const { return _shotType; }
  SHOT_TYPE PreviousShotType() const { return _previousShotType; }
  STATE State() const { return _state; }
  bool IsShowing(SHOT_TYPE type, int subject) const { return type == _shotType && subject == _subject; }
  bool IsShowingDamage(int subject) const { return IsShowing(SHOT_TYPE::DAMAGE, subject); }

  // A shared raid that fails ends in smoke.
  void PlayRaidSmoke();
  bool IsRaidSmokeStill() const;
  void KeepRaidSmoke();  // the smoke no longer follows the camera

  void Update() override;
  void LateUpdate() override;

 private:
  Task Load(bool isRaidBattle, Action<> onLoaded);
  String ShotName() const override { return NameOf(_shotType); }

  // shot_cameras.cpp
  void BeginCameraWork();
  void AwaitCamera();
  bool BeginTimeline(STATE next = STATE::CAMERA_MOVES);  // false: there is no timeline, and the shot has ended
  void CutTo(BATTLE_CAMERA_TYPE camera);
  void BlendTo(BATTLE_CAMERA_TYPE camera, BATTLE_TIMELINE_TYPE timeline = BATTLE_TIMELINE_TYPE::DEFAULT);
  void BeginCommandSelect();
  void BlendToCommand();
  void BeginSkillActivate();
  void BeginAllDead(UNIT_POSITION_TYPE spot, BATTLE_TIMELINE_TYPE timeline);
  void FitLastFallCameras();
  void BeginRaidBattleStart();
  void BeginRaidTurnStart();
  void BeginRaidWin();

  // win_shot.cpp
  void BeginWinCut();
  void PutAnimatedCameraAt(UNIT_POSITION_TYPE position);
  void ChooseMeasuredWinner();
  void FitCameraToWinner(UNIT_POSITION_TYPE position);
  void FitCameraHeight();

  SHOT_TYPE _shotType = SHOT_TYPE::NONE, _previousShotType = SHOT_TYPE::NONE;
  STATE _state = STATE::NOT_LOADED;
  bool _isLoading = false;
  int _subject = 0;                 // depending on the shot: a unit's slot, a side, or UnitSlotCount plus a side
  int _cutNo = 0;                   // the cut of a shot that has several
  int _movedSlot = -1;              // the slot that an all-dead shot moved
  Ref<UnitModels> _measuredWinner;  // whose rider's height the victory's camera is fitted to
  Ptr<GameObject> _raidFailSmokeEffect, _raidTowerBattleFade;
};

}  // namespace velden
