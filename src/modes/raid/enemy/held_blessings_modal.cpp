#include "modes/raid/enemy/held_blessings_modal.h"

#include "api/shared/item.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "modes/raid/raid_blessings.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/modes/tower_floors.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(HeldBlessingsModal, "RaidProtectionListModalController")

void HeldBlessingsModal::Open() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _amountText->text = ToText(TowerFloors::HeldBlessings());
  _explanationText->text = TowerFloors::BlessingText();
  ResourceLoading::FetchSprite(_iconImage, TowerFloors::BlessingPicture());
  ShowOthers();
  ModalOpen();
}

void HeldBlessingsModal::ShowOthers() const {
  auto kinds = RaidBlessings::HeldKinds();
  if (TowerFloors::HeldBlessings()) kinds.RemoveAt(0);  // the first is the tower's own
  constexpr auto Type = EnumItemType::TOWER_BLESS;
  for (auto& item : MasterItemTowerBless::Instance().Records())  // those that help the climb
    if (item.TargetContext == static_cast<std::uint32_t>(EnumTowerBlessTargetContext::TOWER))
      if (std::uint32_t held = Holdings::GetItemAmount(Type, item.Id))
        kinds.Add({static_cast<std::uint32_t>(Type), item.Id, held});
  _others->SetActive(kinds.Count());
  for (auto& kind : kinds) _kind.Create(_otherKinds.get())->Set(kind, {});
}

}  // namespace velden
