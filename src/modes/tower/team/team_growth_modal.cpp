#include "modes/tower/team/team_growth_modal.h"

#include "api/tower/tower.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

VELDEN_COMPONENT(TeamGrowthModal, "TowerTagAddModalController")

void TeamGrowthModal::Open(std::uint32_t tagsBefore) {
  const TowerState& tower = *TowerCommon::state;
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
  ShowReason(tower.MaxTagNum - tagsBefore);
  _beforeMaxTagNumText->text = ToText(tagsBefore);
  _afterMaxTagNumText->text = ToText(tower.MaxTagNum);

  std::int32_t powerBefore = 0, gain = 0;
  for (auto& tag : tower.SpecialRegularTagList) powerBefore += tag->CombatPower;
  std::uint32_t order = 0;
  for (auto& tag : tower.RegularTagList) {
    if (order++ < tagsBefore) {
      powerBefore += tag->CombatPower;
    } else if (order <= tower.MaxTagNum) {
      gain += tag->CombatPower;
      auto rider = MasterRider::Instance().Find(tag->RiderId);
      auto tavrin = MasterTavrin::Instance().Find(tag->TavrinId);
      if (!rider || !tavrin) continue;
      auto* picture = _tagThumbnailTemplate.Create(_content.get());
      picture->Set(MasterRiderCategory::Instance().Find(rider->MasterRiderCategoryId),
                   MasterTavrinCategory::Instance().Find(tavrin->MasterTavrinCategoryId));
      picture->ShowTowerBg();
    }
  }
  _beforeCombatPowerText->text = Format("{0}", powerBefore);
  _afterCombatPowerText->text = Format("{0}", powerBefore + gain);
  ModalOpen();
}

void TeamGrowthModal::ShowReason(std::uint32_t gained) const {
  auto row = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  auto item = row ? RowOf<MasterItemTowerRegularTagUp>(row->TowerRegularTagUpItem) : nullptr;
  _descriptionText->text = "";
  if (!item) return;
  _itemThumbnail->Set(EnumItemType::TOWER_REGULAR_TAG_UP, item->Id, 0);
  if (gained > 0)
    _descriptionText->text = Format("<color=raised>新たに{0}{1}</color>入手した{2}によって\n探索隊タッグ数が増えました",
                                    gained, item->CounterSuffix, item->DisplayName);
}

}  // namespace velden
