// The panels that show a unit's HP, SP, ailments and statuses.
#pragma once
#include "battle/gauges/status_icon.h"
#include "battle/gauges/unit_face.h"
#include "engine/ui/input/button.h"

namespace velden {

// The bars and icons that all panels have. Its template is UI/Battle/Prefab/UnitBars: 120 high, and at least 240 wide.
class UnitBars : public Component {
 public:
  void ShowValues(const BaseBattleUnit& unit);  // for an enemy, HP in percent, and its name in place of SP
  void ShowAnomaly(const BaseBattleUnit& unit);
  void ShowQuasiAnomaly(const BaseBattleUnit& unit);
  void ShowChangedForm(const BaseBattleUnit& unit);

  Part<Image> _hpSlider{this, "_HpSlider"}, _hpBackSlider{this, "_HpBackSlider"};
  Part<StatusIconRow> _statusIcons{this, "_BuffIconManager"};

 private:
  Setting<bool> showsEnemyName{this, "showsEnemyName", true};
  Part<Image> _spSlider{this, "_SpSlider"}, _spLimitBreakSlider{this, "_SpLimitBreakSlider"};
  Part<TextElement> _hpText{this, "_HpNumText"}, _spText{this, "_SpNumText"}, _nameText{this, "_nameText"};
  Part<GameObject> _spBlock{this, "_SpBaseObj"}, _stateChangeIcon{this, "_StateChangeIconObj"};
  Part<AtlasImage> _anomalyIcon{this, "_AnomalyIcon"}, _statusAnomalyIcon{this, "_StatusAnomalyIcon"};
  Part<BlastCountdown> _blastCountdown{this, "_BlastIconController"};
};

// The base of the panels. Its template has an element "UnitBars", and may have a button that opens the unit's detail.
class UnitPanel : public SteadyPaceComponent {
 public:
  const BaseBattleUnit* ShownUnit = nullptr;  // null: it shows nothing

  void SetUnitOnly(const BaseBattleUnit* unit) { ShownUnit = unit; }
  void SetUnit(const BaseBattleUnit* unit);
  virtual void FillIn();
  void UpdateStatusIcons();
  void OnStatusClicked();

 protected:
  Part<UnitBars> _bars{this, "UnitBars"};
  OptionalPart<Button> _showStatusButton{this, "_ShowStatusButton"};

 private:
  bool _hasButtonAction = false;
};

// A panel with the unit's face, for the party's strip.
class PartyUnitPanel : public UnitPanel {
 public:
  void FillIn() override;

 private:
  Part<UnitFace> _face{this, "_UnitIcon"};
};

}  // namespace velden
