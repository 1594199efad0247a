// Asks for how many laps the current quest shall be repeated. The answer is VeldenManager's AutoLapNumLimit.
//
//   AskForLaps(this, {.ok = [this] { Start(); }, .cancel = [this] { SwitchBack(); }});
#pragma once
#include "quest/laps/repeat_count_modal.h"

namespace velden {

class AutoLapModalController;

struct LapQuestion {
  String buttonLabel = "バトル開始";
  String arenaCostLabel = "挑戦可能回数";
  Action<> ok = {}, cancel = {}, closed = {};
  Action<Ptr<AutoLapModalController>> opened = {};
};

// The help page the first time, then the window. Nothing is called back once `owner` has gone.
void AskForLaps(Ptr<Component> owner, LapQuestion question);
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
