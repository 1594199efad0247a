// The window that asks how often to repeat a quest. AskForLaps opens it.
#pragma once
#include "battle/flow/lap_doors.h"
#include "quest/laps/repeat_count_modal.h"

namespace velden {

Task ShowAutoLapHelpOnce();

class LapCountModal : public RepeatCountModal {
 public:
  static constexpr auto PREFAB = "UI/Auto/Prefab/AutoLapModal";
  static constexpr std::uint32_t AutoLapUpperLimit = 999;

  Ref<bool> result = New<bool>(false);  // true: the player has decided
  void Open(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower);

 private:
  void ShowOutcome() const override;
  void OnDecided() override;
};

}  // namespace velden
