#include "api/tower/tower_checks.h"

#include "api/shared/known_ids.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "master/accessories/accessories.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {

void CheckSupportParty(const Ref<CommonRaidRentalPartyInfo>& party) {
  if (!party) return;
  if (party->TagListArray.IsNull()) party->TagListArray = Array<Ref<CommonRaidPartyTag>>::Empty();
  for (auto& tag : party->TagListArray) {
    CheckKnownIfLoaded<MasterRider>(tag->Rider->RiderId);
    CheckKnownIfLoaded<MasterTavrin>(tag->Tavrin->TavrinId);
    for (auto& accessory : tag->AccessoryArray) CheckKnownIfLoaded<MasterAccessory>(accessory->AccessoryId);
  }
}

void CheckSupportParties(const Array<Ref<CommonRaidRentalPartyInfo>>& parties) {
  for (auto& party : parties) CheckSupportParty(party);
}

void CheckRaidBosses(const Array<Ref<CommonRaidBossInfo>>& bosses) {
  for (auto& boss : bosses) CheckKnownIfLoaded<MasterRaidGuardianDragon>(boss->MasterRaidBossId);
}

}  // namespace velden
