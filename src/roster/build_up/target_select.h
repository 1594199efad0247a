// After a rider was chosen: the screen on which the player picks what to raise, the rider or one of its tavrins.
//
//   SubScreen<BuildupTavrinSelectController> targets(BuildupTavrinSelectController::PREFAB, {.opener = &gameObject()});
//   targets->Init(rider);
//   bool isRaised = co_await targets.Result();
#pragma once
#include "roster/cards/rider_detail_panel.h"
#include "roster/party/pickers/tavrin_slots.h"

namespace velden {

class BuildupTavrinSelectController : public TavrinSlotsScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupTavrinSelect";
  void Init(const Ref<RiderInfo>& riderInfo);

 private:
  Task Open(Ref<RiderInfo> riderInfo);
  void GuideToRider();
  void GuideToEggs(int guide);

  void OnModeChanged() override { SelectNothing(); }
  void SelectNothing();
  void ShowRiderPanel(bool isShown) const;  // or the tag card
  void OnRiderThumbnailClicked();
  void OnTagThumbnailClicked(int index) override;
  Task FillSlot(std::uint32_t slotNo);
  void OnOkButtonClicked();
  Task OpenSteps(Ref<TavrinInfo> tavrin);  // null: those of the rider

  Layout<RiderDetailPanel> _riderInfoController{this, "_riderInfoController"};
  bool _selectRider = false;
  Started _nextScreen;
};

}  // namespace velden
