// The scrolling table of a ladder's steps, the highest at the top. Its template is UI/Buildup/Prefab/StepTable.
#pragma once
#include "roster/build_up/ladder/ladder.h"
#include "roster/build_up/select/rising_table.h"

namespace velden {

struct BuildupStepEntry {
  BuildupStep step;
  bool isChosen = false;
  Action<> onTapped;
};

class BuildupStepTable : public RisingTable<BuildupStepEntry> {
 public:
  // `onTapped` gets the index of the tapped row.
  void Set(const BuildupLadder& ladder, Action<int> onTapped);
  // Call this after a choice or a build-up: it shows the steps and the chosen one as they are now, without scrolling.
  // It does nothing if the number of steps has changed.
  void ShowSteps(const BuildupLadder& ladder);

 private:
  void NameRowsForTutorial();
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
