#include "roster/party_skills/new_list_view.h"

#include "roster/views/parts/small_parts.h"

namespace velden {

VELDEN_COMPONENT(PartyCharacteristicNewListVerticalViewController)

// TODO: the party skill's card, Package158Controller, as the cell of UI/Gacha/Prefab/GachaPickupRiderThumbnailModal
// too. Until then a row says its name and level.
class PartyCharacteristicNewListVerticalViewCell : public TableViewCellBase<PartyCharacteristicNewListInfo> {
  void UpdateItemData(const PartyCharacteristicNewListInfo& item) override {
    Get<UiParts052Controller>()->Set(item.SkillInfo->DisplayName, Format("Lv.{0}", item.SkillInfo->Level));
  }
};

void PartyCharacteristicNewListVerticalViewController::ComponentCheck(GameObject& cell) {
  cell.GetOrAdd<PartyCharacteristicNewListVerticalViewCell>();
}

}  // namespace velden
