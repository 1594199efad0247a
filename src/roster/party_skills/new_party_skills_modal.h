// The notice of party skills that have newly become available.
#pragma once
#include "roster/party_skills/card_list.h"
#include "roster/party_skills/cards_modal.h"

namespace velden {

class NewPartySkillsModal : public PartySkillCardsModal {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyCharacteristicNewListModal";
  static void OpenForNews();  // does nothing if there are none
  void Open(const List<Ref<PartySkillInfo>>& skills);
  void Setup() override;
  void OnModalCloseAction() override;

 private:
  Part<PartySkillCardList> _cardList{this, "_verticalController"};
};

}  // namespace velden
