// The battle's staging director: for each scene it chooses the camera work and places the units. It plays no motions,
// effects or interface. For a cue::Shot:
//
//   director->SetScene(shot.scene, shot.subject, shot.isForced);
//   // in later frames: once IsReady(), Play() once; then wait for HasEnded()
//
// Every scene comes to its end, also where the rig or a part of it is missing.
#pragma once
#include "battle/shots/battle_unit_positions.h"

namespace velden {

VELDEN_ENUM(ShotDirector_STATE, NOT_LOADED, TO_BEGIN, CAMERA_MOVES, READY, TO_PLAY, PLAYS, END)

// Formerly BattleFlowController.
class ShotDirector : public BattleUnitPositions {
 public:
  using STATE = ShotDirector_STATE;
  ShotDirector();

  static ShotDirector* Current();  // the last that was initialized; null: no battle is staged

  // Loads the rigs, once. `onLoaded` is where the units are placed.
  void Init(bool isRaidBattle, Action<> onLoaded);

  // The scene that is on already goes on, unless it is forced. Its first step comes with the next update.
  void SetScene(SCENE_TYPE type, int subject, bool isForced = false);
  void SetDamageScene(int subject) { SetScene(SCENE_TYPE::DAMAGE, subject); }
  void SetSkillActivateScene(int subject) { SetScene(SCENE_TYPE::SKILL_ACTIVATE, subject); }
  bool IsReady() const { return _state >= STATE::READY; }
  bool Play();  // true: it was ready and not yet playing
  bool HasEnded() const { return _state == STATE::END; }

  SCENE_TYPE SceneType() const { return _sceneType; }
  SCENE_TYPE PreviousSceneType() const { return _previousSceneType; }
  STATE State() const { return _state; }
  bool IsShowing(SCENE_TYPE type, int subject) const { return type == _sceneType && subject == _subject; }
  bool IsShowing(int subject) const { return IsShowing(SCENE_TYPE::DAMAGE, subject); }

  // A raid that fails ends in smoke.
  void PlayRaidSmoke();
  bool IsRaidSmokeStill() const;
  void KeepRaidSmoke();  // the smoke stays where it is, under the result

  void Update() override;
  void LateUpdate() override;

 private:
  Task Load(bool isRaidBattle, Action<> onLoaded);
  String SceneName() const override { return NameOf(_sceneType); }

  // scene_cameras.cpp
  void BeginScene();
  void AwaitCamera();
  bool BeginTimeline(STATE next = STATE::CAMERA_MOVES);  // false: there is no timeline, and the scene has ended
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

  // battle_win_scene.cpp
  void BeginWinShot();
  void PutAnimatedCameraAt(UNIT_POSITION_TYPE position);
  void ChooseMeasuredWinner();
  void FitCameraToWinner(UNIT_POSITION_TYPE position);
  void FitCameraHeight();

  SCENE_TYPE _sceneType = SCENE_TYPE::NONE, _previousSceneType = SCENE_TYPE::NONE;
  STATE _state = STATE::NOT_LOADED;
  bool _isLoading = false;
  int _subject = 0;
  int _shotNo = 0;                  // the shot of a scene that has several
  int _movedSlot = -1;              // the slot that an all-dead scene moved
  Ref<UnitModels> _measuredWinner;  // whose rider's height the victory's camera is fitted to
  Ptr<GameObject> _raidFailSmokeEffect, _raidTowerBattleFade;
};

}  // namespace velden
