#include "modes/tower/results/floor_modals.h"

#include "api/shared/item.h"
#include "basics/children.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"

namespace velden {

VELDEN_COMPONENT(OwnFloorRewardsModal, "FloorRewardModalController")
VELDEN_COMPONENT(BlessingInfoModal, "TowerFloorResultBlessModalController")
VELDEN_COMPONENT(DragonEncounterModal, "TowerFloorResultDragonEncounterController")
VELDEN_COMPONENT(EncounterInfoModal, "TowerFloorResultEncounterModalController")
VELDEN_COMPONENT(WalkResultModal, "TowerFloorResultProgressModalController")
VELDEN_COMPONENT(FloorRewardInfoModal, "TowerFloorRewardInfoModalController")
VELDEN_COMPONENT(TowerStoryListModal, "TowerStoryListModalController")

// ---- a floor's rewards

void OwnFloorRewardsModal::Open() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  const TowerState& tower = *TowerCommon::state;
  _floorText->text = Format("{0}階層　突破報酬", tower.Floor);
  DestroyChildren(*_rewardPictures);
  for (auto& reward : TowerFloors::RewardsAt(TowerCommon::CurrentTowerId(), tower.Floor))
    _thumbnailTemplate.Create(_rewardPictures.get())
        ->SetFitted(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount, {.isUnowned = true});
  ModalOpen();
}

// ---- what a walk has brought

void WalkResultModal::Open(const Ref<TowerEndInfo>& walk) {
  _walkResults->Set(walk);
  _overflowNote->SetActive(walk && walk->HasOverflowed && !walk->IsFloorClear());  // a cleared floor's page says it
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void TowerResultModal::CloseByButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  ModalClose();
}

// ---- pages

void DragonEncounterModal::Initialize() {
  TowerPageModal::Initialize();
  OnClick(_toRaidButton, [this] {
    *result = true;
    OpenList::Leave(gameObject());
  });
}

}  // namespace velden
