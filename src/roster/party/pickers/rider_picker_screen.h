// The screen on which the player picks the rider of a tag, and from which he goes on to a tavrin.
#pragma once
#include "basics/id.h"
#include "roster/party/pickers/rider_list_screen.h"
#include "roster/party/pickers/tag_pick.h"

namespace velden {

struct RidersInUse {
  String current = NoId;    // the rider in that place now; choosing him empties it
  List<String> inUse = {};  // these stand elsewhere, and can't be chosen
  String label = "編成中";  // shown under those in use
  List<String> unfit = {};  // these can't be chosen either
};

class RiderPickerScreen : public RiderListScreen {
 public:
  // Takes the place of `opener` until it has closed. True if a tag was picked, or its place emptied.
  static TaskOf<bool> Open(Ptr<GameObject> opener, TagPick pick, RidersInUse riders = {});

 private:
  void Init(const TagPick& pick, const RidersInUse& riders);
  List<Ref<RiderInfo>> RidersToList() const override;
  void OnListShown() override;
  bool CanChoose(const String& riderId) const override;
  void FillGrid() override;
  void OnSortOrFilterChanged() override;
  Task Decide(Ref<RiderInfo> rider) override;
  TaskOf<bool> EmptyPlace();
  void ScrollToSelected() const;
  void StartTutorialOfStep();
  bool IsForHome() const { return _pick.use == TagPick::Use::HOME; }

  TagPick _pick;
  RidersInUse _marked;
};

}  // namespace velden
