// What the screen of one observation team shows: the destination, the three tags, the rewards, the cost, and the
// buttons of the team's state.
#pragma once
#include "modes/observation/parts/destination_banner.h"
#include "modes/observation/reward_list.h"
#include "roster/cards/tag_image.h"
#include "roster/party/party_screen.h"

namespace velden {

class ObservationTeam;
struct MasterObservationRecord;

class ObservationTagSlot : public Component {  // one slot
 public:
  void Show(const ObservationMember& tag) const;
  void SetTouchable(bool isEnabled) const { _button->SetEnabled(isEnabled); }
  const Part<Button>& button() const { return _button; }

 private:
  void ShowRarity(const ObservationMember& tag) const;

  Part<Button> _button{this, "_button"};
  Part<TagImage> _tagImage{this, "_controller"};
  Part<GameObject> _emptyTagIcon{this, "_emptyTagIcon"};
  Part<GameObject> _rarityBlock{this, "_blockRarity"};
  Part<TextElement> _riderRarityText{this, "_riderRarityText"}, _tavrinRarityText{this, "_tavrinRarityText"};
};

class ObservationTeamView : public PartyScreen {
 protected:
  void SetTeam(int teamIndex);
  void ChangeState(EnumObservationState newState);
  void UpdateTeam();    // the tags, what they add to the rewards, and whether they can go
  bool CanPay() const;  // for the trip

  int _teamIndex = 0;
  Ref<ObservationTeam> _team;
  Ref<MasterObservationRecord> _destination;
  EnumObservationState _currentState{};
  PartList<ObservationTagSlot> _tagBanners{this, "_tagBannerList"};
  Part<Button> _emptyTeamButton{this, "_allTagCancelButton"};
  Part<Button> _actionButton{this, "_observeButton"}, _ticketButton{this, "_observeShortcutButton"};

 private:
  void SetTeamEditable(bool isEnabled) const;
  void UpdateReward() const;
  void ShowCost() const;

  Part<DestinationBanner> _banner{this, "_banner"};
  Part<TextElement> _tagInfoText{this, "_tagInfoText"};
  Part<ObservationRewardList> _rewardList{this, "_rewardVerticalController"};
  Part<GameObject> _costBlock{this, "_consumeItem"};
  Part<AtlasImage> _costIcon{this, "_consumeIcon"};
  Part<TextElement> _costName{this, "_consumeName"}, _costAmount{this, "_consumeNum"},
      _heldAmountText{this, "_handNum"};
};

}  // namespace velden
