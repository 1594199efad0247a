#include "api/party/party_answers.h"

#include "api/party/party.h"
#include "api/shared/known_ids.h"
#include "api/shared/refill.h"
#include "basics/id.h"
#include "master/battle/active_skills.h"
#include "master/cities/cities.h"
#include "master/items/memory_stones.h"
#include "master/party_skills/party_skills.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/party_records.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Unknown riders and tavrins leave their places empty. Unknown skills and blessings count as not chosen.
void ForgetGoneIn(CommonPartyTag& tag) {
  if (IsGone<MasterRider>(tag.Rider->RiderId) || IsGone<MasterRiderCategory>(tag.Rider->CategoryId))
    *tag.Rider = {
        .CategoryId = NoId, .RarityId = 1, .RiderId = NoId, .Level = 1, .MaxLevel = 1, .SelectedActiveSkill = NoId};
  bool hasRider = IsId(tag.Rider->RiderId);
  if (!hasRider || IsGone<MasterTavrin>(tag.Tavrin->TavrinId) || IsGone<MasterTavrinCategory>(tag.Tavrin->CategoryId))
    *tag.Tavrin = *PartyRecords::CreatePartyTavrinInfo(nullptr);
  ForgetGone<MasterBattleActiveSkillRider>(tag.Rider->SelectedActiveSkill);
  ForgetGone<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill1);
  ForgetGone<MasterBattleActiveSkillTavrin>(tag.Tavrin->SelectedActiveSkill2);
  ForgetGone<MasterBattleActiveSkillTag>(tag.TagActiveSkill);
  ForgetGone<MasterCityBless>(tag.CityBless);
  for (auto& skill : tag.FreeSkillListArray)
    ForgetGone<MasterBattleActiveSkillRider, MasterBattleActiveSkillTavrin, MasterBattleActiveSkillTag>(skill->SkillId);
}

}  // namespace

// Screens find a tag by its index. If a tag has no free skills or accessories, the answer may have nil for them.
void CleanParty(CommonPartyInfo& party) {
  party.TagListArray.Sort([](auto& a, auto& b) { return a->Order < b->Order; });
  ForgetGone<MasterItemMemoryStone>(party.MemoryStone);
  ForgetGone<MasterPartySkillTree>(party.PartySkill);
  for (auto& tag : party.TagListArray) {
    if (tag->FreeSkillListArray.IsNull()) tag->FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::Empty();
    if (tag->AccessoryArray.IsNull()) tag->AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::Empty();
    ForgetGoneIn(*tag);
  }
}

void CheckParty(const Ref<CommonPartyInfo>& party) { CheckWhole(party, {"FreeSkillListArray", "AccessoryArray"}); }

void ApplyParty(const Ref<CommonPartyInfo>& party) {
  CheckParty(party);
  auto parties = VeldenManager::GetPartyList(static_cast<EnumPartyType>(party->Type));
  int index = parties.FindIndex([&](auto& known) { return known->SetNo == party->SetNo; });
  CheckThat(index >= 0, "there is no party of this number");
  CleanParty(*party);
  parties[index] = party;
}

void ApplyPartyList(EnumPartyType partyType, const Array<Ref<CommonPartyInfo>>& parties) {
  CheckThat(!parties.IsNull(), "the list of parties is nil");
  for (auto& party : parties) CheckParty(party);
  for (auto& party : parties) CleanParty(*party);
  auto known = VeldenManager::GetPartyList(partyType);
  Refill(known, parties);
  known.Sort([](auto& a, auto& b) { return a->SetNo < b->SetNo; });
}

}  // namespace velden
