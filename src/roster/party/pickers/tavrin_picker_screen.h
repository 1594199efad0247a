// The screen on which the player picks the tavrin that rides with a rider: for a party, for home, or for its opener.
#pragma once
#include "api/party/party.h"
#include "roster/party/pickers/tag_pick.h"
#include "roster/party/pickers/tavrin_slots.h"

namespace velden {

class SoundPlayer;

class TavrinPickerScreen : public TavrinSlotsScreen {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyTavrinList";

  // Takes the place of `opener` until it has closed. True if one of this rider's tavrins was picked. `current` is in
  // the tag now; it is null if the rider is new there.
  static TaskOf<bool> Open(Ptr<GameObject> opener, TagPick pick, Ref<RiderInfo> rider, Ref<TavrinInfo> current = {});
  void Destroyed() override;

 private:
  void Init(const TagPick& pick, const Ref<RiderInfo>& rider, const Ref<TavrinInfo>& current);
  Ref<CommonPartyTag> CachedTag() const;  // null if the party has no such place
  Task Load(Ref<RiderInfo> rider);
  void BindControls();
  void OnTagThumbnailClicked(int index) override;
  void OnModeChanged() override;
  void Choose(int index);
  void ChooseOnlyOne();  // if there is only one
  Task FillSlot(int index);
  void OnOkButtonClicked();
  Task Decide(Ref<TavrinInfo> tavrin);
  TaskOf<bool> FormTag(Ref<TavrinInfo> tavrin);
  TaskOf<bool> SendTag(Ref<TavrinInfo> tavrin);
  Task ShowFormation(Ref<TavrinInfo> tavrin);
  TaskOf<bool> ChangeFavoriteTag(String personId, String tavrinId);

  TagPick _pick;
  Ref<TavrinInfo> _current;
  Ref<CommonPartyTag> _comparedTag;  // what the card compares with
  Ptr<SoundPlayer> _voice;           // holds the rider's voices; null outside a party
  StartedTask _visit, _decision;
};

}  // namespace velden
