// The riders who can be raised in one of the build-ups. Its steps open over the list, or first the choice between a
// rider and his tavrins. The list stays until the player leaves it.
#pragma once
#include "roster/build_up/parts/stat_panels.h"
#include "roster/build_up/select/step_table.h"
#include "roster/party/pickers/rider_list_screen.h"

namespace velden {

class BuildupRiderScreen : public RiderListScreen {
 public:
  // With `isFromOtherScene` the opener has said where the back key leads. `riderId` is chosen at once, if he is listed.
  void Open(BuildupType type, const String& riderId, bool isFromOtherScene);

 private:
  List<Ref<RiderInfo>> RidersToList() const override;
  void OnListShown() override;
  void ShowRider(const Ref<RiderInfo>& info, const Ref<RiderInfo>& compared) const override;
  void FillGrid() override;
  Task Decide(Ref<RiderInfo> rider) override;
  TaskOf<bool> OpenSteps(Ref<RiderInfo> rider);  // true if something may have been raised
  void RefreshList(bool isRaised);
  void SetUpPotential();
  void SwapPotentialMarks() const;
  void StartTutorialOfStep();
  Task StartTrustLevelUpTutorial();

  BuildupType _type = BuildupType::LEVELUP;
  String _riderToChoose;
  bool _isFromOtherScene = false, _isTrustTutorial = false;

  Part<GameObject> _ownScalesGuide{this, "_potentialGuide1"}, _allScalesGuide{this, "_potentialGuide2"};
  Part<Button> _helpButton{this, "_helpButton"}, _potentialMarksButton{this, "_potentialDispChangeButton"};
  Part<PotentialPanel> _potentialPanel{this, "_potentialInfoController"};
};

}  // namespace velden
