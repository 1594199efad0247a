// The notice of party skills that have newly become available.
#pragma once
#include "roster/party_skills/cards_modal.h"
#include "roster/party_skills/new_list_view.h"

namespace velden {

class NewPartySkillsModalController : public PartySkillCardsModal {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyCharacteristicNewListModal";
  static void OpenForNews();  // nothing where there are none
  void Open(const List<Ref<PartySkillInfo>>& skills);
  void Setup() override;
  void OnModalCloseAction() override;

 private:
  Layout<PartySkillCardList> _verticalController{this, "_verticalController"};
};

}  // namespace velden
