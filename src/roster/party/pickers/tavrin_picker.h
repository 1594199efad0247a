// The screen on which the player picks the tavrin that rides with a rider: for a party, for home, or for its opener.
#pragma once
#include "api/party/party.h"
#include "roster/party/pickers/tag_selected.h"
#include "roster/party/pickers/tavrin_slots.h"

namespace velden {

class AudioRequest;

class PartyTavrinListController : public TavrinSlotsScreen {
 public:
  enum class MENU_TYPE { PARTY, HOME_TAG, GENERAL };
  using TagSelectedCallback = velden::TagSelectedCallback;
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyTavrinList";

  // Before its first frame.
  MENU_TYPE MenuType = MENU_TYPE::PARTY;
  EnumPartyType PartyType = EnumPartyType::QUEST;
  Ref<RiderInfo> SelectedRiderInfo;
  Ref<TavrinInfo> CurrentTavrinInfo;   // in the tag now; null where its rider is new
  TagSelectedCallback SelectCallback;  // of GENERAL

  void Setup() override;
  void Destroyed() override;

 private:
  Ref<CommonPartyTag> CachedTag() const;  // null: the party has no such place
  Task Load();
  void Init();
  void OnTagThumbnailClicked(int index) override;
  void OnModeChanged() override;
  void Choose(int index);
  Task FillSlot(int index);
  void OnOkButtonClicked();
  Task TagFormation(Ref<TavrinInfo> tavrin);
  TaskOf<bool> TagFormationRequest(Ref<TavrinInfo> tavrin);
  Task TagFormationAnim(Ref<TavrinInfo> tavrin);
  Task ChangeFavoriteTag(String riderCategoryId, String tavrinId);
  void OnTagFormationFinishAction() { Close(/*isUpdated=*/true); }

  Ref<CommonPartyTag> _beforeTagInfo;  // what the card compares with
  Ptr<AudioRequest> _voice;            // holds the rider's voices; null outside a party
  Started _visit, _decision;
};

}  // namespace velden
