// The riders who can be raised in one of the build-ups. Its steps, or first the choice of a rider or a tavrin, open
// over the list, which stays until the player leaves it.
#pragma once
#include "roster/build_up/parts/stat_panels.h"
#include "roster/build_up/select/step_table.h"
#include "roster/party/pickers/rider_list_screen.h"

namespace velden {

class BuildupRiderListController : public RiderListScreen {
 public:
  // With `isShortcut` the back key is the opener's. `riderId` is chosen at once.
  void Open(BuildupType type, const String& riderId, bool isShortcut);

 private:
  List<Ref<RiderInfo>> RidersToList() const override;
  void OnListShown() override;
  void ShowRider(const Ref<RiderInfo>& info, const Ref<RiderInfo>& compared) const override;
  void FillGrid() override;
  Task Decide(Ref<RiderInfo> rider) override;
  TaskOf<bool> OpenSteps(Ref<RiderInfo> rider);  // true: something may have been raised
  void ShowAsItIsNow(bool isRaised);
  void SetUpPotential();
  void SwapPotentialMarks() const;
  void StartTutorialOfStep();
  Task StartTrustLevelUpTutorial();

  BuildupType _type = BuildupType::LEVELUP;
  String _riderToChoose;
  bool _isShortcut = false, _isTrustTutorial = false;

  Layout<GameObject> _potentialGuide1{this, "_potentialGuide1"}, _potentialGuide2{this, "_potentialGuide2"};
  Layout<Button> _helpButton{this, "_helpButton"}, _potentialMarksButton{this, "_potentialMarksButton"};
  Layout<PotentialPanel> _potentialPanel{this, "_potentialPanel"};
};

}  // namespace velden
