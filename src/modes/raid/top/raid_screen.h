// The screen before a battle against the group's guardian dragon. Unlike a floor boss's, it offers to spend more
// stamina on a battle, for more damage and more blessings.
#pragma once
#include "modes/raid/raid_screen_base.h"

namespace velden {

struct MasterRaidGuardianDragonStaminaBonusRecord;

class RaidScreen : public RaidScreenBase {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidTop";
  static constexpr std::uint32_t FirstBonusIndex = 1, LastBonusIndex = 3;

  RaidScreen();
  void Update() override;
  void Destroyed() override;  // stores the chosen stamina bonus, as the base does the blessings

 private:
  void ShowPartsOfThisRaid() override;
  std::uint32_t StaminaCost() const override;
  std::uint32_t MostBlessings() const override;
  std::uint32_t BonusPercent() const override;
  String StaminaBonusId() const override;
  Task OnBattleClicked() override;

  Ref<MasterRaidGuardianDragonStaminaBonusRecord> ChosenBonus() const;  // null: the tables have none
  void ChooseBonus(std::uint32_t index, std::int32_t se);
  void ShowBonus();
  void ShowProgress() const;
  TaskOf<bool> RefreshOrLeave();  // true: the dragon still waits; else the player is led on
  Task OpenDamageRanking();

  std::uint32_t _bonusIndex = FirstBonusIndex;  // its row in the table; row 0 costs nothing
  String _towerId = "", _groupId = "";          // as they were when the screen was opened
  Part<Button> _staminaMagnificationResetButton{this, "_staminaMagnificationResetButton"};
  Part<Button> _staminaMagnificationMinusButton{this, "_staminaMagnificationMinusButton"};
  Part<Button> _staminaMagnificationPlusButton{this, "_staminaMagnificationPlusButton"};
  Part<Button> _staminaMagnificationMaxButton{this, "_staminaMagnificationMaxButton"};
  Part<TextElement> _staminaMagnificationText{this, "_staminaMagnificationText"};
  Part<TextElement> _blessMaxText{this, "_blessMaxText"};

  Part<Button> _towerButton{this, "_towerButton"}, _damageRankButton{this, "_damageRankButton"};
  Part<TextElement> _dragonNumberText{this, "_raidBossNumText"};
  Part<GameObject> _remainingTimeBlock{this, "_remainTimeObj"};
  Part<TextElement> _remainingTimeText{this, "_remainTimeText"};
  Part<Animator> _nextMissionAnimator{this, "_nextMissionAnimator"};  // tells how far the next defeat mission is
  Part<TextElement> _nextMissionText{this, "_nextMissionText"};
};

}  // namespace velden
