// After a rider was chosen: the screen on which the player picks what to raise, the rider or one of its tavrins.
#pragma once
#include "roster/cards/rider_detail_panel.h"
#include "roster/party/pickers/tavrin_slots.h"

namespace velden {

class BuildupTargetScreen : public TavrinSlotsScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupTavrinSelect";
  // Takes the place of `opener` until the player leaves. The result is true if something may have been raised.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<RiderInfo> rider);

 private:
  void Init(const Ref<RiderInfo>& rider);
  Task Load(Ref<RiderInfo> rider);
  void GuideToRider();
  void GuideToEggs(int guide);

  void OnModeChanged() override { SelectNothing(); }
  void SelectNothing();
  void SelectRider();
  void ShowRiderPanel(bool isShown) const;  // false shows the tag's card instead
  void OnRiderThumbnailClicked();
  void OnTagThumbnailClicked(int index) override;
  Task FillSlot(std::uint32_t slotNo);
  void OnOkButtonClicked();
  Task OpenSteps(Ref<TavrinInfo> tavrin);  // null opens the rider's steps

  Part<RiderDetailPanel> _riderPanel{this, "_riderInfoController"};
  bool _isRiderSelected = false;
  StartedTask _nextScreen;
};

}  // namespace velden
