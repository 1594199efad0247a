// The gauges beside the units on the field.
#pragma once
#include "battle/gauges/passive_labels.h"
#include "battle/gauges/unit_panels.h"
#include "combat/core/action_cues.h"

namespace velden {

// One unit's.
class FieldGauge : public UnitPanel {
 public:
  static constexpr float HpDrainSeconds = 1, SpShownSeconds = 2;

  void ShowOrHide(const BaseBattleUnit* unit);  // hides it for null, and for a unit that is gone for good
  void Hide() { gameObject().SetActive(false); }
  void FillIn() override;
  void SetStatusButton(bool isEnabled, bool isOverUnit);  // `isOverUnit`: the gauge is above the unit
  // These show a record that the conductor has applied to the unit.
  void ShowHit(const cue::Hit& hit);
  void ShowChange(const cue::GaugeChange& change);
  void FillStunGauge();
  bool IsStill() const;  // the stun gauge, too
  void Update() override;

  Part<PassivePops> _turnPops{this, "_turnPops"};
  Vector2 OffsetFromUnit;  // from its usual place at the unit

 private:
  void DrainHp(int hpBefore);
  void KeepForNewSp() { _spShownTime = 0; }  // keeps the gauge a while, so that the new SP can be read
  void DrainLostHp();

  Part<UnitFace> _face{this, "_UnitIcon"};
  Part<GameObject> _normalGaugeBack{this, "_GaugeBackNormalObj"}, _bossGaugeBack{this, "_GaugeBackBossObj"};
  float _hpDrainTime = HpDrainSeconds, _spShownTime = SpShownSeconds;
};

// The gauges of one side. They stand in a row, each as near to its unit as the others allow.
class FieldGaugeRow : public Component {
 public:
  static constexpr int MaxGauges = 3;
  PartList<FieldGauge> _gauges{this, "_UnitDamageController", MaxGauges};

  // Puts the row at its units' feet or above their heads, but between `lowest` and `highest`. Returns the height of its
  // middle, or nothing if no gauge is shown.
  std::optional<float> Place(bool isOverHeads, float lowest, float highest);

 private:
  float _height = 0;  // by where its units were last seen
};

// Sets one offset for all gauges below it.
class AllyGaugeBlock : public Component {
 public:
  void Created() override;

 private:
  Setting<Vector2> _gaugeOffset{this, "_gaugeOffset"};
};

// The gauges of all three sides. A unit's gauge is found by its UnitNo.
class FieldGauges : public Component {
 public:
  // At a turn's start and during a choice, the enemies' gauges are above their heads, clear of the party in front.
  // During a choice, a tap on a gauge opens the unit's detail.
  enum class GAUGE_OCCASION { DEFAULT, TURN_START, COMMAND_SELECT };

  void ShowGaugesOf(const UnitList& units, GAUGE_OCCASION occasion);  // hides the others
  void HideAll();
  FieldGauge& GaugeOfUnit(const BaseBattleUnit& unit) const;
  FieldGauge& Show(const BaseBattleUnit& unit);  // if it isn't shown yet
  void UpdateUnitStatusIcons() const;
  void FillStunGauges() const;
  void HideTurnPops() const;
  bool IsStill() const;
  bool AreTurnPopsStill() const;

  void Created() override;
  void FollowUnits();

 private:
  PartList<FieldGaugeRow> _rows{this, "_DamageGaugeManager", 3};  // by PartySide
  std::vector<FieldGauge*> _gauges;                               // by UnitNo
  bool _areEnemyGaugesOverHeads = false, _isTurnStart = false;
};

}  // namespace velden
