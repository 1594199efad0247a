#include "roster/cards/party_set_panel.h"

#include "api/party/party.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PartySetPanel)

int PartySetPanel::ShownCount() const {
  return _partyInfo ? std::min(_tagCards.Count(), _partyInfo->TagListArray.Count()) : 0;
}

void PartySetPanel::Set(const Ref<CommonPartyInfo>& info) {
  _partyInfo = info;
  for (int card = 0; card < ShownCount(); ++card) {
    _tagCards[card]->TowerId = TowerId;
    _tagCards[card]->Set(info->TagListArray[card], card + 1);
  }
}

void PartySetPanel::UpdateProfile() const {
  for (int card = 0; card < ShownCount(); ++card) _tagCards[card]->UpdateProfile();
}

void PartySetPanel::ShowNextPage() const {
  for (int card = 0; card < ShownCount(); ++card) _tagCards[card]->ShowNextPage();
}

bool PartySetPanel::IsDone() const {
  for (int card = 0; card < ShownCount(); ++card)
    if (!_tagCards[card]->IsDone()) return false;
  return true;
}

void PartySetPanel::ForwardToCards(void (TagCardBase::*setter)(Action<>) const, const TagAction& action) const {
  for (int card = 0; card < _tagCards.Count(); ++card) {
    Action<> forTag;
    if (action) forTag = [this, action, card] { action(_partyInfo->SetNo, _partyInfo->TagListArray[card]->Order); };
    (_tagCards[card]->*setter)(forTag);
  }
}

void PartySetPanel::SetRiderButtonClickedAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetRiderButtonClickedAction, action);
}

void PartySetPanel::SetTavrinButtonClickedAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetTavrinButtonClickedAction, action);
}

void PartySetPanel::SetRiderButtonLongPressAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetRiderButtonLongPressAction, action);
}

void PartySetPanel::SetTavrinButtonLongPressAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetTavrinButtonLongPressAction, action);
}

void PartySetPanel::SetPassiveSkillButtonClickedAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetPassiveSkillButtonClickedAction, action);
}

void PartySetPanel::SetCityBlessButtonClickedAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetCityBlessButtonClickedAction, action);
}

void PartySetPanel::SetAccessoryEquipmentButtonClickedAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetAccessoryEquipmentButtonClickedAction, action);
}

void PartySetPanel::SetAccessoryTotalEffectButtonClickedAction(const TagAction& action) const {
  ForwardToCards(&TagCardBase::SetAccessoryTotalEffectButtonClickedAction, action);
}

void PartySetPanel::SetSkillClickedAction(const SkillAction& action) const {
  using Slot = ActiveSkillSlot;
  for (int index = 0; index < _tagCards.Count(); ++index) {
    auto forSlot = [&](Slot slot) -> Action<> {
      if (!action) return {};
      return [=, this] { action(_partyInfo->SetNo, _partyInfo->TagListArray[index]->Order, slot); };
    };
    const PartyTagCard& card = *_tagCards[index];
    card.SetSlotsSelectable(/*areSelectable=*/false);
    card.SetSkillEditAction(forSlot(Slot::TAG));
    for (int slot = 0; slot < static_cast<int>(Slot::COUNT); ++slot)
      card.SetSkillSlotAction(Slot{slot}, forSlot(Slot{slot}));
  }
}

}  // namespace velden
