// The two views that the player may open while he chooses: all units side by side, and one of them in depth.
#pragma once
#include "battle/gauges/passive_labels.h"
#include "battle/gauges/unit_panels.h"
#include "combat/units/battle_units.h"
#include "engine/ui/input/toggle.h"

namespace velden {

class UnitDetailPanel;

// A unit's detail, with a toggle for each unit on the field. The tab stays from one unit to the next.
class UnitSituation : public Component {
 public:
  static constexpr auto PREFAB = "UI/Battle/Prefab/UnitSituation";

  void Open(int unitNo);
  void Close();
  void Created() override;

 private:
  void ShowToggles() const;
  void ShowUnit(int unitNo);
  void OnCancelButtonClicked();

  Part<UnitDetailPanel> _unitDetail{this, "unitDetail"};
  PartList<Toggle> _unitToggles{this, "unitToggleList", UnitNoCount};  // by UnitNo
  Part<Button> _backButton{this, "backButton"};
  Part<TextElement> _activationTowerBlessEffectText{this, "activationTowerBlessEffectText"};
};

// A unit's card in the status check: its panel, and its first passive skills.
class StatusCard : public UnitPanel {
 public:
  static constexpr int MaxPassiveLabels = 3;
  void ShowUnit(const BaseBattleUnit& unit);
  void Hide() { gameObject().SetActive(false); }

 private:
  Part<UnitFace> _face{this, "_UnitIcon"};
  Part<TextElement> _unitNameText{this, "_unitNameText"};
  PartList<PassiveLabel> _passiveLabels{this, "_PassiveSkillControllerList", MaxPassiveLabels};
};

class StatusCheck : public Component {
 public:
  static constexpr auto PREFAB = "UI/Battle/Prefab/StatusCheck";
  static constexpr int CardsPerSide = BattleUnits::PartySize;

  void Open();
  void Close();
  void Created() override;

 private:
  void OnReturn();

  PartList<StatusCard> _enemyCards{this, "_EnemyUnitController", CardsPerSide};
  PartList<StatusCard> _playerCards{this, "_PlayerUnitController", CardsPerSide};
  Part<Button> _returnButton{this, "_ReturnBtn"};
};

}  // namespace velden
