// The window that asks for how many laps a quest shall be repeated. AskForLaps opens it.
#pragma once
#include "battle/flow/lap_doors.h"
#include "quest/laps/repeat_count_modal.h"

namespace velden {

void ShowAutoLapHelpOnce(Action<> then = {});

class AutoLapModalController : public RepeatCountModal {
 public:
  static constexpr auto PREFAB = "UI/Auto/Prefab/AutoLapModal";
  static constexpr std::uint32_t AUTO_LAP_UPPER_LIMIT = 999;

  void Set(const LapQuestion& question, const LapBudget& budget, std::uint32_t combatPower);
  void OnModalCloseAction() override;

 private:
  void ShowOutcome() const override;
  void OnDecided() override;

  Action<> _modalOkCallback, _modalCancelCallback, _modalCloseCallback;
};

}  // namespace velden
