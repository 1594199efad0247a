// After a rider was chosen: the screen on which the player picks what to raise, the rider or one of its tavrins.
#pragma once
#include "roster/cards/rider_detail_panel.h"
#include "roster/party/pickers/tavrin_slots.h"

namespace velden {

class BuildupTargetSelectController : public TavrinSlotsScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupTavrinSelect";
  // In place of `opener`, until it has closed. True: something may have been raised.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<RiderInfo> rider);

 private:
  void Init(const Ref<RiderInfo>& rider);
  Task Load(Ref<RiderInfo> rider);
  void GuideToRider();
  void GuideToEggs(int guide);

  void OnModeChanged() override { SelectNothing(); }
  void SelectNothing();
  void SelectRider();
  void ShowRiderPanel(bool isShown) const;  // or the tag card
  void OnRiderThumbnailClicked();
  void OnTagThumbnailClicked(int index) override;
  Task FillSlot(std::uint32_t slotNo);
  void OnOkButtonClicked();
  Task OpenSteps(Ref<TavrinInfo> tavrin);  // null: those of the rider

  Layout<RiderDetailPanel> _riderPanel{this, "_riderPanel"};
  bool _isRiderSelected = false;
  Started _nextScreen;
};

}  // namespace velden
