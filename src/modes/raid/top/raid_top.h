// The screen before a battle against the group's guardian dragon. Beside what all such screens have, it offers to spend
// more stamina on a battle, for more damage and more blessings.
#pragma once
#include "modes/raid/raid_top_base.h"

namespace velden {

struct MasterRaidGuardianDragonStaminaBonusRecord;

class UICanvasRaidTopController : public RaidTopBase {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidTop";
  static constexpr std::uint32_t StaminaBonusMagnificationMin = 1, StaminaBonusMagnificationMax = 3;

  UICanvasRaidTopController();
  void Update() override;
  void Destroyed() override;  // stores the chosen stamina bonus, as the base does the blessings

 private:
  void ShowOwnParts() override;
  std::uint32_t StaminaCost() const override;
  std::uint32_t BlessLimit() const override;
  std::uint32_t BonusPercent() const override;
  String StaminaBonusId() const override;
  Task OnBattleClicked() override;

  Ref<MasterRaidGuardianDragonStaminaBonusRecord> Bonus() const;  // null: the tables have none
  void ChooseBonus(std::uint32_t index, std::int32_t se);
  void ShowBonus();
  void ShowProgress() const;
  TaskOf<bool> RefreshOrLeave();  // the dragon still waits; else leaves for whatever follows it
  Task OpenDamageRanking();

  std::uint32_t _bonusIndex = StaminaBonusMagnificationMin;  // the bonus is the row at this place; 0 costs nothing
  String _towerId = "", _groupId = "";                       // as they were when the screen was opened
  Layout<Button> _staminaMagnificationResetButton{this, "_staminaMagnificationResetButton"};
  Layout<Button> _staminaMagnificationMinusButton{this, "_staminaMagnificationMinusButton"};
  Layout<Button> _staminaMagnificationPlusButton{this, "_staminaMagnificationPlusButton"};
  Layout<Button> _staminaMagnificationMaxButton{this, "_staminaMagnificationMaxButton"};
  Layout<TextElement> _staminaMagnificationText{this, "_staminaMagnificationText"};
  Layout<TextElement> _blessMaxText{this, "_blessMaxText"};

  Layout<Button> _towerButton{this, "_towerButton"}, _damageRankButton{this, "_damageRankButton"};
  Layout<TextElement> _raidBossNumText{this, "_raidBossNumText"};
  Layout<GameObject> _remainTimeObj{this, "_remainTimeObj"};
  Layout<TextElement> _remainTimeText{this, "_remainTimeText"};
  Layout<Animator> _nextMissionAnimator{this, "_nextMissionAnimator"};  // until the next defeat mission is done
  Layout<TextElement> _nextMissionText{this, "_nextMissionText"};
};

}  // namespace velden
