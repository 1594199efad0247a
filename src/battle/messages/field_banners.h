// The banners and covers shown over the battle between its steps.
#pragma once
#include "battle/gauges/action_order.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/views/parts/running_tag.h"

namespace velden {

// It plays its animation's "In", stays for its time, plays "Out" and hides.
class FieldBanner : public SteadyPaceComponent {
 public:
  enum class STATE { HIDDEN, IN, STAY, KEPT, OUT };
  STATE State = STATE::HIDDEN;
  Setting<float> secondsToStay{this, "waitTime", 0};

  void Play() { Begin(/*staysUntilTold=*/false); }
  void PlayAndKeep() { Begin(/*staysUntilTold=*/true); }  // stays until Leave or Hide
  void Leave();
  void Hide();
  bool IsStill() const { return State == STATE::HIDDEN || State == STATE::KEPT; }
  bool StaysUntilTold() const { return _staysUntilTold; }  // from its start on, not only once it is KEPT

  void Update() override;

 protected:
  virtual void OnLeave() {}

 private:
  void Begin(bool staysUntilTold);

  float _secondsStayed = 0;
  bool _staysUntilTold = false;
};

class TurnBanner : public FieldBanner {
 public:
  void AnnounceTurn(const cue::TurnAnnouncement& turn);

 private:
  Part<WaveCounter> _counter{this, "_counter"};
  Part<GameObject> _loseConditionBlock{this, "_LoseConditionBaseObj"};
  Part<TextElement> _loseConditionTitleText{this, "_LoseConditionTitleText"},
      _loseConditionText{this, "_LoseConditionText"};
  Part<AtlasImage> _turnOverCountBaseImage{this, "_turnOverCountBaseImage"};
  Part<GameObject> _turnsLeftWord{this, "_turnsLeftWord"};  // before the count
  Part<TextElement> _turnsLeftText{this, "_TurnOverCount"};
};

class BossBanner : public FieldBanner {
 public:
  void AnnounceBoss();
};

// Covers the screen between two waves: the units still standing run past the battle's background. Its pace is the same
// at every battle speed.
class WaveWipe : public FieldBanner {
 public:
  void CoverScreen();
  void UncoverScreen();
  void Created() override;
  void Update() override;

 private:
  void ShowBackground();
  void ShowRunners() const;

  Part<AtlasImage> _background{this, "_place"};
  PartList<RunningTag> _runners{this, "_runners", 3};
  LatestSprite _backgroundSprite;
};

// Base of the banners for the bosses of raids and disasters, which show the boss's name.
class NamedBossBanner : public FieldBanner {
 protected:
  bool PlayWithName();  // false: the wave has no boss, and nothing is shown
  Part<TextElement> _bossNameText{this, "_bossNameText"};
};

class RaidBossBanner : public NamedBossBanner {
 public:
  void AnnounceBoss();

 private:
  void OnLeave() override;
};

class DisasterBossBanner : public NamedBossBanner {
 public:
  void AnnounceBoss();

 private:
  Setting<float> _dragonBossSeRequestTime{this, "_dragonBossSeRequestTime"};
  Setting<float> _bossNameSeRequestTime{this, "_bossNameSeRequestTime"};
};

class DisasterClearBanner : public FieldBanner {
 public:
  void AnnounceClear();

 private:
  Setting<float> _questClearSeRequestTime{this, "_questClearSeRequestTime"};
};

}  // namespace velden
