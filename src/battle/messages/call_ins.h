// The banners and covers that come over the battle between its steps.
#pragma once
#include "battle/gauges/action_order.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/views/parts/running_tag.h"

namespace velden {

// It plays its animation's "In", stays for its time, plays "Out" and hides.
class UIBattleCall : public UnscaledAnimations {
 public:
  enum class STATE { DISABLE, IN, STAY, KEEP, OUT };
  STATE State = STATE::DISABLE;
  Setting<float> secondsToStay{this, "waitTime", 0};

  void Play() { Begin(/*isKept=*/false); }
  void PlayAndKeep() { Begin(/*isKept=*/true); }  // until Leave or Disable
  void Leave();
  void Disable();
  bool IsStill() const { return State == STATE::DISABLE || State == STATE::KEEP; }
  bool IsKept() const { return _isKept; }

  void Update() override;

 protected:
  virtual void OnLeave() {}

 private:
  void Begin(bool isKept);

  float _secondsStayed = 0;
  bool _isKept = false;
};

class UIBattleCallTurnStartController : public UIBattleCall {
 public:
  void PlayTurnCall(const cue::TurnCall& call);

 private:
  Layout<WaveCounter> _counter{this, "_counter"};
  Layout<GameObject> _LoseConditionBaseObj{this, "_LoseConditionBaseObj"};
  Layout<TextElement> _LoseConditionTitleText{this, "_LoseConditionTitleText"},
      _LoseConditionText{this, "_LoseConditionText"};
  Layout<AtlasImage> _turnOverCountBaseImage{this, "_turnOverCountBaseImage"};
  Layout<GameObject> _turnsLeftWord{this, "_turnsLeftWord"};  // before the count
  Layout<TextElement> _TurnOverCount{this, "_TurnOverCount"};
};

class UIBattleCallBossBattleController : public UIBattleCall {
 public:
  void PlayBossCall();
};

// It covers the screen between two waves, at one pace whatever the battle's speed: who still stands runs on through the
// place of the battle.
class UIBattleWipeAnimationController : public UIBattleCall {
 public:
  void CoverScreen();
  void UncoverScreen();
  void Created() override;
  void Update() override;

 private:
  void ShowPlace();
  void ShowRunners() const;

  Layout<AtlasImage> _place{this, "_place"};
  Layouts<TimelineRiderUnitData> _runners{this, "_runners", 3};
  LatestSprite _placeSprite;
};

// The calls of the two great bosses show its name.
class UIBattleCallNamedBossController : public UIBattleCall {
 protected:
  bool PlayWithName();  // false: the wave has no boss, and nothing is shown
  Layout<TextElement> _bossNameText{this, "_bossNameText"};
};

class UIBattleCallRaidBossBattleController : public UIBattleCallNamedBossController {
 public:
  void PlayBossCall();

 private:
  void OnLeave() override;
};

class UIBattleCallDragonBossBattleController : public UIBattleCallNamedBossController {
 public:
  void PlayBossCall();

 private:
  Setting<float> _dragonBossSeRequestTime{this, "_dragonBossSeRequestTime"};
  Setting<float> _bossNameSeRequestTime{this, "_bossNameSeRequestTime"};
};

class UIBattleCallDragonQuestClearController : public UIBattleCall {
 public:
  void Setup();

 private:
  Setting<float> _questClearSeRequestTime{this, "_questClearSeRequestTime"};
};

}  // namespace velden
