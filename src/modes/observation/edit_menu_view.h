// What the screen of one observation team shows: the place, the three tags, the rewards, the cost, and the buttons of
// the team's state.
#pragma once
#include "modes/observation/parts/destination_banner.h"
#include "modes/observation/reward_list.h"
#include "roster/cards/tag_image.h"
#include "roster/party/party_screen.h"

namespace velden {

class ObservationTeam;
struct MasterObservationRecord;

class ObservationTagBanner : public Component {  // one slot
 public:
  void Show(const ObservationMember& tag) const;
  void SetTouchable(bool isEnable) const { _button->SetEnabled(isEnable); }
  const Layout<Button>& button() const { return _button; }

 private:
  void SetupRarity(const ObservationMember& tag) const;

  Layout<Button> _button{this, "_button"};
  Layout<TagImage> _controller{this, "_controller"};
  Layout<GameObject> _emptyTagIcon{this, "_emptyTagIcon"};
  Layout<GameObject> _blockRarity{this, "_blockRarity"};
  Layout<TextElement> _riderRarityText{this, "_riderRarityText"}, _tavrinRarityText{this, "_tavrinRarityText"};
};

class ObservationEditMenuView : public PartyScreen {
 protected:
  void SetTeam(int teamIndex);
  void ChangeState(EnumObservationState newState);
  void UpdateTeam();    // the tags, what they add to the rewards, and whether they can go
  bool CanPay() const;  // for the way

  int _teamIndex = 0;
  Ref<ObservationTeam> _team;
  Ref<MasterObservationRecord> _place;
  EnumObservationState _currentState{};
  Layouts<ObservationTagBanner> _tagBannerList{this, "_tagBannerList"};
  Layout<Button> _emptyTeamButton{this, "_emptyTeamButton"};
  Layout<Button> _observeButton{this, "_observeButton"}, _observeShortcutButton{this, "_observeShortcutButton"};

 private:
  void LetTeamBeEdited(bool isEnable) const;
  void UpdateReward() const;
  void ShowCost() const;

  Layout<ObservationBanner> _banner{this, "_banner"};
  Layout<TextElement> _tagInfoText{this, "_tagInfoText"};
  Layout<ObserveRewardVerticalViewController> _rewardVerticalController{this, "_rewardVerticalController"};
  Layout<GameObject> _consumeItem{this, "_consumeItem"};
  Layout<AtlasImage> _consumeIcon{this, "_consumeIcon"};
  Layout<TextElement> _consumeName{this, "_consumeName"}, _consumeNum{this, "_consumeNum"},
      _heldAmountText{this, "_heldAmountText"};
};

}  // namespace velden
