// The scrolling table of a ladder's steps, the highest at the top. Its template is UI/Buildup/Prefab/StepTable.
#pragma once
#include "roster/build_up/ladder/ladder.h"
#include "roster/build_up/select/rising_table.h"

namespace velden {

struct BuildupStepEntry {
  BuildupStep _step;
  bool _isChosen = false;
  Action<> _onTapped;
};

class BuildupStepTable : public RisingTable<BuildupStepEntry> {
 public:
  // Opens at the ladder's next step. `action` gets the index of a row that is tapped.
  void Set(const BuildupLadder& ladder, Action<int> action);
  // After a choice or a build-up: shows the steps and the chosen one as they are now, and stays where it is scrolled.
  // Nothing changes where their number differs.
  void ShowSteps(const BuildupLadder& ladder);
  void SetScrollEnabled(bool isEnabled);

 private:
  void NameRowsForTutorial();
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
