// Asks how many plays of the current quest shall be skipped.
#pragma once
#include "engine/ui/input/toggle.h"
#include "frame/screens/modal.h"
#include "quest/laps/lap_budget.h"
#include "roster/views/parts/amounts.h"
#include "ui_parts/recovery/quantity_selector.h"

namespace velden {

class QuestManager;

class AutoLapPassModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Auto/Prefab/AutoLapPassModal";
  static constexpr std::uint32_t SKIP_LIMIT = 999;

  // The callback gets the chosen number.
  void Set(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower,
           Action<std::uint32_t> modalOkCallback);
  std::uint32_t SkipNum() const { return _untileStaminaEmpty->IsOn() ? _skipNumMax : _selector->NowCount; }

  void Initialize() override;

 private:
  void SetSkipNumMax(const QuestManager& quest);
  std::uint32_t ShowOrder(const QuestManager& quest) const;  // gives the clears that it still needs
  Task OnCountChanged();
  void ShowOutcome() const;
  Task Decide();

  Layout<Button> _decideButton{this, "_decideButton"};
  Layout<TextElement> _skipTypeLabel{this, "_skipTypeLabel"}, _untilEmptyLabel{this, "_untileStaminaEmpty"};
  Layout<TextElement> _staminaBeforeText{this, "_staminaBeforeText"}, _staminaAfterText{this, "_staminaAfterText"};
  Layout<TextElement> _skipCountText{this, "_skipCountText"};
  Layout<TextElement> _skipCountBefore{this, "_skipCountBefore"}, _skipCountAfter{this, "_skipCountAfter"};
  Layout<GameObject> _skipCounts{this, "_skipCounts"}, _questOrderGauge{this, "_questOrderGauge"};
  Layout<Package072Controller> _selector{this, "_selector"};
  Layout<Toggle> _untileStaminaEmpty{this, "_untileStaminaEmpty"};
  Layout<TextElement> _orderDescription{this, "_orderDescription"};
  Layout<UiParts044Controller> _progressBarCtrl{this, "_progressBarCtrl"};

  LapBudget _budget;
  std::uint32_t _skipNumMax = 1, _combatPower = 0;
  Action<std::uint32_t> _modalOkCallback;
};

}  // namespace velden
