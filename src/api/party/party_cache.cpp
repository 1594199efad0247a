#include "api/party/party_cache.h"

#include "api/party/party.h"
#include "api/shared/known_ids.h"
#include "api/shared/refill.h"
#include "frame/helpers/utility.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// The screens count tags by their place. One without free skills or accessories may come with nil for them.
void Arrange(const CommonPartyInfo& party) {
  party.TagListArray.Sort([](auto& a, auto& b) { return a->Order < b->Order; });
  for (auto& tag : party.TagListArray) {
    if (tag->FreeSkillListArray.IsNull()) tag->FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::Empty();
    if (tag->AccessoryArray.IsNull()) tag->AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::Empty();
  }
}

}  // namespace

void CheckParty(const Ref<CommonPartyInfo>& party) {
  CheckWhole(party, {"FreeSkillListArray", "AccessoryArray"});
  for (auto& tag : party->TagListArray) {
    CheckKnownIfLoaded<MasterRider>(tag->Rider->RiderId);
    CheckKnownIfLoaded<MasterTavrin>(tag->Tavrin->TavrinId);
  }
}

void ApplyParty(const Ref<CommonPartyInfo>& party) {
  CheckParty(party);
  auto parties = VeldenManager::GetPartyList(static_cast<EnumPartyType>(party->Type));
  int index = parties.FindIndex([&](auto& known) { return known->SetNo == party->SetNo; });
  CheckThat(index >= 0, "there is no party of this number");
  Arrange(*party);
  parties[index] = party;
}

void ApplyPartyList(EnumPartyType partyType, const Array<Ref<CommonPartyInfo>>& parties) {
  CheckThat(!parties.IsNull(), "the list of parties is nil");
  for (auto& party : parties) CheckParty(party);
  for (auto& party : parties) Arrange(*party);
  auto known = VeldenManager::GetPartyList(partyType);
  Refill(known, parties);
  known.Sort([](auto& a, auto& b) { return a->SetNo < b->SetNo; });
}

}  // namespace velden
