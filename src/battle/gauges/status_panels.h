// The two views that the player may open while he chooses: all units side by side, and one of them in depth.
#pragma once
#include "battle/gauges/passive_labels.h"
#include "battle/gauges/unit_status.h"
#include "engine/ui/input/toggle.h"

namespace velden {

class UnitDetailPopup;

// A unit's detail, with a toggle for each unit on the field. The tab stays from one unit to the next.
// Formerly UIBattleUnitSituationController.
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

  Layout<UnitDetailPopup> unitDetail{this, "unitDetail"};
  Layouts<Toggle> unitToggleList{this, "unitToggleList", UnitNoCount};  // by UnitNo
  Layout<Button> backButton{this, "backButton"};
  Layout<TextElement> activationTowerBlessEffectText{this, "activationTowerBlessEffectText"};
};

// A unit's card in the status check: its panel, and its first passive skills. Formerly UIBattleUnitStatusController.
class StatusCard : public UnitPanel {
 public:
  static constexpr int MaxPassiveSkillNum = 3;
  void ShowUnit(const BaseBattleUnit& unit);
  void Hide() { gameObject().SetActive(false); }

 private:
  Layout<UnitFace> _UnitIcon{this, "_UnitIcon"};
  Layout<TextElement> _unitNameText{this, "_unitNameText"};
  Layouts<PassiveLabel> _passiveLabels{this, "_PassiveSkillControllerList", MaxPassiveSkillNum};
};

// Formerly UIBattleStatusCheckManager.
class StatusCheck : public Component {
 public:
  static constexpr auto PREFAB = "UI/Battle/Prefab/StatusCheck";
  static constexpr int MaxUnitNum = BattleUnits::MaxPartyUnitNum;

  void Open();
  void Close();
  void Created() override;

 private:
  void OnReturn();

  Layouts<StatusCard> _enemyCards{this, "_EnemyUnitController", MaxUnitNum};
  Layouts<StatusCard> _playerCards{this, "_PlayerUnitController", MaxUnitNum};
  Layout<Button> _ReturnBtn{this, "_ReturnBtn"};
};

}  // namespace velden
