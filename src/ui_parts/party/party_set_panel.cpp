/*
 * Spreads one party's tags over the panel's cards and passes refreshes and button actions on to
 * them. Set stores the party, and the other methods take from it how many cards are in use. The
 * actions therefore have to be given after Set: without a party the loops run zero times and
 * nothing is handed over.
 */
#include "ui_parts/party/party_set_panel.h"

#include "api/party/party.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(Package012Controller)

int Package012Controller::ShownCount() const {
  // The smaller count keeps both lists in range: 5 cards and 3 tags give 3, and the last two cards
  // are left as they are. Without a party it is 0, which also keeps the loops away from the null
  // _partyInfo.
  return _partyInfo ? std::min(_controllers.Count(), _partyInfo->TagListArray.Count()) : 0;
}

void Package012Controller::Set(const Ref<CommonPartyInfo>& info) {
  _partyInfo = info;
  for (int card = 0; card < ShownCount(); ++card) {
    // Copied at each fill, so a TowerId that changes later reaches the cards only with the next
    // Set.
    _controllers[card]->TowerId = TowerId;
    _controllers[card]->Set(info->TagListArray[card], card + 1);
  }
}

void Package012Controller::UpdateProfile() const {
  for (int card = 0; card < ShownCount(); ++card) _controllers[card]->UpdateProfile();
}

void Package012Controller::DispChange() const {
  for (int card = 0; card < ShownCount(); ++card) _controllers[card]->DispChange();
}

// Also true when no card is in use, so that waiting for an empty panel ends at once.
bool Package012Controller::IsDone() const {
  for (int card = 0; card < ShownCount(); ++card)
    if (!_controllers[card]->IsDone()) return false;
  return true;
}

// Gives each card in use an action without arguments that calls the shared one with that card's
// own numbers. An empty action is passed on as an empty one, not wrapped in something callable.
// The numbers are copied when this runs, so after a Set with another party the actions have to be
// given again.
void Package012Controller::Forward(void (TagCardBase::*setter)(Action<>) const, const TagAction& action) const {
  for (int card = 0; card < ShownCount(); ++card) {
    Action<> forTag;
    if (action)
      forTag = [action, setNo = _partyInfo->SetNo, order = _partyInfo->TagListArray[card]->Order] {
        action(setNo, order);
      };
    (_controllers[card]->*setter)(forTag);
  }
}

void Package012Controller::SetRiderButtonClickedAction(const TagAction& action) const {
  Forward(&TagCardBase::SetRiderButtonClickedAction, action);
}

void Package012Controller::SetTavrinButtonClickedAction(const TagAction& action) const {
  Forward(&TagCardBase::SetTavrinButtonClickedAction, action);
}

void Package012Controller::SetRiderButtonLongPressAction(const TagAction& action) const {
  Forward(&TagCardBase::SetRiderButtonLongPressAction, action);
}

void Package012Controller::SetTavrinButtonLongPressAction(const TagAction& action) const {
  Forward(&TagCardBase::SetTavrinButtonLongPressAction, action);
}

void Package012Controller::SetPassiveSkillButtonClickedAction(const TagAction& action) const {
  Forward(&TagCardBase::SetPassiveSkillButtonClickedAction, action);
}

void Package012Controller::SetCityBlessButtonClickedAction(const TagAction& action) const {
  Forward(&TagCardBase::SetCityBlessButtonClickedAction, action);
}

void Package012Controller::SetAccessoryEquipmentButtonClickedAction(const TagAction& action) const {
  Forward(&TagCardBase::SetAccessoryEquipmentButtonClickedAction, action);
}

void Package012Controller::SetAccessoryTotalEffectButtonClickedAction(const TagAction& action) const {
  Forward(&TagCardBase::SetAccessoryTotalEffectButtonClickedAction, action);
}

void Package012Controller::SetActiveSkillButtonClickedAction(const SkillAction& action) const {
  using Slot = Common::Define::ActiveSkillSlotType;
  for (int index = 0; index < ShownCount(); ++index) {
    // The outer lambda may refer to index because it is used only within this pass. The one it
    // returns outlives the pass, so it holds copies.
    auto forSlot = [&](Slot slot) -> Action<> {
      if (!action) return {};
      return [action, slot, setNo = _partyInfo->SetNo, order = _partyInfo->TagListArray[index]->Order] {
        action(setNo, order, slot);
      };
    };
    const Package098Controller& card = *_controllers[index];
    card.SetActiveSkillSelectMode(/*isIndividual=*/false);
    // The setter without a slot gets TAG, then the loop gives each value from 0 up to NUM - 1 an
    // action that names it.
    card.SetActiveSkillButtonClickedAction(forSlot(Slot::TAG));
    for (int slot = 0; slot < static_cast<int>(Slot::NUM); ++slot)
      card.SetActiveSkillButtonClickedAction(Slot{slot}, forSlot(Slot{slot}));
  }
}

}  // namespace velden
