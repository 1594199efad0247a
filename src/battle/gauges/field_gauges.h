// The gauges that stand at the units on the field.
#pragma once
#include "battle/gauges/passive_labels.h"
#include "battle/gauges/unit_panels.h"
#include "combat/core/action_cues.h"

namespace velden {

// One unit's.
class FieldGauge : public UnitPanel {
 public:
  static constexpr float HpDrainSeconds = 1, SpShownSeconds = 2;

  void ShowOrHide(const BaseBattleUnit* unit);  // it hides without one, and for one that is gone for good
  void Hide() { gameObject().SetActive(false); }
  void FillIn() override;
  void SetStatusButton(bool isEnabled, bool isOverUnit);  // `isOverUnit`: where the gauge stands
  // These show a record that the conductor has applied to the unit.
  void ShowHit(const cue::Hit& hit);
  void ShowChange(const cue::GaugeChange& change);
  void FillStunGauge();
  bool IsStill() const;  // with its stun gauge
  void Update() override;

  Part<PassivePops> _turnPops{this, "_turnPops"};
  Vector2 OffsetFromUnit;  // from its place at its unit

 private:
  void DrainHp(int hpBefore);
  void KeepForNewSp() { _spShownTime = 0; }  // the gauge stays a while, for the new SP to be read
  void DrainLostHp();

  Part<UnitFace> _face{this, "_UnitIcon"};
  Part<GameObject> _normalGaugeBack{this, "_GaugeBackNormalObj"}, _bossGaugeBack{this, "_GaugeBackBossObj"};
  float _hpDrainTime = HpDrainSeconds, _spShownTime = SpShownSeconds;
};

// The gauges of one side. They stand in a row, each as near to its unit as the others let it.
class FieldGaugeRow : public Component {
 public:
  static constexpr int MaxGauges = 3;
  PartList<FieldGauge> _gauges{this, "_UnitDamageController", MaxGauges};

  // Puts the row at its units' feet or over their heads, but within these heights. Gives the height of its middle, or
  // nothing where no gauge is shown.
  std::optional<float> Place(bool isOverHeads, float lowest, float highest);

 private:
  float _height = 0;  // as its units were last seen
};

// Gives the gauges below it one offset.
class AllyGaugeBlock : public Component {
 public:
  void Created() override;

 private:
  Setting<Vector2> _gaugeOffset{this, "_gaugeOffset"};
};

// All three sides. A unit's gauge is that of its UnitNo.
class FieldGauges : public Component {
 public:
  // At a turn's start and at a choice the enemies' gauges stand over their heads, clear of the party in front of them.
  // At a choice they open the units' details.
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
