// What the windows for laps and for skips share: how many, "until it runs out", the quest's order, and what is left
// afterwards. Their templates begin as UI/Auto/Prefab/RepeatCountModal.
#pragma once
#include "engine/ui/input/toggle.h"
#include "frame/screens/modal.h"
#include "quest/laps/lap_budget.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/parts/quantity_selector.h"

namespace velden {

class QuestManager;

// How far a quest's order has come. Its template is UI/Auto/Prefab/OrderGauge.
class QuestOrderGauge : public Component {
 public:
  void Show(const QuestManager& quest) const;  // hides itself if there is no order

 private:
  Part<TextElement> _orderDescription{this, "_orderDescription"};
  Part<ProgressBar> _progressBar{this, "_progressBarCtrl"};
};

class RepeatCountModal : public ModalWindow {
 public:
  void Initialize() override;

 protected:
  // `limit`: no more than this, whatever the budget allows.
  void OpenWithLimit(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower,
                     std::uint32_t limit);
  std::uint32_t Count() const { return IsUntilEmpty() ? _maxCount : _selector->NowCount; }
  bool IsUntilEmpty() const { return _untilStaminaEmpty->IsOn(); }
  void ShowCost(std::int64_t after, std::uint32_t cap) const;  // also shows whether the player can pay
  void SetRefusal(const String& reason) const;                 // why the player can't confirm; empty: he can
  virtual String WhatIsRepeated() const { return "周回"; }
  virtual void ShowOutcome() const = 0;
  virtual void OnDecided() = 0;

  Part<Button> _decideButton{this, "_decideButton"};
  LapBudget _budget;

 private:
  void SetMaxCount(std::uint32_t limit);
  void ShowCount(std::uint32_t count) const;
  void Redraw() const;
  void OnCountChanged();
  Task Decide();

  Part<TextElement> _typeLabel{this, "_typeLabel"}, _untilEmptyLabel{this, "_untilStaminaEmpty"};
  Part<TextElement> _refusalText{this, "_refusalText"};
  Part<TextElement> _staminaBeforeText{this, "_staminaBeforeText"}, _staminaAfterText{this, "_staminaAfterText"};
  Part<QuestOrderGauge> _questOrderGauge{this, "_questOrderGauge"};
  Part<QuantitySelector> _selector{this, "_selector"};
  Part<Toggle> _untilStaminaEmpty{this, "_untilStaminaEmpty"};
  bool _hasTags = false;  // whether the party that fights has any
  std::uint32_t _maxCount = 1;
};

}  // namespace velden
