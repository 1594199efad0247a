#include "roster/party_skills/card_list.h"

#include "roster/skills/party_skill_card.h"

namespace velden {

VELDEN_COMPONENT(PartySkillCardList, "PartyCharacteristicNewListVerticalViewController")

class PartySkillCardCell : public ListCellOf<Ref<PartySkillInfo>> {
  void ShowItem(const Ref<PartySkillInfo>& skill) override {
    if (auto* card = Get<PartySkillCard>()) card->Set(*skill);
  }
};

void PartySkillCardList::Set(const List<Ref<PartySkillInfo>>& skills) {
  _itemDataList.Clear();
  for (auto& skill : skills) _itemDataList.Add(skill);
  ScrollToStart();
  RefreshItems();
}

void PartySkillCardList::PrepareCell(GameObject& cell) { cell.GetOrAdd<PartySkillCardCell>(); }

}  // namespace velden
